/*
 * Joins raids and mobs raids through the menu, lets the combat code play them and checks duration,
 * result and reward. Enter sets the level, equipment and soul level on the server and waits for
 * the client. The tests then follow the managers' state and the texts on the screen. WaitFor also
 * returns how long it has waited, in seconds, which is how the durations are checked.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Tests.Account;

namespace Lantern.Tests.Challenges;

/// <summary>Plays raids and mobs raids from the menu to the rewards, with a real server, average heroes and the real combat code.</summary>
public sealed class RaidPlayTests : AccountTest
{
    /// <summary>The other members are computer players. The raid lasts five minutes.</summary>
    [Theory]
    [InlineData("牛魔大营", 14)]
    [InlineData("牛魔大营", 20)]
    [InlineData("牛魔大营", 33)]
    [InlineData("蛟龙深潭", 66)]
    public void A_raid_party_completes_one_to_four_tiers_and_gets_the_reward(string raid, int level)
    {
        // Level 14 is below the soul level of 18 given here, so the hero gets 18. At level 33 he
        // has 33.
        Enter(level, soulLevel: 18);
        Click("讨伐");
        WaitFor(() => Texts.Contains(raid));
        Click(raid);
        Click("开始匹配");
        WaitFor(static () => RaidBossManager.GetInstance().IsRunning);
        // Some servers send an update before the curtain opens, and only their first message names the raid.
        Receive(Messages.RaidBossUpdate, new(RaidBossManager.GetInstance().state.Value!.BattleValue) { Version = 0 });
        // The raid lasts 300 seconds however strong the party is, so the victory must come close
        // to that time.
        Assert.InRange(WaitFor(() => Texts.Contains("胜利"), minutes: 6), 290, 310);
        // The number behind the x stands for the completed tiers, from one to four.
        Assert.Contains(Texts, static text => text is "x1" or "x2" or "x3" or "x4");
        WaitFor(() => Count(raid == "牛魔大营" ? "魂石小袋" : "魂石锦囊") > 0);
        Assert.True(RaidBossManager.GetInstance().IsRunning);
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
    }

    [Fact]
    public void A_party_that_is_too_weak_for_a_raid_only_gets_the_reward_for_joining()
    {
        // Soul level 46 opens the raid, but the hero fights with the skills and equipment of level
        // 20.
        Enter(20, soulLevel: 46);
        Click("讨伐");
        WaitFor(() => Texts.Contains("蛟龙深潭"));
        Click("蛟龙深潭");
        Click("开始匹配");
        WaitFor(static () => RaidBossManager.GetInstance().IsRunning);
        // The defeat may come early, when the party falls, or at the end of the five minutes.
        Assert.InRange(WaitFor(() => Texts.Contains("战败"), minutes: 6), 5, 310);
        WaitFor(static () => !RaidBossManager.GetInstance().IsRunning);
        Assert.Equal(1, Count("魂石锦囊"));
    }

    /// <summary>The hero fights the monsters alone. Computer players only add to the shared progress.</summary>
    [Theory]
    [InlineData("百鬼夜行", 15)]
    [InlineData("龙岛狂潮", 45)]
    public void A_lone_hero_completes_a_mobs_raid_and_its_boss_dies(string raid, int level)
    {
        Enter(level);
        Click("讨伐");
        See(raid);
        Click(raid);
        WaitFor(() => Texts.Contains(raid) && Texts.Contains("报名"));
        Click("报名");
        WaitFor(() => Texts.Contains("已报名"));
        WaitFor(static () => ActiveMobsRaidManager.GetInstance().IsRunning, minutes: 5);
        WaitFor(static () => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count == 12);
        // The first entry in BossDamages shows that the boss has come, after the hero has fought
        // its monsters for 150 to 500 seconds.
        Assert.InRange(WaitFor(static () => ActiveMobsRaidManager.GetInstance().state.Value!.ActiveMobsRaidValue.BossDamages.Count > 0, minutes: 9), 150, 500);
        // The other monsters have to leave within a few seconds, so that the boss is the only one
        // left.
        Assert.InRange(WaitFor(static () => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count == 1), 1, 4);
        // Waits for either result, so a defeat fails at the next check and not only after five
        // minutes.
        Assert.InRange(WaitFor(() => Texts.Contains("胜利") || Texts.Contains("战败"), minutes: 5), 30, 300);
        Assert.Contains("胜利", Texts);
        WaitFor(static () => !ActiveMobsRaidManager.GetInstance().IsRunning);
        Assert.True(Count("猎魂徽章") > 0);
    }

    [Fact]
    public void A_mobs_raid_that_is_joined_too_late_ends_without_a_reward()
    {
        // Moves the clock 13 minutes on before the hero enters, so he finds the raid already
        // running and near its end.
        Time.Now += TimeSpan.FromSeconds(13 * 60);
        Enter(15);
        Click("讨伐");
        See("百鬼夜行");
        Click("百鬼夜行");
        WaitFor(() => Texts.Contains("加入战斗"));
        Click("加入战斗");
        Click("确定");
        WaitFor(() => Texts.Contains("时间到"), minutes: 2);
        WaitFor(static () => !ActiveMobsRaidManager.GetInstance().IsRunning);
        Assert.Equal(0, Count("锦盒"));
    }

    void Enter(int level, int soulLevel = 0)
    {
        EnterWorld();
        RunOnServer(session =>
        {
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
            // The soul level never falls below the level: 20 and 46 give 46, while 45 without a
            // soul level gives 45.
            session.Role.StateData.UnlockLevel = Math.Max(level, soulLevel);
        });
        WaitFor(() => RoleManager.GetInstance().GetCurrentLocalRoleState()!.unlockLevel.Value == Math.Max(level, soulLevel));
    }
}
