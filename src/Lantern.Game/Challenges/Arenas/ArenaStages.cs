using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>All arenas are built alike. By their light one can tell them apart.</summary>
static class ArenaStages
{
    public static MapModuleTemplate Job => MapManager.GetInstance().pkMap;
    public static MapModuleTemplate Team => Stage(2);
    public static MapModuleTemplate Duel => Stage(3);

    /// <summary>What stands on the edge of the stage in place of where the role is.</summary>
    public static IndexTemplate Named(string fight) => new MapNodeTemplate { name = fight };

    static MapModuleTemplate Stage(int index) => ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[index] ?? MapManager.GetInstance().pkMap;
}
