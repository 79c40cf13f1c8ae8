namespace Lantern.Game.Look;

/// <summary>
/// Says that a control lies on the way to something that a new player may be led to. Of all that can be reached, the one farthest along
/// the way is pointed at.
/// </summary>
public sealed class GuideMark : Component
{
    static readonly int slot = App.NewSlot();

    readonly List<(Func<int> Goal, int Place)> ways = [];

    /// <summary>All that can be seen.</summary>
    public static IReadOnlyList<GuideMark> All => Active(App.Current);

    /// <param name="goal">Where it leads just now; 0 for nowhere.</param>
    /// <param name="place">How far along the way it stands.</param>
    public void Add(Func<int> goal, int place) => ways.Add((goal, place));

    /// <summary>Below 0 when it doesn't lead there.</summary>
    public int PlaceOnWayTo(int goal)
    {
        var farthest = -1;
        foreach (var (where, place) in ways)
            if (place > farthest && where() == goal)
                farthest = place;
        return farthest;
    }

    protected override void OnEnable() => Active(App).Add(this);

    protected override void OnDisable() => Active(App).Remove(this);

    static List<GuideMark> Active(App app) => (List<GuideMark>)(app.Slot(slot) ??= new List<GuideMark>());
}
