namespace Lantern.LocalServer.Features;

/// <summary>A sign-in request. If the server has a <see cref="World.Key"/>, the access token must be equal to it.</summary>
sealed record LoginRequest(string? AccessToken) : SecretRecord;
