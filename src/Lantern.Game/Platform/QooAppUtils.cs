using System.Text.Json;

namespace Lantern.Game.Platform;

public sealed class QooAppUtils : Singleton<QooAppUtils>
{
    /// <summary>The service, or null if the device doesn't have it.</summary>
    public IQooApp? Service { get; set; }

    /// <summary>Data of the latest sign-in as JSON; empty if there was none or it failed.</summary>
    public string DataString { get; private set; } = "";

    public string Signature { get; private set; } = "";

    /// <summary>Lets the player sign in. The callback also gets <see cref="DataString"/>.</summary>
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

    /// <summary>Deletes everything that the service stores on this device.</summary>
    public void SignOut() => new AndroidSPHelper(GameManager.GetInstance().sharedPreferencesName, 0).ClearAll();

    /// <summary>Lets the player buy a product. The service reports the payment to the game server by itself.</summary>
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

    /// <summary>Signs in at the service. The answer contains the signature and must not be logged.</summary>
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
        catch (JsonException)
        {
            return LoginState.LoginError;
        }
        catch (Exception error)
        {
            LogUtil.E($"opensdk onError error = {error.Message}"); // Not translated.
            return LoginState.LoginError;
        }
    }
}
