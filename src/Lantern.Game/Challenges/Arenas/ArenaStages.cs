using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>The stages of the arenas. They differ only in their light.</summary>
static class ArenaStages
{
    public static MapModuleTemplate Job => MapManager.GetInstance().pkMap;
    public static MapModuleTemplate Team => Stage(2);
    public static MapModuleTemplate Duel => Stage(3);

    /// <summary>The name of the fight, shown on the edge of the stage in place of the map's.</summary>
    public static IndexTemplate Named(string fight) => new MapNodeTemplate { name = fight };

    static MapModuleTemplate Stage(int index) => ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[index] ?? MapManager.GetInstance().pkMap;
}
