namespace Lantern.Game.Net;

/// <summary>What a sign-in gives: the account, and the number that proves it in later requests.</summary>
sealed record LoginData(long accountId, long pass) : SecretRecord;
