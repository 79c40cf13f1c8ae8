/*
 * Keeps the party, the main button and the ranking in step with the server. While the page is open
 * it requests the arena's data repeatedly; ArenaManager stores each answer, and the binding in
 * SetUp redraws the page and requests the ranking when the value changes. The main button searches
 * for a party as long as there is none and starts a match once there is one. A running match
 * request and a short delay after a fight hold back the next match.
 */
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;
using static Lantern.Protocol.TeamArenaStatus;

namespace Lantern.Game.Challenges;

/// <summary>The page of the team arena, where a party gathers to fight others, with the ranking of all parties.</summary>
public sealed class ArenaTeamDialog : BaseDialog<ArenaTeamDialog>
{
    const int ShopIndex = 39, MatchDelayMilliseconds = 3000, RefreshInterval = 5;

    /// <summary>Whether a match has been requested. Reset when the role leaves the game, because the answer then never arrives.</summary>
    readonly Watched<bool> isMatching = RoleInGame.Value(false);

    /// <summary>
    /// The RunTime in milliseconds from which StartMatch goes ahead. It is 0 until the first call
    /// of MatchCooldown, so nothing is delayed before that.
    /// </summary>
    long nextMatchTime;
    Label txScore = null!;
    Label txLeftChallengeTimes = null!;
    Poster poster = null!;
    Button btExitParty = null!;
    Button btCreateParty = null!;
    Button btMain = null!;
    Label txMain = null!;

    static ArenaManager Arena => ArenaManager.GetInstance();

    static TeamArenaInfo? Info => Arena.teamArena.Value;

    /// <summary>Blocks the next match for a moment after a fight, so that the members can return first.</summary>
    internal void MatchCooldown() => nextMatchTime = TimeUtils.GetInstance().RunTime() + MatchDelayMilliseconds;

    protected override void SetUp() => Arena.teamArena.BindAlways(this, info =>
    {
        // Skipped while hidden, because OnShow starts the requests again when the page opens.
        if (!IsShown)
            return;
        // New data ends the wait that ChangeParty began. Refresh comes afterwards and decides
        // whether the button is enabled.
        btMain.StopWaitingForAnswer();
        Refresh();
        if (info is not null)
            RefreshRank();
    });

    protected override void OnShow()
    {
        // The server doesn't report when a member begins or ends another fight.
        Repeat(RefreshInterval, RequestInfo);
        // The ranking may have changed even if the data of the arena hasn't.
        if (Info is not null)
            RefreshRank();
    }

    /// <summary>
    /// Draws three states: no data yet, data without a party, and data with a party.
    /// </summary>
    protected override void Refresh()
    {
        poster.Show(ArenaStages.Team).Right(ArenaChooseTypeDialog.UnknownFoes);
        // Null both before the data arrives and without a party. Where the difference matters, the
        // code below checks Info as well.
        var party = Info?.TeamArenaPartyInfo;
        // Without a party the player stands alone. With one, at most PartyRules.MaxMembers are
        // drawn, and the list of seekers can be opened from the poster.
        poster.Left(party is null
            ? OwnFigure()
            : PosterFigure.Party(party.TeamArenaPartyMembers.Take(PartyRules.MaxMembers).Select(FigureOf), Open<ArenaTeamLFGRoleListDialog>, "..."));
        txScore.Text = party is null ? $"{Word("积分")}{Colon}--  {Word("排名")}{Colon}--" : $"{Word("积分")}{Colon}{party.PartyScore}  {Word("排名")}{Colon}{party.PartyRank}";
        // Shows "…" before the data, 没有队伍 without a party, and otherwise the rewards left, such as
        // 2/3.
        txLeftChallengeTimes.Text = Info is null ? "…" : party is null ? Word("没有队伍") : $"{Word("奖励")}{Colon}{party.LeftRewardsTimes}/{party.MaxRewardsTimes}";
        // The pattern doesn't match null, so the texts for a missing party keep the normal colour.
        txLeftChallengeTimes.Color = party is { LeftRewardsTimes: < 1 } ? Theme.Cinnabar : Theme.Paper;
        // The main button now begins a match instead of ending the search, and the player may be about to tap it.
        if (party is not null && !btExitParty.Node.Active)
            btMain.IgnoreFurtherTaps();
        // Must stay after the check above, which reads the old visibility of this button to find
        // out whether the party is new.
        btExitParty.Node.Active = party is not null;
        // Needs data that says there is no party. Before the first answer, neither this button nor
        // the one for leaving is visible.
        btCreateParty.Node.Active = Info is { TeamArenaPartyInfo: null };
        ShowMainButton();
    }

    /// <summary>Shows the possible action on the main button, or the reason why the button is disabled.</summary>
    void ShowMainButton()
    {
        (txMain.Text, btMain.Interactable) = Info switch
        {
            null => ("…", false),
            { TeamArenaPartyInfo: null, IsInLFGList: true } => (Word("取消寻找"), true),
            { TeamArenaPartyInfo: null } => (Word("寻找队伍"), true),
            { ChallengeStaus: Busy } => (Word("成员不能匹配"), false),
            { ChallengeStaus: Ready } => (Word("开始匹配"), !isMatching.Value),
            _ => (Word("开始匹配"), false),
        };
        // The switch has already disabled the button in this case, and the countdown takes over
        // its label. At the end the data is requested again instead of enabling the button here,
        // so the server's status decides whether a match is possible.
        if (Info is { TeamArenaPartyInfo: not null, ChallengeStaus: Truce })
            TimeUtils.GetInstance().AddTimeCountdown(txMain, Arena.TruceEnds.SecondsLeft, $"{Word("休战")}{Colon}", "", null, RequestInfo,
                CountTimeShowType.MinSecond);
    }

    static void RequestInfo() => Request(Messages.TeamArena);

    /// <summary>
    /// Chooses by the same data as the caption: with a party it starts a match, without one it ends
    /// a running search or begins a new one.
    /// </summary>
    void OnMainClick()
    {
        if (Info?.TeamArenaPartyInfo is not null)
            StartMatch();
        else
            ChangeParty(Info?.IsInLFGList == true ? Messages.TeamArenaSeekingEnd : Messages.TeamArenaSeeking);
    }

    /// <summary>
    /// Creates a party, or starts or stops searching for one. The main button is disabled until the answer, because a second tap would undo the first.
    /// </summary>
    void ChangeParty(IRequest request)
    {
        btMain.WaitForAnswer();
        Request(request);
    }

    /// <summary>
    /// Requests a match and keeps the button disabled until the callback, even if the page is
    /// redrawn in between, because ShowMainButton checks isMatching.
    /// </summary>
    void StartMatch()
    {
        // If MatchCooldown was called at 10000, nextMatchTime is 13000: a tap at 12999 is refused,
        // one at 13000 goes through.
        if (GameUtil.GetInstance().SpecialAction() || TimeUtils.GetInstance().RunTime() < nextMatchTime)
        {
            Toast("无法操作");
            return;
        }
        (isMatching.Value, btMain.Interactable) = (true, false);
        MixDPUtils.GetInstance().BaseRequest(Messages.TeamArenaBattle, status =>
        {
            // Must be cleared before the button is drawn, which would otherwise stay disabled in
            // the Ready state.
            isMatching.Value = false;
            // The party or its status may have changed during the search, so the button is worked
            // out afresh instead of just being enabled.
            ShowMainButton();
            // The retry runs the whole method, so its checks apply again.
            if (!SyncUtils.IsAnswered(status))
                SyncUtils.GetInstance().BadNetWork(StartMatch);
        }, startsFight: true);
    }

    /// <summary>
    /// The callback only handles a missing answer. The ranking itself reaches the rows through
    /// ArenaManager, which resets the list that they are bound to. After the page is closed, a
    /// failure is passed over, since nobody is looking at the ranking.
    /// </summary>
    void RefreshRank() => MixDPUtils.GetInstance().BaseRequest(Messages.TeamArenaRanks, status =>
    {
        if (!SyncUtils.IsAnswered(status) && IsShown)
            SyncUtils.GetInstance().BadNetWork(RefreshRank);
    });

    /// <summary>
    /// Empty while there is no local role, so the poster then gets no figure on the left.
    /// </summary>
    static IEnumerable<PosterFigure> OwnFigure() => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? [PosterFigure.Hero(role.job.Value, role.skinIndex.Value) with { Name = role.name, NameColor = Theme.Jade }] : [];

    /// <summary>
    /// The player's own name is jade, the others have the normal colour. The tap keeps the member
    /// it was made for, not a position in the party.
    /// </summary>
    static PosterFigure FigureOf(TeamArenaPartyMember member) => PosterFigure.Hero(member.MemberBaseInfo.RoleJobIndex, member.MemberBaseInfo.RoleSkinIndex) with
    {
        Name = member.MemberBaseInfo.RoleName,
        NameColor = member.MemberBaseInfo.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper,
        Tap = () => OnMemberClick(member.MemberBaseInfo),
    };

    /// <summary>Opens the profile of a member, or the list of actions if the player leads the party.</summary>
    static void OnMemberClick(RoleBaseInfo member)
    {
        var ownId = SyncUtils.GetInstance().GetRoleId();
        // The first member counts as the leader. A leader who taps their own figure gets the
        // profile too, because the actions are meant for others.
        if (member.RoleId != ownId && Info?.TeamArenaPartyInfo?.TeamArenaPartyMembers[0].MemberBaseInfo.RoleId == ownId)
            View<ArenaTeamActionDialog>()
                .Show(true, new KnownPlayer(member.RoleId, member.RoleName, member.RoleJobIndex, member.RoleSkinIndex, member.RoleLevel));
        else
            ProfileManager.GetInstance().ShowWithActions(member.RoleId);
    }

    static void OpenShop()
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(ShopIndex) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    static void AskToLeave() => View<ConfirmDialog>().Create().SetTitle("提示")
        .SetContent("离开队伍会使<color=#F33>积分降低</color>,确定要离开队伍吗?").AddOkButton(static () => Request(Messages.TeamArenaLeave), 2000).Show();

    /// <summary>
    /// The ranking is bound to the manager's list, so it changes without a call of Refresh.
    /// </summary>
    protected override Node Build() => Lobby.Of("组队竞技", txScore = Muted(), poster = Node.Create<Poster>(),
        [
            Lobby.Fact("locked-chest", txLeftChallengeTimes = Text()),
            Lobby.ActionBar(
                Lobby.SmallButton("scroll-unfurled", "战报", Open<ArenaTeamLogDialog>),
                Lobby.Shop(OpenShop),
                Lobby.SmallButton("question", "帮助", static () => Ask("最多四人一队,对手也有这么多人。赢一场涨20分,输一场掉20分。每天前3场胜利各得5枚挑战令。打完一场,休战30秒。")),
                btExitParty = Lobby.SmallButton("exit-door", "离开队伍", AskToLeave),
                btCreateParty = Button("创建队伍", () => ChangeParty(Messages.TeamArenaCreation)).Width(240),
                btMain = PrimaryButton(txMain = Text(), OnMainClick)),
        ],
        Scroll(Rows<TeamArenaRankValue, UiTeamArenaRankItem>(UiTeamArenaRankItem.Height, "榜上还有空位。").Shows(Arena.teamRanks)).GrowY());
}

/// <summary>A party in the ranking, with the name of its leader.</summary>
sealed class UiTeamArenaRankItem : ListRow<TeamArenaRankValue>
{
    public const float Height = 104;

    static readonly PanelStyle ownStyle = Theme.Button with { Border = Theme.Gold, BorderWidth = 3 };

    Label txRank = null!;
    Label txLeaderName = null!;
    Label txScore = null!;
    RowList<RoleBaseInfo, MemberIcon> members = null!;

    protected override void Show(TeamArenaRankValue party)
    {
        // Checks all members, even those beyond the limit for the icons below.
        var isOwn = party.RoleBaseInfos.Any(static role => role.RoleId == SyncUtils.GetInstance().GetRoleId());
        txRank.Text = $"{party.Rank}";
        txRank.Color = RankRow.ColorOf(party.Rank);
        // The first member is taken as the leader; a party without members gets an empty name.
        txLeaderName.Text = party.RoleBaseInfos.FirstOrDefault()?.RoleName ?? "";
        txLeaderName.Color = isOwn ? Theme.Jade : Theme.Paper;
        txScore.Text = $"{party.Score}";
        members.Show(party.RoleBaseInfos.Take(PartyRules.MaxMembers));
        // Set in both cases, so that a row shown again with another party doesn't keep the gold
        // border.
        this.Background(isOwn ? ownStyle : Theme.Button);
    }

    protected override Node Build() => Row(
        (txRank = Text("", 34)).Bold().Centered().OneLine().Width(80),
        Column(txLeaderName = Text("", 28).Verbatim().Bold().OneLine(), txScore = Text("", 26, Theme.Gold).Bold().OneLine()).Spacing(2).GrowX(),
        members = Rows<RoleBaseInfo, MemberIcon>(Row().Spacing(Theme.SmallGap))).Padding(new Insets(8, 0, 12, 0)).Height(Height).Background(Theme.Button);

    sealed class MemberIcon : ListRow<RoleBaseInfo>
    {
        ItemSlot icon = null!;

        protected override void Show(RoleBaseInfo role)
        {
            icon.Show(Icons.OfHero(role.RoleJobIndex, role.RoleSkinIndex), Theme.Gold);
            // The slot's count label shows the level here, such as L45.
            icon.Count.Text = $"L{role.RoleUnlockLevel}";
        }

        protected override Node Build()
        {
            icon = ItemSlot(88);
            // Reads Item only on the tap, so it opens the profile of the hero shown at that time.
            icon.Tapped = () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId);
            return icon;
        }
    }
}
