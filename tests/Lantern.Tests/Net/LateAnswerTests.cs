/*
 * Plays the player's requests and the server's answers in awkward orders and checks which windows
 * and names end up on the screen. The dictionaries hold the cases as delegates; a theory gets a
 * key, looks up its entry and calls the delegates in the order that the case needs. Answers that
 * name their subject can be compared with what is on view, while the others can only be told apart
 * by the order in which they arrive. The factories at the end build payloads from the shipped
 * templates, so that they refer to the same bosses, dungeons and items as the views.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Net;

/// <summary>Tests answers that arrive late, when the player may already be doing something else.</summary>
public sealed class LateAnswerTests : HeadlessApp
{
    /// <summary>
    /// The order follows the shipped templates, so the two positions only mean two different items.
    /// A test that needs a particular stone selects it by name.
    /// </summary>
    static readonly ItemTemplate[] stones = [.. DataTemplate.Shipped.itemTemplates.Where(static item => item.name is "重铸石" or "附魔石")];

    /// <summary>Requests of the player, each with the server's answer and the window that the answer opens.</summary>
    static readonly Dictionary<string, (Action Ask, Action Answer, Func<BaseView> Window)> windows = new()
    {
        ["enchanter"] = (static () => EnchantManager.Open(5, isWorn: false),
            static () => Receive(Messages.Enchant, new EquipmentEnchantData { EquipmentData = Piece }), View<EnchantDialog>),
        ["reforging"] = (static () => ReforgeManager.Open(5, isWorn: false),
            static () => Receive(Messages.Reforge, new EquipmentResetData { EquipmentData = Piece }), View<ReforgeDialog>),
        ["player"] = (static () => ProfileManager.GetInstance().ShowWithActions(9),
            static () => Receive(Messages.PlayerCard, new OtherPlayerInfo { TeamMemberValue = new() { StateData = new() { Id = 9 } } }),
            View<OtherPlayerInfoDialog>),
        ["guild"] = (static () => GuildManager.GetInstance().Open(),
            static () => Receive(Messages.Guild, new RoleGuildInfo { GuildId = 7 }), View<GuildInfoDialog>),
        ["called boss"] = (static () => SummonWorldBossManager.GetInstance().Summon(Boss(0), 0),
            static () => Receive(Messages.SummonedBosses,
                new SummonWorldBossData { SummonWorldBossValues = { new SummonWorldBossValue { Index = Boss(0).index.Value } } }),
            View<SummonWorldBossDialog>),
    };

    /// <summary>Pairs of subjects that the player views one after the other, with the server's answer about each.</summary>
    static readonly Dictionary<string, (Action First, Action Second, Action<string> AboutFirst, Action<string> AboutSecond)> subjects = new()
    {
        ["ranks of bosses"] = (
            static () => View<ActiveMobsRaidRankDialog>().OpenForWorldBoss(Boss(0).index.Value),
            static () => View<ActiveMobsRaidRankDialog>().OpenForWorldBoss(Boss(1).index.Value),
            static name => Receive(Messages.WorldBossRanks, Ranks(Boss(0).index.Value, name)),
            static name => Receive(Messages.WorldBossRanks, Ranks(Boss(1).index.Value, name))),
        ["ranks of the swarms"] = (
            static () => View<ActiveMobsRaidRankDialog>().OpenForWorldBoss(1), static () => View<ActiveMobsRaidRankDialog>().OpenForMobsRaid(),
            static name => Receive(Messages.WorldBossRanks, Ranks(1, name)), static name => Receive(Messages.MobsRaidRanks, Ranks(1, name))),
        ["ranks in the guild's dungeon"] = (
            static () => ShowDungeonRanks(0), static () => ShowDungeonRanks(1),
            static name => Receive(Messages.GuildDungeonRanks, DungeonRanks(0, name)),
            static name => Receive(Messages.GuildDungeonRanks, DungeonRanks(1, name))),
        ["offers"] = (
            static () => View<FastBuyItemDialog>().Show(stones[0]), static () => View<FastBuyItemDialog>().Show(stones[1]),
            static name => Receive(Messages.FastBuy, Offer(stones[0], name)), static name => Receive(Messages.FastBuy, Offer(stones[1], name))),
    };

    /// <summary>Rankings that don't say what they are about: how the player views one subject and then another, and the server's answer.</summary>
    static readonly Dictionary<string, (Action First, Action Second, Func<string, CommonData> Answer)> rankings = new()
    {
        ["raid"] = (static () => ShowRaid(0), static () => ShowRaid(1),
            static name => CommonData.Of(Messages.RaidBossRanks, DamageRanks(name))),
        ["boss of the guild"] = (
            static () => View<DamageRankDialog>().OpenFor(Messages.GuildShareBossRanks, 1),
            static () => View<DamageRankDialog>().OpenFor(Messages.GuildShareBossRanks, 2),
            static name => CommonData.Of(Messages.GuildShareBossRanks, DamageRanks(name))),
        ["dungeon"] = (static () => View<DungeonRankDialog>().Show(Dungeon, 0), static () => View<DungeonRankDialog>().Show(Dungeon, 1),
            static name => CommonData.Of(Messages.DungeonRanks, new DungeonRankData { DungeonRankValues = { new DungeonRankValue { RoleName = name } } })),
        ["duel"] = (Open<PkDialog>, static () => View<PkDialog>().Node.Shown<Toggle>().Last().Click(),
            static name => CommonData.Of(Messages.PkRanks, new PkRankData { Name = { name }, SoulPower = { 50 }, Score = { 1000 } })),
    };

    public LateAnswerTests()
    {
        // This task never completes, so code that awaits it gets no further in these tests. It is
        // set before StartGame so that the start already finds it.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    /// <summary>
    /// The theories receive only the key, which gives each case a readable name. A new dictionary
    /// entry becomes a test case without any other change.
    /// </summary>
    public static TheoryData<string> Windows => [.. windows.Keys];

    public static TheoryData<string> Subjects => [.. subjects.Keys];

    public static TheoryData<string> Rankings => [.. rankings.Keys];

    /// <summary>
    /// Id 5 is the piece for which the enchanter and the reforging are opened, so the answer fits
    /// the request. The template must have rolled stats, and each call builds a new message.
    /// </summary>
    static ItemData Piece =>
        new() { Id = 5, ItemIndex = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.HasRolledStats).index.Value, ItemParam = 1 };

    [Theory, MemberData(nameof(Windows))]
    public void Late_answer_opens_its_window_only_if_the_player_still_waits_for_it(string name)
    {
        var (request, answer, window) = windows[name];
        request();
        // Eight seconds of waiting must not make the player's request lapse: the answer still
        // opens the window.
        Run(8);
        answer();
        Assert.True(window().IsShown);
        window().Hide();
        // The first answer has used up the request, so the same answer again must not bring back a
        // window that the player has closed.
        answer();
        Assert.False(window().IsShown);

        // A fight, for example, closes all views meanwhile.
        request();
        // Here the request is still unanswered and its window isn't open yet. Closing the views
        // must end the waiting as well, not just hide what is visible.
        PanelManager.GetInstance().CloseAllViews();
        answer();
        Assert.False(window().IsShown);
    }

    [Theory, MemberData(nameof(Subjects))]
    public void Late_answer_about_a_previous_subject_is_not_shown(string name)
    {
        var (first, second, aboutFirst, aboutSecond) = subjects[name];
        first();
        second();
        // The outdated answer comes twice. This first time the view is still empty, so it must not
        // be filled with the wrong name just because nothing better is there.
        aboutFirst("老张");
        Frame();
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("老张"));
        aboutSecond("阿辰");
        // The second time the right answer is already on view, and the outdated one must not
        // replace it.
        aboutFirst("老张");
        Frame();
        Assert.Contains(Scene.Texts(), static text => text.Contains("阿辰"));
    }

    /// <summary>The ranking is requested again, because the skipped answer would be the right one if the server hadn't answered the first request.</summary>
    [Theory, MemberData(nameof(Rankings))]
    public void Late_ranking_that_names_no_subject_is_skipped(string name)
    {
        var (first, second, answer) = rankings[name];
        TcpUtil.GetInstance().InitSocket();
        // The order matters beyond the requests themselves: in the duel case, the second step
        // clicks a tab of the dialog that the first step opens.
        first();
        second();
        // The count is taken after both requests, so that it grows only by the repeated one. With
        // n messages sent so far, the skipped answer must bring it to n + 1, and the next answer
        // is then shown.
        var sent = TcpUtil.GetInstance().SentCount;
        Answer("老张");
        Assert.DoesNotContain(Scene.Texts(), static text => text.Contains("老张"));
        Assert.Equal(sent + 1, TcpUtil.GetInstance().SentCount);
        Answer("阿辰");
        Assert.Contains(Scene.Texts(), static text => text.Contains("阿辰"));

        // Passes the case's message in like one from the server and lets a tenth of a second of
        // game time go by, so that the assertions see its effect on the views.
        void Answer(string player)
        {
            ServerMsgManager.GetInstance().OnServerMsg(answer(player));
            Run(0.1);
        }
    }

    [Fact]
    public void Rewards_are_not_shown_after_the_player_has_left_the_hero()
    {
        RoleInGame.GetInstance().Enter(LocalRoleState.Of(new RoleStateData { Id = 5, JobId = 14 }), static _ => { });
        // Shows that these messages do open both windows while a hero is in the game. Without
        // this, the result after leaving could also come from messages that never open anything.
        Assert.Equal((true, true), ReceiveRewards());
        // The windows from the first round are still open at this point. The second result is
        // false only if they have been closed on leaving and the new messages don't open them
        // again.
        RoleInGame.GetInstance().GoBack();
        Assert.Equal((false, false), ReceiveRewards());

        (bool, bool) ReceiveRewards()
        {
            // The draw is for the active gacha and contains an item, so that it is a reward worth
            // showing and only the missing hero can hold it back.
            Receive(Messages.GachaDraw, new GachaRewardList
            {
                GachaIndex = GachaManager.ActiveGacha, GachaRewardItemValues = { new GachaRewardItemValue { ItemIndex = 1, ItemType = 1 } }
            });
            Receive(Messages.BoxReward, new BoxRewardInfo());
            Run(0.1);
            return (View<GachaRewardDialog>().IsShown, View<RobberyRewardsDialog>().IsShown);
        }
    }

    [Fact]
    public void Rolled_stats_can_only_be_adopted_after_they_have_been_shown()
    {
        var (stone, state) = (ItemUtil.ReforgeStone.index.Value, new EquipmentResetData { EquipmentData = Piece, Param = 2 });
        // The player gets 99 reforging stones first, so that a lack of stones isn't what decides
        // the outcome of the click below.
        Receive(Messages.CarriedItems, new RoleInventoryItemData { ItemData = { new ItemData { Id = 6, ItemIndex = stone, ItemType = 1, ItemParam = 99 } } });
        ReforgeManager.Open(5, isWorn: false);
        Receive(Messages.Reforge, state);
        Scene.Click("重铸");
        // The click on reforging has not been answered yet, so there are no new stats on view and
        // adopting must not even ask.
        Assert.False(AdoptAsksToConfirm());
        // Copies the first answer and changes only Param from 2 to 3, which makes it the answer to
        // the click.
        Receive(Messages.Reforge, new(state) { Param = 3 });
        Assert.True(AdoptAsksToConfirm());

        // Clicks and then reports whether the question came up. The question is left unanswered,
        // so nothing is adopted here.
        bool AdoptAsksToConfirm()
        {
            Scene.Click("换上新的属性");
            return View<ConfirmDialog>().IsShown;
        }
    }

    /// <summary>If nobody sells an item for one currency, the market switches to the other. A late answer about another item must not do that.</summary>
    [Fact]
    public void Empty_search_for_one_item_does_not_change_the_currency_for_the_next()
    {
        Open<ExchangeDialog>();
        var market = View<ExchangeDialog>().Node;
        market.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("材料")).Click();
        // Walks down the menu to the first item. Each step needs a frame before it, so that the
        // choices of the previous step are on the screen.
        foreach (var choice in (string[])["强化", "其他", "重铸石"])
        {
            Frame();
            market.Click(choice);
        }
        // The way back is found by its arrow image instead of a text. Choosing the other stone
        // afterwards leaves two searches without an answer.
        market.Shown<Button>().First(static button => button.Node.Shown<Image>().Any(static image => image.Sprite == Icons.Get("chevron-left"))).Click();
        Frame();
        market.Click("附魔石");
        // An empty page has no field that could name an item. It arrives first, so it belongs to
        // the search for 重铸石 and must not count as a lack of offers for 附魔石.
        ReceivePage(new());
        ReceivePage(Offer(stones.Single(static stone => stone.name == "附魔石"), "阿辰"));
        Assert.Contains("附魔石 x3", market.Texts());

        void ReceivePage(ExGoodsListData page)
        {
            ServerMsgManager.GetInstance().OnServerMsg(CommonData.Of(Messages.ExchangeSearch, page));
            Run(0.1);
        }
    }

    /// <summary>
    /// Both dungeon cases use this same dungeon and differ only in the second argument of Show, 0
    /// or 1.
    /// </summary>
    static DungeonTemplate Dungeon => DataTemplate.Shipped.dungeonTemplates.First();

    /// <summary>
    /// Takes a position in the template list, not the template's own index value, which is what the
    /// answers carry.
    /// </summary>
    static WorldBossTemplate Boss(int index) => DataTemplate.Shipped.worldBossTemplates.ElementAt(index);

    /// <summary>
    /// ActiveIndex tells the bosses apart. In the case of the swarms both answers carry 1, so only
    /// the kind of message distinguishes them.
    /// </summary>
    static DamageRankInfo Ranks(int boss, string name) =>
        new() { ActiveIndex = boss, DamageRankValues = { new DamageRankValue { Rank = 1, RoleName = name } } };

    /// <summary>
    /// Holds a rank and a name but no boss, so answers about two bosses look alike.
    /// </summary>
    static RoleDamageRankListData DamageRanks(string name) => new() { RoleDamageRankValues = { new RoleDamageRankValue { Rank = 1, RoleName = name } } };

    /// <summary>
    /// The dialog may still be open from the previous raid, so it is hidden first and each call
    /// opens it anew.
    /// </summary>
    static void ShowRaid(int index)
    {
        View<RaidBossActionDialog>().Hide();
        View<RaidBossActionDialog>().Show(new RaidBossValue { RaidBossIndex = DataTemplate.Shipped.raidBossTemplates.ElementAt(index).index.Value });
    }

    static void ShowDungeonRanks(int difficulty) =>
        View<GuildDungeonRankDialog>().ShowGuildDungeonRank([.. DataTemplate.Shipped.guildDungeonTemplates], ["普通", "困难", "大师"], difficulty);

    /// <summary>
    /// The answer carries a dungeon's index instead of a difficulty. Difficulty 1 becomes the index
    /// of the second shipped template, from the same list that ShowDungeonRanks passes to the
    /// dialog.
    /// </summary>
    static GuildDungeonRankData DungeonRanks(int difficulty, string name) => new()
    {
        GuildDungeonRankValues =
        {
            new GuildDungeonRankValue { GuildName = name, DungeonIndex = DataTemplate.Shipped.guildDungeonTemplates.ElementAt(difficulty).index.Value }
        }
    };

    /// <summary>
    /// ItemParam is the amount on offer: 3 appears in the market as x3.
    /// </summary>
    static ExGoodsListData Offer(ItemTemplate item, string seller) => new()
    {
        ExGoodsValues =
        {
            new ExGoodsValue
            {
                Id = 1, RoleName = seller, Price = 9, ItemData = new() { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = 3 }
            },
        }
    };
}
