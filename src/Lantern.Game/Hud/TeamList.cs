using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Shows the members and free slots of the party side by side, or the members of the team that fights instead of the party.</summary>
sealed class TeamList : Component
{
    const float CardHeight = 102, DamageHeight = 48;

    protected override Node Build()
    {
        var fightTeam = TemporaryTeamManager.GetInstance().members;
        return Column(
            Members(TeamManager.GetInstance().members,
                static party => party.Concat(Enumerable.Repeat(UiTeamMemberItem.nobody, Math.Max(0, PartyRules.MaxMembers - party.Count()))))
                .ShownWhile(fightTeam, static members => members.Count == 0),
            Members(fightTeam, null).ShownWhile(fightTeam, static members => members.Count > 0)).Padding(12).Background(Theme.Panel);
    }

    static RowList<TeamMemberInfo, UiTeamMemberItem> Members(WatchedList<TeamMemberInfo> members,
        Func<IEnumerable<TeamMemberInfo>, IEnumerable<TeamMemberInfo>>? arrange)
    {
        var cards = Grid(PartyRules.MaxMembers, CardHeight);
        DamageMeter.GetInstance().isOn.BindAlways(cards, isOn => cards.CellSize = new(0, isOn ? CardHeight + DamageHeight : CardHeight));
        return Rows<TeamMemberInfo, UiTeamMemberItem>(cards).Shows(members, arrange);
    }
}
