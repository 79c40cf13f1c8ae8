using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>The party beside the stage, or whoever fights in its place.</summary>
sealed class TeamList : Component
{
    protected override Node Build()
    {
        var others = TemporaryTeamManager.GetInstance().members;
        return Column(
            Members(TeamManager.GetInstance().members).ShownWhile(others, static others => others.Count == 0),
            Members(others).ShownWhile(others, static others => others.Count > 0)).Padding(new Insets(14, 14)).On(Theme.Panel);
    }

    static RowList<TeamMemberInfo, UiTeamMemberItem> Members(WatchedList<TeamMemberInfo> members) =>
        Rows<TeamMemberInfo, UiTeamMemberItem>(Column().Spacing(12)).Shows(members);
}
