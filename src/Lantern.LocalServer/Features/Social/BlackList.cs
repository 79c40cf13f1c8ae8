namespace Lantern.LocalServer.Features;

/// <summary>The players whom a role has blocked. The role gets no chat lines and no invitations from them. They don't learn that they are blocked.</summary>
static class BlackList
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.BlackList, List);
        routes.On(Messages.Block, (session, role) => Toggle(session, session.For(role.Value)));
        routes.On(Messages.BlackStatus, static (session, role) => Contains(session, role.Value) ? role : null);
    }

    public static bool Contains(Session session, long roleId) => session.Get<RoleFriendList>().RoleFriendValues.Any(blocked => blocked.RoleId == roleId);

    public static void Unblock(Session session, long roleId)
    {
        var list = session.Get<RoleFriendList>().RoleFriendValues;
        if (list.FirstOrDefault(blocked => blocked.RoleId == roleId) is { } found)
            list.Remove(found);
    }

    /// <summary>Returns the list with current names. Removes roles that no longer exist.</summary>
    static RoleFriendList List(Session session)
    {
        foreach (var blocked in session.Get<RoleFriendList>().RoleFriendValues.ToList())
            if (session.Get<RoleData>(blocked.RoleId).StateData is { } state)
                blocked.RoleName = state.Name;
            else
                Unblock(session, blocked.RoleId);
        return session.Get<RoleFriendList>();
    }

    static void Toggle(Session session, Session other)
    {
        if (other.RoleId == session.RoleId)
            throw new Refusal(400);
        if (Contains(session, other.RoleId))
        {
            Unblock(session, other.RoleId);
            return;
        }
        session.Get<RoleFriendList>().RoleFriendValues.Add(new RoleFriendValue { RoleId = other.RoleId, RoleName = other.Role.StateData.Name });
        Friends.EndFriendship(session, other.RoleId);
    }
}
