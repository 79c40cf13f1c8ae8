/*
 * Counts the messages that the client sends while buttons are tapped in quick succession, and
 * requires that the quick second tap adds none. A test typically brings up a view, taps, plays the
 * server's answer with Receive and compares TcpUtil's SentCount before and after. The two
 * dictionaries share the button's text as key: one brings up the view, the other plays the answer,
 * and the theories draw their cases from these texts. The constructor supplies a role and ample
 * currency, on which all the tests build. Other tests check that buttons keep their place, or that
 * a confirmation does or doesn't appear.
 */
using System.Numerics;
using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Shops;
using Lantern.Rules.Market;
using Proto;

namespace Lantern.Tests.Look;

/// <summary>Tests that an accidental second tap doesn't pay, start a fight or switch anything again, however fast the server is.</summary>
public sealed class SecondTapTests : HeadlessApp
{
    const int OwnRoleId = 1;

    /// <summary>
    /// The key is both the text to look for and the name of the test case. An action must leave a
    /// view on screen that shows a button with this text, and a new entry automatically becomes a
    /// case of the first theory.
    /// </summary>
    static readonly Dictionary<string, Action> viewsByButton = new()
    {
        ["捐献"] = Open<GuildDonateDialog>,
        ["提升"] = Open<RoleStatePanel>,
        ["挑战"] = static () =>
        {
            Receive(Messages.JobArena, new ArenaSameJobRoleInfo
            {
                LeftChallengeTimes = 5, ArenaSameJobTargetInfos = { new ArenaSameJobTargetInfo { TargetRoleId = 7 } }
            });
            Open<ArenaSingleDialog>();
        },
        ["开始挑战"] = static () =>
        {
            // Only a dungeon with attempts will do, and the details received below must carry the
            // index of the one shown.
            var cave = DataTemplate.Shipped.dungeonTemplates.First(static dungeon => dungeon.defaultTimes.Value > 0);
            View<DungeonDialog>().Show(cave);
            Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = cave.index.Value, LeftTimes = 3, MaxTimes = 3 });
        },
        ["直接开始"] = static () => View<RaidBossActionDialog>().Show(new RaidBossValue { RaidBossIndex = DataTemplate.Shipped.raidBossTemplates.First().index.Value }),
        ["寻找队伍"] = static () =>
        {
            // The empty MineInfo leaves IsLFG false, so the button offers to search. The matching
            // answer sets it to true, and the button then offers to cancel.
            Receive(Messages.AnotherWorld, new AnotherWorldInfo { MineInfo = new() });
            Open<AnotherWorldDialog>();
        },
        ["申请开启"] = static () =>
        {
            Open<GuildDungeonDialog>();
            // The player's own id is among the managers, and no dungeon is chosen yet: the answer
            // replaces the index -1 with that of a real one.
            Receive(Messages.GuildDungeon, new GuildDungeonData { Index = -1, GuildLevel = 8, ManagerRoleIds = { OwnRoleId } });
        },
        ["换一批"] = static () =>
        {
            Open<RandomShopDialog>();
            Receive(Messages.RandomShopProducts, new RoleRandomShop { ShopIndex = ShopTemplate.RandomShopIndex, RefreshCount = 3 });
        },
        ["取回"] = static () =>
        {
            Open<ExchangeOldItemsDialog>();
            Receive(Messages.OldGoods, new ExGoodsListData { ExGoodsValues = { new ExGoodsValue { Id = 3, ItemData = new(), Price = TradeRules.Unsold } } });
        },
        ["锁定"] = static () =>
        {
            var potion = DataTemplate.Shipped.itemTemplates.First(static item => item.itemType == ItemType.Supplies);
            // The item has to arrive in the inventory first, because its details are opened from
            // the inventory's own first entry.
            Receive(Messages.CarriedSupplies, new RoleInventoryItemData
            {
                ItemData = { new ItemData { Id = 3, ItemIndex = potion.index.Value, ItemType = (int)potion.itemType, ItemParam = 2 } }
            });
            ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()[0]);
        },
    };

    /// <summary>
    /// Each key must also exist in viewsByButton, since the test opens the view and plays the
    /// answer under the same text.
    /// </summary>
    static readonly Dictionary<string, Action> answersByButton = new()
    {
        ["捐献"] = static () => Receive(Messages.GuildExp, 100),
        ["寻找队伍"] = static () => Receive(Messages.AnotherWorld, new AnotherWorldInfo { MineInfo = new() { IsLFG = true } }),
        ["申请开启"] = static () => Receive(Messages.GuildDungeon, new GuildDungeonData
        {
            Index = DataTemplate.Shipped.guildDungeonTemplates.First(static dungeon => dungeon.guildDungeonLevels.Count > 0).index.Value, EndTime = 99
        }),
        ["换一批"] = static () => Receive(Messages.RandomShopProducts, new RoleRandomShop { ShopIndex = ShopTemplate.RandomShopIndex, RefreshCount = 2 }),
        ["锁定"] = static () =>
        {
            // Id, index and type are taken from the carried item so that the update refers to it
            // and reports it as locked.
            var potion = RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData()[0];
            Receive(Messages.ItemUpdated, new ItemData { Id = potion.Id, ItemIndex = potion.ItemIndex, ItemType = potion.ItemType, IsLocked = true });
        },
    };

    public static TheoryData<string> Buttons => [.. viewsByButton.Keys];

    /// <summary>
    /// Pairs the button tapped first with the text to tap after the answer. The text stays the same
    /// for a donation or a new selection of goods, while the other answers turn the button into its
    /// counterpart, such as unlocking after locking.
    /// </summary>
    public static TheoryData<string, string> Answers => new() { { "捐献", "捐献" }, { "寻找队伍", "取消寻找" }, { "申请开启", "参加" }, { "换一批", "换一批" }, { "锁定", "解锁" } };

    public SecondTapTests()
    {
        // This task is never completed, so whatever awaits serverStart stays waiting. It has to be
        // in place before the game starts.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData
        {
            Id = OwnRoleId, Name = "青松", JobId = 14, Level = 60, UnlockLevel = 55, SoulExp = 1_000_000_000
        }));
        // Messages name the player by this id, for example as a guild's leader or as a manager, so
        // it must equal the id of the role state above.
        SyncUtils.GetInstance().SetRoleId(OwnRoleId);
        // With this much currency, a tap that sends nothing can't be put down to a lack of funds.
        Receive(Messages.Inventory, new RoleInventoryData { SpriteStones = 1_000_000_000, Gem = 1_000_000 });
    }

    [Theory]
    [MemberData(nameof(Buttons))]
    public void Second_tap_sends_nothing_while_the_first_request_is_pending(string button)
    {
        viewsByButton[button]();
        Run(0.1);
        // Read only now, because bringing up the view may itself send requests.
        var sent = TcpUtil.GetInstance().SentCount;
        Scene.Click(button);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
        // A whole second is longer than the time in which quick taps are ignored. What holds back
        // the next click is therefore the unanswered request, not the clock.
        Run(1);
        sent = TcpUtil.GetInstance().SentCount;
        Scene.Click(button);
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>The server answers at once. The second of two quick taps still does nothing, but a later one takes effect.</summary>
    [Theory]
    [MemberData(nameof(Answers))]
    public void Button_works_again_a_moment_after_the_answer(string button, string next)
    {
        viewsByButton[button]();
        Run(0.1);
        // The point is kept because the answer may change the button's text, and the second tap
        // must land on the same spot.
        var corner = Scene.Button(button).TapPoint();
        Tap(corner.X, corner.Y);
        answersByButton[button]();
        // The answer is already there, so only the short time since the first tap can stop this
        // one. The tap at 0.15 seconds is ignored, the one at 0.45 counts.
        Run(0.15);
        var sent = TcpUtil.GetInstance().SentCount;
        Tap(corner.X, corner.Y);
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
        Run(0.3);
        sent = TcpUtil.GetInstance().SentCount;
        this.Tap(next);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>The first tap uses up the souls. The next soul level costs soul stones.</summary>
    [Fact]
    public void Next_tap_on_a_button_that_costs_another_currency_now_does_nothing()
    {
        Open<RoleStatePanel>();
        Run(1);
        this.Tap("提升");
        // Plays the outcome of the first tap on the local role: the unlock level rises from 55 to
        // 56 and the souls drop to zero.
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState()!;
        (role.unlockLevel, role.soulExp) = (56, 0);
        // Tells the listeners about the changed role, so that the button shows its new price.
        RoleManager.GetInstance().InvokeCurrentRoleStateChangedListener();
        var sent = TcpUtil.GetInstance().SentCount;
        // At 0.4 seconds the tap is still ignored. The next comes 0.7 seconds after the first but
        // only 0.3 after the ignored one, so an ignored tap must not start the wait anew.
        Run(0.4);
        this.Tap("提升");
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
        Run(0.3);
        this.Tap("提升");
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>An item stays visible until the server has moved it. Then the next item moves into its slot.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Second_quick_tap_removes_nothing_from_the_warehouse(bool isMoved)
    {
        Open<WarehouseDialog>();
        Receive(Messages.Warehouse, new WarehouseData { MaxCapacity = 20, ItemDataList = { new ItemData { Id = 3 }, new ItemData { Id = 4 } } });
        Run(0.1);
        // The button sits on a parent of the item's slot. It is looked up once, and the same
        // button is tapped all three times, whichever item it holds by then.
        var slot = View<WarehouseDialog>().Node.Shown<ItemDataSlot>().First().Node.GetComponentInParent<Button>()!;
        var sent = TcpUtil.GetInstance().SentCount;
        this.Tap(slot);
        // Item 3 is gone, so item 4 is now first. In the other case item 3 stays where it is, and
        // the counts below must hold for both.
        if (isMoved)
            Receive(Messages.Warehouse, new WarehouseData { MaxCapacity = 20, ItemDataList = { new ItemData { Id = 4 } } });
        Run(0.15);
        this.Tap(slot);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
        // 0.45 seconds after the first tap, the slot must respond again, so the wait can't be
        // endless even if the item hasn't moved.
        Run(0.3);
        this.Tap(slot);
        Assert.Equal(sent + 2, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>An applicant leaves the list when answered, and the next one moves up.</summary>
    [Fact]
    public void Second_quick_tap_does_not_refuse_the_next_guild_applicant()
    {
        GuildApplyRoleInfo[] applicants = [new() { ApplyId = 1 }, new() { ApplyId = 2 }, new() { ApplyId = 3 }];
        // The player leads the guild here and so may decide on its applicants.
        Receive(Messages.Guild, new RoleGuildInfo { GuildId = 7, LeaderRoleId = OwnRoleId });
        Open<GuildApplyPlayerListDialog>();
        Receive(Messages.GuildApplicants, new GuildApplyRoleList { GuildApplyRoleInfos = { applicants } });
        Run(0.1);
        // Remembers a point instead of the button, because the next applicant's row will lie under
        // it.
        var corner = LeftEnd(View<GuildApplyPlayerListDialog>().Node.Shown<PlayerRow>().First().Node.Shown<Button>().First());
        var sent = TcpUtil.GetInstance().SentCount;
        Tap(corner.X, corner.Y);
        // Drops applicant 1, so that applicant 2 is first when the second tap falls.
        Receive(Messages.GuildApplicants, new GuildApplyRoleList { GuildApplyRoleInfos = { applicants[1..] } });
        Run(0.15);
        Tap(corner.X, corner.Y);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
        // The third tap is late enough to be meant for the applicant who moved up, so it sends a
        // second request.
        Run(0.3);
        Tap(corner.X, corner.Y);
        Assert.Equal(sent + 2, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>The first tap hides the button, and the controls below it move up.</summary>
    [Fact]
    public void Second_quick_tap_after_confirming_points_buys_no_soul_power()
    {
        Open<RoleStatePanel>();
        // Assigning a point makes the button for confirming appear.
        View<RoleStatePanel>().OnAddState(StateType.Strength, 1);
        Run(0.1);
        var corner = Scene.Button("确定").TapPoint();
        var sent = TcpUtil.GetInstance().SentCount;
        Tap(corner.X, corner.Y);
        Run(0.15);
        Tap(corner.X, corner.Y);
        // Exactly one request is allowed, the confirmation. One more would mean that the second
        // tap hit a control that had moved up.
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>The last of the special points is assigned, so the note about them goes.</summary>
    [Fact]
    public void Buttons_stay_in_place_when_no_special_points_are_left()
    {
        Open<RoleStatePanel>();
        // Spends six special points and leaves one, so the note is still there when the position
        // is measured.
        View<RoleStatePanel>().OnAddState(StateType.Constitution, 6);
        Run(0.1);
        var corner = Scene.Button("确定").TapPoint();
        View<RoleStatePanel>().OnAddState(StateType.Constitution, 1);
        Run(0.1);
        // Makes sure that the note has really gone. If it were still shown, equal positions would
        // prove nothing.
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("(+"));
        Assert.Equal(corner, Scene.Button("确定").TapPoint());
    }

    /// <summary>The server's answer hides the button, and the main button grows into its area.</summary>
    [Theory]
    [InlineData("创建队伍", "开始匹配")]
    [InlineData("取消", "报名")]
    public void Second_tap_does_not_hit_the_button_that_has_moved_there(string button, string main)
    {
        // The player is already signed up, so this raid shows the button for cancelling. The empty
        // team arena message likewise means no party, so that view offers to create one.
        var raid = new ActiveMobsRaidInfo
        {
            ChallengeTimes = 2, IsApplied = true, ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 1, StateOverSecond = 99 }
        };
        Receive(Messages.TeamArena, new TeamArenaInfo());
        Receive(Messages.MobsRaid, raid);
        if (button == "取消")
            Open<ActiveMobsRaidDialog>();
        else
            Open<ArenaTeamDialog>();
        Run(0.1);
        var corner = Scene.Button(button).TapPoint();
        Tap(corner.X, corner.Y);
        // Both answers are played in either case, and only the one for the open view matters. The
        // raid is copied, so the first message stays as it was.
        Receive(Messages.TeamArena, new TeamArenaInfo { ChallengeStaus = 1, TeamArenaPartyInfo = new() });
        Receive(Messages.MobsRaid, new ActiveMobsRaidInfo(raid) { IsApplied = false });
        Run(0.3);
        var sent = TcpUtil.GetInstance().SentCount;
        Tap(corner.X, corner.Y);
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
        // The protection must be temporary: after another second the main button can be used.
        Run(1);
        Assert.True(Scene.Shown<Button>().Last(shown => shown.Node.Texts().Contains(main)).Interactable);
    }

    /// <summary>After the party is left, the button that brings the companions appears where the button for leaving was.</summary>
    [Theory]
    [InlineData("创建队伍", 1)]
    [InlineData("离开队伍", 2)]
    public void Second_tap_after_creating_or_leaving_a_party_does_not_undo_that(string button, int members)
    {
        var mine = new AnotherWorldRoleInfo { RoleId = OwnRoleId, RoleBaseInfo = new() { RoleId = OwnRoleId } };
        var alone = new AnotherWorldInfo { MineInfo = mine };
        var inParty = new AnotherWorldInfo { MineInfo = mine, TeamInfo = new() { RoleInfos = { mine } } };
        // Ids count up from the player's own. One member means the player alone, two add a
        // companion with id 2, who can be brought along once the party is left.
        Receive(Messages.Team, new TeamData
        {
            TeamMemberValues = { Enumerable.Range(OwnRoleId, members).Select(static id => new TeamMemberValue
                { StateData = new() { Id = id, JobId = 14, Level = 50 }, SkillData = new(), RoleEquipmentData = new() }) }
        });
        // Starts in the state that shows the button to be tapped. The answer below then switches
        // to the opposite state.
        Receive(Messages.AnotherWorld, button == "创建队伍" ? alone : inParty);
        Open<AnotherWorldDialog>();
        Run(0.1);
        TapBeforeAndAfterAnswer(LeftEnd(Scene.Button(button)), () => Receive(Messages.AnotherWorld, button == "创建队伍" ? inParty : alone));
    }

    /// <summary>The button for signing off appears at the left end of the one for signing up.</summary>
    [Fact]
    public void Second_tap_after_signing_up_for_a_raid_does_not_sign_off()
    {
        // IsApplied is left unset, so the dialog offers to sign up. The answer is a copy that
        // differs only in this flag.
        var raid = new ActiveMobsRaidInfo { ChallengeTimes = 2, ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 1, StateOverSecond = 99 } };
        Receive(Messages.MobsRaid, raid);
        Open<ActiveMobsRaidDialog>();
        Run(0.1);
        TapBeforeAndAfterAnswer(LeftEnd(Scene.Button("报名")), () => Receive(Messages.MobsRaid, new ActiveMobsRaidInfo(raid) { IsApplied = true }));
    }

    /// <summary>The player signs up, waits, and taps the same button again as soon as the raid begins.</summary>
    [Fact]
    public void First_tap_after_the_beginning_of_a_raid_offers_to_join_it()
    {
        var raid = new ActiveMobsRaidInfo { ChallengeTimes = 2, ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 1, StateOverSecond = 99 } };
        Receive(Messages.MobsRaid, raid);
        Open<ActiveMobsRaidDialog>();
        Run(0.1);
        this.Tap("报名");
        Receive(Messages.MobsRaid, new ActiveMobsRaidInfo(raid) { IsApplied = true });
        // By now the tap for signing up is long past and no longer counts as the first of two.
        Run(5);
        // Only the status changes from 1 to 2, and with it the button's text.
        Receive(Messages.MobsRaid, new ActiveMobsRaidInfo(raid) { IsApplied = true, ActiveMobsRaidData = new(raid.ActiveMobsRaidData) { Status = 2 } });
        // The button changed just 0.3 seconds ago, yet the tap must count: a change without a
        // recent tap is no reason to ignore the player.
        Run(0.3);
        this.Tap("加入战斗");
        Assert.True(View<ConfirmDialog>().IsShown);
    }

    /// <summary>The buttons for ending and giving up the dungeon appear in the place of the one that opens it.</summary>
    [Theory]
    [InlineData("结束地牢")]
    [InlineData("放弃地牢")]
    public void Second_tap_after_opening_a_guild_dungeon_does_not_ask_about_its_end(string button)
    {
        var running = new GuildDungeonData
        {
            Index = DataTemplate.Shipped.guildDungeonTemplates.First(static dungeon => dungeon.guildDungeonLevels.Count > 0).index.Value, EndTime = 99,
            ManagerRoleIds = { OwnRoleId }
        };
        viewsByButton["申请开启"]();
        // Plays the opened dungeon once in advance, only to learn where the button for ending or
        // giving up will appear.
        Receive(Messages.GuildDungeon, running);
        Run(0.1);
        var place = Scene.Button(button).TapPoint();
        // Goes back to the state without a dungeon, so that the tap on the remembered point hits
        // the button that opens one.
        viewsByButton["申请开启"]();
        Run(1);
        Tap(place.X, place.Y);
        Receive(Messages.GuildDungeon, running);
        Run(0.3);
        Tap(place.X, place.Y);
        Assert.False(View<ConfirmDialog>().IsShown);
    }

    /// <summary>A button that begins the fight appears where the search was cancelled.</summary>
    [Theory]
    [InlineData("开始挑战", "取消匹配")]
    [InlineData("直接开始", "取消")]
    public void Second_tap_after_cancelling_a_search_does_not_begin_the_fight(string view, string cancel)
    {
        viewsByButton[view]();
        // Uses the same condition as the action that opened the dialog, so the search belongs to
        // the dungeon on display.
        var dungeon = DataTemplate.Shipped.dungeonTemplates.First(static dungeon => dungeon.defaultTimes.Value > 0).index.Value;
        Receive(Messages.Match, new MatchData { MatchType = 2, MatchIndex = dungeon, TeamMemberValues = { new TeamMemberValue() } });
        Receive(Messages.RaidBossMatch, new RaidBossMatchingData());
        Run(0.1);
        // The same message ends the search in both cases. The button to begin then lies under the
        // remembered point.
        TapBeforeAndAfterAnswer(Scene.Button(cancel).TapPoint(), static () => Receive(Messages.RaidBossMatchEnd));
    }

    [Fact]
    public void Second_quick_tap_does_not_invite_the_next_player_in_the_list()
    {
        Open<ArenaTeamLFGRoleListDialog>();
        Receive(Messages.TeamArenaSeekers, new TeamArenaFLGRoles { MemberBaseInfos = { new RoleBaseInfo { RoleId = 7 }, new RoleBaseInfo { RoleId = 8 } } });
        Run(0.1);
        this.Tap("邀请");
        // Player 7 stays in the list while 9 takes the place of 8, so an invitation button is on
        // offer again at once.
        Receive(Messages.TeamArenaSeekers, new TeamArenaFLGRoles { MemberBaseInfos = { new RoleBaseInfo { RoleId = 7 }, new RoleBaseInfo { RoleId = 9 } } });
        Run(0.15);
        var sent = TcpUtil.GetInstance().SentCount;
        this.Tap("邀请");
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
        Run(0.3);
        this.Tap("邀请");
        // Only asks that something was sent, without fixing the number of messages.
        Assert.NotEqual(sent, TcpUtil.GetInstance().SentCount);
    }

    [Fact]
    public void Confirm_button_does_not_move_when_the_last_special_point_is_spent()
    {
        Open<RoleStatePanel>();
        // Asks the role how many special points it has, so the test doesn't depend on a fixed
        // number. All but one are spent before the first measurement.
        var (_, specialPoints) = RoleManager.GetInstance().GetCurrentLocalRoleState()!.PointsLeft();
        View<RoleStatePanel>().OnAddState(StateType.Constitution, specialPoints - 1);
        Run(0.1);
        var y = ButtonY();
        View<RoleStatePanel>().OnAddState(StateType.Constitution, 1);
        Run(0.1);
        Assert.Equal(y, ButtonY());

        // Looks the button up afresh each time and compares only its height, which is what a
        // vanishing line above it would change.
        float ButtonY() => Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("确定")).Node.World.Translation.Y;
    }

    /// <summary>
    /// Taps a point, and again after an answer that has put another button there. The second of three taps a second does nothing, but a later tap takes
    /// effect.
    /// </summary>
    void TapBeforeAndAfterAnswer(Vector2 point, Action answer)
    {
        // The caller works out the point before this call, while the first button is still in
        // place.
        Tap(point.X, point.Y);
        answer();
        Run(0.3);
        // Read after the answer, so the request of the first tap isn't included.
        var sent = TcpUtil.GetInstance().SentCount;
        Tap(point.X, point.Y);
        Assert.Equal(sent, TcpUtil.GetInstance().SentCount);
        // The third tap comes 0.9 seconds after the first. It must send exactly one message, which
        // shows that the button now under the point works.
        Run(0.6);
        Tap(point.X, point.Y);
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
    }

    /// <summary>Returns a point near the lower left corner of the button, in screen coordinates.</summary>
    static Vector2 LeftEnd(Button button) =>
        UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(button.Node.Rect!.Min + new Vector2(20, 10), button.Node.World));
}
