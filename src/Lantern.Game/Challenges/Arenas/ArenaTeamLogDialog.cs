/*
 * Requests the log on opening and shows the list that ArenaManager fills from the answer. Each row
 * puts the player's team first, whichever side it had in the fight, and opens the details on a
 * tap. The detail dialog uses the same helpers for the order and the result, so a change to them
 * affects both.
 */
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The latest fights of the player's party in the team arena. A tap shows the details.</summary>
public sealed class ArenaTeamLogDialog : BaseDialog<ArenaTeamLogDialog>
{
    protected override void OnShow() => Request(Messages.TeamArenaLog);

    protected override Node Build() => Window("战报",
        Scroll(Rows<ArenaTeamLogValue, UiArenaTeamLogItem>(UiArenaTeamLogItem.Height, "还没有打过。开始匹配,这里就有故事了。").Shows(ArenaManager.GetInstance().teamLog)));
}

/// <summary>A fight with both parties, their remaining health and the result.</summary>
sealed class UiArenaTeamLogItem : ListRow<ArenaTeamLogValue>
{
    public const float Height = 154;

    ItemSlot leader1Icon = null!;
    ItemSlot leader2Icon = null!;
    TwoSides sides = null!;
    Image typeIcon = null!;
    Label txTime = null!;

    protected override void Show(ArenaTeamLogValue fight)
    {
        // The first icon belongs to the player's team, which isn't necessarily team 1 of the log.
        var (own, foe) = OwnFirst(fight, fight.Team1Leader, fight.Team2Leader);
        SetShape(leader1Icon, own);
        SetShape(leader2Icon, foe);
        ShowSides(sides, fight);
        typeIcon.Sprite = Icons.Get(fight.TeamNo == ArenaTeam.Defender ? "shield" : "crossed-swords");
        // The log has the end and the duration in seconds, so the difference is the start,
        // converted to milliseconds. An end of 1000 and a duration of 90 give 910000.
        txTime.Text = $"{TimeUtils.GetInstance().GetDateTime((fight.BattleOverTime - fight.BattleDuring) * 1000):yyyy-MM-dd HH:mm:ss}  {fight.BattleDuring}s";
    }

    /// <summary>Returns the values of both teams, the player's own first. In the log, the team that began the fight is always first.</summary>
    internal static (T Own, T Foe) OwnFirst<T>(ArenaTeamLogValue fight, T first, T second) =>
        fight.TeamNo == ArenaTeam.Defender ? (second, first) : (first, second);

    internal static void ShowSides(TwoSides sides, ArenaTeamLogValue fight)
    {
        // The health percentages become fractions, so 45 is passed as 0.45. A missing leader gets
        // an empty name.
        var (own, foe) = OwnFirst<FightSide>(fight, new(fight.Team1Leader?.RoleName ?? "", fight.Team1LeftHp / 100f),
            new(fight.Team2Leader?.RoleName ?? "", fight.Team2LeftHp / 100f));
        sides.Show(own, foe);
        // Compares team numbers, which the swap above doesn't affect.
        var isWon = fight.WinTeamNo == fight.TeamNo;
        sides.ShowWord(Word(DuelResult.Of(isWon)), DuelResult.ColorOf(isWon));
    }

    /// <summary>
    /// Without a leader, the icon falls back to job 0 and skin 0.
    /// </summary>
    static void SetShape(ItemSlot icon, RoleBaseInfo? leader) => icon.Show(Icons.OfHero(leader?.RoleJobIndex ?? 0, leader?.RoleSkinIndex ?? 0), Theme.Gold);

    protected override Node Build() => Button(Column(
        Row(leader1Icon = ItemSlot(88), (sides = Node.Create<TwoSides>()).GrowX(), leader2Icon = ItemSlot(88)).Spacing(Theme.SmallGap),
        Row(typeIcon = Icon("crossed-swords", 28, Theme.MutedPaper), txTime = Muted("", 24).OneLine()).Spacing(Theme.SmallGap)
            .Aligned(Align.Center, Align.Center)).Spacing(4).Padding(new Insets(12, 10)).Height(Height),
        () => View<ArenaTeamLogDetailDialog>().Show(Item));
}
