namespace Lantern.Game.Platform;

/// <summary>Sign-in with a Google account.</summary>
public interface IGoogleSignIn
{
    /// <summary>Lets the player sign in. Returns the account with a new id token, or null if the player cancels. Throws an exception if it fails.</summary>
    Task<GoogleAccount?> SignIn();
}
