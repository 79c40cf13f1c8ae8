namespace Lantern.LocalServer;

/// <summary>Other roles in the same request. What they are told reaches them wherever they play.</summary>
sealed partial class Session
{
    /// <summary>A role, whoever it belongs to.</summary>
    public Session(Work work, long roleId)
    {
        if (work.Changes.Get<RoleData>(roleId).StateData is not { } state)
            throw new Refusal("查无此人");
        (this.work, AccountId, this.roleId) = (work, state.PlayerId, roleId);
        device = Account.DeviceOf(roleId);
    }

    /// <summary>Whether the role is in the game, on a device that the server can reach.</summary>
    public bool IsPlaying => work.World.Reaches(device) && Account.RoleOn(device) == roleId;

    /// <summary>Somebody has entered the game with the role on another device since.</summary>
    public bool IsElsewhere => !Account.DeviceOf(RoleId).IsEmpty && Account.RoleOn(device) != RoleId;

    /// <summary>In which the player reads, or has read when he was last in the game.</summary>
    public LanguageType Language => work.World.LanguageOf(device) ?? Get<Reader>().Language;

    /// <summary>Everyone who is in the game.</summary>
    public IEnumerable<Session> Players => work.World.Devices
        .Select(caller => Get<Account>(caller.AccountId).RoleOn(caller.Device)).Where(static role => role > 0).Distinct().Select(For);

    /// <summary>The same request for another role: what is changed and sent through it is that role's.</summary>
    public Session For(long otherId) => new(work, otherId);

    /// <summary>Its player may have deleted it since it got into a record.</summary>
    public bool Exists(long otherId) => Get<RoleData>(otherId).StateData is not null;

    /// <summary>Those of them who are still in the world.</summary>
    public IEnumerable<Session> Remaining(IEnumerable<long> roles) => roles.Where(Exists).Select(For);

    /// <summary>The role is in the game from now on, here and nowhere else.</summary>
    public void Enter()
    {
        Leave();
        Account.Forget(RoleId);
        Account.Visits.Add(new Visit { Device = device, RoleId = RoleId });
        Role.RoleInventoryData.Gem = Account.Gems;
    }

    /// <summary>
    /// Whether the player has just come, or is back on a new line: he may have missed what was said before. It is so once for each line.
    /// </summary>
    public bool ComesBack()
    {
        var visit = Account.Visits.FirstOrDefault(visit => visit.Device == device);
        if (visit is null || work.World.LineOf(device) is not { } line || visit.Line == line)
            return false;
        visit.Line = line;
        return true;
    }

    /// <summary>The player is back at his roles.</summary>
    public void Leave() => Account.Forget(Account.RoleOn(device));
}
