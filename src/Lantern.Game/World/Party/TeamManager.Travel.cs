using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    /// <summary>The place where the party is, as it was on arrival.</summary>
    RoleMapData? roleMapData;

    /// <summary>The place that the curtain is closing for.</summary>
    RoleMapData? nextRoleMapData;

    bool IsVillage => roleMapData is null or { MobDamages.Count: 0 };

    public RoleMapData? GetRoleMapData() => roleMapData;

    /// <summary>Arrives at a place: its stage is built, its monsters are called, and the party comes onto it.</summary>
    public void TeamChangeMap(RoleMapData roleMapData)
    {
        (this.roleMapData, nextRoleMapData) = (roleMapData, null);
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            role.mapId = roleMapData.MapIndex;
        // Whatever battle has the stage gives it back before the party comes.
        AllDungeonManager.GetInstance().Exit(false);
        // One that the server alone can end keeps it, and brings the party here when it is over.
        if (GameUtil.GetInstance().SpecialAction())
            return;
        GameUtil.GetInstance().MapLoad(roleMapData);
        if (IsVillage)
            VillageLoadTeam();
        else
        {
            LoadTeam(Vector2.Zero);
            Formation.Begin(MapManager.GetInstance().currentBaseMapModule!.Template.spawnPoints);
        }
        if (roleMapData.ChangeMapIndexes is [var next, ..])
        {
            View<MapChangingDialog>().Show(roleMapData.ChangeMapIndexes.Count);
            WalkOn(roleMapData.MapIndex, next);
        }
        else
            View<MapChangingDialog>().Hide();
        OtherPlayerManager.GetInstance().Refresh();
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPAutoPotion);
        AutoDungeon.GetInstance().CheckNextDungeon();
    }

    /// <summary>The next wave at the same place. The party stays as it is.</summary>
    public void MapNextTurn(RoleMapData roleMapData)
    {
        SpawnUtil.GetInstance().RefreshSpawn(roleMapData, isNext: true);
        DamageManager.GetInstance().ClearDamage();
        AutoDungeon.GetInstance().CheckNextDungeon();
    }

    /// <summary>Sets the stage anew behind the curtain, so that heroes come in what they wear now. Those in a fight come home in it anyway.</summary>
    public void RefreshScene()
    {
        if (!GameUtil.GetInstance().SpecialAction())
            UiSwitchScene.GetInstance().StartAnimation(Arrive);
    }

    /// <summary>Whoever only passes through crosses the stage to the side on which the next place lies.</summary>
    void WalkOn(int from, int to)
    {
        var places = ScriptObjectManager.GetInstance();
        var side = places.GetMapNodeTemplate(to)?.mapNodePosition.X < places.GetMapNodeTemplate(from)?.mapNodePosition.X ? -1 : 1;
        foreach (var member in members)
            if (member.combatModule is { IsActive: true } hero)
            {
                hero.GetMovementModule().SetPosition(new Vector2(-4 * side, 0));
                hero.GetAiModule().ForceMove(new Vector2(8 * side, 0));
            }
    }

    /// <summary>Entering the game there is nothing yet to hide behind a curtain.</summary>
    void OnJoinGame(RoleJoinGameData world)
    {
        if (world.TeamData is { } team)
            RefreshTeamState(team);
        if (world.MapData is { } map)
            TeamChangeMap(map);
    }

    /// <summary>
    /// Whatever fight the journey ends, ends now: what the server says next comes after it, and may begin another one behind the same
    /// curtain.
    /// </summary>
    void OnMapChange(RoleMapData roleMapData)
    {
        // A scroll leads away from anywhere, and whoever reads it doesn't want to be led back.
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
        UiSwitchScene.GetInstance().StartAnimation(Arrive);
    }

    /// <summary>Behind the curtain: at the next place, or anew where the party is, with those monsters that are left.</summary>
    void Arrive()
    {
        if ((nextRoleMapData ?? SpawnUtil.GetInstance().GetRoleMapData() ?? roleMapData) is { } place)
            TeamChangeMap(place);
    }
}
