namespace Lantern.LocalServer.Features;

/// <summary>What the sign-in provider has handed to the player.</summary>
sealed record LoginRequest(string? AccessToken) : SecretRecord;
