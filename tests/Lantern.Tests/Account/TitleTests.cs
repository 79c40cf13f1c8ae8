/*
 * Drives the title screen through launches of the game: choosing a language, reading the
 * announcement, signing in and out, keeping a token for each host, and giving up on a silent
 * server. Each OpenGame stands for one launch, and its optional callback sets up the device or the
 * managers for that launch. A second OpenGame within a test therefore shows what the game has
 * stored. Tests that need answers open the server first, and the overseas tests put the nested
 * fakes into the sign-in utilities once the game is open.
 */
using Lantern.Engine.Device;
using Lantern.Game.Platform;
using Lantern.Rules.Data.Enums;
using Lantern.Tests.Net;

namespace Lantern.Tests.Account;

public sealed class TitleTests : AccountTest
{
    /// <summary>
    /// The script tag outranks the region: "zh-Hant-HK" gives CN_F but "zh-Hans-HK" gives CN.
    /// Without a script the region decides, as in "zh-TW". Languages that have no entry of their
    /// own, such as "pt", and an empty one end at EN.
    /// </summary>
    [Theory]
    [InlineData("zh", LanguageType.CN)]
    [InlineData("zh-TW", LanguageType.CN_F)]
    [InlineData("zh-Hant-HK", LanguageType.CN_F)]
    [InlineData("zh-Hans-HK", LanguageType.CN)]
    [InlineData("ja", LanguageType.JP)]
    [InlineData("ko-KR", LanguageType.KR)]
    [InlineData("uk", LanguageType.RU)]
    [InlineData("es-MX", LanguageType.ES)]
    [InlineData("it", LanguageType.IT)]
    [InlineData("pt", LanguageType.EN)]
    [InlineData("", LanguageType.EN)]
    public void First_launch_uses_the_device_language_and_later_launches_keep_it(string deviceLanguage, LanguageType expected)
    {
        OpenGame(() => Game.Device.Language = deviceLanguage);
        Assert.Equal(expected, LanguageManager.GetInstance().GetCurrentLanguageType());
        // The device now reports another language, so the stored choice has to win: after a first
        // launch with "ko-KR" the result stays KR although the device says "ja".
        OpenGame(() => Game.Device.Language = "ja");
        Assert.Equal(expected, LanguageManager.GetInstance().GetCurrentLanguageType());
    }

    [Fact]
    public void Announcement_is_shown_in_a_language_chosen_on_the_title_screen()
    {
        OpenServer();
        OpenGame();
        See("灯会开市");
        Click("知道了");
        // The language changes while the title screen is open. The next click finds its button by
        // the Japanese label, so it works only if the labels have been redrawn too.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.JP);
        Click("お知らせ");
        See("灯籠市、開幕");
        Assert.DoesNotContain("灯会开市", Texts);
    }

    [Fact]
    public void Title_screen_remembers_a_signed_in_player_until_sign_out()
    {
        OpenServer();
        OpenGame();
        SignIn();
        OpenGame();
        Assert.DoesNotContain("开始游戏", Texts);
        // Single also fails if a second toggle is on the screen.
        Assert.True(Game.Scene.Shown<Toggle>().Single().IsOn);
        Click("退出登录");
        Assert.Contains("开始游戏", Texts);
        // One more launch after signing out, to show that the whole sign-in can be gone through
        // again.
        OpenGame();
        SignIn();
    }

    /// <summary>The operator of one server could otherwise sign in to another one as the player.</summary>
    [Fact]
    public async Task Each_server_gets_its_own_sign_in_token_unless_an_old_one_is_in_use()
    {
        // No server is opened, because the tokens come from the service itself and only the host
        // name changes.
        OpenGame();
        var (game, service) = (GameManager.GetInstance(), TapTapUtil.GetInstance().Service);
        var first = await service.LogIn();
        game.host = "other.example.org";
        // A token is looked up by host, so the one just made for the first host isn't found under
        // the new one.
        Assert.Null(await service.GetToken());
        var second = await service.LogIn();
        Assert.NotEqual(first!.accessToken, second!.accessToken);
        // Host names are compared without regard to case, so this is still the second server and
        // not a third.
        game.host = "Other.example.org";
        Assert.Equal(second.accessToken, (await service.GetToken())!.accessToken);
        // This is the host the game started with; its first token is still there after the second
        // was made.
        game.host = "127.0.0.1";
        Assert.Equal(first.accessToken, (await service.GetToken())!.accessToken);

        // A token under this key goes before those kept for each host: the result is "old"
        // although the current host has its own.
        Game.App.Preferences.SetString("local_token", "old");
        Assert.Equal("old", (await service.GetToken())!.accessToken);
    }

    [Fact]
    public void Sign_in_fails_after_30_seconds_without_an_answer()
    {
        // Created without any reply, so the request arrives but is left unanswered.
        using var server = new TestHttpServer();
        OpenGame(() => GameManager.GetInstance().http_port = server.Port);
        AcceptAgreement();
        Click("开始游戏");
        // The request must have reached the server before game time is moved on, or the 30 seconds
        // would not measure the wait for an answer.
        Await(() => !server.Requests.IsEmpty);
        Assert.True(WaitingDialog.GetInstance().IsShown);
        Game.Run(30);
        See("登录失败");
        Assert.False(WaitingDialog.GetInstance().IsShown);
    }

    [Fact]
    public void Overseas_edition_offers_Google_sign_in_and_reports_its_failures()
    {
        OpenServer();
        OpenGame(static () => GameManager.GetInstance().haiwai = true);
        Assert.Equal(["TapTap", "Google"], Texts.Take(2));
        AcceptAgreement();
        Click("Google");
        // No service has been set yet, and the button then says that the device doesn't support
        // this way to sign in.
        See("此设备不支持该登录方式");

        var google = new Google();
        // The answer of a new fake is null, which the game takes as cancelled by the player. An
        // exception is shown with its message instead, and only an account leads on to naming a
        // hero.
        GoogleLoginUtil.GetInstance().Service = google;
        Click("Google");
        See("登录取消");
        google.Answer = static () => throw new IOException("offline");
        Click("Google");
        See("Got Error: offline");
        google.Answer = static () => new GoogleAccount("a token", "player@example.org");
        Click("Google");
        See("给他起个名字");
        // The token must not leak into the log, even after a successful sign-in.
        Assert.DoesNotContain("a token", string.Join('\n', Game.Log));

        // A Google sign-in isn't remembered, so the button is there again.
        OpenGame(static () => GameManager.GetInstance().haiwai = true);
        Assert.Contains("Google", Texts);
    }

    [Fact]
    public void QooApp_player_name_is_shown_on_the_title_screen()
    {
        OpenServer();
        OpenGame(UseQooApp);
        AcceptAgreement();
        // Valid JSON, but an array without user data, so the sign-in has to fail with a message.
        QooAppUtils.GetInstance().Service = new QooApp("[]");
        Click("QooApp");
        See("登录失败");
        // The name is missing here, which is no obstacle: the user id and signature are enough to
        // get in.
        QooAppUtils.GetInstance().Service = new QooApp("""{"data":{"user_id":"7"},"signature":"secret"}""");
        Click("QooApp");
        See("给他起个名字");
        OpenGame(UseQooApp);
        // The name arrives with this later sign-in and is looked for on the title screen of the
        // launch after it.
        QooAppUtils.GetInstance().Service = new QooApp("""{"data":{"user_id":"7","name":"阿九"},"signature":"secret"}""");
        Click("继续游戏");
        See("给他起个名字");
        OpenGame(UseQooApp);
        Assert.Contains("阿九", Texts);
    }

    /// <summary>
    /// Passed to every OpenGame of the test, because the platform and both flags have to be set
    /// again for each launch.
    /// </summary>
    void UseQooApp()
    {
        Game.Device.Platform = Platform.Android;
        GameManager.GetInstance().haiwai = GameManager.GetInstance().qooApp = true;
    }

    sealed class Google : IGoogleSignIn
    {
        public Func<GoogleAccount?> Answer { get; set; } = static () => null;

        public async Task<GoogleAccount?> SignIn()
        {
            // Yielding first hands the caller an unfinished task, so the null, the account or the
            // exception reaches it later, as it would from a real dialog.
            await Task.Yield();
            return Answer();
        }
    }

    sealed class QooApp(string response) : IQooApp
    {
        public Task<string?> LogIn() => Task.FromResult<string?>(response);

        public Task Purchase(string productId, string order, string extra) => Task.CompletedTask;

        public void OpenGameDetail() { }
    }
}
