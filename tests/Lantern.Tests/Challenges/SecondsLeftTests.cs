/*
 * Checks that a countdown the server sent once keeps running without its view. Each entry of the
 * table pairs an action that delivers the message with one that brings up the view, and adds the
 * text expected at the end. The only test takes an entry by name and runs these steps in a fixed
 * order. The 30 seconds must pass between the two actions, since only then does the text show
 * whether the time was counted while nothing displayed it.
 */
using Lantern.Game.Challenges;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Tests.World;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>
/// The server sends the number of seconds left only once. A view that is opened half a minute later must show half a minute less, even after it was
/// redrawn. To cover a new view, add a line to <see cref="views"/>.
/// </summary>
public sealed class SecondsLeftTests : HeroOnStageTest
{
    /// <summary>
    /// The expected texts are the sent seconds less the 30 that pass: 3725 - 30 = 3695 is 01:01:35,
    /// and 100 - 30 = 70 is 01:10. The entry whose name ends in "fought" runs 5 seconds longer,
    /// which gives 3690 or 01:01:30.
    /// </summary>
    static readonly Dictionary<string, (Action Hear, Action Open, string Later)> views = new()
    {
        ["swarms"] = (
            static () => Receive(Messages.MobsRaid,
                new ActiveMobsRaidInfo { ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 1, StateOverSecond = 100 } }),
            Open<ActiveMobsRaidDialog>, "剩余时间:01:10"),
        ["raids"] = (static () => Receive(Messages.RaidBosses, new RaidBossData { RaidBossValues = { Raid } }), Open<RaidBossListDialog>, "01:01:35"),
        ["raid"] = (static () => Receive(Messages.RaidBosses, new RaidBossData { RaidBossValues = { Raid } }),
            static () => View<RaidBossActionDialog>().Show(Raid), "01:01:35"),
        ["returning boss"] = (
            static () =>
            {
                Receive(Messages.WorldBosses, new WorldBossData());
                Receive(Messages.BossReborn, new BossRebornInfo { RebornBossValues = { new BossRebornValue { BossIndex = Boss, RebornLeftDuring = 3725 } } });
            }, Open<WorldBossCheckDialog>, "01:01:35"),
        ["called boss"] = (static () => Receive(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { SummonedBoss } }),
            static () => SummonWorldBossManager.GetInstance().OpenDialog(SummonedBoss.Id), "剩余时间:01:01:35"),
        ["called boss that is fought"] = (static () => Receive(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { SummonedBoss } }),
            static () => SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(SummonedBoss), "剩余时间:01:01:30"),
        ["guild dungeon"] = (
            static () =>
            {
                // This dialog is already open when its message arrives, so the second action only
                // clicks its second toggle (ElementAt counts from zero).
                Open<GuildDungeonDialog>();
                Receive(Messages.GuildDungeon, new GuildDungeonData { Index = -1, ApplyCountdownTimeSec = 3725 });
            }, static () => View<GuildDungeonDialog>().Node.Shown<Toggle>().ElementAt(1).Click(), "01:01:35"),
        ["another world"] = (
            static () => Receive(Messages.AnotherWorld, new AnotherWorldInfo
            {
                MineInfo = new(), TeamInfo = new() { StartBattleWaitSecond = 3725, RoleInfos = { Member, Member, Member, Member } }
            }), Open<AnotherWorldDialog>, "01:01:35"),
    };

    public static TheoryData<string> Views => [.. views.Keys];

    static int Boss => DataTemplate.Shipped.worldBossTemplates.First(static boss => !boss.hideInList && boss.mapType == MapType.OriginLand).index.Value;

    static SummonWorldBossValue SummonedBoss => new() { Id = 5, Index = Boss, MaxHp = 9, CurrentHp = 9, LifeTime = 3725 };

    /// <summary>
    /// Each access builds a new message, so the received one and the one passed to Show are
    /// separate objects with equal content.
    /// </summary>
    static RaidBossValue Raid => new() { RaidBossIndex = DataTemplate.Shipped.raidBossTemplates.Max(static raid => raid.index.Value), LeftTime = 3725 };

    static AnotherWorldRoleInfo Member => new() { RoleId = OwnId, RoleBaseInfo = new() { RoleJobIndex = 3 } };

    [Theory, MemberData(nameof(Views))]
    public void Countdowns_continue_while_their_view_is_closed_or_redrawn(string name)
    {
        var (receive, open, expected) = views[name];
        receive();
        Run(30);
        open();
        // The short runs of 0.1 seconds don't change the expected text, because a started second
        // is shown in full: 3725 - 30.2 = 3694.8 appears as 3695.
        Run(name.EndsWith("fought") ? 5 : 0.1);
        Receive(Messages.Inventory, new RoleInventoryData { Id = 1, Gem = 5 });
        // Switching to EN and back makes the texts change twice. CN must come last, because some
        // expected texts are Chinese.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        LanguageManager.GetInstance().SetLanguageType(LanguageType.CN);
        Run(0.1);
        Assert.Contains(expected, Scene.Texts());
    }
}
