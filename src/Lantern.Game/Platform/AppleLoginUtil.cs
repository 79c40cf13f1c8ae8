/*
 * Runs an Apple sign-in and reports to one callback twice: StartLogin at once, then the result
 * when the service has answered. Success also stores the user id in the preferences.
 */
namespace Lantern.Game.Platform;

public sealed class AppleLoginUtil : Singleton<AppleLoginUtil>
{
    /// <summary>The service, or null if the device doesn't have it.</summary>
    public IAppleSignIn? Service { get; set; }

    /// <summary>The latest credentials from the service, or null.</summary>
    public AppleCredential? Credential { get; private set; }

    public void SignIn(Action<LoginState> callback)
    {
        callback(LoginState.StartLogin);
        App.Current.MainThread.Run(async () => callback(await SignIn(Service!)));
    }

    async Task<LoginState> SignIn(IAppleSignIn service)
    {
        try
        {
            Credential = await service.SignIn();
        }
        catch (Exception error)
        {
            // An exception leaves the credentials of an earlier sign-in in place, whereas a null
            // answer replaces them.
            LogUtil.E($"Apple: {error.Message}");
            return LoginState.LoginError;
        }
        if (Credential is null)
            return LoginState.LoginError;
        App.Current.Preferences.SetString("AppleUserIdKey", Credential.UserId);
        return LoginState.LoginSuccess;
    }
}
