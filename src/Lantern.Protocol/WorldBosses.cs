namespace Proto;

/// <summary>A world boss that appears by itself or that a player has summoned.</summary>
public interface IWorldBoss
{
    /// <summary>Distinguishes bosses that exist at the same time.</summary>
    long Id { get; }

    /// <summary>Index of the boss in the game data.</summary>
    int Index { get; }
    long MaxHp { get; set; }
    long CurrentHp { get; set; }
}

/// <summary>A boss that appears by itself. Only one of each kind exists at a time, so its index serves as the id.</summary>
public sealed partial class WorldBossValue : IWorldBoss
{
    long IWorldBoss.Id => Index;
}

public sealed partial class SummonWorldBossValue : IWorldBoss;
