using Lantern.Engine;

namespace Lantern.Game.Platform;

/// <summary>Stands in for TapTap on a computer: whoever plays here is let in. Its token is no secret and proves nothing.</summary>
public sealed class LocalTapTap : ITapTap
{
    const string IsSignedIn = "local_signed_in";

    static readonly AccessToken token = new("local", "");

    public Task<AccessToken?> GetToken() => Task.FromResult(App.Current.Preferences.GetInt(IsSignedIn) == 1 ? token : null);

    public Task<AccessToken?> LogIn()
    {
        App.Current.Preferences.SetInt(IsSignedIn, 1);
        return Task.FromResult<AccessToken?>(token);
    }

    public Task<string?> GetName() => Task.FromResult<string?>(Environment.UserName);

    public Task LogOut()
    {
        App.Current.Preferences.Delete(IsSignedIn);
        return Task.CompletedTask;
    }
}
