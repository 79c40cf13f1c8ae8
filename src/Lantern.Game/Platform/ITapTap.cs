namespace Lantern.Game.Platform;

/// <summary>What the game asks of TapTap.</summary>
public interface ITapTap
{
    /// <summary>Of the player who is signed in; nothing when nobody is.</summary>
    Task<AccessToken?> GetToken();

    /// <summary>Lets the player sign in; nothing when that comes to nothing.</summary>
    Task<AccessToken?> LogIn();

    /// <summary>The name of the player who is signed in, if it is known.</summary>
    Task<string?> GetName();

    Task LogOut();
}
