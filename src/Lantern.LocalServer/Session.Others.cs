namespace Lantern.LocalServer;

/// <summary>Sessions of other roles in the same request. Their messages go to the device on which each role is played.</summary>
sealed partial class Session
{
    /// <summary>Creates the session of any role, also of another account. Throws a refusal if the role doesn't exist.</summary>
    public Session(UnitOfWork work, long roleId)
    {
        if (work.Changes.Get<RoleData>(roleId).StateData is not { } state)
            throw new Refusal("查无此人");
        (this.work, AccountId, this.roleId) = (work, state.PlayerId, roleId);
        device = Account.DeviceOf(roleId);
    }

    /// <summary>Whether the role is in the game on a connected device.</summary>
    public bool IsPlaying => work.World.IsConnected(device) && Account.RoleOn(device) == roleId;

    /// <summary>Whether the role is now in the game on another device.</summary>
    public bool IsElsewhere => !Account.DeviceOf(RoleId).IsEmpty && Account.RoleOn(device) != RoleId;

    /// <summary>The player's language. While the player is offline, the last one used in the game.</summary>
    public LanguageType Language => work.World.LanguageOf(device) ?? Get<Reader>().Language;

    /// <summary>Sessions of all roles in the game.</summary>
    public IEnumerable<Session> Players => work.World.Callers
        .Select(caller => Get<Account>(caller.AccountId).RoleOn(caller.Device)).Where(static role => role > 0).Distinct().Select(For);

    /// <summary>Returns a session for another role in the same request. What is changed or sent through it concerns that role.</summary>
    public Session For(long otherId) => new(work, otherId);

    /// <summary>Returns whether a role still exists. Records may name deleted roles.</summary>
    public bool Exists(long otherId) => Get<RoleData>(otherId).StateData is not null;

    /// <summary>Returns sessions of those roles that still exist.</summary>
    public IEnumerable<Session> Existing(IEnumerable<long> roles) => roles.Where(Exists).Select(For);

    /// <summary>Puts the role into the game on this device only. Any other role on the device leaves the game.</summary>
    public void Enter()
    {
        Leave();
        Account.EndVisit(RoleId);
        Account.Visits.Add(new Visit { Device = device, RoleId = RoleId });
        Role.RoleInventoryData.Gem = Account.Gems;
    }

    /// <summary>Returns whether the player has just connected or reconnected, and may have missed messages. True only once for each connection.</summary>
    public bool TakeReconnected()
    {
        var visit = Account.Visits.FirstOrDefault(visit => visit.Device == device);
        if (visit is null || work.World.ConnectionOf(device) is not { } connection || visit.Line == connection)
            return false;
        visit.Line = connection;
        return true;
    }

    /// <summary>Takes the role on this device out of the game. The player is back at the role list.</summary>
    public void Leave() => Account.EndVisit(Account.RoleOn(device));
}
