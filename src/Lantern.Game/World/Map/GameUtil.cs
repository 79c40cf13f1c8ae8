using Lantern.Game.Combat.Show;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>Travelling from place to place, and what happens on arrival.</summary>
public sealed class GameUtil : Singleton<GameUtil>, IStartsWithGame
{
    const int MostResends = 5;

    /// <summary>Where the role is; nothing before it has entered the game. It is told after each arrival.</summary>
    public readonly Watched<MapNodeTemplate?> currentMap = new(null);

    /// <summary>Where a battle of another kind is fought, as long as it has the stage.</summary>
    public readonly Watched<IndexTemplate?> fightPlace = new(null);

    /// <summary>Earned in some places, spent where treasure lies.</summary>
    public readonly Watched<(int Now, int Most)> challengePoints = new(default);

    readonly List<Func<bool>> specialActions = [];

    /// <summary>The role comes out of a fight, on whose stage it stands until the server has answered.</summary>
    bool isComingHome;

    /// <summary>A feature says here when its own battle has the stage.</summary>
    public void AddSpecialAction(Func<bool> isRunning) => specialActions.Add(isRunning);

    /// <summary>Whether any battle but the idle adventure runs. Then nobody travels, and no other battle begins.</summary>
    public bool SpecialAction()
    {
        foreach (var isRunning in specialActions)
            if (isRunning())
                return true;
        return false;
    }

    /// <summary>Sets out for a place. The server says what becomes of it, also when the role is there already.</summary>
    public void ChangeMap(int mapIndex)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role && ScriptObjectManager.GetInstance().GetMapNodeTemplate(mapIndex) is { } target)
        {
            role.targetMapId = mapIndex;
            if (ScriptObjectManager.GetInstance().GetMapNodeTemplate(role.mapId.Value) is { } here && target != here && target.GetRoot() == here.GetRoot())
                View<MapChangingDialog>().Show(here.GetRoad(target).Count);
        }
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = mapIndex }, Messages.Travel, Messages.MapChange, MostResends);
    }

    /// <summary>From another battle back to where the role is.</summary>
    internal void ComeHome()
    {
        isComingHome = true;
        ChangeMap(RoleManager.GetInstance().GetCurrentLocalRoleState()?.mapId.Value ?? 0);
    }

    /// <summary>Builds the stage of a place, and lets its monsters come.</summary>
    internal void MapLoad(RoleMapData roleMapData)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.targetMapId = roleMapData.ChangeMapIndexes.LastOrDefault();
        var place = ScriptObjectManager.GetInstance().GetMapNodeTemplate(roleMapData.MapIndex);
        MapManager.GetInstance().OpenMap(place?.mapModuleTemplate);
        Prepare(place);
        SpawnUtil.GetInstance().RefreshSpawn(roleMapData);
        currentMap.Value = place;
        MapBoxManager.AskForHere(place);
    }

    protected override void Init()
    {
        RDPUtils.GetInstance().AddFailListener(Messages.MapChange, StayHere);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MapChange, _ => isComingHome = false);
        messages.On(Messages.OfflineIncome, static income => View<OfflineIncomeDialog>().Show(income));
        messages.On(Messages.JoinGame, world => challengePoints.Value = (world.ChallengeValue, world.ChallengeMaxValue));
        messages.On(Messages.ChallengeValue, points =>
        {
            if (points.Values is [var now, var most, ..])
                challengePoints.Value = (now, most);
        });
    }

    /// <summary>The monsters of a place are painted while the curtain is closed.</summary>
    static void Prepare(MapNodeTemplate? place)
    {
        foreach (var turn in place?.spawnDetail.turnValues ?? [])
            foreach (var mob in turn.mobInfoValues)
                CombatShow.GetInstance().Prepare(mob.monsterTemplate.combatModuleTemplate);
    }

    /// <summary>Nobody has answered, so the journey has never begun. Only who comes out of a fight has to go on asking.</summary>
    void StayHere()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.targetMapId = 0;
        View<MapChangingDialog>().Hide();
        if (isComingHome && RoleInGame.GetInstance().IsAnyIn)
            ComeHome();
        else
            isComingHome = false;
    }
}
