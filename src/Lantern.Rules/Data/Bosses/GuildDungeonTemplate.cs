using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class GuildDungeonTemplate : IndexTemplate
{
    /// <summary>From its opening on, in seconds.</summary>
    public int timeLimit;

    /// <summary>How many times the life of its rooms' monsters, and how many times the score and the rewards.</summary>
    public FloatValue toughness = 1, found = 1;
    [Short("guildLevel")] public int guildLevelRequire;
    [Short("boss")] public MonsterTemplate finalBossTemplate = null!;
    [Short("bossLevel")] public int finalBossLevelIndex;
    [Short("level")] public List<GuildDungeonLevel> guildDungeonLevels = [];
}

public sealed class GuildDungeonLevel
{
    /// <summary>One for each difficulty.</summary>
    [Short("choice")] public List<GuildDungeonLevelValue> guildDungeonLevelValues = [];
}

public sealed class GuildDungeonLevelValue
{
    [Short("room")] public GuildDungeonRoomTemplate mainRoom = null!;
    [Short("side")] public List<GuildDungeonRoomTemplate> subRooms = [];
    public int during;
    public int score;
    public int timeScore;
    [Flat] public DropDetail dropDetail = new();
}
