namespace Lantern.Game.Platform;

/// <summary>What the game asks of Google.</summary>
public interface IGoogleSignIn
{
    /// <summary>Lets the player sign in, with a fresh id token; nothing when the player cancels. A failure says why.</summary>
    Task<GoogleAccount?> SignIn();
}
