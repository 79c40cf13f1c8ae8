/*
 * Builds its rows from watched values of the match, the automatic run and the dungeon state, so
 * they follow these values without a refresh from here. The handlers keep no state: a tap looks up
 * the dungeon of the current match again, then opens its dialog or cancels the search.
 */
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>
/// Shows activities that run in the background, one per row: the search for a dungeon party, and automatic dungeon runs. Hidden during a dungeon run, which
/// has its own view.
/// </summary>
sealed class BackgroundActivities : Component
{
    const float RowHeight = 64;

    /// <summary>
    /// Looked up anew on each read. Without a match the index is 0, and callers treat null as
    /// nothing to open or cancel.
    /// </summary>
    static DungeonTemplate? TargetDungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(MatchManager.GetInstance().matchData.Value?.MatchIndex ?? 0);

    static Phrase Progress(MatchData? match)
    {
        // No match counts as 0 members.
        var members = match?.TeamMemberValues.Count ?? 0;
        return $"{Word(members < PartyRules.MaxMembers ? "匹配中" : "匹配完毕")} {members}/{PartyRules.MaxMembers}";
    }

    static void OpenDungeon()
    {
        if (TargetDungeon is { } dungeon)
            View<DungeonDialog>().Show(dungeon);
    }

    static void Cancel()
    {
        if (TargetDungeon is { } dungeon)
            MatchManager.GetInstance().CancelMatch(dungeon.index.Value);
    }

    static StackLayout ActivityRow(string icon, Label name, Label progress, Action cancel) =>
        Row(Icon(icon, 40, Theme.Gold), name.OneLine().GrowX(), progress.OneLine(), IconButton("cross", cancel).Height(RowHeight))
            .Padding(new Insets(Theme.Gap, 0, 0, 0)).Height(RowHeight).Background(Theme.Card);

    protected override Node Build()
    {
        var (match, isAuto) = (MatchManager.GetInstance().matchData, AutoDungeon.GetInstance().isOn);
        var search = ActivityRow("three-friends", Text("", 28).Shows(match, static _ => TargetDungeon?.GetName() ?? ""),
            Text("", Theme.SmallText, Theme.Jade).Shows(match, Progress), Cancel);
        // Only the search row reacts to a tap as a whole; the automatic run has just its cross.
        // The outer condition hides both rows during a run, whatever their own conditions say.
        return Column(
            Pressable(search, OpenDungeon).ShownWhile(match, static match => match is not null),
            ActivityRow("dungeon-gate", Text("自动", 28), Text(), AutoDungeon.GetInstance().StopChallenge).ShownWhile(isAuto, static isOn => isOn))
            .Spacing(Theme.SmallGap).ShownWhile(DungeonManager.GetInstance().state, static run => run is null);
    }
}
