using System.Security.Cryptography;

namespace Lantern.LocalServer.Features;

/// <summary>Signing in, and deleting the account. Everyone who plays on this machine uses the same account.</summary>
static class Accounts
{
    const int InvalidAccount = 401;
    const int InitialGems = 300;
    const int RoleSlots = 4;
    const int MaxDevices = 8;

    static readonly TimeSpan codeLifetime = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.OnJson<LoginRequest>("Login", SignIn);
        routes.OnJson<Credentials>("ApiGetaAuthorizationCode", NewCode);
        routes.OnJson<Credentials>("ApiAuthorizationCodeLogin", SignInByCode);
        routes.OnPage("ApiAccountDelete", Delete);
        // Needs no answer. But the sign-in check, which comes first, disconnects a client that is no longer signed in.
        routes.On(Messages.HeartBeat, static (_, _) => { });
        routes.On(Messages.Gems, session => session.Account.Gems);
    }

    static Credentials SignIn(Session session, LoginRequest login)
    {
        if (string.IsNullOrEmpty(login.AccessToken) || session.IsWrongServerKey(login.AccessToken))
            throw new Refusal(InvalidAccount);
        return SignIn(session, session.All<Account>().Find(static account => account.Id > 0) ?? Create(session));
    }

    static Account Create(Session session)
    {
        var id = session.NewId();
        var account = session.Get<Account>(id);
        account.Id = id;
        account.Gems = InitialGems;
        account.RoleSlots = RoleSlots;
        return account;
    }

    /// <summary>Signs in a new device with its own secret login number. If there are too many, the oldest device on which nobody plays is signed out.</summary>
    static Credentials SignIn(Session session, Account account)
    {
        var pass = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long))) & long.MaxValue;
        account.PassHashes.Add(Caller.Hash(pass));
        if (account.PassHashes.Count > MaxDevices)
        {
            var idleDevice = account.PassHashes.First(device => account.RoleOn(device) is var role && (role == 0 || !session.For(role).IsPlaying));
            account.EndVisit(account.RoleOn(idleDevice));
            account.PassHashes.Remove(idleDevice);
        }
        return new Credentials(account.Id, pass);
    }

    /// <summary>Issues a code for signing in on another device. Only the account's newest code is valid.</summary>
    static Credentials NewCode(Session session, Credentials player)
    {
        var account = session.Get<Account>(player.AccountId);
        if (!account.Knows(Caller.Hash(player.Pass)))
            throw new Refusal(AccountFault.WrongCode);
        var code = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        account.CodeHash = Caller.Hash(code);
        account.CodeEndsAt = session.Now + (long)codeLifetime.TotalMilliseconds;
        return new Credentials(account.Id, DeviceCode: code);
    }

    static Credentials SignInByCode(Session session, Credentials credentials)
    {
        var hash = Caller.Hash(credentials.DeviceCode);
        var account = session.All<Account>().Find(account => account.CodeHash == hash) ?? throw new Refusal(AccountFault.WrongCode);
        return session.IsStillAhead(account.CodeEndsAt, codeLifetime) ? SignIn(session, account) : throw new Refusal(AccountFault.ExpiredCode);
    }

    static Int32Data Delete(Session session)
    {
        foreach (var role in session.Account.Roles.ToList())
        {
            Roles.RemoveFromWorld(session.For(role));
            // Gems that the next role still has to get go to all roles of the account.
            session.Account.Roles.Remove(role);
        }
        session.Remove(session.AccountId);
        return 200;
    }
}
