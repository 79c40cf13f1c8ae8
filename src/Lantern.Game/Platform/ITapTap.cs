namespace Lantern.Game.Platform;

/// <summary>Sign-in with a TapTap account.</summary>
public interface ITapTap
{
    /// <summary>Returns the token of the player who is signed in, or null if nobody is.</summary>
    Task<AccessToken?> GetToken();

    /// <summary>Lets the player sign in. If that fails, returns null or throws an exception with the service's error code as its HResult.</summary>
    Task<AccessToken?> LogIn();

    /// <summary>Returns the name of the player who is signed in, or null if it is unknown.</summary>
    Task<string?> GetName();

    Task LogOut();
}
