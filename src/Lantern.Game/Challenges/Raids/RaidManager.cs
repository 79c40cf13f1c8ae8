using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The raids, the player's remaining attempts, and the search for companions.</summary>
public sealed class RaidManager : Singleton<RaidManager>, IStartsWithGame
{
    public readonly WatchedList<RaidBossValue> raids = RoleInGame.List<RaidBossValue>();

    /// <summary>When each raid ends, by index.</summary>
    readonly Dictionary<int, Deadline> ends = [];

    public readonly Watched<(int Left, int Most)> attempts = RoleInGame.Value<(int, int)>(default);

    /// <summary>The players found so far, or null while no search is running.</summary>
    public readonly Watched<RaidBossMatchingData?> search = new(null);

    public Deadline EndOf(RaidBossValue raid) => ends.GetValueOrDefault(raid.RaidBossIndex);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.RaidBosses, data =>
        {
            foreach (var raid in data.RaidBossValues)
                ends[raid.RaidBossIndex] = EndOf(raid).Resync(raid.LeftTime);
            raids.Reset(Sorted(data.RaidBossValues));
        });
        messages.On(Messages.RaidBossTimes, data =>
        {
            if (data.Values is [var used, var max])
                attempts.Value = (max - used, max);
        });
        messages.On(Messages.RaidBossMatch, data => search.Value = data);
        messages.On(Messages.RaidBossMatchEnd, () => search.Value = null);
        RaidBossManager.GetInstance().state.AddListener(fight =>
        {
            if (fight is not null)
                search.Value = null;
        });
        RoleInGame.GetInstance().AddListener(_ => search.Value = null);
    }

    /// <summary>Sorts the raids, the hardest first. Leaves out those that aren't in the game data or have no monsters.</summary>
    static IEnumerable<RaidBossValue> Sorted(IEnumerable<RaidBossValue> raids) =>
        from raid in raids
        let template = ScriptObjectManager.GetInstance().GetRaidBossTemplate(raid.RaidBossIndex)
        where template is { monsterTemplates.Count: > 0 }
        orderby template.levelLimitMin.Value descending, raid.BaseHp descending
        select raid;
}
