namespace Lantern.Game.World;

/// <summary>A boss that walks about on the world map, one of those with its number; a tap opens what there is to know of it.</summary>
public sealed record MapBoss(WorldBossTemplate Template, long Id, Action Open);

/// <summary>The bosses on the world map. Who knows of them says so here, and brings the list that the map's button opens.</summary>
public sealed class MapBosses : Singleton<MapBosses>
{
    public readonly WatchedList<MapBoss> all = new([]);

    readonly Dictionary<object, IReadOnlyList<MapBoss>> bySource = [];

    public Action OpenList { get; set; } = static () => { };

    public void Show(object source, IEnumerable<MapBoss> bosses)
    {
        List<MapBoss> shown = [.. bosses];
        // What a boss has lost doesn't change the map.
        if (bySource.GetValueOrDefault(source)?.Select(static boss => (boss.Template, boss.Id))
            .SequenceEqual(shown.Select(static boss => (boss.Template, boss.Id))) == true)
            return;
        bySource[source] = shown;
        all.Reset(bySource.Values.SelectMany(static some => some));
    }
}
