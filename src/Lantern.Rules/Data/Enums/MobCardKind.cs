namespace Lantern.Rules.Data.Enums;

/// <summary>Where the monsters of the codex are met. Sent by number.</summary>
public enum MobCardKind
{
    Idle,
    Dungeon,
    Boss,
}
