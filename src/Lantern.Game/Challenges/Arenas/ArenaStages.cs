using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>All arenas are built alike. By their light one can tell them apart.</summary>
static class ArenaStages
{
    public static MapModuleTemplate Job => MapManager.GetInstance().pkMap;
    public static MapModuleTemplate Team => Stage(2);
    public static MapModuleTemplate Duel => Stage(3);

    /// <summary>The fight as a place of its own, with a name and a sign.</summary>
    public static IndexTemplate Named(string fight) => new MapNodeTemplate { name = fight, sprite = "crossed-swords" };

    static MapModuleTemplate Stage(int index) => ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[index] ?? MapManager.GetInstance().pkMap;
}
