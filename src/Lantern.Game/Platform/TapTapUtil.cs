namespace Lantern.Game.Platform;

/// <summary>Signs in with TapTap. Callbacks run on the main thread and get null after a failure.</summary>
public sealed class TapTapUtil : Singleton<TapTapUtil>
{
    /// <summary>Error code of a sign-in that the player has cancelled.</summary>
    const int Cancelled = 80002;

    public ITapTap Service { get; set; } = new LocalTapTap();

    /// <summary>Passes the token of an earlier sign-in to the callback, or null if it is no longer valid.</summary>
    public void CheckLogin(Action<AccessToken?> callback) => Call(Service.GetToken, callback);

    public void LoginWithTapTap(Action<AccessToken?> callback) => Call(LogIn, callback);

    public void AccountLogin(AccessToken token) => SyncUtils.GetInstance().TapTapLogin(token);

    public void GetCurrentProfile(Action<string?> callback) => Call(Service.GetName, callback);

    public void Logout(Action? callback = null) => Call(async () =>
    {
        await Service.LogOut();
        return true;
    }, _ => callback?.Invoke());

    async Task<AccessToken?> LogIn()
    {
        try
        {
            return await Service.LogIn();
        }
        catch (Exception error)
        {
            LogUtil.E($"encounter exception:{error.HResult} message:{error.Message}");
            LogUtil.E(error.HResult == Cancelled ? "登录取消" : $"登陆失败:{error.Message}"); // Not translated.
            return null;
        }
    }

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
