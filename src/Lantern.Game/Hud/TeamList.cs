using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>The party, beside the stage.</summary>
sealed class TeamList : Component
{
    RowList<TeamMember, UiTeamMemberItem> rows = null!;

    protected override void Wake() => TeamManager.GetInstance().AddTeamRefreshListener(OnTeamRefresh);

    protected override void OnDestroy() => TeamManager.GetInstance().RemoveTeamRefreshListener(OnTeamRefresh);

    void OnTeamRefresh() => rows.Show(TeamManager.GetInstance().Members);

    protected override Node Build() => Column(rows = Rows<TeamMember, UiTeamMemberItem>(Column().Spacing(12))).Padding(new Insets(14, 14)).On(Theme.Panel);
}
