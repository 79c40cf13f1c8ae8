using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Owns the one stage that is set.</summary>
public sealed class MapManager : Singleton<MapManager>, IStartsWithGame
{
    /// <summary>Stands in for places that have none of their own.</summary>
    public readonly MapModuleTemplate defaultMapModule = new();

    /// <summary>Nothing before the first place was entered.</summary>
    public BaseMapModule? currentBaseMapModule { get; private set; }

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
