using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Items;

/// <summary>
/// What a fight has brought so far: money, experience and things. Each one that takes the stage counts anew, and shows it in the end. Once
/// the party is home again, it can be looked at until the next one begins.
/// </summary>
public sealed class Haul : Singleton<Haul>, IStartsWithGame
{
    /// <summary>Grows with each gain, for views that follow.</summary>
    public readonly Watched<int> changes = new(0);

    /// <summary>The fight that is over, as long as the player hasn't looked at what it has brought.</summary>
    public readonly Watched<IndexTemplate?> unseen = RoleInGame.Value<IndexTemplate?>(null);

    readonly Dictionary<ObtainType, long> money = [];
    readonly Dictionary<ItemTemplate, int> things = [];

    /// <summary>The one that is fought. What comes outside of one isn't counted.</summary>
    IndexTemplate? fight;

    public List<Gain> Gains =>
    [
        .. things.Select(static thing => Gain.Of(thing.Key, thing.Value, false)).BestFirst(),
        .. money.OrderBy(static entry => entry.Key).SelectMany(static entry => Gain.Of(entry.Key, entry.Value)),
    ];

    public void Begin(IndexTemplate place)
    {
        (fight, unseen.Value) = (place, null);
        money.Clear();
        things.Clear();
        changes.Value++;
    }

    internal void Add(ItemTemplate item, int number)
    {
        if (fight is null)
            return;
        things[item] = things.GetValueOrDefault(item) + number;
        changes.Value++;
    }

    protected override void Init()
    {
        ObtainDialog.GetInstance().GainedInFight += (what, amount) =>
        {
            if (fight is null)
                return;
            money[what] = money.GetValueOrDefault(what) + amount;
            changes.Value++;
        };
        // The last news of a fight comes before the way home.
        ServerMsgManager.GetInstance().On(Messages.MapChange, _ =>
        {
            if (GameUtil.GetInstance().fightPlace.Value is not null)
                return;
            if (things.Count + money.Count > 0)
                unseen.Value = fight ?? unseen.Value;
            fight = null;
        });
        RoleInGame.GetInstance().AddListener(_ => fight = null);
    }
}
