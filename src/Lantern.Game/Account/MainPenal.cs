using Lantern.Engine.Animation;
using Lantern.Engine.Device;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Hud;
using Lantern.Game.Platform;
using static Lantern.Engine.Device.Platform;

namespace Lantern.Game.Account;

/// <summary>
/// The title screen. It opens the connection to the server, lets the player sign in and gives way to the role list; the game
/// never comes back to it. The ways to sign in are in MainPenal.SignIn.cs, what it looks like in MainPenal.View.cs.
/// </summary>
public sealed partial class MainPenal : BasePanel
{
    const string FirstLaunchDone = "Reopen";

    bool isAskingForNetwork;

    /// <summary>On the first launch the game speaks the device's language.</summary>
    public static void ChooseLanguage()
    {
        var app = App.Current;
        if (app.Preferences.GetInt(FirstLaunchDone) != 0)
            return;
        app.Preferences.SetInt(FirstLaunchDone, 1);
        // Which saves both.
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
        // Who has been here before has agreed already.
        tgUserAgreement.SetIsOnWithoutNotify(SyncUtils.GetInstance().GetAccountId() > 0);
    }

    static LanguageType LanguageOf(string systemLanguage)
    {
        var parts = systemLanguage.ToLowerInvariant().Split('-', '_');
        return parts[0] switch
        {
            // Where traditional letters are usual, many read simplified ones all the same.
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
        btTapTapLogin.Node.Active = txFCM.Node.Active = !edition.haiwai;
        btAppleLogin.Node.Active = isIos;
        // Who plays on a server of his own has no group to join.
        btDiscord.Node.Active = App.Device is not DesktopDevice { IsServerHere: true };
    }

    /// <summary>Once, however often a connection is wanted meanwhile.</summary>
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
            // The server knows at once who is back.
            RegularRequests.Beat();
        // First, since what is asked now comes after it.
        RDPUtils.GetInstance().ReportAgain();
        if (!GameManager.GetInstance().syncStatus)
            return;
        // What both sides have said meanwhile is lost.
        RDPUtils.GetInstance().AskAgain();
        foreach (var state in (IRequest[])
        [
            Messages.StorageBox, Messages.Bags, Messages.RoleSkills, Messages.MobCardUpgrade, Messages.ArtifactProgress, Messages.WorldMapOpening,
            Messages.Guild, Messages.WholeRole,
        ])
            Request(state);
        Request(Messages.TeamVersion, -1);
        // Whoever looks at one of these looks again.
        foreach (var change in (INews[])[Messages.WarehouseChanged, Messages.ExchangeChanged, Messages.AuctionsChanged])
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

    /// <summary>Tells a player who has not agreed, and shows where.</summary>
    bool CheckUserAgreement()
    {
        if (tgUserAgreement.IsOn)
            return true;
        Toast("您必须要同意用户协议才能继续游戏", 3);
        agreement.Jolt();
        return false;
    }

    void ShowAuthorizationCodeLogin()
    {
        if (CheckUserAgreement())
            Open<AuthorizationCodeLoginDialog>();
    }
}
