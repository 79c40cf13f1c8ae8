namespace Lantern.Game.Platform;

/// <summary>Proves a TapTap sign-in. No record, so that it never ends up in a log.</summary>
public sealed class AccessToken(string accessToken, string macKey)
{
    public string accessToken { get; } = accessToken;
    public string macKey { get; } = macKey;
}
