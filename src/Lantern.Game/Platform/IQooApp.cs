namespace Lantern.Game.Platform;

/// <summary>What the game asks of QooApp.</summary>
public interface IQooApp
{
    /// <summary>Lets the player sign in and gives the service's answer, a JSON object; nothing when the player cancels. A failure says why.</summary>
    Task<string?> LogIn();

    /// <summary>Lets the player pay; the texts name the order and who pays. A failure says why, and a cancelled one ends as such.</summary>
    Task Purchase(string productId, string order, string extra);

    /// <summary>The game's page in the store.</summary>
    void OpenGameDetail();
}
