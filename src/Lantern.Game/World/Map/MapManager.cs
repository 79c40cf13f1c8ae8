using Lantern.Game.Combat;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Owns the stage that is currently loaded.</summary>
public sealed class MapManager : Singleton<MapManager>, IStartsWithGame
{
    /// <summary>The stage of places that have no stage of their own.</summary>
    public readonly MapModuleTemplate defaultMapModule = new();

    /// <summary>The usual stage of fights between heroes.</summary>
    public readonly MapModuleTemplate pkMap = ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[1]!;

    /// <summary>The loaded stage. Null before the first stage is loaded and after the role has left the game.</summary>
    public BaseMapModule? currentBaseMapModule { get; private set; }

    /// <summary>The stage of the role's place, even while the stage of a fight is loaded.</summary>
    public MapModuleTemplate StageHere => GameUtil.GetInstance().currentMap.Value?.mapModuleTemplate ?? defaultMapModule;

    public void OpenMap(MapModuleTemplate? mapModuleTemplate)
    {
        CloseMap();
        currentBaseMapModule = new BaseMapModule(mapModuleTemplate ?? defaultMapModule);
        currentBaseMapModule.InitMap();
    }

    protected override void Init() => RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) CloseMap(); });

    void CloseMap()
    {
        CombatSpawner.GetInstance().ClearFalling();
        currentBaseMapModule?.DestroyMap();
        currentBaseMapModule = null;
    }
}
