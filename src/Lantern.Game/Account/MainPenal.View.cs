/*
 * Builds the title screen and keeps the nodes that change later. The fields are filled by
 * assignments inside the expression in Build, so it must have run before SetUp, which already
 * writes to txVersion and the toggle. All five sign-in buttons are created here; ShowEdition then
 * shows those that suit the edition and the device. CheckUserAgreement reads the toggle before the
 * dialog for a code opens.
 */
using Lantern.Game.Hud;

namespace Lantern.Game.Account;

public sealed partial class MainPenal
{
    const string authorizationCodeHelpString = "在已登录同一服务器的设备上打开设置,获取授权码,再在这里输入,即可登录同一个账号。";

    const float ColumnWidth = 660;

    StackLayout loginButtons = null!;
    /// <summary>
    /// Shares its handler with btTapTapWorldLogin. ShowEdition shows this one only if haiwai is
    /// false and the other only if it is true, so the two don't appear together.
    /// </summary>
    Button btTapTapLogin = null!;
    Button btTapTapWorldLogin = null!;
    Button btGoogleLogin = null!;
    Button btAppleLogin = null!;
    Button btQooAppLogin = null!;
    StackLayout cachedLogin = null!;
    Label txUserInfo = null!;
    /// <summary>
    /// The whole row, so that CheckUserAgreement shakes the link together with the checkbox.
    /// </summary>
    StackLayout agreement = null!;
    Toggle tgUserAgreement = null!;
    Button btDiscord = null!;
    Label txVersion = null!;
    /// <summary>
    /// Stays empty while the measured time is negative.
    /// </summary>
    Label txDelay = null!;
    Label txHealthNotice = null!;

    protected override Node Build() => Layer(
        Node.Create<TitlePicture>(),
        Column(
            loginButtons = Column(
                btTapTapLogin = PrimaryButton("开始游戏", TapTapLogin),
                btTapTapWorldLogin = PrimaryButton("TapTap", TapTapLogin),
                btGoogleLogin = Button("Google", GoogleLogin),
                btAppleLogin = Button("Apple", AppleLogin),
                btQooAppLogin = PrimaryButton("QooApp", QooLogin)).Width(ColumnWidth),
            cachedLogin = Column(
                PrimaryButton("继续游戏", CachedLogin),
                Row(txUserInfo = Muted().Verbatim().Centered().OneLine().GrowX(), Button("退出登录", ClearUserInfo))).Width(ColumnWidth),
            agreement = Row(
                tgUserAgreement = Toggle("我已阅读并同意"),
                Link("用户协议", Open<UserAgreementDialog>)).Spacing(Theme.SmallGap),
            Row(
                Tile("scroll-unfurled", "公告", () => AnnouncementManager.GetInstance().ShowNotice()),
                Tile("wireframe-globe", "语言", Open<UiLanguageDialog>),
                btDiscord = Tile("discussion", "玩家群", () => AnnouncementManager.GetInstance().RequireDiscordLink())).Width(ColumnWidth),
            Row(
                Link("授权码登录", ShowAuthorizationCodeLogin),
                IconButton("question", () => Ask(authorizationCodeHelpString))).Spacing(0),
            txHealthNotice = Muted("抵制不良游戏,拒绝盗版游戏。注意自我保护,谨防受骗上当。\n适度游戏益脑,沉迷游戏伤身。合理安排时间,享受健康生活。", 20).Centered(),
            Row(txVersion = Muted("", 20).GrowX(), txDelay = Muted("", 20)).Width(1000))
            .Spacing(Theme.Gap).Aligned(Align.End, Align.Center).Padding(new Insets(40, 24)).Stretch()).Stretch().Named(nameof(MainPenal));
}
