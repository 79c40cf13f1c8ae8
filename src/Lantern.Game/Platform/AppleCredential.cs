/*
 * Holds what an Apple sign-in returns, with AppleLoginUtil keeping the latest.
 */
namespace Lantern.Game.Platform;

public sealed record AppleCredential(string UserId, string IdentityToken, string AuthorizationCode) : SecretRecord;
