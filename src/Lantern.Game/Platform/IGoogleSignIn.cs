namespace Lantern.Game.Platform;

/// <summary>The functions of Google that the game uses.</summary>
public interface IGoogleSignIn
{
    /// <summary>Lets the player sign in. Returns the account with a new id token, or null if the player cancels. Throws an exception if it fails.</summary>
    Task<GoogleAccount?> SignIn();
}
