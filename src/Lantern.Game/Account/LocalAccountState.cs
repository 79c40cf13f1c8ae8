namespace Lantern.Game.Account;

/// <summary>The account that is signed in.</summary>
public sealed class LocalAccountState
{
    public long accountId;

    /// <summary>The login number. It is neither stored nor logged.</summary>
    public long pass;
    public int roleMaxCount;
}
