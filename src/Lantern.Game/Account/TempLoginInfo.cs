namespace Lantern.Game.Account;

/// <summary>The data for signing in on another device with a code.</summary>
public sealed record TempLoginInfo(long accountId = 0, long pass = 0, long deviceCode = 0, long createTime = 0) : SecretRecord;
