namespace Lantern.Game.Data.Enums;

/// <summary>The game mode that a monster belongs to.</summary>
public enum MobType
{
    Unknown,
    Idle,
    Dungeon,
    GuildDungeon,
    AnotherWorld,
    Raid,
}
