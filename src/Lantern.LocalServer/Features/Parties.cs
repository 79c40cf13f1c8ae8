namespace Lantern.LocalServer.Features;

/// <summary>Who fights together. A role on its own is a party too.</summary>
static class Parties
{
    public static void Add(Routes routes) =>
        routes.On(Messages.TeamVersion, (session, held) =>
        {
            if (held.Value < session.Get<TeamData>().Version)
                session.Send(Messages.Team, Of(session));
        });

    /// <summary>The party with its members as they are now.</summary>
    public static TeamData Of(Session session) => new(session.Get<TeamData>()) { TeamMemberValues = { Snapshot(session, session.RoleId) } };

    /// <summary>All that others need to fight beside a role or against it.</summary>
    public static TeamMemberValue Snapshot(Session session, long roleId)
    {
        var role = session.Get<RoleData>(roleId);
        return new()
        {
            StateData = role.StateData,
            RoleEquipmentData = role.RoleEquipmentData,
            SkillData = role.SkillData,
            RoleArtifactData = session.Get<RoleArtifactData>(roleId),
        };
    }
}
