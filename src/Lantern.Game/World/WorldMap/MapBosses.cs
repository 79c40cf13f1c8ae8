namespace Lantern.Game.World;

/// <summary>A boss on the world map. The id distinguishes bosses with the same template. Open runs when the boss is tapped.</summary>
public sealed record MapBoss(WorldBossTemplate Template, long Id, Action Open);

/// <summary>The bosses on the world map, and the action that opens a list of bosses. Both are set by the managers of the bosses.</summary>
public sealed class MapBosses : Singleton<MapBosses>
{
    public readonly WatchedList<MapBoss> all = new([]);

    readonly Dictionary<object, IReadOnlyList<MapBoss>> bySource = [];

    public Action OpenList { get; set; } = static () => { };

    /// <summary>Replaces the bosses that <paramref name="source"/>, one of the managers of bosses, has shown before.</summary>
    public void Show(object source, IEnumerable<MapBoss> bosses)
    {
        List<MapBoss> newBosses = [.. bosses];
        // The map doesn't show the health of a boss, so a change of health needs no update.
        if (bySource.GetValueOrDefault(source)?.Select(static boss => (boss.Template, boss.Id))
            .SequenceEqual(newBosses.Select(static boss => (boss.Template, boss.Id))) == true)
            return;
        bySource[source] = newBosses;
        all.Reset(bySource.Values.SelectMany(static sourceBosses => sourceBosses));
    }
}
