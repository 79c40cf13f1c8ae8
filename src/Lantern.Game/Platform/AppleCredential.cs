namespace Lantern.Game.Platform;

public sealed record AppleCredential(string User, string IdentityToken, string AuthorizationCode) : SecretRecord;
