using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>The heroes that fight instead of the party in some battles, such as duels. Meanwhile the party's views show these heroes.</summary>
public sealed class TemporaryTeamManager : Singleton<TemporaryTeamManager>
{
    public readonly WatchedList<TeamMemberInfo> members = new([]);

    /// <summary>Returns whether a temporary team is fighting. The party's own heroes are hidden meanwhile.</summary>
    public bool Check() => members.Count > 0;

    /// <summary>Returns whether all heroes of the temporary team are defeated.</summary>
    public bool IsDefeated()
    {
        foreach (var member in members)
            if (member.combatModule is not null)
                return false;
        return Check();
    }

    /// <summary>Sets the temporary team. Its defeated heroes don't revive.</summary>
    public void RefreshCurrentTeam(IReadOnlyCollection<TeamMemberInfo> teamMemberValues)
    {
        foreach (var member in teamMemberValues)
            if (member.combatModule is { } hero)
                hero.CombatActionStateChanged += OnHeroCombatActionStateChanged;
        members.Reset(teamMemberValues);
    }

    public void Clear() => members.Reset([]);

    void OnHeroCombatActionStateChanged(CombatModule hero, CombatActionState state)
    {
        if (state != CombatActionState.Dead || members.FirstOrDefault(member => member.combatModule == hero) is not { } defeated)
            return;
        defeated.combatModule = null;
        members.NotifyChanged(defeated);
    }
}
