namespace Lantern.Game.Platform;

/// <summary>What the game asks of Sign in with Apple.</summary>
public interface IAppleSignIn
{
    /// <summary>Lets the player sign in with an Apple ID; nothing when that comes to nothing.</summary>
    Task<AppleCredential?> SignIn();
}
