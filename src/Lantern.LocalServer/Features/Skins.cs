namespace Lantern.LocalServer.Features;

/// <summary>The looks that an account owns, for all its roles.</summary>
static class Skins
{
    public static void Add(Routes routes) => routes.On<Int32Data>(63007, (session, job) => Owned(session, job.Value));

    /// <summary>The job, then its skins.</summary>
    static Int32Array2Data Owned(Session session, int job)
    {
        var skins = session.Get<AccountUnlockSkinInfo>(session.AccountId).UnlockSkinValue;
        return new() { Values = { job, skins.Where(skin => skin.JobIndex == job).Select(skin => skin.SkinIndex) } };
    }
}
