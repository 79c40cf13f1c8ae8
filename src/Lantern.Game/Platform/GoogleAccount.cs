/*
 * Holds the id token and e-mail address from a Google sign-in.
 */
namespace Lantern.Game.Platform;

public sealed record GoogleAccount(string IdToken, string Email) : SecretRecord;
