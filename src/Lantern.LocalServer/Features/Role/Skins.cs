namespace Lantern.LocalServer.Features;

/// <summary>The skins that an account owns, for all its roles.</summary>
static class Skins
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Skins, (session, job) => Owned(session, job.Value));
        routes.On(Messages.SkinPurchase, Buy);
        routes.On(Messages.SkinChange, Wear);
    }

    /// <summary>Updates the number of skins in a role's state. Each skin gives all roles of the account a little more health.</summary>
    public static void UpdateNumber(Session session, long role) => session.Get<RoleData>(role).StateData.SkinNumber = All(session).Count;

    public static void Give(Session session, int job, int skin)
    {
        if (Owns(session, job, skin))
            throw new Refusal("已拥有");
        All(session).Add(new UnlockSkinValue { JobIndex = job, SkinIndex = skin, IsEnable = true });
        foreach (var role in session.Account.Roles)
            UpdateNumber(session, role);
        session.Send(Messages.Skins, Owned(session, job));
    }

    /// <summary>Returns the job, followed by the skins owned for it.</summary>
    static Int32Array2Data Owned(Session session, int job) =>
        new() { Values = { job, All(session).Where(skin => skin.JobIndex == job).Select(skin => skin.SkinIndex) } };

    static void Buy(Session session, Int32Array2Data request)
    {
        var (job, skin) = (request.Values.ElementAtOrDefault(0), request.Values.ElementAtOrDefault(1));
        if (Find(session, job, skin) is not { itemUnlock: false } offer || Owns(session, job, skin))
            throw new Refusal(409);
        session.Pay(Money.Gems, offer.price.Value);
        Give(session, job, skin);
    }

    /// <summary>Changes the skin of a role, even one that isn't in the game. Request and answer contain the role, the job and the skin.</summary>
    static IntArrayData Wear(Session session, IntArrayData request)
    {
        var (role, skin) = (request.Int64Values.ElementAtOrDefault(0), request.Int32Values.ElementAtOrDefault(1));
        if (!session.Account.Roles.Contains(role))
            throw new Refusal(404);
        var state = session.Get<RoleData>(role).StateData;
        if (skin != 0 && !Owns(session, state.JobId, skin))
            throw new Refusal(409);
        state.SkinIndex = skin;
        return request;
    }

    static bool Owns(Session session, int job, int skin) => All(session).Any(owned => owned.JobIndex == job && owned.SkinIndex == skin);

    static JobSkinInfo? Find(Session session, int job, int skin) => session.Data.jobTemplates[job]?.FindSkin(skin);

    static Google.Protobuf.Collections.RepeatedField<UnlockSkinValue> All(Session session) =>
        session.Get<AccountUnlockSkinInfo>(session.AccountId).UnlockSkinValue;
}
