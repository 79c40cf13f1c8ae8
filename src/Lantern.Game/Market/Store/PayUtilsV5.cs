using System.Text.Json.Serialization;
using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Platform;
using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>
/// Handles purchases for real money. The game's server checks each paid order, and the store gets the confirmation only after the server
/// has accepted the order. An order that is lost on the way is therefore delivered later, once, to the role that paid.
/// </summary>
public sealed class PayUtilsV5 : Singleton<PayUtilsV5>, IStartsWithGame
{
    /// <summary>Ids of the orders that the server is checking.</summary>
    readonly HashSet<string> idsBeingChecked = [];

    /// <summary>Paid orders that the store has reported while no role was in the game.</summary>
    readonly List<StoreOrder> waitingOrders = [];

    bool isConnected;
    bool isInGame;

    /// <summary>The product whose purchase was started most recently. If the check of its order fails, the player gets a message.</summary>
    string currentProductId = "";

    /// <summary>The store, set by the program; null if the device has none.</summary>
    public IStore? Service { get; set; }

    /// <summary>Whether the device has a store in which anything can be bought.</summary>
    public bool HasStore => Service is { Receipt: not ReceiptKind.None };

    /// <summary>Connects to the store, unless it is connected. After a failure, the next call tries again.</summary>
    public void InitializeIAP()
    {
        if (isConnected || !HasStore)
            return;
        isConnected = true;
        App.Current.MainThread.Run(async () =>
        {
            try
            {
                await Service!.Connect(OnPurchasePending, OnStoreDisconnected);
                await Service.FetchOpenOrders();
            }
            catch (Exception error)
            {
                isConnected = false;
                LogUtil.E($"Store: {error.GetType().Name}");
            }
        });
    }

    public void OnPurchase(string productId)
    {
        InitializeIAP();
        if (!isConnected)
        {
            Toast("此设备没有商店");
            return;
        }
        currentProductId = productId;
        Open<PayRequireDialog>();
        App.Current.MainThread.Run(async () =>
        {
            try
            {
                await Service!.Purchase(productId);
            }
            catch (Exception error)
            {
                Toast($"OnPurchaseFailed:{ReasonOf(error)}"); // Not translated.
            }
            View<PayRequireDialog>().Hide();
        });
    }

    protected override void Init() => RoleInGame.GetInstance().AddListener(step =>
    {
        isInGame = step == RoleEvent.Enters;
        if (!isInGame)
            return;
        InitializeIAP();
        foreach (var order in waitingOrders.ToArray())
            Check(order);
        waitingOrders.Clear();
    });

    static void OnStoreDisconnected(string reason)
    {
        var text = $"Store disconnected details: {reason}"; // Not translated.
        RuntimeLog.GetInstance().Print(text);
        Toast(text);
    }

    void OnPurchasePending(StoreOrder order)
    {
        if (isInGame)
            Check(order);
        else if (!waitingOrders.Exists(known => known.OrderId == order.OrderId))
            waitingOrders.Add(order);
    }

    /// <summary>Makes the server check an order and deliver it to the role that paid, even if another account is signed in now.</summary>
    void Check(StoreOrder order)
    {
        if (!idsBeingChecked.Add(order.OrderId))
            return;
        var (account, role) = OwnerOf(order);
        var (path, record) = Service!.Receipt == ReceiptKind.Google
            ? ("/ApiGemCheckOderGoogle", (object)new GooglePayment(order.ProductId, order.Proof, order.OrderId, account, role))
            : ("/ApiGemCheckOder", new ApplePayData(account, role, order.Proof, order.OrderId, ProductOf(order)));
        HttpNetWorkModule.GetInstance().EncryptionPost(HttpNetWorkModule.GetUrl(path), record, (code, _) => OnChecked(order, code));
    }

    void OnChecked(StoreOrder order, int code)
    {
        idsBeingChecked.Remove(order.OrderId);
        if (code != SyncUtils.Ok)
        {
            if (currentProductId != "" && ProductOf(order) == currentProductId)
                Toast("验证失败!");
            return;
        }
        Toast("验证成功!");
        App.Current.MainThread.Run(async () =>
        {
            try
            {
                await Service!.Confirm(order);
                App.Current.Preferences.Delete(KeyOf(order));
                RuntimeLog.GetInstance().Print($"Purchase confirmed- Product: {order.ProductId}");
            }
            catch (Exception error)
            {
                LogUtil.E($"Confirmation failed - Product: '{order.ProductId}', {error.GetType().Name}");
                Toast($"Confirmation failed - Product: '{order.ProductId}',PurchaseFailureReason: {ReasonOf(error)},"
                    + $"Confirmation Failure Details: {error.Message}"); // Not translated.
            }
        });
    }

    static string ReasonOf(Exception error) => error is StoreException ? error.Message : error.GetType().Name;

    /// <summary>
    /// Returns the product of an order. If an order doesn't name it, as with some Apple orders, it is the product whose purchase was started most recently.
    /// </summary>
    string ProductOf(StoreOrder order) => order.ProductId is "" ? currentProductId : order.ProductId;

    /// <summary>Returns the account and role that paid. They are saved when the order is first seen.</summary>
    static (long Account, long Role) OwnerOf(StoreOrder order)
    {
        var preferences = App.Current.Preferences;
        if (preferences.GetString(KeyOf(order)).Split(' ') is [var account, var role] && long.TryParse(account, out var accountId)
            && long.TryParse(role, out var roleId))
            return (accountId, roleId);
        var (ownAccount, ownRole) = (SyncUtils.GetInstance().GetAccountId(), SyncUtils.GetInstance().GetRoleId());
        preferences.SetString(KeyOf(order), $"{ownAccount} {ownRole}");
        preferences.Save();
        return (ownAccount, ownRole);
    }

    static string KeyOf(StoreOrder order) => $"order_{order.OrderId}";

    sealed record GooglePayment(
        [property: JsonPropertyName("productId")] string ProductId, [property: JsonPropertyName("token")] string Token,
        [property: JsonPropertyName("orderID")] string OrderId, [property: JsonPropertyName("accountId")] long AccountId,
        [property: JsonPropertyName("roleId")] long RoleId);

    sealed record ApplePayData(
        [property: JsonPropertyName("accountId")] long AccountId, [property: JsonPropertyName("roleId")] long RoleId,
        [property: JsonPropertyName("receipt")] string Receipt, [property: JsonPropertyName("transactionID")] string TransactionId,
        [property: JsonPropertyName("productId")] string ProductId);
}
