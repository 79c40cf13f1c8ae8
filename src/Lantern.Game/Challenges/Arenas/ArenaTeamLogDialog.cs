using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The last fights of the player's party in the arena. A tap shows what each has done.</summary>
public sealed class ArenaTeamLogDialog : BaseDialog<ArenaTeamLogDialog>
{
    protected override void OnShow() => Request(Messages.TeamArenaLog);

    protected override Node Build() => Window("战报",
        Scroll(Rows<ArenaTeamLogValue, UiArenaTeamLogItem>(UiArenaTeamLogItem.Height, "还没有打过。开始匹配,这里就有故事了。").Shows(ArenaManager.GetInstance().teamLog)));
}

/// <summary>Both sides with what was left of them, and the result between them.</summary>
sealed class UiArenaTeamLogItem : ListRow<ArenaTeamLogValue>
{
    public const float Height = 154;

    ItemSlot leader1Shape = null!;
    ItemSlot leader2Shape = null!;
    TwoSides sides = null!;
    Label txTime = null!;

    protected override void Show(ArenaTeamLogValue fight)
    {
        SetShape(leader1Shape, fight.Team1Leader);
        SetShape(leader2Shape, fight.Team2Leader);
        sides.Show(new(fight.Team1Leader?.RoleName ?? "", fight.Team1LeftHp / 100f), new(fight.Team2Leader?.RoleName ?? "", fight.Team2LeftHp / 100f));
        ShowResult(sides, fight);
        txTime.Text = $"{TimeUtils.GetInstance().GetDateTime((fight.BattleOverTime - fight.BattleDuring) * 1000):yyyy-MM-dd HH:mm:ss}  {fight.BattleDuring}s";
    }

    internal static void ShowResult(TwoSides sides, ArenaTeamLogValue fight)
    {
        var isWon = fight.WinTeamNo == fight.TeamNo;
        sides.Say(Word(DuelResult.Of(isWon)), isWon ? Theme.Jade : Theme.Cinnabar);
    }

    static void SetShape(ItemSlot shape, RoleBaseInfo? leader) => shape.Show(Icons.OfHero(leader?.RoleJobIndex ?? 0, leader?.RoleSkinIndex ?? 0), Theme.Gold);

    protected override Node Build() => Button(Column(
        Row(leader1Shape = ItemSlot(88), (sides = Node.Create<TwoSides>()).GrowX(), leader2Shape = ItemSlot(88)).Spacing(Theme.SmallGap),
        txTime = Muted("", 24).Centered().OneLine()).Spacing(4).Padding(new Insets(12, 10)).Height(Height),
        () => View<ArenaTeamLogDetailDialog>().Show(Item));
}
