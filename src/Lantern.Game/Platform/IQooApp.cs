namespace Lantern.Game.Platform;

/// <summary>The functions of the app store QooApp that the game uses.</summary>
public interface IQooApp
{
    /// <summary>
    /// Lets the player sign in. Returns the answer of the service, a JSON object, or null if the player cancels. Throws an exception if it fails.
    /// </summary>
    Task<string?> LogIn();

    /// <summary>
    /// Lets the player pay. <paramref name="order"/> identifies the order, <paramref name="extra"/> the account and role. Throws an
    /// <see cref="OperationCanceledException"/> if the player cancels, and another exception if it fails.
    /// </summary>
    Task Purchase(string productId, string order, string extra);

    /// <summary>Opens the game's page in the store.</summary>
    void OpenGameDetail();
}
