using static Lantern.Protocol.RoleFault;

namespace Lantern.LocalServer.Features;

/// <summary>Checks the names of new roles, and renames existing ones.</summary>
static class RoleNames
{
    static readonly TimeSpan betweenChanges = TimeSpan.FromDays(7);

    public static void Add(Routes routes)
    {
        routes.On(Messages.RenameWait, session => Wait(session));
        routes.On(Messages.Rename, Change);
    }

    /// <summary>Returns what is wrong with a new name, or null if it is available.</summary>
    public static int? Fault(Session session, string name) =>
        name.Length < RoleName.MinLength ? TooShort
        : name.Length > RoleName.MaxLength || name != RoleName.Tidy(name) || !MinUtils.GetInstance().IsOk(name) ? Forbidden
        : session.All<RoleData>().Exists(role => role.StateData.Name == name) ? Taken
        : null;

    /// <summary>Renames the role. The client has a text for each error status.</summary>
    static void Change(Session session, StringArrayData wish)
    {
        var name = wish.Values is [var only] ? only : "";
        if (Fault(session, name) is { } fault)
            throw fault == Taken ? new Refusal(AccountFault.NameTaken) : Refusal.Because(fault);
        if (Wait(session) > 0)
            throw new Refusal(AccountFault.RenamedTooSoon);
        if (session.Has(Money.Gems) < RoleName.RenamingPrice)
            throw new Refusal(AccountFault.TooFewGems);
        session.Pay(Money.Gems, RoleName.RenamingPrice);
        session.Role.StateData.Name = name;
        Friends.Tell(session);
        session.Get<Naming>().ChangedAt = session.Now;
    }

    /// <summary>Returns the seconds until the role can be renamed again.</summary>
    static long Wait(Session session) => session.Get<Naming>().ChangedAt + (long)betweenChanges.TotalMilliseconds is var until
        && session.IsStillAhead(until, betweenChanges) ? session.SecondsUntil(until) : 0;

    sealed class Naming
    {
        public long ChangedAt;
    }
}
