/*
 * Shows one logged fight with the player's own team in the first column. Show keeps the log entry,
 * requests its details and draws both sides from the entry itself, while the hero rows stay empty
 * until the details arrive. OnDetail then puts the teams in order and turns each member into a
 * Stats record, which carries the party's totals so that a row can work out its shares alone.
 */
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A fight in the team arena, with the statistics of all heroes.</summary>
public sealed class ArenaTeamLogDetailDialog : BaseDialog<ArenaTeamLogDetailDialog>
{
    /// <summary>
    /// Starts as an empty entry, so that OnDetail has something to compare with before the first
    /// call of Show.
    /// </summary>
    ArenaTeamLogValue fight = new();
    TwoSides sides = null!;
    readonly RowList<Stats, UiArenaTeamLogRoleItem>[] teams = new RowList<Stats, UiArenaTeamLogRoleItem>[2];

    public void Show(ArenaTeamLogValue fight)
    {
        // Stored before the request, because OnDetail checks the answer against it.
        this.fight = fight;
        Request(Messages.TeamArenaLogDetail, fight.BattleLogId);
        Show(() => UiArenaTeamLogItem.ShowSides(sides, fight));
    }

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.TeamArenaLogDetail, OnDetail);

    protected override void OnShow()
    {
        // Removes the heroes of the fight shown before, which would otherwise stand under the new
        // names until the answer.
        foreach (var team in teams)
            team.Show([]);
    }

    /// <summary>Applies the details, unless they belong to another fight.</summary>
    void OnDetail(ArenaTeamLogDetail detail)
    {
        // Details with the id 0 are accepted for the current fight; any other id must match.
        if (detail.BattleLogId != 0 && detail.BattleLogId != fight.BattleLogId)
            return;
        // The details list the teams in the order of the log, so they need the same swap as the
        // entry.
        var (own, foe) = UiArenaTeamLogItem.OwnFirst(fight, detail.Team1LogMembers, detail.Team2LogMembers);
        teams[0].Show(Stats.Of(own));
        teams[1].Show(Stats.Of(foe));
    }

    protected override Node Build() => Window("战报",
        sides = Node.Create<TwoSides>(),
        Row(
            (teams[0] = Rows<Stats, UiArenaTeamLogRoleItem>(Column().Spacing(Theme.SmallGap))).GrowX(),
            (teams[1] = Rows<Stats, UiArenaTeamLogRoleItem>(Column().Spacing(Theme.SmallGap))).GrowX()).Spacing(Theme.Gap).Aligned(Align.Start, Align.Start));
}

/// <summary>The statistics of a hero, with the totals of its party.</summary>
sealed record Stats(ArenaTeamLogMember Member, long PartyDamage, long PartyDamageTaken)
{
    public static IEnumerable<Stats> Of(IReadOnlyCollection<ArenaTeamLogMember> party)
    {
        // Added up once for the whole party. A member without statistics counts as 0.
        var (damage, taken) = (party.Sum(static member => member.LogInfo?.MakeDamage ?? 0), party.Sum(static member => member.LogInfo?.TakeDamage ?? 0));
        return party.Select(member => new Stats(member, damage, taken));
    }
}

/// <summary>Shows the damage that a hero has dealt and taken, also as a share of the party's total.</summary>
sealed class UiArenaTeamLogRoleItem : ListRow<Stats>
{
    static readonly Color dealtColor = Color.FromHex("#6B4A22"), takenColor = Color.FromHex("#2E5470");

    ItemSlot heroIcon = null!;
    Label txName = null!;
    Label txLeftHp = null!;
    Slider leftHp = null!;
    Label txMakeDamage = null!;
    Slider slMakeDamage = null!;
    Label txTakeDamage = null!;
    Slider slTakeDamage = null!;
    Label txMakeControl = null!;

    protected override void Show(Stats stats)
    {
        // Missing parts are replaced by empty ones, so the row shows zeros instead of failing.
        var (info, role) = (stats.Member.LogInfo ?? new(), stats.Member.BaseInfo ?? new());
        heroIcon.Show(Icons.OfHero(role.RoleJobIndex, role.RoleSkinIndex), Theme.Gold);
        txName.Text = role.RoleName;
        txName.Color = role.RoleId == SyncUtils.GetInstance().GetRoleId() ? Theme.Jade : Theme.Paper;
        txLeftHp.Text = $"{info.LeftHp}%";
        // The health is a percentage, the bar takes a fraction: 45 becomes 0.45.
        leftHp.Value = info.LeftHp / 100f;
        Show(txMakeDamage, slMakeDamage, info.MakeDamage, stats.PartyDamage);
        Show(txTakeDamage, slTakeDamage, info.TakeDamage, stats.PartyDamageTaken);
        txMakeControl.Text = $"{info.MakeControl:N0}";
    }

    static void Show(Label text, Slider bar, long value, long total)
    {
        // Whole-number division rounds down: 999 of 1000 gives 99%, so the shares of a party may
        // add up to less than 100. The minimum of 1 avoids a division by zero when the party's
        // total is 0.
        var percent = value * 100 / Math.Max(1, total);
        text.Text = $"{value:N0}({percent:N0}%)";
        bar.Value = percent / 100f;
    }

    protected override Node Build() => Pressable(Column(
        Row(heroIcon = ItemSlot(72), Column(Row(txName = Text("", 26).Verbatim().Bold().OneLine().GrowX(), txLeftHp = Text("", 24).Bold().Right()),
            leftHp = Bar(Theme.Jade)).Spacing(6).GrowX()).Spacing(Theme.SmallGap),
        slMakeDamage = Meter(Text("伤害", 22), txMakeDamage = Text("", 22), dealtColor),
        slTakeDamage = Meter(Text("承伤", 22), txTakeDamage = Text("", 22), takenColor),
        Row(Muted("控制", 22).GrowX(), txMakeControl = Text("", 22))).Spacing(6).Padding(new Insets(12, 10)).Background(Theme.Card),
        () => ProfileManager.GetInstance().ShowWithoutActions(Item.Member.BaseInfo?.RoleId ?? 0)).Node;
}
