namespace Lantern.LocalServer.Features;

/// <summary>Proves a player's identity: by account and secret login number, or by a code that was requested on another device.</summary>
sealed record Credentials(long AccountId = 0, long Pass = 0, long DeviceCode = 0) : SecretRecord;
