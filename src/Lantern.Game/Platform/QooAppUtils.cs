using System.Text.Json;

namespace Lantern.Game.Platform;

public sealed class QooAppUtils : Singleton<QooAppUtils>
{
    /// <summary>Nothing where the device has no such service.</summary>
    public IQooApp? Service { get; set; }

    /// <summary>Of the last sign-in, as JSON; empty when there was none.</summary>
    public string DataString { get; private set; } = "";

    public string Signature { get; private set; } = "";

    /// <summary>The callback also gets <see cref="DataString"/>.</summary>
    public void SignIn(Action<LoginState, string> callback)
    {
        callback(LoginState.StartLogin, "");
        App.Current.MainThread.Run(async () =>
        {
            (DataString, Signature) = ("", "");
            var state = await SignIn(Service!);
            callback(state, DataString);
        });
    }

    /// <summary>Forgets everything that the service keeps on this device.</summary>
    public void SignOut() => new AndroidSPHelper(GameManager.GetInstance().sharedPreferencesName, 0).ClearAll();

    /// <summary>What was paid here the service tells the game's server by itself.</summary>
    public void OnPurchase(string productId)
    {
        var (account, role) = (SyncUtils.GetInstance().GetAccountId(), SyncUtils.GetInstance().GetRoleId());
        Open<PayRequireDialog>();
        App.Current.MainThread.Run(async () =>
        {
            try
            {
                await (Service ?? throw new StoreException(nameof(IQooApp))).Purchase(productId,
                    $"{TimeUtils.GetInstance().TrickTime()}{account}{role}", $"{account},{role}");
            }
            catch (OperationCanceledException)
            {
                Toast("OnPurchaseCancel"); // Not translated.
            }
            catch (Exception error)
            {
                Toast($"OnPurchaseFailed:{error.Message}"); // Not translated.
            }
            View<PayRequireDialog>().Hide();
        });
    }

    public void OpenGameDetail() => Service?.OpenGameDetail();

    /// <summary>The answer carries the signature, so it is never logged.</summary>
    async Task<LoginState> SignIn(IQooApp service)
    {
        try
        {
            if (await service.LogIn() is not { } response)
                return LoginState.LoginCancel;
            using var json = JsonDocument.Parse(response);
            if (json.RootElement.ValueKind != JsonValueKind.Object)
                return LoginState.LoginError;
            DataString = json.RootElement.TryGetProperty("data", out var data) ? data.GetRawText() : "";
            Signature = json.RootElement.TryGetProperty("signature", out var signature) ? signature.ToString() : "";
            return LoginState.LoginSuccess;
        }
        catch (Exception error)
        {
            LogUtil.E($"QooApp: {error.GetType().Name}");
            return LoginState.LoginError;
        }
    }
}
