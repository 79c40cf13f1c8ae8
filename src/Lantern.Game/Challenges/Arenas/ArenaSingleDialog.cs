/*
 * Requests the arena's data on opening and redraws when the shared value in ArenaManager changes
 * while the page is shown. Without data there are only the player's own figure and placeholders;
 * with data, the opponents appear both as figures and as rows, next to today's rank, the attempts
 * left and a button for other opponents that follows the manager's deadline. Each row sends its
 * own challenge and blocks its button until it is drawn again.
 */
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page of the job arena, where heroes fight other heroes of the same job. The player can choose between several opponents.</summary>
public sealed class ArenaSingleDialog : BaseDialog<ArenaSingleDialog>
{
    const int ShopIndex = 38;

    Label txTodayMaxRank = null!;
    Label txLeftChallengeTimes = null!;
    Label txMineAttackPower = null!;
    Label txRefresh = null!;
    Button btRefreshTargets = null!;
    Poster poster = null!;
    RowList<ArenaSameJobTargetInfo, UiArenaTargetItem> contentList = null!;

    static Watched<ArenaSameJobRoleInfo?> Info => ArenaManager.GetInstance().jobArena;

    /// <summary>
    /// Changes that arrive while the page is hidden aren't drawn. Refresh reads the shared value
    /// itself, so the argument isn't needed.
    /// </summary>
    protected override void SetUp() => Info.BindAlways(this, _ => { if (IsShown) Refresh(); });

    protected override void OnShow() => Request(Messages.JobArena);

    protected override void Refresh()
    {
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState() ?? new();
        var ownFigure = PosterFigure.Hero(role.job.Value, role.skinIndex.Value) with { Name = role.name, NameColor = Theme.Jade };
        txMineAttackPower.Text = $"{Word("狩猎值")} {role.attackPower.Value:N0}";
        poster.Show(ArenaStages.Job);
        if (Info.Value is not { } info)
        {
            poster.Left(ownFigure).Right();
            (txTodayMaxRank.Text, txLeftChallengeTimes.Text, txRefresh.Text, btRefreshTargets.Interactable) = ("", "…", Word("换一批"), false);
            return;
        }
        // The server sends the opponent with the worst rank first.
        var targets = info.ArenaSameJobTargetInfos.Reverse().ToList();
        // The figures and the rows below use the same list, so both have the same order.
        poster.Left(ownFigure with { Mark = $"{info.CurrentRank}" }).Right(targets.Select(static target =>
            PosterFigure.Hero(target.TargetRoleJobId, target.TargetRoleSkinIndex) with
            {
                Mark = $"{target.TargetRoleRank}", Tap = () => ProfileManager.GetInstance().ShowWithoutActions(target.TargetRoleId)
            }));
        contentList.Show(targets);
        // A rank below 1 means that there is none today: 0 is shown as 无, 12 as 12.
        txTodayMaxRank.Text = $"{Word("今日排名")}{Colon}{(info.TodayMaxRank < 1 ? Word("无") : info.TodayMaxRank)}";
        // The number turns red when no attempt is left, as in 0 /5.
        txLeftChallengeTimes.Text =
            $"{Word("剩余次数")}{Colon}{(info.LeftChallengeTimes < 1 ? $"<color=#f33>{info.LeftChallengeTimes}</color>" : info.LeftChallengeTimes)} /{info.MaxChallengeTimes}";
        // The manager sets the deadline before it updates the shared value, so the deadline read
        // here belongs to the same answer as the opponents.
        btRefreshTargets.Interactable = ArenaManager.GetInstance().NextRivalsAt.IsOver;
        if (btRefreshTargets.Interactable)
            EnableRefresh();
        else
            TimeUtils.GetInstance().AddTimeCountdown(txRefresh, ArenaManager.GetInstance().NextRivalsAt, EnableRefresh);
    }

    /// <summary>
    /// Also restores the caption, because the countdown runs in the same label.
    /// </summary>
    void EnableRefresh()
    {
        btRefreshTargets.Interactable = true;
        txRefresh.Text = Word("换一批");
    }

    /// <summary>
    /// Does nothing if the templates have no shop with this index.
    /// </summary>
    static void OpenShop()
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(ShopIndex) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    protected override Node Build() => Lobby.Of("职业竞技", txTodayMaxRank = Muted(), poster = Node.Create<Poster>(),
        [
            Row(Lobby.Fact("stamper", txLeftChallengeTimes = Text()).GrowX(), Lobby.Fact("hunter-eyes", txMineAttackPower = Text())),
            Lobby.ActionBar(
                Lobby.Ranks(Open<ArenaRankingsDialog>),
                Lobby.SmallButton("scroll-unfurled", "战报", Open<ArenaJobLogDialog>),
                Lobby.Shop(OpenShop),
                Lobby.SmallButton("question", "帮助", static () => Ask("每天挑战5次。打赢排在前面的人,就取代他的名次;别人也会来抢你的。赢一场得4枚挑战令,输了也得1枚;午夜再按当天最好的名次发奖。")),
                btRefreshTargets = Button(txRefresh = Text(), static () => Request(Messages.JobArenaRivals))),
        ],
        Scroll(contentList = Rows<ArenaSameJobTargetInfo, UiArenaTargetItem>(UiArenaTargetItem.Height, "擂台上没有别人。")).GrowY().Awaits(Info));
}

/// <summary>An opponent that the player can challenge.</summary>
sealed class UiArenaTargetItem : ListRow<ArenaSameJobTargetInfo>
{
    /// <summary>
    /// The list is built with this height and Build gives it to the row, so both must agree.
    /// </summary>
    public const float Height = 108;

    Label txRank = null!;
    ItemSlot heroIcon = null!;
    Label txRoleName = null!;
    Label txFacts = null!;
    Label txChallenge = null!;
    Button btChallenge = null!;

    protected override void Show(ArenaSameJobTargetInfo target)
    {
        txRank.Text = $"{target.TargetRoleRank}";
        // Ranks up to 3 have their own colours: rank 3 gets one from RankRow, rank 4 is gold.
        txRank.Color = target.TargetRoleRank > 3 ? Theme.Gold : RankRow.ColorOf(target.TargetRoleRank);
        heroIcon.Show(Icons.OfHero(target.TargetRoleJobId, target.TargetRoleSkinIndex), Theme.Gold);
        txRoleName.Text = target.TargetRoleName;
        txFacts.Text = $"{Word("狩猎值")}{Colon}{target.TargetRoleAttackPower}  {Word("魂力")}{Colon}{target.TargetRoleUnlockLevel}  {GuildText(target)}";
        // The caption and the button's state are decided separately. Only a free opponent can be
        // challenged, so any status besides Free and the two fighting ones would read 挑战 on a
        // disabled button.
        txChallenge.Text = Word(target.Status is RivalStatus.Attacking or RivalStatus.UnderAttack ? "战斗中" : "挑战");
        btChallenge.Interactable = target.Status == RivalStatus.Free;
        // Ends the wait that Challenge began, since the row now shows new data.
        btChallenge.StopWaitingForAnswer();
    }

    /// <summary>Returns the opponent's guild, in blue if it is the player's own.</summary>
    static string GuildText(ArenaSameJobTargetInfo target)
    {
        // Returns before the comparison below, so that two players without a guild don't count as
        // members of the same one.
        if (target.TargetRoleGuildName == "")
            return $"{Word("公会")}{Colon}{Word("无")}";
        // The name goes into text with colour tags, so tags within it must be escaped. The
        // comparison below uses the plain name.
        var guild = $"{Word("公会")}{Colon}{Tags.Escape(target.TargetRoleGuildName)}";
        var isOwn = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.encryptionRoleStateData.guildName == target.TargetRoleGuildName;
        return isOwn ? $"<color=#23B3F6>{guild}</color>" : guild;
    }

    /// <summary>
    /// Sends the challenge only if the player is free to act and has attempts left. Missing arena
    /// data counts as no attempts, because a comparison with null is false.
    /// </summary>
    void Challenge()
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (ArenaManager.GetInstance().jobArena.Value?.LeftChallengeTimes > 0)
        {
            // Some servers would begin another fight on a second tap.
            btChallenge.WaitForAnswer();
            Request(Messages.JobArenaBattle, Item.TargetRoleId);
        }
        else
            Toast("次数不足");
    }

    /// <summary>
    /// A tap on the row opens the profile, a tap on the inner button challenges. Both read Item at
    /// the time of the tap, so they act on the opponent shown then.
    /// </summary>
    protected override Node Build() => Button(Row(
        (txRank = Text("", 38)).Bold().Centered().OneLine().Width(80), heroIcon = ItemSlot(80),
        Column(txRoleName = Text("", 30).Verbatim().Bold().OneLine(), txFacts = Muted("", 24).OneLine(16)).Spacing(2).GrowX(),
        btChallenge = Button((txChallenge = Text()).Bold(), Challenge).Size(190, 88)).Padding(new Insets(4, 0, 10, 0)).Height(Height),
        () => ProfileManager.GetInstance().ShowWithoutActions(Item.TargetRoleId));
}
