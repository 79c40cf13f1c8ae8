using Lantern.Engine.Animation;
using Lantern.Engine.Device;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Hud;
using Lantern.Game.Platform;
using static Lantern.Engine.Device.Platform;

namespace Lantern.Game.Account;

/// <summary>
/// The title screen. It opens the connection to the server, lets the player sign in, and then opens the role list. Signing in is in MainPenal.SignIn.cs, the
/// layout in MainPenal.View.cs.
/// </summary>
public sealed partial class MainPenal : BasePanel
{
    const string FirstLaunchDoneKey = "Reopen";

    bool isAskingForNetwork;

    /// <summary>Sets the display language to that of the device, on the first launch only.</summary>
    public static void ChooseLanguage()
    {
        var app = App.Current;
        if (app.Preferences.GetInt(FirstLaunchDoneKey) != 0)
            return;
        app.Preferences.SetInt(FirstLaunchDoneKey, 1);
        // This also saves the preference that was set above.
        LanguageManager.GetInstance().SetLanguageType(LanguageOf(app.Device.Language));
    }

    protected override void SetUp()
    {
        BGMManager.GetInstance().Play(SoundLibrary.Find("title"));
        ChooseLanguage();
        AccountManager.GetInstance();
        UdpDataManager.GetInstance().AddListener(Messages.SignIn, OnLogin);
        TcpUtil.GetInstance().AddCannotConnectionListener(AskForNetwork);
        TcpUtil.GetInstance().AddOnInitListener(OnConnected);
        TcpUtil.GetInstance().InitSocket();
        txVersion.Text = $"v{App.Version}";
        ShowEdition();
        RefreshUserInfo();
        // A player with an account has accepted the agreement before.
        tgUserAgreement.SetIsOnWithoutNotify(SyncUtils.GetInstance().GetAccountId() > 0);
    }

    static LanguageType LanguageOf(string systemLanguage)
    {
        var parts = systemLanguage.ToLowerInvariant().Split('-', '_');
        return parts[0] switch
        {
            // Devices in regions with traditional characters can be set to simplified ones (hans).
            "zh" when !parts.Contains("hans") && parts.Any(static part => part is "hant" or "tw" or "hk" or "mo") => LanguageType.CN_F,
            "zh" => LanguageType.CN,
            "ja" => LanguageType.JP,
            "ko" => LanguageType.KR,
            "ru" or "uk" => LanguageType.RU,
            "es" => LanguageType.ES,
            "it" => LanguageType.IT,
            _ => LanguageType.EN,
        };
    }

    void ShowEdition()
    {
        var edition = GameManager.GetInstance();
        var isQooApp = App.Device.Platform == Android && edition.qooApp;
        var isIos = App.Device.Platform == Ios;
        btQooAppLogin.Node.Active = isQooApp;
        btGoogleLogin.Node.Active = btTapTapWorldLogin.Node.Active = edition.haiwai && !isQooApp && !isIos;
        btTapTapLogin.Node.Active = txHealthNotice.Node.Active = !edition.haiwai;
        btAppleLogin.Node.Active = isIos;
        // A local server has no player group to join.
        btDiscord.Node.Active = App.Device is not DesktopDevice { IsServerHere: true };
    }

    /// <summary>Asks the player to try again because there is no connection. Does nothing while that question is open.</summary>
    void AskForNetwork()
    {
        if (isAskingForNetwork)
            return;
        isAskingForNetwork = true;
        Ask("无法连接服务器,请检查网络设置", TryAgain, TryAgain);

        void TryAgain()
        {
            isAskingForNetwork = false;
            TcpUtil.GetInstance().InitSocket();
        }
    }

    void OnConnected()
    {
        isAskingForNetwork = false;
        NetworkPing.GetInstance().CreatePing(GameManager.GetInstance().GetHost(), time => txDelay.Text = time < 0 ? "" : $"{time}ms");
        if (Node.Active)
            AnnouncementManager.GetInstance().RequireNotice();
        else
            // Report to the server at once that the player is back.
            RegularRequests.SendHeartbeat();
        // The reports come first, because the answer to a later request confirms that they have arrived.
        RDPUtils.GetInstance().ResendReports();
        if (!GameManager.GetInstance().syncStatus)
            return;
        // Messages from the client and from the server may have been lost with the old connection.
        RDPUtils.GetInstance().ResendRequests();
        foreach (var request in (IRequest[])
        [
            Messages.StorageBox, Messages.Bags, Messages.RoleSkills, Messages.MobCardUpgrade, Messages.ArtifactProgress, Messages.WorldMapOpening,
            Messages.Guild, Messages.WholeRole,
        ])
            Request(request);
        // Every party has a higher version than -1, so the server sends the current party.
        Request(Messages.TeamVersion, -1);
        // Makes open views request the warehouse, the exchange and the auctions again.
        foreach (var change in (IServerMessage[])[Messages.WarehouseChanged, Messages.ExchangeChanged, Messages.AuctionsChanged])
            ProtoBuffNotifyUtils.GetInstance().Notify(change);
    }

    void OnLogin()
    {
        if (UdpDataManager.GetInstance().GetData(Messages.SignIn) is not { AccountId: not -1 })
            return;
        GameManager.GetInstance().StartHeartBeat();
        Open<RoleListPanel>();
        Hide();
    }

    /// <summary>Returns whether the player has accepted the agreement. If not, shows a notice and shakes the checkbox.</summary>
    bool CheckUserAgreement()
    {
        if (tgUserAgreement.IsOn)
            return true;
        Toast("您必须要同意用户协议才能继续游戏", 3);
        agreement.Shake();
        return false;
    }

    void ShowAuthorizationCodeLogin()
    {
        if (CheckUserAgreement())
            Open<AuthorizationCodeLoginDialog>();
    }
}
