using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>How large a silhouette has to be to fill a circle of radius 1.</summary>
    const float ObstacleSize = 1.4f;

    const float PersonSize = 1.15f;

    readonly List<Figure> standing = [];
    readonly Dictionary<Figure, NpcInfo> people = [];

    /// <summary>Shows who and what stands at a place, among the fighters. Without one all of it goes.</summary>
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

    /// <summary>Who of those that live here is seen there, which may be beside the true place. The nearest hides the others.</summary>
    public NpcInfo? PersonAt(Vector2 point)
    {
        point = FieldAt(point);
        return people.Where(person => person.Key.Covers(point)).OrderBy(static person => person.Key.Depth).FirstOrDefault().Value;
    }

    /// <summary>Something that lies between the fighters, in nobody's way, until another place is set.</summary>
    public void Put(string icon, Color color, float size, Vector2 position) => Stand(icon, color, size, position);

    Figure Stand(string icon, Color color, float size, Vector2 position)
    {
        var figure = stage.Enter(new CombatModuleTemplate { icon = icon, color = color, size = size });
        (figure.Goal, figure.IsFighter) = (position, false);
        figure.Hold(float.MaxValue);
        standing.Add(figure);
        return figure;
    }
}
