namespace Lantern.Game.Platform;

/// <summary>The credentials of a TapTap sign-in.</summary>
public sealed record AccessToken(string accessToken, string macKey) : SecretRecord;
