namespace Lantern.LocalServer.State;

sealed partial class Account
{
    /// <summary>Whether the player has signed in there, maybe before the server was last started.</summary>
    public bool Knows(ByteString device) => PassHashes.Contains(device);

    /// <summary>The role that plays on this device, 0 when none does.</summary>
    public long RoleOn(ByteString device) => Visits.FirstOrDefault(visit => visit.Device == device)?.RoleId ?? 0;

    /// <summary>Nothing for a role that is not in the game.</summary>
    public ByteString DeviceOf(long roleId) => Visits.FirstOrDefault(visit => visit.RoleId == roleId)?.Device ?? ByteString.Empty;

    public void Forget(long roleId)
    {
        if (Visits.FirstOrDefault(visit => visit.RoleId == roleId) is { } visit)
            Visits.Remove(visit);
    }
}
