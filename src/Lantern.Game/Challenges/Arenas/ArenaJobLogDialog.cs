/*
 * Requests the log each time the dialog is shown and lists ArenaManager's jobLog, to which the
 * rows are bound. The records name an attacker and a target, not the player and an opponent. Each
 * row therefore first finds out which side the player was on, and picks the name, skin, result and
 * profile from that.
 */
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The player's latest fights in the job arena, as attacker and as defender.</summary>
public sealed class ArenaJobLogDialog : BaseDialog<ArenaJobLogDialog>
{
    protected override void OnShow() => Request(Messages.JobArenaLog);

    protected override Node Build() => Window("战报",
        Scroll(Rows<ArenaSameJobBattleLogValue, UiArenaJobLogItem>(UiArenaJobLogItem.Height, "还没有打过。去挑战一个人,这里就有故事了。")
            .Shows(ArenaManager.GetInstance().jobLog)));
}

/// <summary>A fight with its opponent, and the result from the player's point of view.</summary>
sealed class UiArenaJobLogItem : ListRow<ArenaSameJobBattleLogValue>
{
    /// <summary>
    /// Used both by the list and by the row's own layout, so that the two agree.
    /// </summary>
    public const float Height = 132;

    Image typeIcon = null!;
    ItemSlot heroIcon = null!;
    Label txName = null!;
    Label txTime = null!;
    Label txDamage = null!;
    Label txResult = null!;
    Label txRank = null!;

    bool IsAttacker => Item.AttackerRoleId == SyncUtils.GetInstance().GetRoleId();

    protected override void Show(ArenaSameJobBattleLogValue fight)
    {
        // IsWin is the attacker's result. A defender succeeds when it is false: false == false
        // gives true.
        var isSuccess = IsAttacker == fight.IsWin;
        typeIcon.Sprite = Icons.Get(IsAttacker ? "crossed-swords" : "shield");
        // Both heroes have the same job in this arena, so one logged job serves for either
        // opponent.
        heroIcon.Show(Icons.OfHero(ArenaManager.GetInstance().LoggedJob, IsAttacker ? fight.TargetSkinIndex : fight.AttackerSkinIndex), Theme.Gold);
        txName.Text = IsAttacker ? fight.TargetName : fight.AttackerName;
        txTime.Text = $"{TimeUtils.GetInstance().GetDateTime(fight.BattleOverTime * 1000)}  {fight.BattleDuring}s";
        txDamage.Text = $"{Word("伤害")}{Colon}{fight.TotalDamage:N0}  {Word("承伤")}{Colon}{fight.TotalTakeDamage:N0}";
        txResult.Text = Word(isSuccess ? "成功" : "失败");
        // A victory over an opponent with a worse rank changes no ranks.
        var rise = fight.EndRank < fight.StartRank ? " ↑" : "";
        // A lower number is a better rank. An attacker who wins and goes from 8 to 5 sees "5 ↑";
        // one who wins and stays at 5 sees "5". If the attacker lost, both sides see "--".
        txRank.Text = $"{Word("排名")}{Colon}{(!fight.IsWin ? "--" : IsAttacker ? $"{fight.EndRank}{rise}" : $"{fight.StartRank} ↓")}";
        txResult.Color = txRank.Color = DuelResult.ColorOf(isSuccess);
    }

    /// <summary>
    /// The tap reads Item at that moment and opens the opponent's profile, whichever side the
    /// player was on.
    /// </summary>
    protected override Node Build() => Button(Row(
        typeIcon = Icon("crossed-swords", 44), heroIcon = ItemSlot(96),
        Column(txName = Text("", 30).Verbatim().Bold().OneLine(), txTime = Muted("", 24).OneLine(), txDamage = Muted("", 24).OneLine(16)).Spacing(2).GrowX(),
        Column((txResult = Text("", 32)).Bold().Right(), (txRank = Text("", 26)).Right().OneLine()).Spacing(4).Width(190))
        .Padding(new Insets(Theme.Margin, 0)).Height(Height),
        () => ProfileManager.GetInstance().ShowWithoutActions(IsAttacker ? Item.TargetRoleId : Item.AttackerRoleId));
}
