using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

/// <summary>A boss that guild members fight, see <see cref="GuildBossType"/>.</summary>
public sealed class GuildHunterBossTemplate : FighterTemplate
{
    public IntValue unlockLevel;

    /// <summary>Time limit in seconds.</summary>
    public IntValue challengeTime;

    /// <summary>Price of a fight in gems, once the free ones are used up.</summary>
    public IntValue challengeCost;
    [Short("difficulty")] public DiffType diffType;
    [Short("kind")] public GuildBossType guildBossType;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Flat] public GuildHunterBossDropDetail dropDetail = new();
}

public enum DiffType
{
    Easy,
    Normal,
    Hard,
    ExtremelyHard,
    Master,
}

/// <summary>Single: all members reduce the health of the same boss. HunterBoss: each member fights a boss of their own.</summary>
public enum GuildBossType
{
    Single,
    HunterBoss,
}

public sealed class GuildHunterBossDropDetail
{
    public IntValue exp;
    [Short("guildCoins")] public IntValue guildCoinsNumber;

    /// <summary>Damage that earns the full reward. Less damage earns a share of it.</summary>
    public IntValue calculateHP;
    [Short("forAll")] public DropInfoValue[] allDropValues = [];
    [Short("random")] public DropInfoValue[] randomDropValues = [];
}
