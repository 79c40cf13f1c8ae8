namespace Lantern.Game.Net;

/// <summary>Result of a sign-in: the account, and the login number that authenticates later requests.</summary>
sealed record LoginData(long accountId, long pass) : SecretRecord;
