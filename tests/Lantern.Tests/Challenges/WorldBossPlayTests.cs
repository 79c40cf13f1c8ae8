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

/// <summary>The bosses of the world from the map or the bag to their spoils, on a real server and by the real rules of the fight.</summary>
public sealed class WorldBossPlayTests : AccountTest
{
    static readonly WorldBossTemplate boss = DataTemplate.Shipped.worldBossTemplates.Single(static boss => boss.name == "年兽");

    static WorldBossManager Fight => WorldBossManager.GetInstance();

    [Fact]
    public void From_its_flag_on_the_map_a_boss_is_beaten_together_with_others_and_all_get_something()
    {
        EnterAtLevel(boss.level.Value);
        Arrive(DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径"));
        Click("世界地图");
        WaitFor(() => Texts.Contains("Lv.20 年兽"));
        Click("Lv.20 年兽");
        Assert.Contains("距离过远", Texts);

        // The map shows where it walks, and leads there. On the way nobody fights.
        Click("前往");
        Click("前往");
        WaitFor(() => GameUtil.GetInstance().currentMap.Value == boss.mapNodeTemplates[0]);
        View<BossInfoDialog>().Show(boss);
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 2;
        Click("挑战");
        Assert.Contains("移动中...", Texts);
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 0;
        Click("挑战");

        // Who leaves has lost nothing but time, and finds the boss as it was.
        WaitFor(() => Texts.Contains("9") && Texts.Contains("退出") && Texts.Any(static text => text.Contains("(9")));
        Click("退出");
        Click("确定");
        Live(4);
        Assert.Contains("出发冒险", Texts);
        Click("世界地图");
        Click("Lv.20 年兽");
        var left = Fight.bosses.First(static value => value.Index == boss.index.Value).CurrentHp;
        Assert.InRange(left, 1, boss.maxHp.Value - 1);
        Click("挑战");

        Assert.InRange(WaitFor(() => Texts.Contains("胜利"), minutes: 7), 60, 420);
        Assert.True(Fight.IsRunning);
        WaitFor(() => Texts.Contains("确定") && Texts.Any(static text => text.Contains("魂石 x3,000")));
        Assert.False(GameUtil.GetInstance().SpecialAction());
        Act(static session => Assert.True(session.Count(session.Data.itemTemplates.Single(static item => item.name == "猎魂宝箱")) > 0));
        Click("确定");
        Click("世界地图");
        Click("首领");
        WaitFor(() => Texts.Any(static text => text.StartsWith("01:5")));

        // The list is that of the land on the map.
        View<WorldBossCheckDialog>().Hide();
        Click("龙岛");
        Click("首领");
        var islander = DataTemplate.Shipped.worldBossTemplates.First(static boss => boss is { hideInList: false, mapType: MapType.DragonIsland });
        Assert.Contains($"Lv.{islander.level} {islander.name}", View<WorldBossCheckDialog>().Node.Texts());
    }

    [Fact]
    public void A_thing_from_the_bag_calls_a_boss_and_whoever_is_too_slow_goes_home_without_spoils()
    {
        EnterAtLevel(boss.level.Value);
        Act(static session => session.Give(boss.summonItemTemplate!));
        Click("背包");
        Game.Scene.Shown<Toggle>().First(static tab => tab.Node.Texts().Any(static text => text.StartsWith("补给"))).Click();
        WaitFor(() => Things.Any());
        Things.First().Node.GetComponent<Button>()!.Click();
        Click("召唤准备");
        Assert.Contains("限时:<color=#f33><b>1800s</b></color>", Texts);
        // Nobody is asked along.
        Game.Scene.Shown<Toggle>().Last(static toggle => toggle.Node.Texts().Contains("所有人")).Click();
        Click("召来");
        WaitFor(() => Texts.Any(static text => text.StartsWith("剩余时间:")));
        while (PanelManager.GetInstance().FindTop() is { } open && open != View<InGamePanel>())
            open.Hide();

        Act(static session => session.Give(Money.SoulStones, 5000));
        Click("世界地图");
        Click("首领");
        WaitFor(() => View<WorldBossCheckDialog>().Node.Shown<FightRow>().Any());
        View<WorldBossCheckDialog>().Node.Shown<FightRow>().First().Node.GetComponent<Button>()!.Click();
        Assert.Contains(Texts, static text => text.StartsWith("剩余时间:"));
        Click("挑战");
        WaitFor(() => Texts.Contains("+30s"));
        // Before the first report.
        Click("+30s");
        Click("确定");
        WaitFor(() => Texts.Any(static text => text.StartsWith("30:")));
        WaitFor(() => Texts.Any(static text => text.StartsWith("29:5")));
        Doze(minutes: 32);
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        Live(3);
        Assert.DoesNotContain("胜利", Texts);
        Assert.Empty(SummonWorldBossManager.GetInstance().bosses);
    }

    IEnumerable<UiInventoryItem> Things => Game.Scene.Shown<UiInventoryItem>()
        .Where(static cell => cell.Item.ItemIndex == boss.summonItemTemplate!.index.Value);

    void EnterAtLevel(int level)
    {
        EnterWorld();
        Act(session =>
        {
            session.Role.StateData.Level = level;
            People.Grow(session);
        });
        WaitFor(() => Texts.Any(text => text.Contains($"Lv.{level}[")));
    }

    void Arrive(MapNodeTemplate place)
    {
        Act(session => Maps.Arrive(session, place));
        WaitFor(() => GameUtil.GetInstance().currentMap.Value == place);
    }
}
