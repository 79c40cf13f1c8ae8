using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class GuildDungeonTemplate : IndexTemplate
{
    /// <summary>Seconds between the opening and the end of the dungeon.</summary>
    public int timeLimit;

    /// <summary>Factors for the health of the monsters (toughness), and for the score and the rewards (found).</summary>
    public FloatValue toughness = 1, found = 1;
    [Short("guildLevel")] public int guildLevelRequire;
    [Short("boss")] public MonsterTemplate finalBossTemplate = null!;
    [Short("bossLevel")] public int finalBossLevelIndex;
    [Short("level")] public List<GuildDungeonLevel> guildDungeonLevels = [];
}

public sealed class GuildDungeonLevel
{
    /// <summary>The variants of the level, one for each difficulty.</summary>
    [Short("choice")] public List<GuildDungeonLevelValue> guildDungeonLevelValues = [];
}

public sealed class GuildDungeonLevelValue
{
    [Short("room")] public GuildDungeonRoomTemplate mainRoom = null!;
    [Short("side")] public List<GuildDungeonRoomTemplate> subRooms = [];

    /// <summary>Time limit in seconds.</summary>
    public int during;
    public int score;

    /// <summary>Score for each second that is left when the level is completed.</summary>
    public int timeScore;
    [Flat] public DropDetail dropDetail = new();
}
