using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

/// <summary>A guild boss. The damage that all members deal to it is added up.</summary>
public sealed class GuildShareBossTemplate : FighterTemplate
{
    public bool hide;

    /// <summary>Guild level that unlocks the boss.</summary>
    public IntValue guildLevel;

    /// <summary>Loaded, but not used.</summary>
    [Short("background"), Picture] public string listBackGround = "";
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    /// <summary>Reward for the damage that a member deals in a single fight.</summary>
    public GuildDamageRankDrop singleDrop = new();

    /// <summary>Rewards for the damage of the whole guild, in ascending order of damage.</summary>
    [Short("share")] public List<GuildDamageRankDrop> shareDropList = [];

    /// <summary>
    /// Returns the reward step that a guild is working on, given its total damage. After the last step is complete, returns the last step.
    /// </summary>
    public GuildBossStep StepAt(long damage)
    {
        var step = new GuildBossStep(0, 0, 0);
        for (var i = 0; i < shareDropList.Count && (i == 0 || damage >= step.To); i++)
            step = new(step.To, shareDropList[i].damage.Value, shareDropList.Count - i);
        return step;
    }
}

/// <summary>A reward step of a guild boss: the damage at its start and end, and the number of steps left, including this one.</summary>
public readonly record struct GuildBossStep(long From, long To, int StepsLeft)
{
    /// <summary>Returns the completed share of the step, from 0 to 1. In the last step, it can exceed 1.</summary>
    public float ProgressAt(long damage) => To > From ? (float)(damage - From) / (To - From) : 0;
}

/// <summary>A reward, and the damage from which on it is given.</summary>
public sealed class GuildDamageRankDrop
{
    public LongValue damage;
    public IntValue guildExp;
    [Flat] public DropDetail dropDetail = new();
}
