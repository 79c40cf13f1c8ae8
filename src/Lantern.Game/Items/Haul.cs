namespace Lantern.Game.Items;

/// <summary>What a fight has brought so far: money, experience and things. Whoever begins one lets it count anew, and shows it in the end.</summary>
public sealed class Haul : Singleton<Haul>, IStartsWithGame
{
    /// <summary>Grows with each gain, for views that follow.</summary>
    public readonly Watched<int> changes = new(0);

    readonly Dictionary<ObtainType, long> money = [];
    readonly Dictionary<ItemTemplate, int> things = [];

    /// <summary>Pieces first, then the rarest things, money last.</summary>
    public List<Gain> Gains =>
    [
        .. things.OrderByDescending(static thing => thing.Key is EquipmentTemplate).ThenByDescending(static thing => thing.Key.rarity)
            .Select(static thing => Gain.Of(thing.Key, thing.Value, false)),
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
