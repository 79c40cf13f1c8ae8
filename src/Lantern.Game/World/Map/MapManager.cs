using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Owns the one stage that is set.</summary>
public sealed class MapManager : Singleton<MapManager>, IStartsWithGame
{
    /// <summary>Stands in for places that have none of their own.</summary>
    public readonly MapModuleTemplate defaultMapModule = new();

    /// <summary>Where heroes fight heroes.</summary>
    public readonly MapModuleTemplate pkMap = ScriptObjectManager.GetInstance().dataTemplate.mapModuleTemplates[1]!;

    /// <summary>Nothing before the first place was entered.</summary>
    public BaseMapModule? currentBaseMapModule { get; private set; }

    /// <summary>That of the place where the role is, whatever is set just now.</summary>
    public MapModuleTemplate StageHere => GameUtil.GetInstance().currentMap.Value?.mapModuleTemplate ?? defaultMapModule;

    public void OpenMap(MapModuleTemplate? mapModuleTemplate)
    {
        CloseMap();
        currentBaseMapModule = new BaseMapModule(mapModuleTemplate ?? defaultMapModule);
        currentBaseMapModule.InitMap();
    }

    protected override void Init() => RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Leaves) CloseMap(); });

    void CloseMap()
    {
        currentBaseMapModule?.DestroyMap();
        currentBaseMapModule = null;
    }
}
