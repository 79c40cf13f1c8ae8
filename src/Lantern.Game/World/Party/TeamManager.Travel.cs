using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    /// <summary>The server's data of the current place, received on arrival.</summary>
    RoleMapData? roleMapData;

    /// <summary>The place that is loaded once the curtain has closed, or null.</summary>
    RoleMapData? nextRoleMapData;

    /// <summary>Whether another place is loaded as soon as the curtain has closed.</summary>
    internal bool IsDeparting => nextRoleMapData is not null;

    bool IsVillage => roleMapData is null or { MobDamages.Count: 0 };

    public RoleMapData? GetRoleMapData() => roleMapData;

    /// <summary>Arrives at a place: loads its stage, schedules its monsters and spawns the party.</summary>
    public void TeamChangeMap(RoleMapData roleMapData)
    {
        (this.roleMapData, nextRoleMapData) = (roleMapData, null);
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.mapId = roleMapData.MapIndex;
        // Most fights end when the role arrives.
        AllDungeonManager.GetInstance().Exit(false);
        // Fights that don't end on arrival stay on the stage. After them, the party appears at this place.
        if (GameUtil.GetInstance().SpecialAction())
            return;
        GameUtil.GetInstance().MapLoad(roleMapData);
        if (IsVillage)
            VillageLoadTeam();
        else
        {
            LoadTeam(Vector2.Zero);
            Formation.SetPositions(MapManager.GetInstance().currentBaseMapModule!.Template.spawnPoints);
        }
        if (roleMapData.ChangeMapIndexes is [var next, ..])
        {
            View<MapChangingDialog>().Show(roleMapData.ChangeMapIndexes.Count);
            WalkAcrossStage(roleMapData.MapIndex, next);
        }
        else
            View<MapChangingDialog>().Hide();
        OtherPlayerManager.GetInstance().Refresh();
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPAutoPotion);
        AutoDungeon.GetInstance().CheckNextDungeon();
    }

    /// <summary>Starts the next turn at the same place. The party stays as it is.</summary>
    public void MapNextTurn(RoleMapData roleMapData)
    {
        SpawnUtil.GetInstance().RefreshSpawn(roleMapData, isNext: true);
        DamageManager.GetInstance().ClearDamage();
        AutoDungeon.GetInstance().CheckNextDungeon();
    }

    /// <summary>Reloads the stage behind the curtain to show changed skins. During a fight that isn't needed: the stage is reloaded after it anyway.</summary>
    public void RefreshScene()
    {
        if (!GameUtil.GetInstance().SpecialAction())
            UiSwitchScene.GetInstance().StartAnimation(LoadMap);
    }

    /// <summary>Lets the heroes walk across the stage towards the next place, when the party is only passing through.</summary>
    void WalkAcrossStage(int from, int to)
    {
        var data = ScriptObjectManager.GetInstance();
        var direction = data.GetMapNodeTemplate(to)?.mapNodePosition.X < data.GetMapNodeTemplate(from)?.mapNodePosition.X ? -1 : 1;
        foreach (var member in members)
            if (member.combatModule is { IsActive: true } hero)
            {
                hero.GetMovementModule().SetPosition(new Vector2(-4 * direction, 0));
                hero.GetAiModule().ForceMove(new Vector2(8 * direction, 0));
            }
    }

    /// <summary>Loads party and map when the role enters the game. There is no old stage yet that the curtain would have to hide.</summary>
    void OnJoinGame(RoleJoinGameData data)
    {
        if (data.TeamData is { } team)
            RefreshTeamState(team);
        if (data.MapData is { } map)
            TeamChangeMap(map);
    }

    /// <summary>
    /// Loads another place behind the curtain. A fight that ends on arrival ends before the curtain closes, because the next message
    /// may begin another fight that uses the same curtain.
    /// </summary>
    void OnMapChange(RoleMapData roleMapData)
    {
        // The player has left the dungeon for another place, for example with a scroll. The automatic mode must not begin another run.
        if (DungeonManager.GetInstance().IsRunning && roleMapData.MapIndex != GameUtil.GetInstance().currentMap.Value?.index.Value)
            AutoDungeon.GetInstance().StopChallenge();
        AllDungeonManager.GetInstance().Exit(false);
        if (GameUtil.GetInstance().SpecialAction())
        {
            TeamChangeMap(roleMapData);
            return;
        }
        nextRoleMapData = roleMapData;
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.mapId = roleMapData.MapIndex;
        UiSwitchScene.GetInstance().StartAnimation(LoadMap);
    }

    /// <summary>Loads the next place, or reloads the current one with its remaining monsters. Runs behind the curtain.</summary>
    void LoadMap()
    {
        if ((nextRoleMapData ?? SpawnUtil.GetInstance().GetRoleMapData() ?? roleMapData) is { } map)
            TeamChangeMap(map);
    }
}
