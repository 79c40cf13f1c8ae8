using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>The heroes who fight in place of the party, in battles that bring their own. Whoever shows the party shows them instead.</summary>
public sealed class TemporaryTeamManager : Singleton<TemporaryTeamManager>
{
    public readonly WatchedList<TeamMemberInfo> members = new([]);

    /// <summary>Whether there are any. The party's own heroes are hidden meanwhile.</summary>
    public bool Check() => members.Count > 0;

    /// <summary>Whether all of them lie down.</summary>
    public bool IsBeaten()
    {
        foreach (var member in members)
            if (member.combatModule is not null)
                return false;
        return Check();
    }

    /// <summary>Who falls stays down.</summary>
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
        if (state != CombatActionState.Dead || members.FirstOrDefault(member => member.combatModule == hero) is not { } fallen)
            return;
        fallen.combatModule = null;
        members.Tell(fallen);
    }
}
