namespace Lantern.LocalServer.Features;

/// <summary>Lists, creates and deletes the roles of an account, and pins them to the top of the list.</summary>
static class Roles
{
    static readonly TimeSpan deletionInterval = TimeSpan.FromHours(2);

    public static void Add(Routes routes)
    {
        routes.OnPage("OnRequestRoleList", List);
        routes.On(Messages.RoleCreation, Create);
        routes.On(Messages.RoleDeletion, Delete);
        routes.On(Messages.RolePin, Pin);
    }

    /// <summary>Returns the role list. A player who requests it leaves the game.</summary>
    static RoleList List(Session session)
    {
        session.Leave();
        return new RoleList
        {
            PlayerId = session.AccountId,
            RoleSlot = session.Account.RoleSlots,
            Roles = { session.Account.Roles.Select(id => new RoleData { StateData = session.Get<RoleData>(id).StateData }) },
        };
    }

    static void Create(Session session, RoleStateData request)
    {
        var account = session.Account;
        if (session.Data.jobTemplates[request.JobId] is not { isOpenCreate: true } job)
            throw new Refusal(404);
        // The only job with a key is the thief. An item unlocks it for the account.
        if (job.key is not null && !account.KnowsThieves)
            throw Refusal.Because(RoleFault.NoInvitation);
        if (RoleNames.FindFault(session, request.Name) is { } fault)
            throw Refusal.Because(fault);
        if (account.Roles.Count >= account.RoleSlots)
            throw Refusal.Because(RoleFault.NoSlot);
        NewRole.Create(session, request.Name, job);
    }

    /// <summary>Removes the role from the world and from everything it belongs to.</summary>
    public static void RemoveFromWorld(Session role)
    {
        Parties.Leave(role);
        AnotherWorldParties.Leave(role);
        TeamArenaParties.Leave(role);
        Guilds.RemoveMember(role);
        Friends.EndAll(role);
        Stalls.Close(role);
        Auctions.WithdrawBids(role);
        Mails.GiveGemsToAccount(role);
        role.Remove(role.RoleId);
    }

    static void Delete(Session session)
    {
        var account = session.Account;
        if (session.IsStillAhead(account.RoleDeletedAt + (long)deletionInterval.TotalMilliseconds, deletionInterval))
            throw new Refusal(AccountFault.DeletedTooSoon);
        var role = session.RoleId;
        // The role may be in the game on another device. That client has to stop.
        session.For(role).Send(Messages.Disconnected);
        RemoveFromWorld(session);
        account.EndVisit(role);
        account.Roles.Remove(role);
        account.RoleDeletedAt = session.Now;
    }

    /// <summary>Moves the role to the top of the list, or back to its usual position.</summary>
    static void Pin(Session session)
    {
        var role = session.Role.StateData;
        role.PinToTopTime = role.PinToTopTime > 0 ? 0 : session.Now;
    }
}
