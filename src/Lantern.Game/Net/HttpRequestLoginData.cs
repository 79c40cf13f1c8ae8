namespace Lantern.Game.Net;

/// <summary>The credentials from the sign-in provider, which the game server checks.</summary>
sealed record HttpRequestLoginData(int platform, string accessToken, string macKey, int versionCode) : SecretRecord;
