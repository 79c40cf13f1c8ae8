namespace Lantern.LocalServer.Features;

/// <summary>Proves who a player is: by account and login number, or by the code that he was given for another device.</summary>
sealed record Credentials(long AccountId = 0, long Pass = 0, long DeviceCode = 0) : SecretRecord;
