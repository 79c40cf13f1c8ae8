namespace Lantern.Game.Account;

/// <summary>The account that is signed in.</summary>
public sealed class LocalAccountState
{
    public long accountId;

    /// <summary>The login number, which authenticates requests. It must not be stored or logged.</summary>
    public long pass;
    public int roleMaxCount;
}
