namespace Lantern.Game.Net;

/// <summary>What the sign-in provider has handed to the player, for the game server to check.</summary>
sealed record HttpRequestLoginData(int platform, string accessToken, string macKey, int versionCode) : SecretRecord;
