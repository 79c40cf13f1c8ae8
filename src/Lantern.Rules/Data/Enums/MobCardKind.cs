namespace Lantern.Rules.Data.Enums;

/// <summary>Where a monster of the codex appears. Messages contain these numbers.</summary>
public enum MobCardKind
{
    Idle,
    Dungeon,
    Boss,
}
