namespace Lantern.Game.Platform;

/// <summary>The functions of Sign in with Apple that the game uses.</summary>
public interface IAppleSignIn
{
    /// <summary>Lets the player sign in with an Apple ID. Returns null if that fails.</summary>
    Task<AppleCredential?> SignIn();
}
