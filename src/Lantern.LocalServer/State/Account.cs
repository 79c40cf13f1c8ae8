namespace Lantern.LocalServer.State;

sealed partial class Account
{
    /// <summary>Returns whether the player has signed in on this device. Sign-ins survive a restart of the server.</summary>
    public bool Knows(ByteString device) => PassHashes.Contains(device);

    /// <summary>Returns the role in the game on this device, or 0 if there is none.</summary>
    public long RoleOn(ByteString device) => Visits.FirstOrDefault(visit => visit.Device == device)?.RoleId ?? 0;

    /// <summary>Returns the device on which the role is in the game, or an empty string if it isn't in the game.</summary>
    public ByteString DeviceOf(long roleId) => Visits.FirstOrDefault(visit => visit.RoleId == roleId)?.Device ?? ByteString.Empty;

    /// <summary>Records that the role is no longer in the game.</summary>
    public void EndVisit(long roleId)
    {
        if (Visits.FirstOrDefault(visit => visit.RoleId == roleId) is { } visit)
            Visits.Remove(visit);
    }
}
