/*
 * Checks that kills, rewards and revival come out the same on the client and on a real server. The
 * tests travel to the first monsters, kill them directly or let the battle run, and then compare
 * the remaining monsters and the experience on both sides. RunOnServer reads the server's values
 * into locals, and WaitFor repeats the comparison, because the server hears of a kill later than
 * the client.
 */
using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Tests the idle battle of a new hero, with a real server.</summary>
public sealed class IdleBattleTests : AccountTest
{
    const int Village = 56;

    static readonly MapNodeTemplate bambooPath = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径");

    static ReadOnlyList<CombatMod> Mobs => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob);

    [Fact]
    public void Waves_follow_each_other_and_each_kill_is_rewarded_once()
    {
        TravelToMonsters();
        // Kept from before the kills to compare with the next wave: if its counter is 3, the test
        // waits for 4. This relies on a new wave bringing a new map data object rather than
        // changing this one.
        var first = SpawnUtil.GetInstance().GetRoleMapData()!;
        KillAll();
        WaitFor(() => SpawnUtil.GetInstance().GetRoleMapData()!.TurnCounter == first.TurnCounter + 1);
        WaitFor(static () => Mobs.Count > 0);
        CompareWithServer();

        // Another monster dies at the start of the journey home, while the curtain closes.
        GameUtil.GetInstance().ChangeMap(Village);
        KillMonster();
        WaitFor(static () => GameUtil.GetInstance().currentMap.Value!.index.Value == Village);
        // The monster killed during the departure must leave nothing behind in the village, yet
        // still be counted, as the comparison below shows.
        Assert.Empty(Mobs);
        Assert.True(Hero().GetAiModule().IsNoBattle());
        CompareWithServer();
    }

    [Fact]
    public void Kills_during_a_server_outage_are_credited_after_the_restart()
    {
        TravelToMonsters();
        KillMonster();
        CloseServer();
        WaitFor(static () => !TcpUtil.GetInstance().isConnected);
        // This kill happens while no connection exists, so the client has to remember it and
        // report it after the restart.
        KillMonster();
        OpenServer();
        WaitFor(static () => TcpUtil.GetInstance().isConnected);
        CompareWithServer();
        // A whole wave after the reconnect shows that the battle goes on normally and not just
        // that the old kills were settled.
        KillAll();
        WaitFor(static () => Mobs.Count > 0);
        CompareWithServer();
    }

    [Fact]
    public void After_an_hour_of_play_client_and_server_show_the_same_progress()
    {
        TravelToMonsters();
        RunBoth(3600);
        WaitFor(() =>
        {
            RoleData onServer = null!;
            // A clone keeps its values while it is compared outside the server's action.
            RunOnServer(session => onServer = session.Role.Clone());
            var (role, bag) = (RoleManager.GetInstance().GetCurrentLocalRoleState()!, RoleInventoryManager.GetInstance());
            // Without progress both sides would agree trivially, so the hero must have gained at
            // least one level.
            return onServer.StateData.Level > 1
                && (onServer.StateData.Level, onServer.StateData.Exp, onServer.StateData.SoulExp) == (role.level.Value, role.exp.Value, role.soulExp.Value)
                && onServer.RoleInventoryData.Equals(bag.roleInventoryData.Value);
        }, "The server has credited something else.");
    }

    [Fact]
    public void A_dead_hero_revives_after_a_moment()
    {
        TravelToMonsters();
        var fallen = Hero();
        fallen.GetCombat().Destroy();
        Assert.Null(TeamManager.GetInstance().members[0].combatModule);
        // The two periods enclose the delay: still dead after 1 second, back after 2.2 seconds in
        // total.
        RunBoth(1);
        Assert.Null(TeamManager.GetInstance().members[0].combatModule);
        RunBoth(1.2);
        Assert.Equal("小灯", Hero().GetCombatName());
        // The revived hero is a new module, and the team and the player's own role must refer to
        // the same one.
        Assert.Same(Hero(), PlayerRoleUtil.GetInstance().GetCombatModule());
        Assert.False(Hero().GetCombat().IsDead());
    }

    static CombatModule Hero() => TeamManager.GetInstance().members[0].combatModule!;

    /// <summary>Creates a new player and travels to the first monsters.</summary>
    void TravelToMonsters()
    {
        EnterWorld();
        GameUtil.GetInstance().ChangeMap(bambooPath.index.Value);
        WaitFor(static () => Mobs.Count > 0);
    }

    /// <summary>
    /// Skips the fighting and destroys the first monster at once. It needs at least one, so tests
    /// wait for Mobs first.
    /// </summary>
    static void KillMonster() => Mobs[0].Destroy();

    static void KillAll()
    {
        // Ends only because a destroyed monster leaves the list immediately.
        while (Mobs.Count > 0)
            KillMonster();
    }

    /// <summary>Waits until client and server agree on the remaining monsters and the experience.</summary>
    void CompareWithServer()
    {
        WaitFor(() => IsSame(), "The server counts otherwise.");

        bool IsSame()
        {
            var (left, exp) = (0, 0L);
            // Sums over all kinds of monsters, so 50 and 30 left count as 80 on either side.
            RunOnServer(session => (left, exp) = (session.Role.MapData.MobDamages.Sum(static mob => mob.MobLeftNum), session.Role.StateData.Exp));
            var role = RoleManager.GetInstance().GetCurrentLocalRoleState()!;
            return left == SpawnUtil.GetInstance().GetRoleMapData()!.MobDamages.Sum(static mob => mob.MobLeftNum) && exp == role.exp.Value;
        }
    }
}
