/*
 * Lists, creates, deletes and pins the roles of an account. The account holds the role ids, the
 * number of slots and the time of the last deletion, while each role's own data is stored under
 * its id. Create checks the wish here and leaves the building of the role to NewRole. Delete and
 * Pin act on the session's current role.
 */
using Lantern.Game.Role;

namespace Lantern.LocalServer.Features;

/// <summary>The roles of an account, before one of them enters the world.</summary>
static class Roles
{
    const int NameTooShort = 1;
    const int NameRefused = 2;
    const int NameTaken = 3;
    const int NoSlot = 4;

    static readonly TimeSpan betweenDeletions = TimeSpan.FromHours(2);
    /// <summary>
    /// The word list is read once, when the first name gets past the checks of length and tidiness.
    /// </summary>
    static readonly Lazy<MinUtils> words = new(static () => new MinUtils { banWords = File.ReadAllLines(Assets.PathOf("words/banned.list")) });

    public static void Add(Routes routes)
    {
        routes.OnPage("OnRequestRoleList", List);
        routes.On(Messages.RoleCreation, Create);
        routes.On(Messages.RoleDeletion, Delete);
        routes.On(Messages.RolePin, Pin);
    }

    /// <summary>Whoever looks at his roles is in the game with none.</summary>
    static RoleList List(Session session)
    {
        // The session leaves the world before the list is built, so asking for the list also ends
        // play with the current role.
        session.Leave();
        return new RoleList
        {
            PlayerId = session.AccountId,
            RoleSlot = session.Account.RoleSlots,
            Roles = { session.Account.Roles.Select(id => new RoleData { StateData = session.Get<RoleData>(id).StateData }) },
        };
    }

    static void Create(Session session, RoleStateData wish)
    {
        var account = session.Account;
        if (wish.Name.Length < RoleName.Shortest)
            throw Refusal.Because(NameTooShort);
        if (wish.Name.Length > RoleName.Longest || wish.Name != RoleName.Tidy(wish.Name) || !words.Value.IsOk(wish.Name))
            throw Refusal.Because(NameRefused);
        // The search covers the roles of all accounts and also computer players, which are stored
        // as RoleData too.
        if (session.All<RoleData>().Exists(role => role.StateData.Name == wish.Name))
            throw Refusal.Because(NameTaken);
        if (account.Roles.Count >= account.RoleSlots)
            throw Refusal.Because(NoSlot);
        if (session.Data.jobTemplates[wish.JobId] is not { isOpenCreate: true } job)
            throw new Refusal(404);
        NewRole.Create(session, wish.Name, job);
    }

    static void Delete(Session session)
    {
        var account = session.Account;
        // The waiting time belongs to the account, not the role: after a deletion at 10:00, none
        // of its roles can be deleted before 12:00.
        if (session.Now < account.RoleDeletedAt + (long)betweenDeletions.TotalMilliseconds)
            throw new Refusal(402);
        var role = session.RoleId;
        // The role leaves its party while its data still exists; only then are the data and the
        // account's reference to it removed.
        Parties.Leave(session);
        session.Remove(role);
        account.Forget(role);
        account.Roles.Remove(role);
        account.RoleDeletedAt = session.Now;
    }

    /// <summary>To the top of the list, or back to its place.</summary>
    static void Pin(Session session)
    {
        var role = session.Role.StateData;
        // The time of pinning doubles as the switch: 0 means not pinned, and a second request sets
        // it back to 0.
        role.PinToTopTime = role.PinToTopTime > 0 ? 0 : session.Now;
    }
}
