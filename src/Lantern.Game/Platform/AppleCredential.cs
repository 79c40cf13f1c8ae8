namespace Lantern.Game.Platform;

public sealed class AppleCredential(string user, string identityToken, string authorizationCode)
{
    public string User { get; } = user;
    public string IdentityToken { get; } = identityToken;
    public string AuthorizationCode { get; } = authorizationCode;
}
