namespace Lantern.Game.Platform;

/// <summary>Signs in with TapTap. Callbacks run on the main thread and get null after a failure.</summary>
public sealed class TapTapUtil : Singleton<TapTapUtil>
{
    public ITapTap Service { get; set; } = new LocalTapTap();

    /// <summary>Passes the token of an earlier sign-in to the callback, or null if it is no longer valid.</summary>
    public void CheckLogin(Action<AccessToken?> callback) => Call(Service.GetToken, callback);

    public void LoginWithTapTap(Action<AccessToken?> callback) => Call(Service.LogIn, callback);

    public void AccountLogin(AccessToken token) => SyncUtils.GetInstance().TapTapLogin(token);

    public void GetCurrentProfile(Action<string?> callback) => Call(Service.GetName, callback);

    public void Logout(Action? callback = null) => Call(async () =>
    {
        await Service.LogOut();
        return true;
    }, _ => callback?.Invoke());

    static void Call<T>(Func<Task<T?>> request, Action<T?> callback) => App.Current.MainThread.Run(async () =>
    {
        T? result = default;
        try
        {
            result = await request();
        }
        catch (Exception error)
        {
            LogUtil.E($"TapTap: {error.Message}");
        }
        callback(result);
    });
}
