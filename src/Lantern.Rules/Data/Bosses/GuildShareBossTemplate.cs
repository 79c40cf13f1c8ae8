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
}

public sealed class GuildDamageRankDrop
{
    public LongValue damage;
    public IntValue guildExp;
    [Flat] public DropDetail dropDetail = new();
}
