namespace Lantern.Game.Platform;

/// <summary>What the game asks of the store of a device. Paid orders come to whoever has connected, at once or at the next start.</summary>
public interface IStore
{
    /// <summary>How the server checks its orders.</summary>
    ReceiptKind Receipt { get; }

    /// <summary>A failure ends it, and nothing can be bought in this run.</summary>
    Task Connect(Action<StoreOrder> onPaid, Action<string> onDisconnected);

    /// <summary>Reports again what was paid and never confirmed.</summary>
    Task FetchOpenOrders();

    /// <summary>Lets the player pay. A refusal is a <see cref="StoreException"/> with its reason.</summary>
    Task Purchase(string productId);

    /// <summary>The order has been delivered.</summary>
    Task Confirm(StoreOrder order);
}

/// <param name="Proof">What the server shows the store: a token or a receipt. It is never logged.</param>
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
