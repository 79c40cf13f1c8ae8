namespace Proto;

/// <summary>A boss of the world, whether it walks about or somebody has called it.</summary>
public interface IWorldBoss
{
    /// <summary>Tells those apart that are there at the same time.</summary>
    long Id { get; }

    /// <summary>Which one of the game's data it is.</summary>
    int Index { get; }
    long MaxHp { get; set; }
    long CurrentHp { get; set; }
}

/// <summary>There is one of each kind.</summary>
public sealed partial class WorldBossValue : IWorldBoss
{
    long IWorldBoss.Id => Index;
}

public sealed partial class SummonWorldBossValue : IWorldBoss;
