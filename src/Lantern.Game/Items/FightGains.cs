namespace Lantern.Game.Items;

/// <summary>Counts the money, experience and items gained in fights. Begins again at 0 when a battle other than the idle one takes the stage.</summary>
public sealed class FightGains : Singleton<FightGains>, IStartsWithGame
{
    /// <summary>Rises with each change. Views that show the gains bind to it.</summary>
    public readonly Watched<int> changeCount = new(0);

    readonly Dictionary<ObtainType, long> amounts = [];
    readonly Dictionary<ItemTemplate, int> items = [];

    public List<Gain> Gains =>
    [
        .. items.Select(static entry => Gain.Of(entry.Key, entry.Value, false)).BestFirst(),
        .. amounts.OrderBy(static entry => entry.Key).SelectMany(static entry => Gain.Of(entry.Key, entry.Value)),
    ];

    public void Reset()
    {
        amounts.Clear();
        items.Clear();
        changeCount.Value++;
    }

    internal void Add(ItemTemplate item, int number)
    {
        items[item] = items.GetValueOrDefault(item) + number;
        changeCount.Value++;
    }

    protected override void Init() => ObtainDialog.GetInstance().GainedInFight += (kind, amount) =>
    {
        amounts[kind] = amounts.GetValueOrDefault(kind) + amount;
        changeCount.Value++;
    };
}
