namespace Lantern.LocalServer.Features;

/// <summary>A sign-in request with the access token that the sign-in provider has issued.</summary>
sealed record LoginRequest(string? AccessToken) : SecretRecord;
