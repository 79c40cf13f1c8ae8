using Lantern.Game.Combat.Show;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>Handles travel between places and the arrival there.</summary>
public sealed class GameUtil : Singleton<GameUtil>, IStartsWithGame
{
    const int MaxResends = 5;

    /// <summary>The place where the role is, or null before the first arrival. Set after each arrival.</summary>
    public readonly Watched<MapNodeTemplate?> currentMap = new(null);

    /// <summary>Where the running dungeon, boss fight, raid or duel takes place. Null while the idle battle is on the stage.</summary>
    public readonly Watched<IndexTemplate?> fightLocation = new(null);

    /// <summary>The role's challenge points and their maximum. Clearing a turn earns points in some places and costs them in places with treasure.</summary>
    public readonly Watched<(int Now, int Most)> challengePoints = new(default);

    readonly List<Func<bool>> specialActions = [];

    /// <summary>Whether the role is returning from a fight. It stays on the stage of that fight until the server answers.</summary>
    bool isReturning;

    /// <summary>Registers a check that returns true while the fight of a feature is running.</summary>
    public void AddSpecialAction(Func<bool> isRunning) => specialActions.Add(isRunning);

    /// <summary>Returns whether a battle other than the idle one is running. Most journeys and fights can't begin then.</summary>
    public bool SpecialAction()
    {
        foreach (var isRunning in specialActions)
            if (isRunning())
                return true;
        return false;
    }

    /// <summary>Requests a journey to a place. The server also answers if the role is already there.</summary>
    public void ChangeMap(int mapIndex)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role && ScriptObjectManager.GetInstance().GetMapNodeTemplate(mapIndex) is { } target)
        {
            role.targetMapId = mapIndex;
            if (ScriptObjectManager.GetInstance().GetMapNodeTemplate(role.mapId.Value) is { } here && target != here && target.GetRoot() == here.GetRoot())
                View<MapChangingDialog>().Show(here.GetRoad(target).Count);
        }
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = mapIndex }, Messages.Travel, Messages.MapChange, MaxResends);
    }

    /// <summary>Returns from a fight to the role's current place.</summary>
    internal void ReturnToMap()
    {
        isReturning = true;
        ChangeMap(RoleManager.GetInstance().GetCurrentLocalRoleState()?.mapId.Value ?? 0);
    }

    /// <summary>Loads the stage of a place and schedules its first monsters.</summary>
    internal void MapLoad(RoleMapData roleMapData)
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.targetMapId = roleMapData.ChangeMapIndexes.LastOrDefault();
        var place = ScriptObjectManager.GetInstance().GetMapNodeTemplate(roleMapData.MapIndex);
        MapManager.GetInstance().OpenMap(place?.mapModuleTemplate);
        PrepareMonsters(place);
        SpawnUtil.GetInstance().RefreshSpawn(roleMapData);
        currentMap.Value = place;
        MapBoxManager.RequestBoxesHere(place);
    }

    protected override void Init()
    {
        RDPUtils.GetInstance().AddFailListener(Messages.MapChange, CancelJourney);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MapChange, _ => isReturning = false);
        messages.On(Messages.OfflineIncome, static income => View<OfflineIncomeDialog>().Show(income));
        messages.On(Messages.JoinGame, world => challengePoints.Value = (world.ChallengeValue, world.ChallengeMaxValue));
        messages.On(Messages.ChallengeValue, points =>
        {
            if (points.Values is [var now, var max, ..])
                challengePoints.Value = (now, max);
        });
    }

    /// <summary>Prepares the pictures of a place's monsters while the curtain is closed, so that this doesn't delay the fight.</summary>
    static void PrepareMonsters(MapNodeTemplate? place)
    {
        foreach (var turn in place?.spawnDetail.turnValues ?? [])
            foreach (var mob in turn.mobInfoValues)
                CombatShow.GetInstance().Prepare(mob.monsterTemplate.combatModuleTemplate);
    }

    /// <summary>Cancels a journey that the server didn't answer. A return from a fight is requested again, because the role can't stay on that stage.</summary>
    void CancelJourney()
    {
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.targetMapId = 0;
        View<MapChangingDialog>().Hide();
        if (isReturning && RoleInGame.GetInstance().IsRoleInGame)
            ReturnToMap();
        else
            isReturning = false;
    }
}
