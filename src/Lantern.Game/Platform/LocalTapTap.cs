using System.Security.Cryptography;

namespace Lantern.Game.Platform;

/// <summary>Replaces TapTap on a computer. The player signs in with a token that belongs to this installation.</summary>
/// <param name="key">Token for a server that runs within this program; null to use a stored random token.</param>
public sealed class LocalTapTap(string? key = null) : ITapTap
{
    const string Token = "local_token", IsSignedIn = "local_signed_in";

    public Task<AccessToken?> GetToken() =>
        Task.FromResult(App.Current.Preferences.GetInt(IsSignedIn) == 1 ? Read() : null);

    public Task<AccessToken?> LogIn()
    {
        var preferences = App.Current.Preferences;
        if (Read() is null)
            preferences.SetString(Token, Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
        preferences.SetInt(IsSignedIn, 1);
        preferences.Save();
        return Task.FromResult(Read());
    }

    public Task<string?> GetName() => Task.FromResult<string?>(Environment.UserName);

    /// <summary>Signs out. The token is kept, because the account belongs to it.</summary>
    public Task LogOut()
    {
        App.Current.Preferences.Delete(IsSignedIn);
        return Task.CompletedTask;
    }

    AccessToken? Read() => (key ?? App.Current.Preferences.GetString(Token)) is { Length: > 0 } token ? new AccessToken(token, "") : null;
}
