/*
 * Decides whether a name may be used, and lets a role change its name for gems once in seven days.
 * FindFault only reports a fault, and Rename turns it into a refusal. Rename makes all its checks
 * before it takes the gems, then stores the name and starts the next waiting period.
 */
using static Lantern.Protocol.RoleFault;

namespace Lantern.LocalServer.Features;

/// <summary>Checks the names of new roles, and renames existing ones.</summary>
static class RoleNames
{
    static readonly TimeSpan renameInterval = TimeSpan.FromDays(7);

    public static void Add(Routes routes)
    {
        routes.On(Messages.RenameWait, session => SecondsUntilRename(session));
        routes.On(Messages.Rename, Rename);
    }

    /// <summary>Returns the <see cref="RoleFault"/> of a new name, or null if the name is available.</summary>
    public static int? FindFault(Session session, string name) =>
        name.Length < RoleName.MinLength ? TooShort
        : name.Length > RoleName.MaxLength || name != RoleName.Tidy(name) || !MinUtils.GetInstance().IsOk(name) ? Forbidden
        : session.All<RoleData>().Exists(role => role.StateData.Name == name) ? Taken
        : null;

    static void Rename(Session session, StringArrayData request)
    {
        // A request that doesn't hold exactly one value counts as an empty name and goes through
        // the same check.
        var name = request.Values is [var value] ? value : "";
        // The search for taken names includes the role itself, so its current name is refused as
        // taken too.
        if (FindFault(session, name) is { } fault)
            throw fault == Taken ? new Refusal(AccountFault.NameTaken) : Refusal.Because(fault);
        if (SecondsUntilRename(session) > 0)
            throw new Refusal(AccountFault.RenamedTooSoon);
        if (session.Owned(Money.Gems) < RoleName.RenamingPrice)
            throw new Refusal(AccountFault.TooFewGems);
        session.Pay(Money.Gems, RoleName.RenamingPrice);
        session.Role.StateData.Name = name;
        Friends.ReloadLists(session);
        session.Get<Naming>().ChangedAt = session.Now;
    }

    /// <summary>
    /// A role that was never renamed has ChangedAt 0, so its waiting period ended in January 1970.
    /// </summary>
    static long SecondsUntilRename(Session session) =>
        session.SecondsUntil(session.Get<Naming>().ChangedAt + (long)renameInterval.TotalMilliseconds, renameInterval);

    sealed class Naming
    {
        public long ChangedAt;
    }
}
