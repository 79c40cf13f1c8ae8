using System.Security.Cryptography;

namespace Lantern.Game.Platform;

/// <summary>Replaces TapTap on a computer. The player signs in with a token that belongs to this installation.</summary>
/// <param name="fixedToken">Token for a server that runs within this program; null to use a stored random token for each server.</param>
public sealed class LocalTapTap(string? fixedToken = null) : ITapTap
{
    const string SharedTokenKey = "local_token", IsSignedInKey = "local_signed_in";

    /// <summary>Each server has its own token, so that none can sign in to another with it. Older installations keep the one they use for all.</summary>
    static string TokenKey =>
        App.Current.Preferences.GetString(SharedTokenKey) == "" ? $"{SharedTokenKey} {GameManager.GetInstance().host.ToLowerInvariant()}" : SharedTokenKey;

    public Task<AccessToken?> GetToken() =>
        Task.FromResult(App.Current.Preferences.GetInt(IsSignedInKey) == 1 ? FindToken() : null);

    public Task<AccessToken?> LogIn()
    {
        var preferences = App.Current.Preferences;
        if (FindToken() is null)
            preferences.SetString(TokenKey, Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
        preferences.SetInt(IsSignedInKey, 1);
        preferences.Save();
        return Task.FromResult(FindToken());
    }

    public Task<string?> GetName() => Task.FromResult<string?>(Environment.UserName);

    /// <summary>Signs out. The token is kept, because the account belongs to it.</summary>
    public Task LogOut()
    {
        App.Current.Preferences.Delete(IsSignedInKey);
        return Task.CompletedTask;
    }

    AccessToken? FindToken() => (fixedToken ?? App.Current.Preferences.GetString(TokenKey)) is { Length: > 0 } token ? new AccessToken(token, "") : null;
}
