namespace Lantern.Game.Platform;

public sealed class GoogleLoginUtil : Singleton<GoogleLoginUtil>
{
    /// <summary>The service, or null if the device doesn't have it.</summary>
    public IGoogleSignIn? Service { get; set; }

    /// <summary>The latest account from the service, or null.</summary>
    public GoogleAccount? Account { get; private set; }

    public void GoogleSignIn(Action<LoginState> callback)
    {
        callback(LoginState.StartLogin);
        App.Current.MainThread.Run(async () => callback(await SignIn(Service!)));
    }

    async Task<LoginState> SignIn(IGoogleSignIn service)
    {
        try
        {
            Account = await service.SignIn();
            return Account is null ? LoginState.LoginCancel : LoginState.LoginSuccess;
        }
        catch (Exception error)
        {
            Toast($"Got Error: {error.Message}", 5);
            return LoginState.LoginError;
        }
    }
}
