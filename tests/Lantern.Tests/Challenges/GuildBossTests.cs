/*
 * Checks guild hunts, shared bosses and guild dungeons, from the dialogs to coins, mails and
 * rankings. The long tests prepare the guild directly on the server, open the dialogs through
 * OpenGuild, and send damage reports in place of long fights. What the hero has earned is then
 * read on the server. The short tests check the reward steps and the merging of boss updates
 * without a server.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Social;
using Lantern.Tests.Account;
using Lantern.Tests.Combat;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Plays the guild's boss fights from the guild hall to the rewards, with a real server.</summary>
public sealed class GuildBossTests : AccountTest
{
    [Fact]
    public void A_guild_member_can_hunt_and_earn_the_shared_rewards()
    {
        EnterWorld();
        RunOnServer(static session =>
        {
            GuildEntries.Join(session, Guilds.All(session)[2]);
            // Another member has already dealt 329,000 damage, just short of the step at 330,000.
            // The hero's own strike can then complete it.
            GuildWeeks.Of(session, Guilds.Of(session)).Of(session.Data.GuildShareBossTemplates.First(static boss => boss.name == "相柳"))
                .AddDamage(Guilds.Of(session).MemberIds[0], 329_000);
        });
        OpenGuild();
        Click("公会猎魂");
        See("免费次数:2");
        Click("挑战");
        See("要求 Lv.2 公会");
        Click("简单");
        See("Lv.20 穷奇");
        Assert.False(View<GuildInfoDialog>().IsShown);
        var hunt = GuildHunterBossManager.GetInstance().state.Value!;
        // Reports the boss's full health as damage, together with the version of the current
        // state, so the hunt is won at once.
        Request(Messages.GuildHunterBoss, new Int64Array2Data { Values = { hunt.Version, hunt.MaxHp } });
        See("胜利");
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());
        RunOnServer(static session => Assert.Equal(5, session.Count(session.Data.itemTemplates[GuildDonation.CoinItem]!)));

        OpenGuild();
        Click("共讨凶兽");
        // 329 of 330 is 99.7 percent, which is shown rounded, although the step isn't complete
        // yet.
        See("329K/330K(100%)");
        See("要求 Lv.5 公会");
        Click("0/3");
        See("挑战后领取");
        View<GuildShareBossInfoDialog>().Node.Shown<Button>().First(static button => button.Node.Texts().Contains("挑战")).Click();
        See("Lv.40 相柳");
        See("x3");
        // 329,000 and 2,000 make 331,000, which passes the step at 330,000. The number of steps
        // left falls from x3 to x2.
        Request(Messages.GuildShareBossV2, new Int64Array2Data { Values = { GuildShareBossManagerV2.GetInstance().state.Value!.Version, 2_000 } });
        See("x2");
        // Ends the strike on the server instead of waiting until its time has run out.
        RunOnServer(static session => GuildFights.Finish(session, session.Get<GuildStrike>()));
        See("时间到");
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());

        OpenGuild();
        Click("共讨凶兽");
        See("已挑战");
        Click("1/3");
        // Waits until the reward has been counted as taken, because the coins are checked right
        // after it.
        WaitFor(static () => GuildBossManager.GetInstance().immortalBosses.Any(static boss => boss.CurrentObtainRewardTimes == 1));
        // The hunt gave 5 coins, so the shared boss has added 10.
        RunOnServer(static session => Assert.Equal(15, session.Count(session.Data.itemTemplates[GuildDonation.CoinItem]!)));
        View<GuildShareBossInfoDialog>().Node.Shown<Button>().First(static button => button.Node.Texts().Contains("排行")).Click();
        // The ranking shows the hero's own 2,000 damage, not the 331,000 of the whole guild.
        See("2.00K");
    }

    [Fact]
    public void A_guild_leader_can_play_the_guild_dungeon_and_distribute_its_loot()
    {
        EnterWorld();
        RunOnServer(static session =>
        {
            // Makes the hero the leader of a guild of level 2 and raises him to the soul level for
            // dungeons. The dungeon is then opened directly, so the test starts in its waiting
            // phase.
            var guild = Guilds.Make(session, "灯火");
            (guild.LeaderId, guild.Level) = (session.RoleId, 2);
            Guilds.AddMember(session, guild);
            session.Role.StateData.UnlockLevel = GuildRules.DungeonSoulLevel;
            GuildDungeons.Open(session, guild, session.Data.guildDungeonTemplates.First(static dungeon => dungeon.name == "沉塔"));
        });
        OpenGuild();
        Click("公会地牢");
        See("准备中");
        Click("参加");
        See("等待开始");
        Assert.False(View<GuildDungeonDialog>().IsShown);
        See("Lv.15 山贼");
        Click("开始挑战");
        See("挑战开始");
        // Changes to the side room and back. The damage to the first boss is still reported.
        var dealt = HitBoss();
        Click("灯笼怪");
        See("Lv.32 灯笼怪");
        // Three rounds with 2.2 seconds after each give the client time to report the damage from
        // the room that the hero has left.
        for (var times = 0; times < 3; times++, Game.Run(2.2))
            HitBoss();
        // The health that the server has taken from the first boss must be at least the damage
        // counted here. The lower bound of 1 makes sure that the hits did any damage at all.
        RunOnServer(session => Assert.InRange(dealt(), 1,
            GuildDungeons.Find(session, Guilds.Of(session))!.GuildDungeonRoomInfos[0].BossDamages.Max(static boss => boss.BossMaxHP - boss.BossHP)));
        Click("山贼");
        See("Lv.15 山贼");
        // Hides the list of the other rooms. It is shown again on the next level.
        View<GuildDungeonStateDialog>().Node.Shown<Button>().Last(static button => !button.Node.Texts().Any()).Click();
        var level = GuildDungeonManager.GetInstance().state.Value!;
        Open<GuildDungeonDialog>();
        // Reports for each boss of the first room exactly the health it has left, so the level is
        // won with one message.
        Request(Messages.GuildDungeonHits,
            new UploadMultiBossDamage { UploadVersionDamages = { level.GuildDungeonRoomInfos[0].BossDamages.Select(static boss =>
                new UploadVersionDamage { Version = boss.Version, Damage = boss.BossHP }) } });
        See("胜利");
        // The label ends with a space, which belongs to the exact match.
        See("进度:2/6 ");
        See("灯笼怪");
        Assert.False(View<GuildDungeonDialog>().IsShown);
        View<GuildDungeonStateDialog>().Node.Click("退出");
        Click("确定");
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction());

        // Ends the dungeon on the server with most levels unplayed, as the test goes on with the
        // distribution of the loot.
        RunOnServer(static session => GuildDungeons.End(session, Guilds.Of(session), GuildDungeons.Find(session, Guilds.Of(session))!));
        OpenGuild();
        Click("公会地牢");
        See("已结束");
        Click("结束地牢");
        See("结算完毕");
        // Exactly one mail must have arrived, and it has to contain items.
        RunOnServer(static session => Assert.NotEmpty(Assert.Single(session.Get<RoleMail>().RoleMailValues).RoleMailItemValue));

        // Hits the first monster twice and returns a function instead of a number. The listener
        // keeps adding to the sum, so the caller can read it later, when all damage has been
        // dealt.
        Func<long> HitBoss()
        {
            var (fight, dealt) = (CombatManager.GetInstance(), 0L);
            WaitFor(() => fight.GetCombatMods(CombatTag.Mob).Count > 0);
            var foe = fight.GetCombatMods(CombatTag.Mob)[0];
            foe.AddGetDamageListener(hit => dealt += hit.damageValue);
            for (var hits = 0; hits < 2; hits++)
                CombatTest.Hit(fight.GetCombatMods(CombatTag.PlayerHero)[0], foe, 500);
            return () => dealt;
        }
    }

    /// <summary>
    /// The rows lie on both sides of a limit: 99 is still in the first step, while 100 completes it
    /// and shows 100 to 300. With 900, beyond the last step, the last one stays, with 1 left.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 100, 3)]
    [InlineData(99, 0, 100, 3)]
    [InlineData(100, 100, 300, 2)]
    [InlineData(299, 100, 300, 2)]
    [InlineData(900, 300, 700, 1)]
    public void A_shared_boss_shows_the_first_reward_step_that_isnt_complete(long damage, long from, long to, int stepsLeft)
    {
        var boss = new GuildShareBossTemplate { shareDropList = [new() { damage = 100 }, new() { damage = 300 }, new() { damage = 700 }] };
        Assert.Equal(new GuildBossStep(from, to, stepsLeft), boss.StepAt(damage));
    }

    [Fact]
    public void A_shared_boss_without_steps_or_with_an_empty_step_shows_no_progress()
    {
        Assert.Equal(0, new GuildShareBossTemplate().StepAt(5).ProgressAt(5));
        // This step reaches from 100 to 100. Its length is zero, so there is nothing to divide by,
        // and the progress has to be 0.
        Assert.Equal(0, new GuildBossStep(100, 100, 1).ProgressAt(150));
    }

    [Fact]
    public void An_update_of_one_guild_boss_keeps_the_others()
    {
        using var game = new HeadlessApp();
        var bosses = GuildBossManager.GetInstance().killableBosses;
        Receive(Messages.GuildShareBosses, new GuildShareBossInfo { GuildBossValues = { Boss(1, 50), Boss(2, 60) } });
        // Names only boss 2. Its health must go from 60 to 10, while boss 1 stays as it was. The
        // comparison below includes the order, with boss 2 first.
        Receive(Messages.GuildShareBosses, new GuildShareBossInfo { GuildBossValues = { Boss(2, 10) } });
        Assert.Equal([Boss(2, 10), Boss(1, 50)], bosses);

        static GuildBossValue Boss(int index, long health) => new() { Index = index, CurrentHp = health };
    }

    void OpenGuild()
    {
        Click("社交");
        Click("公会");
        See("公会猎魂");
    }
}
