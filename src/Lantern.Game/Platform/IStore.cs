namespace Lantern.Game.Platform;

/// <summary>
/// The functions of a device's store that the game uses. Paid orders are reported to the callback of <see cref="Connect"/>, at once or after the next
/// start of the game.
/// </summary>
public interface IStore
{
    /// <summary>Kind of receipt by which the server checks the orders.</summary>
    ReceiptKind Receipt { get; }

    /// <summary>Connects to the store. Throws an exception if it fails; the game then tries again before the next purchase.</summary>
    Task Connect(Action<StoreOrder> onPaid, Action<string> onDisconnected);

    /// <summary>Reports all orders again that were paid but not confirmed.</summary>
    Task FetchOpenOrders();

    /// <summary>Lets the player pay. Throws a <see cref="StoreException"/> with the reason if the store refuses.</summary>
    Task Purchase(string productId);

    /// <summary>Reports to the store that the order has been delivered.</summary>
    Task Confirm(StoreOrder order);
}

/// <param name="Proof">Token or receipt by which the server checks the order at the store. It must not be logged.</param>
public sealed record StoreOrder(string OrderId, string ProductId, string Proof)
{
    public override string ToString() => $"{ProductId}";
}

public enum ReceiptKind
{
    None,
    Google,
    Apple,
}

public sealed class StoreException(string reason) : Exception(reason);
