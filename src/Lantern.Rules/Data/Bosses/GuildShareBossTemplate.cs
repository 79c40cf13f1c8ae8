using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

/// <summary>A boss that a whole guild wears down together.</summary>
public sealed class GuildShareBossTemplate : FighterTemplate
{
    public bool hide;

    /// <summary>The guild's level that offers it.</summary>
    public IntValue guildLevel;
    [Short("background"), Picture] public string listBackGround = "";
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    public GuildDamageRankDrop singleDrop = new();

    /// <summary>In rising order of the damage that earns each.</summary>
    [Short("share")] public List<GuildDamageRankDrop> shareDropList = [];

    /// <summary>
    /// The step that a guild works on which has done so much: from which damage to which, and how many are left with it. The last one stays
    /// when all are done.
    /// </summary>
    public GuildBossStep StepAt(long damage)
    {
        var step = new GuildBossStep(0, 0, 0);
        for (var i = 0; i < shareDropList.Count && (i == 0 || damage >= step.To); i++)
            step = new(step.To, shareDropList[i].damage.Value, shareDropList.Count - i);
        return step;
    }
}

public readonly record struct GuildBossStep(long From, long To, int Left)
{
    /// <summary>How much of it is done. More than all of the last one.</summary>
    public float ShareOf(long damage) => To > From ? (float)(damage - From) / (To - From) : 0;
}

public sealed class GuildDamageRankDrop
{
    public LongValue damage;
    public IntValue guildExp;
    [Flat] public DropDetail dropDetail = new();
}
