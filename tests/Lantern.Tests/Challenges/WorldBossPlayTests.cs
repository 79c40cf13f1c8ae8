/*
 * Plays two complete boss fights through the buttons a player would use, against a running server.
 * RunOnServer changes or reads the server's session directly, while Click and Texts work on the
 * client's screen. The two sides exchange messages, so after a server change the tests use WaitFor
 * until the client shows the result. Both tests first raise the player to the boss's level with
 * EnterAtLevel; one then fights the boss found on the map to victory, the other lets the time of a
 * summoned boss run out.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;

namespace Lantern.Tests.Challenges;

/// <summary>Plays world boss fights from the map or the bag to the rewards, with a real server and the real combat code.</summary>
public sealed class WorldBossPlayTests : AccountTest
{
    static readonly WorldBossTemplate boss = DataTemplate.Shipped.worldBossTemplates.Single(static boss => boss.name == "年兽");

    static WorldBossManager Manager => WorldBossManager.GetInstance();

    [Fact]
    public void A_world_boss_found_on_the_map_is_beaten_with_others_and_pays_the_player()
    {
        EnterAtLevel(boss.level.Value);
        MoveTo(DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径"));
        Click("世界地图");
        WaitFor(() => Texts.Contains("Lv.20 年兽"));
        Click("Lv.20 年兽");
        Assert.Contains("距离过远", Texts);

        // The button opens the map at the place of the boss, where the journey can be started. A fight can't be started during the journey.
        Click("前往");
        Click("前往");
        WaitFor(() => GameUtil.GetInstance().currentMap.Value == boss.mapNodeTemplates[0]);
        View<BossInfoDialog>().Show(boss);
        // Pretends that a journey is under way by setting its target on the client. The click on
        // the challenge button must then only give the notice about moving, and resetting the
        // target to 0 lets the same button start the fight.
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 2;
        Click("挑战");
        Assert.Contains("移动中...", Texts);
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 0;
        Click("挑战");

        // A player who leaves and comes back finds the boss as damaged as before.
        WaitFor(() => Texts.Contains("9") && Texts.Contains("退出") && Texts.Any(static text => text.Contains("(9")));
        Click("退出");
        Click("确定");
        RunBoth(4);
        Assert.Contains("出发冒险", Texts);
        Click("世界地图");
        Click("Lv.20 年兽");
        var hpLeft = Manager.bosses.First(static value => value.Index == boss.index.Value).CurrentHp;
        // Both limits matter: at least 1 means that the boss is still alive, and less than the
        // maximum means that the damage done before leaving was kept.
        Assert.InRange(hpLeft, 1, boss.maxHp.Value - 1);
        Click("挑战");

        // WaitFor returns the seconds it took. The limit of 7 minutes equals the upper bound of
        // 420, and the lower bound catches a boss that dies far too quickly.
        Assert.InRange(WaitFor(() => Texts.Contains("胜利"), minutes: 7), 60, 420);
        // The fight still counts as running when the victory appears. It's only over once the
        // rewards are shown, which is why SpecialAction is checked after the next wait.
        Assert.True(Manager.IsRunning);
        WaitFor(() => Texts.Contains("确定") && Texts.Any(static text => text.Contains("魂石 x3,000")));
        Assert.False(GameUtil.GetInstance().SpecialAction());
        RunOnServer(static session => Assert.True(session.Count(session.Data.itemTemplates.Single(static item => item.name == "猎魂宝箱")) > 0));
        Click("确定");
        Click("世界地图");
        Click("首领");
        // The beaten boss now has a countdown in the list, with between 01:50 and 01:59 hours
        // left.
        WaitFor(() => Texts.Any(static text => text.StartsWith("01:5")));

        // The list shows the bosses of the land that the map shows.
        View<WorldBossCheckDialog>().Hide();
        Click("龙岛");
        Click("首领");
        var islandBoss = DataTemplate.Shipped.worldBossTemplates.First(static boss => boss is { hideInList: false, mapType: MapType.DragonIsland });
        Assert.Contains($"Lv.{islandBoss.level} {islandBoss.name}", View<WorldBossCheckDialog>().Node.Texts());
    }

    [Fact]
    public void A_boss_summoned_with_an_item_leaves_without_a_reward_when_its_time_is_over()
    {
        EnterAtLevel(boss.level.Value);
        RunOnServer(static session => session.Give(boss.summonItemTemplate!));
        Click("背包");
        Game.Scene.Shown<Toggle>().First(static tab => tab.Node.Texts().Any(static text => text.StartsWith("补给"))).Click();
        WaitFor(() => SummoningItems.Any());
        SummoningItems.First().Node.GetComponent<Button>()!.Click();
        Click("召唤准备");
        Assert.Contains("限时:<color=#f33><b>1800s</b></color>", Texts);
        // Turns off the invitation to everyone, so that the player fights alone.
        Game.Scene.Shown<Toggle>().Last(static toggle => toggle.Node.Texts().Contains("所有人")).Click();
        Click("召来");
        WaitFor(() => Texts.Any(static text => text.StartsWith("剩余时间:")));
        // Closes the open panels from the top down until only the main panel of the game is left,
        // so that the map button can be used.
        while (PanelManager.GetInstance().FindTop() is { } open && open != View<InGamePanel>())
            open.Hide();

        RunOnServer(static session => session.Give(Money.SoulStones, 5000));
        Click("世界地图");
        Click("首领");
        WaitFor(() => View<WorldBossCheckDialog>().Node.Shown<FightRow>().Any());
        View<WorldBossCheckDialog>().Node.Shown<FightRow>().First().Node.GetComponent<Button>()!.Click();
        Assert.Contains(Texts, static text => text.StartsWith("剩余时间:"));
        Click("挑战");
        WaitFor(() => Texts.Contains("+30s"));
        // Extends the time before the first hit has been reported.
        Click("+30s");
        Click("确定");
        // The summoned boss stays 1800 seconds, or 30:00. Some of that has already passed, so a
        // time of 30 minutes or more proves the extension: 29:50 becomes 30:20, for example. This
        // needs the click to come within 30 seconds of the summoning.
        WaitFor(() => Texts.Any(static text => text.StartsWith("剩余时间:30:")));
        WaitFor(() => Texts.Any(static text => text.StartsWith("剩余时间:29:5")));
        // Just under 30 minutes are left here, so 32 minutes are sure to go past the end.
        SkipMinutes(minutes: 32);
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        RunBoth(3);
        Assert.DoesNotContain("胜利", Texts);
        Assert.Empty(SummonWorldBossManager.GetInstance().bosses);
    }

    /// <summary>
    /// Searches the scene anew on each use, so a wait on it notices cells that appear later.
    /// </summary>
    IEnumerable<UiInventoryItem> SummoningItems => Game.Scene.Shown<UiInventoryItem>()
        .Where(static cell => cell.Item.ItemIndex == boss.summonItemTemplate!.index.Value);

    /// <summary>
    /// Sets the level on the server before the computer players are adapted, as they follow the
    /// session's level. The bracket in the awaited text keeps level 2 from matching level 20.
    /// </summary>
    void EnterAtLevel(int level)
    {
        EnterWorld();
        RunOnServer(session =>
        {
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
        });
        WaitFor(() => Texts.Any(text => text.Contains($"Lv.{level}[")));
    }

    /// <summary>
    /// Lets the player arrive on the server without a journey, then waits until the client has the
    /// same place.
    /// </summary>
    void MoveTo(MapNodeTemplate place)
    {
        RunOnServer(session => Maps.Arrive(session, place));
        WaitFor(() => GameUtil.GetInstance().currentMap.Value == place);
    }
}
