using System.Numerics;

namespace Lantern.Game.Combat.Show;

public sealed partial class CombatShow
{
    /// <summary>Size of the figure of an obstacle with a radius of 1 world unit.</summary>
    const float ObstacleSize = 1.4f;

    const float NpcSize = 1.15f;

    readonly List<Figure> sceneryFigures = [];
    readonly Dictionary<Figure, NpcInfo> npcs = [];

    /// <summary>Shows the obstacles and NPCs of a stage among the fighters; null removes them.</summary>
    public void ShowScenery(MapModuleTemplate? scenery)
    {
        foreach (var figure in sceneryFigures)
            stage.Leave(figure);
        sceneryFigures.Clear();
        npcs.Clear();
        announcedPositions.Clear();
        stage.Clear();
        if (scenery is null)
            return;
        foreach (var info in scenery.tileBodyColliders)
            AddSceneryFigure(info.icon, Color.Lerp(scenery.ground, Theme.Night, 0.6f), info.bodyRadius * ObstacleSize, info.position);
        foreach (var npc in scenery.npcInfos)
            npcs.Add(AddSceneryFigure(npc.icon, Color.Lerp(scenery.sky, Theme.Night, 0.72f), NpcSize, npc.position), npc);
        Translate();
    }

    public void Translate()
    {
        foreach (var (figure, npc) in npcs)
            figure.SetName(Word(npc.npcName));
    }

    /// <summary>Returns the NPC whose figure covers a point of the world, or null. If figures overlap, the one in front counts.</summary>
    public NpcInfo? FindNpc(Vector2 point)
    {
        point = ToField(point);
        return npcs.Where(npc => npc.Key.Covers(point)).OrderBy(static npc => npc.Key.Depth).FirstOrDefault().Value;
    }

    /// <summary>Adds an object that stands among the fighters but doesn't block them. It stays until another stage is shown.</summary>
    public void AddObject(string icon, Color color, float size, Vector2 position) => AddSceneryFigure(icon, color, size, position);

    Figure AddSceneryFigure(string icon, Color color, float size, Vector2 position)
    {
        var figure = stage.Enter(new CombatModuleTemplate { icon = icon, color = color, size = size });
        (figure.RealPosition, figure.IsFighter) = (position, false);
        figure.Pause(float.MaxValue);
        sceneryFigures.Add(figure);
        return figure;
    }
}
