namespace Lantern.Game.Items;

/// <summary>What a fight has brought so far: money, experience and things. Each one that takes the stage counts anew, and shows it in the end.</summary>
public sealed class Haul : Singleton<Haul>, IStartsWithGame
{
    /// <summary>Grows with each gain, for views that follow.</summary>
    public readonly Watched<int> changes = new(0);

    readonly Dictionary<ObtainType, long> money = [];
    readonly Dictionary<ItemTemplate, int> things = [];

    public List<Gain> Gains =>
    [
        .. things.Select(static thing => Gain.Of(thing.Key, thing.Value, false)).BestFirst(),
        .. money.OrderBy(static entry => entry.Key).SelectMany(static entry => Gain.Of(entry.Key, entry.Value)),
    ];

    public void Begin()
    {
        money.Clear();
        things.Clear();
        changes.Value++;
    }

    internal void Add(ItemTemplate item, int number)
    {
        things[item] = things.GetValueOrDefault(item) + number;
        changes.Value++;
    }

    protected override void Init() => ObtainDialog.GetInstance().GainedInFight += (what, amount) =>
    {
        money[what] = money.GetValueOrDefault(what) + amount;
        changes.Value++;
    };
}
