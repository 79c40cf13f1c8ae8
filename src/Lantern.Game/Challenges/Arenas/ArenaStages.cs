using Lantern.Game.World;

namespace Lantern.Game.Challenges;

static class ArenaStages
{
    public static MapModuleTemplate Job => MapManager.GetInstance().pkMap;
    public static MapModuleTemplate Team => Stage(2);
    public static MapModuleTemplate Duel => Stage(3);

    /// <summary>Returns a template with the name of the fight, which is shown over the stage instead of the place's name.</summary>
    public static IndexTemplate Named(string fightName) => new MapNodeTemplate { name = fightName };

    static MapModuleTemplate Stage(int index) => ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[index] ?? MapManager.GetInstance().pkMap;
}
