namespace Lantern.Game.Platform;

public sealed class GoogleAccount(string idToken, string email)
{
    public string IdToken { get; } = idToken;
    public string Email { get; } = email;
}
