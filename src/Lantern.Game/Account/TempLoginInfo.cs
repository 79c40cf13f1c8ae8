namespace Lantern.Game.Account;

/// <summary>What travels when an account moves to another device by a code.</summary>
public sealed record TempLoginInfo(long accountId = 0, long pass = 0, long deviceCode = 0, long createTime = 0) : SecretRecord;
