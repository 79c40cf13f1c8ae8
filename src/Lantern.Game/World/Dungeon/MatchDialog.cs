namespace Lantern.Game.World;

/// <summary>
/// On the edge of the stage while company for a dungeon is looked for and the player does something else: who has come, and the way
/// back to the dungeon's gate.
/// </summary>
public sealed class MatchDialog : StageDialog<MatchDialog>
{
    const float Top = 216;

    Label txStatus = null!;
    Label txStartMatch = null!;

    static DungeonTemplate? Target => ScriptObjectManager.GetInstance().GetDungeonTemplate(MatchManager.GetInstance().matchData.Value?.MatchIndex ?? 0);

    /// <summary>It is there while nothing else tells of the search.</summary>
    public static void CheckClose()
    {
        if (Target is null || DungeonManager.GetInstance().IsRunning || View<DungeonDialog>().IsShown)
            View<MatchDialog>().Hide();
        else
            Open<MatchDialog>();
    }

    protected override void Refresh()
    {
        var members = MatchManager.GetInstance().matchData.Value?.TeamMemberValues.Count ?? 0;
        txStatus.Text = Target?.GetName() ?? "";
        txStartMatch.Text = $"{Word(members < PartyRules.MostMembers ? "匹配中" : "匹配完毕")} {members}/{PartyRules.MostMembers}";
        txStartMatch.Color = members < PartyRules.MostMembers ? Theme.MutedPaper : Theme.Jade;
    }

    static void Return()
    {
        if (Target is { } dungeon)
            View<DungeonDialog>().Show(dungeon);
    }

    static void Cancel()
    {
        if (Target is { } dungeon)
            MatchManager.GetInstance().CancelMatch(dungeon.index.Value);
    }

    protected override Node Build() => Layer(Row(
        Press(Row(Icon("three-friends", 40, Theme.Gold), Column(txStatus = Text("", Theme.BodyText).Bold().OneLine(),
            txStartMatch = Muted("", Theme.SmallText).OneLine()).Spacing(0)).Spacing(12).Height(Theme.TouchSize), Return),
        IconButton("cross", Cancel)).Spacing(0).Padding(new Insets(Theme.Gap, 0, 0, 0)).On(Theme.Glass).Pin(0, 1, Theme.Gap, -Top)).Stretch();
}
