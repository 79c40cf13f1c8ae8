/*
 * Signs devices in to the account, either directly or by a code. NewCode puts the hash and end
 * time of a code into the account record, and SignInByCode later finds the account by that hash.
 * Both ways end in the same SignIn overload, which gets the login number from the world. Deleting
 * the account removes its roles and signs it out.
 */
using System.Security.Cryptography;

namespace Lantern.LocalServer.Features;

/// <summary>Signing in. There is one account: whoever plays on this machine plays with it.</summary>
static class Accounts
{
    const int InvalidAccount = 401;
    const int InvalidCode = 302;
    const int ExpiredCode = 304;
    const int FirstGems = 300;
    const int RoleSlots = 4;

    static readonly TimeSpan codeLife = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.OnRecord<LoginRequest>("Login", SignIn);
        routes.OnRecord<Credentials>("ApiGetaAuthorizationCode", NewCode);
        routes.OnRecord<Credentials>("ApiAuthorizationCodeLogin", SignInByCode);
        routes.OnPage("ApiAccountDelete", Delete);
        routes.On(63004, session => new Int64Data { Value = session.Account.Gems });
    }

    static Credentials SignIn(Session session, LoginRequest login)
    {
        if (string.IsNullOrEmpty(login.AccessToken))
            throw new Refusal(InvalidAccount);
        return SignIn(session, session.All<Account>().FirstOrDefault() ?? Create(session));
    }

    static Account Create(Session session)
    {
        var id = session.NewId();
        var account = session.Get<Account>(id);
        account.Id = id;
        account.Gems = FirstGems;
        account.RoleSlots = RoleSlots;
        return account;
    }

    static Credentials SignIn(Session session, Account account) => new(account.Id, session.World.SignIn(account.Id));

    /// <summary>Only the newest code of an account counts.</summary>
    static Credentials NewCode(Session session, Credentials player)
    {
        // The role is 0 because a code belongs to the account, not to a role.
        if (!session.World.Knows(new Caller(player.AccountId, player.Pass, 0)))
            throw new Refusal(InvalidCode);
        // The upper bound is exclusive, so a code has exactly nine digits.
        var code = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        var account = session.Get<Account>(player.AccountId);
        // The int widens to a long here, so it is hashed as eight bytes, just like the DeviceCode
        // that SignInByCode compares.
        account.CodeHash = Hash(code);
        account.CodeEndsAt = session.Now + (long)codeLife.TotalMilliseconds;
        return new Credentials(account.Id, DeviceCode: code);
    }

    static Credentials SignInByCode(Session session, Credentials device)
    {
        var hash = Hash(device.DeviceCode);
        var account = session.All<Account>().Find(account => account.CodeHash == hash) ?? throw new Refusal(InvalidCode);
        return session.Now < account.CodeEndsAt ? SignIn(session, account) : throw new Refusal(ExpiredCode);
    }

    /// <summary>The code is as good as a password, so it isn't kept.</summary>
    static ByteString Hash(long code) => ByteString.CopyFrom(SHA256.HashData(BitConverter.GetBytes(code)));

    static Int32Data Delete(Session session)
    {
        // The roles go first, because the list of them is in the account record that is removed
        // next.
        foreach (var role in session.Account.Roles)
            session.Remove(role);
        session.Remove(session.AccountId);
        session.World.SignOut(session.AccountId);
        return new Int32Data { Value = 200 };
    }
}
