/*
 * Presents one raid and lets the player start it with the party or search for companions.
 * RaidManager.search decides what is shown: while it is null, the party and the start buttons;
 * otherwise the players found and the cancel button. The buttons only send requests, and the page
 * changes when an answer alters the search. The ranking is requested again at a fixed interval,
 * and its rewards take its place while it is empty. Open the page through the Show overload that
 * takes a raid, because nearly everything here reads that field.
 */
using Lantern.Game.Items;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page before a raid: the bosses, today's damage ranking, and the party. Closing it ends the search for companions.</summary>
public sealed class RaidBossActionDialog : BaseDialog<RaidBossActionDialog>
{
    const int RefreshInterval = 2;

    static RaidManager Manager => RaidManager.GetInstance();

    /// <summary>
    /// The empty value has index 0, which makes Refresh return early until a raid has been chosen.
    /// </summary>
    RaidBossValue raid = new();
    WindowRoot window = null!;
    Poster poster = null!;
    Label txDescription = null!;
    Label txHealth = null!;
    Label txMain = null!;
    Button btMain = null!;
    Button btParty = null!;
    Button btCancel = null!;
    StackLayout rewards = null!;
    RowList<ShowDropValue, UiBoxItemView> rewardItems = null!;
    RowList<MatchRoleInfo, FoundPlayerRow> foundPlayers = null!;
    RowList<RankEntry, RankRow> ranks = null!;

    /// <summary>
    /// Looked up by the current index on each use, so it follows the raid field. Apart from
    /// ShowRanks, the callers rely on the index being in the game data; the list of raids leaves
    /// out those that aren't.
    /// </summary>
    RaidBossTemplate Template => ScriptObjectManager.GetInstance().GetRaidBossTemplate(raid.RaidBossIndex)!;

    public void Show(RaidBossValue raid)
    {
        // Must be set before the base Show, since OnShow and Refresh work with this raid. The
        // empty ranking then removes the entries of the raid shown before, which would otherwise
        // stay until the server answers.
        this.raid = raid;
        ShowRanks(new());
        Show();
    }

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().OnLatest(Messages.RaidBossRanks, ShowRanks);
        Manager.search.Bind(this, _ =>
        {
            // A change of the search counts as the answer to either start button, so both are
            // released whichever was tapped.
            btMain.StopWaitingForAnswer();
            btParty.StopWaitingForAnswer();
            ShowParty();
        });
        TeamManager.GetInstance().members.Bind(this, _ => ShowParty());
    }

    /// <summary>Forgets the last search, since some servers don't confirm its end, and requests the current one.</summary>
    protected override void OnShow()
    {
        Manager.search.Value = null;
        Request(Messages.RaidBossMatch);
        Repeat(RefreshInterval, RequestRanks);
    }

    /// <summary>
    /// Sent even if no search is running. The search value isn't touched here: it becomes null with
    /// the server's confirmation or, failing that, the next time the page opens.
    /// </summary>
    protected override void OnHide() => Request(Messages.RaidBossMatchEnd);

    protected override void Refresh()
    {
        if (raid.RaidBossIndex == 0)
            return;
        window.Title.Text = $"Lv.{Template.levelLimitMin} {Template.GetName()}";
        txDescription.Text = Template.GetGlobalDesc();
        txHealth.Text = $"{Template.baseHp.Value:N0}";
        poster.Show(Template.mapModuleTemplate).Right(Template.monsterTemplates.Select(PosterFigure.Foe));
        rewardItems.Show(Template.GetRewardsList().Select(static item => new ShowDropValue(new() { itemTemplate = item })));
        ShowParty();
    }

    /// <summary>
    /// Reads the index at each repetition, so the requests follow the raid that is shown.
    /// </summary>
    void RequestRanks() => Request(Messages.RaidBossRanks, raid.RaidBossIndex);

    /// <summary>Shows the players that the running search has found or, without a search, the party.</summary>
    void ShowParty()
    {
        var search = Manager.search.Value;
        // A search that has found nobody yet is an empty list, not null, so the left side is then
        // empty instead of showing the party.
        poster.Left(search is not null
            ? search.MatchRoleInfos.Select(static role => PosterFigure.Hero(role.JobIndex, role.SkinIndex) with { Name = role.RoleName })
            : TeamManager.GetInstance().members.Select(static member => member.encryptionTeamMemberValue.encryptionRoleStateData)
                .Select(static role => PosterFigure.Hero(role.jobId, role.skinIndex) with { Name = role.name, Subtitle = $"Lv.{role.level}" }));
        foundPlayers.Show(search?.MatchRoleInfos ?? []);
        // The word may already end in dots, so they are trimmed before three are added: "匹配中…"
        // with 2 players found becomes "匹配中..." followed by (2).
        txMain.Text = search is null ? Word("开始匹配") : $"{Word("匹配中").TrimEnd('.', '…')}...{Space}({search.MatchRoleInfos.Count})";
        btMain.Interactable = search is null;
        (btParty.Node.Active, btCancel.Node.Active) = (search is null, search is not null);
    }

    void ShowRanks(RoleDamageRankListData data)
    {
        // The rewards and the ranking share one place, so exactly one of them is active. For the
        // ranking the parent is switched, because Build puts the rows inside a Scroll.
        var hasRanks = data.RoleDamageRankValues.Count > 0;
        (rewards.Node.Active, ranks.Node.Parent!.Active) = (!hasRanks, hasRanks);
        ranks.Show(data.RoleDamageRankValues.Select(role => new RankEntry(role.Rank, role.RoleId, role.RoleName, role.JobIndex, role.SkinIndex,
            DamageRankDialog.FormatDamage(role.Damage)).WithRewards(Template?.rankRewards)));
    }

    /// <summary>
    /// Requests the raid with the party, or a search for companions. Only the tapped button is disabled for a moment: a player
    /// without a party is refused and can then search at once.
    /// </summary>
    void Start(IRequest<Int32Data> request, Button tappedButton)
    {
        // Both refusals happen before the button is disabled and before anything is sent, so the
        // player can tap again at once.
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (raid.Status == RaidStatus.Settling)
            Toast("结算中");
        else
        {
            // Some servers would begin another fight on a second tap.
            tappedButton.WaitForAnswer();
            Request(request, raid.RaidBossIndex);
        }
    }

    /// <summary>
    /// The lambdas read btParty, btMain and raid only when they run. By then the buttons are
    /// assigned, and the countdown and the rewards belong to the raid chosen last.
    /// </summary>
    protected override Node Build() => window = Lobby.Of("", txDescription = Muted(), poster = Node.Create<Poster>(),
        [
            Row(Lobby.Fact("stamper", Text().Shows(Manager.attempts, static times => $"{Word("剩余挑战次数")}{Colon}{times.Left}/{times.Most}")).GrowX(),
                Lobby.Fact(Icon("heart-plus", 32, Theme.Cinnabar), txHealth = Text()),
                Lobby.Fact("hourglass", Text().CountsDown(() => Manager.EndOf(raid), TimeUtils.GetInstance().GetCountdownTimeStringFull)))
                .Spacing(Theme.LargeGap),
            Lobby.ActionBar(
                Lobby.Rewards(() => View<BoxInfoDialog>().Show(Template.GetRewardsList())),
                btParty = Lobby.SmallButton("three-friends", "直接开始", () => Start(Messages.RaidBossPartyStart, btParty)),
                btCancel = Lobby.SmallButton("cross", "取消", static () => Request(Messages.RaidBossMatchEnd)),
                btMain = PrimaryButton(txMain = Text(), () => Start(Messages.RaidBossSoloStart, btMain))),
        ],
        foundPlayers = Rows<MatchRoleInfo, FoundPlayerRow>(Grid(2, 112)),
        rewards = Column(Heading("奖励"), Scroll(rewardItems = Rows<ShowDropValue, UiBoxItemView>(104, "", 2))).GrowY(),
        Scroll(ranks = Rows<RankEntry, RankRow>(RankRow.Height, "榜上还有空位。")));

    /// <summary>A player that the search has found, and whether that player waits for a full party.</summary>
    sealed class FoundPlayerRow : ListRow<MatchRoleInfo>
    {
        PlayerRow row = null!;

        protected override void Show(MatchRoleInfo role)
        {
            row.Show(new(role.RoleId, $"Lv.{role.Level} {role.RoleName}", role.JobIndex, role.SkinIndex, role.Level));
            var status = role.MatchStatus switch
            {
                SeekerStatus.WaitsForFullParty => Word("等人齐"),
                SeekerStatus.StartsNow => Word("直接开始"),
                _ => "",
            };
            // A negative attack power means that only the status is shown; 0 is still displayed as
            // a number. A status other than the two above adds no word.
            row.Subtitle.Text = role.AttackPower < 0 ? status : $"{Word("狩猎值")}{Colon}{role.AttackPower}  {status}";
        }

        protected override Node Build() => (row = Node.Create<PlayerRow>()).Background(Theme.Card);
    }
}
