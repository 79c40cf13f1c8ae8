namespace Lantern.Game.World;

/// <summary>How the idle battle stands.</summary>
public enum MobSpawnStatus
{
    /// <summary>Another battle has the stage.</summary>
    NotSpawn,

    /// <summary>A wave has come.</summary>
    StartSpawn,

    /// <summary>All monsters of the turn have fallen.</summary>
    AllClear,
}
