using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>Size of a silhouette that fills a circle of radius 1.</summary>
    const float ObstacleSize = 1.4f;

    const float PersonSize = 1.15f;

    readonly List<Figure> standing = [];
    readonly Dictionary<Figure, NpcInfo> people = [];

    /// <summary>Shows the obstacles and NPCs of a stage among the fighters; null removes them.</summary>
    public void ShowPlace(MapModuleTemplate? place)
    {
        foreach (var figure in standing)
            stage.Leave(figure);
        standing.Clear();
        people.Clear();
        stage.Clear();
        if (place is null)
            return;
        foreach (var info in place.tileBodyColliders)
            Stand(info.icon, Color.Lerp(place.ground, Theme.Night, 0.6f), info.bodyRadius * ObstacleSize, info.position);
        foreach (var npc in place.npcInfos)
            people.Add(Stand(npc.icon, Color.Lerp(place.sky, Theme.Night, 0.72f), PersonSize, npc.position), npc);
        Translate();
    }

    public void Translate()
    {
        foreach (var (figure, person) in people)
            figure.SetName(Word(person.npcName));
    }

    /// <summary>Returns the NPC whose figure covers a point of the world, or null. If figures overlap, the one in front counts.</summary>
    public NpcInfo? PersonAt(Vector2 point)
    {
        point = FieldAt(point);
        return people.Where(person => person.Key.Covers(point)).OrderBy(static person => person.Key.Depth).FirstOrDefault().Value;
    }

    /// <summary>Adds an object among the fighters that doesn't block them. It stays until another stage is shown.</summary>
    public void AddObject(string icon, Color color, float size, Vector2 position) => Stand(icon, color, size, position);

    Figure Stand(string icon, Color color, float size, Vector2 position)
    {
        var figure = stage.Enter(new CombatModuleTemplate { icon = icon, color = color, size = size });
        (figure.RealPlace, figure.IsFighter) = (position, false);
        figure.Pause(float.MaxValue);
        standing.Add(figure);
        return figure;
    }
}
