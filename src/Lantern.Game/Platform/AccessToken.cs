namespace Lantern.Game.Platform;

/// <summary>Proves a TapTap sign-in.</summary>
public sealed record AccessToken(string accessToken, string macKey) : SecretRecord;
