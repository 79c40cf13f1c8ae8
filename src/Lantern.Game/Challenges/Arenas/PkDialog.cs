/*
 * Shows the ranked duel page and sends its two requests: for the ranking of one soul level tier,
 * and for a duel alone or with the party. Opening the page drops the old data and picks the tab of
 * the player's own tier, which leads to Choose and so to the request. The answer arrives in
 * ArenaManager's duelRanks, which SetUp watches, and Refresh then fills the poster, the labels and
 * the rows. Tiers count from 1, while the arrays of tabs and level ranges count from 0.
 */
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The page of the ranked duel. There are four tiers of soul levels, each with its own ranking.</summary>
public sealed class PkDialog : BaseDialog<PkDialog>
{
    const int RefreshInterval = 5;

    static readonly string[] soulLevelRanges = ["20-29", "30-39", "40-49", "50-60"];

    /// <summary>
    /// Has one tab per entry of soulLevelRanges. Build fills it by looping over that array, so both
    /// lengths and the range check in Refresh must change together.
    /// </summary>
    readonly Toggle[] tierTabs = new Toggle[4];
    /// <summary>
    /// Tier requested last, 1 to 4, or 0 if none has been requested since the page opened.
    /// </summary>
    int currentRankTier;
    Label txStatus = null!;
    Label txLeftTimes = null!;
    Poster poster = null!;
    RowList<DuelRank, DuelRankRow> rankRows = null!;

    static Watched<PkRankData?> Data => ArenaManager.GetInstance().duelRanks;

    protected override void SetUp() => Data.BindAlways(this, _ => { if (IsShown) Refresh(); });

    protected override void OnShow()
    {
        Data.Forget(null);
        currentRankTier = 0;
        // Choose skips the current tier, so the reset to 0 above lets the first request through.
        // Turning on a tab calls Choose through its callback, but a tab that is still on from the
        // last visit wouldn't change, so Choose is called directly.
        var tier = ArenaRules.TierOf(RoleManager.GetInstance().SoulLevel);
        if (tierTabs[tier - 1].IsOn)
            Choose(tier);
        else
            tierTabs[tier - 1].IsOn = true;
        // The remaining attempts depend on the current time, so the label must be recalculated
        // even when no message arrives.
        Repeat(RefreshInterval, ShowAttempts);
    }

    protected override void Refresh()
    {
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState() ?? new();
        poster.Show(ArenaStages.Duel).Left(PosterFigure.Hero(role.job.Value, role.skinIndex.Value) with { Name = role.name, NameColor = Theme.Jade })
            .Right(ArenaChooseTypeDialog.UnknownFoes[2]);
        // Without a status the label is empty. Tier 2 shows soulLevelRanges[1], "30-39", before
        // the score; a tier outside 1 to 4 has no range and shows the score alone.
        txStatus.Text = Data.Value?.PkRoleStatus is not { } status ? "" : status.Tier is >= 1 and <= 4
            ? $"{Word($"Tier {status.Tier}[{soulLevelRanges[status.Tier - 1]}]")}  {Word("积分")}{Colon}{status.Score}" : $"{Word("积分")}{Colon}{status.Score}";
        ShowAttempts();
        rankRows.Show(RanksOf(Data.Value));
    }

    /// <summary>Shows the remaining attempts, which are restored over time.</summary>
    void ShowAttempts() => txLeftTimes.Text = Data.Value?.PkRoleStatus is { } own
        ? $"{Word("剩余次数")}{Colon}{ArenaRules.DuelsLeft(own.ChallengeTime, TimeUtils.GetInstance().TrickSecondTime())}"
        : "…";

    /// <summary>
    /// Joins three parallel lists by position and stops at the shortest. The rank is the position
    /// plus 1, so the lists must already be in ranking order.
    /// </summary>
    static IEnumerable<DuelRank> RanksOf(PkRankData? data) => data is null
        ? [] : data.Name.Zip(data.SoulPower, data.Score).Select(static (entry, index) => new DuelRank(index + 1, entry.First, entry.Second, entry.Third));

    void Choose(int tier)
    {
        if (!IsShown || tier == currentRankTier)
            return;
        currentRankTier = tier;
        // Keeps the player's own score, which is the same in all tiers, until the new ranking arrives.
        Data.Forget(Data.Value);
        Request(Messages.PkRanks, tier);
    }

    /// <summary>Requests a duel and closes the dialog, because some servers would begin another duel on a second tap.</summary>
    void Start(int duelKind)
    {
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        Request(Messages.Pk, duelKind);
        HideAfterPayment();
    }

    protected override Node Build()
    {
        for (var i = 0; i < soulLevelRanges.Length; i++)
        {
            // The callback needs its own copy: it runs after the loop, when the shared i is
            // already 4.
            var tier = i + 1;
            tierTabs[i] = Tab(soulLevelRanges[i], isOn => { if (isOn) Choose(tier); }).GrowX();
        }
        return Lobby.Of("积分对决", txStatus = Muted(), poster = Node.Create<Poster>(),
            [
                Lobby.Fact("stamper", txLeftTimes = Text()),
                Lobby.ActionBar(Button("组队开战", () => Start(DuelKind.WithParty)), PrimaryButton("单人开战", () => Start(DuelKind.Alone))),
            ],
            Tabs(tierTabs),
            Scroll(rankRows = Rows<DuelRank, DuelRankRow>(72, "榜上还有空位。")).GrowY().Awaits(Data));
    }
}

sealed record DuelRank(int Rank, string Name, int SoulLevel, int Score);

sealed class DuelRankRow : ListRow<DuelRank>
{
    Label txRank = null!;
    Label txName = null!;
    Label txLevel = null!;
    Label txScore = null!;

    protected override void Show(DuelRank entry)
    {
        txRank.Text = $"{entry.Rank}";
        txRank.Color = RankRow.ColorOf(entry.Rank);
        txName.Text = entry.Name;
        // The player's own row is recognized by its name, as the entry carries no role id.
        txName.Color = entry.Name == RoleManager.GetInstance().GetCurrentLocalRoleState()?.name ? Theme.Jade : Theme.Paper;
        txLevel.Text = $"L{entry.SoulLevel}";
        txScore.Text = $"{Word("积分")}{Colon}{entry.Score}";
    }

    protected override Node Build() => Row(
        (txRank = Text("", 32)).Bold().Centered().Width(80), txLevel = Muted("", 26).Width(80), txName = Text("", 28).Verbatim().Bold().OneLine().GrowX(),
        (txScore = Text("", 28, Theme.Gold)).Bold().Right().OneLine()).Padding(new Insets(8, 0, Theme.Margin, 0)).Height(72).Background(Theme.Button);
}
