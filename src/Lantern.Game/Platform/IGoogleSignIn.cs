namespace Lantern.Game.Platform;

/// <summary>Sign-in with a Google account.</summary>
public interface IGoogleSignIn
{
    /// <summary>
    /// Lets the player sign in. Returns the account with a new id token, or null if the player cancels. If it fails, throws an exception. Its message is
    /// shown to the player: the name of the service's status, followed by the reason.
    /// </summary>
    Task<GoogleAccount?> SignIn();
}
