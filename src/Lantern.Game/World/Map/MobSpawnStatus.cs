namespace Lantern.Game.World;

/// <summary>The states of the idle battle that <see cref="SpawnUtil"/> reports to its listener.</summary>
public enum MobSpawnStatus
{
    /// <summary>No wave: another battle is on the stage, or the role has moved to another place.</summary>
    NotSpawn,

    /// <summary>A wave appears.</summary>
    StartSpawn,

    /// <summary>All monsters of the turn are defeated.</summary>
    AllClear,
}
