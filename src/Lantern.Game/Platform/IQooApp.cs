namespace Lantern.Game.Platform;

/// <summary>What the game asks of QooApp.</summary>
public interface IQooApp
{
    /// <summary>Lets the player sign in and gives the service's answer, a JSON object; nothing when the player cancels. A failure says why.</summary>
    Task<string?> LogIn();

    /// <summary>The game's page in the store.</summary>
    void OpenGameDetail();
}
