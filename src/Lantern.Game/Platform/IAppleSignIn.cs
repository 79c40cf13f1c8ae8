namespace Lantern.Game.Platform;

/// <summary>Sign-in with an Apple ID.</summary>
public interface IAppleSignIn
{
    /// <summary>Lets the player sign in with an Apple ID. Returns null if that fails.</summary>
    Task<AppleCredential?> SignIn();
}
