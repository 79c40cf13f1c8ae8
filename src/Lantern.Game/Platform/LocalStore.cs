namespace Lantern.Game.Platform;

/// <summary>
/// Replaces a store when the game runs with the local server. Nothing is charged, so only one product a day is sold; otherwise gems would be worth nothing.
/// An order stays in the preferences until it has been delivered.
/// </summary>
public sealed class LocalStore : IStore
{
    const string OpenOrderKey = "local_store_order", LastDayKey = "local_store_day";

    Action<StoreOrder> onPaid = static _ => { };

    public ReceiptKind Receipt => ReceiptKind.Google;

    static Engine.Device.Preferences Preferences => App.Current.Preferences;

    public Task Connect(Action<StoreOrder> onPaid, Action<string> onDisconnected)
    {
        this.onPaid = onPaid;
        return Task.CompletedTask;
    }

    public Task FetchOpenOrders()
    {
        if (Preferences.GetString(OpenOrderKey).Split(' ') is [var id, var product])
            onPaid(new StoreOrder(id, product, id));
        return Task.CompletedTask;
    }

    public Task Purchase(string productId)
    {
        if (Preferences.GetString(OpenOrderKey) != "")
            return FetchOpenOrders();
        var today = TimeUtils.GetInstance().Today;
        // A day further ahead than tomorrow was noted while the clock was wrong.
        if (Preferences.GetInt(LastDayKey) - today is 0 or 1)
        {
            Toast("今天已经买过了,明天再来");
            return Task.CompletedTask;
        }
        Preferences.SetInt(LastDayKey, today);
        Preferences.SetString(OpenOrderKey, $"{Guid.NewGuid():N} {productId}");
        Preferences.Save();
        return FetchOpenOrders();
    }

    public Task Confirm(StoreOrder order)
    {
        Preferences.Delete(OpenOrderKey);
        Preferences.Save();
        return Task.CompletedTask;
    }
}
