namespace Lantern.Game.World;

/// <summary>The heroes who fight in place of the party, in battles that bring their own. Whoever shows the party shows them instead.</summary>
public sealed class TemporaryTeamManager : Singleton<TemporaryTeamManager>
{
    public readonly WatchedList<TeamMemberInfo> members = new();

    /// <summary>Whether there are any. The party's own heroes are hidden meanwhile.</summary>
    public bool Check() => members.Count > 0;

    public void RefreshCurrentTeam(IEnumerable<TeamMemberInfo> teamMemberValues) => members.Reset(teamMemberValues);

    public void Clear() => members.Reset([]);
}
