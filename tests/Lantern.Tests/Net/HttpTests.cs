/*
 * Tests the client's HTTP requests against a TestHttpServer in the same process, and how their
 * answers mix with messages pushed by the game server. Serve starts the web server with prepared
 * replies and points the client to its port. A request without a prepared reply stays open until
 * the test calls Answer, which lets a test change the role, dialog or clock in between.
 * Incoming.OnServerMsg plays the part of the game server, and Run, Frame and WaitFor move the
 * client forward.
 */
using System.Text;
using Lantern.Game.Account;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;
using static Lantern.Tests.Net.TestHttpServer;

namespace Lantern.Tests.Net;

public class HttpTests : NetTest
{
    /// <summary>
    /// Replies carry a serialized CommonData with its bytes swapped, so the prepared bodies are
    /// built the same way.
    /// </summary>
    static readonly byte[] GemsBody = ByteSwap.Of(CommonData.Of(Messages.Gems, 5));
    static readonly byte[] BlackStatusBody = ByteSwap.Of(CommonData.Of(Messages.BlackStatus, 6));

    /// <summary>
    /// Announces 9 bytes but contains 3, like a connection that breaks during the answer.
    /// </summary>
    static byte[] IncompleteReply => [.. Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n"), 1, 2, 3];

    /// <summary>
    /// Each case holds the raw reply, the code for the callback and the text for the player. A 204
    /// is reported as 200. A number in the body replaces the code only for status 400, so 402 with
    /// "3" stays 402. The body "200" is ignored, or a refusal would look like success. A body of 17
    /// &lt;&lt; 20 bytes (17 MiB) counts as a network error, and a reply that isn't HTTP gives 0.
    /// </summary>
    public static TheoryData<byte[], int, string> Outcomes => new()
    {
        { Reply(200, GemsBody), 200, "" },
        { Reply(200), 200, "" },
        { Reply(204), 200, "" },
        { IncompleteReply, 500, "网络不好,请重新尝试" },
        { Reply(200, new byte[17 << 20]), 500, "网络不好,请重新尝试" },
        { Reply(400, "3"), 3, "" },
        { Reply(400, "no number"), 400, "" },
        { Reply(400, "200"), 400, "" },
        { Reply(401), 401, "已断开连接" },
        { Reply(402, "3"), 402, "" },
        { Reply(302), 302, "" },
        { Encoding.ASCII.GetBytes("what?"), 0, "" },
        { [], 0, "" },
    };

    [Theory]
    [MemberData(nameof(Outcomes), DisableDiscoveryEnumeration = true)]
    public void Request_callback_gets_exactly_one_result_for_every_outcome(byte[] reply, int code, string shown)
    {
        using var web = Serve(reply);
        var results = new List<int>();
        Sync.ApiHttp2Udp(5, Messages.SkillUpgrade, results.Add);
        WaitFor(() => results.Count > 0);
        // The client keeps running after the first result, so a second call of the callback would
        // show up in the list.
        Run(0.2);
        Assert.Equal([code], results);
        Assert.Equal(shown != "", Scene.Texts().Contains(shown));
    }

    [Fact]
    public void Server_messages_wait_for_pending_HTTP_answers()
    {
        // Only two replies are prepared, which leaves the third request below unanswered.
        using var web = new TestHttpServer(ReplyWith(Messages.Gems, 1), ReplyWith(Messages.NewMails, 2));
        GameManager.GetInstance().http_port = web.Port;
        var received = new List<string>();
        Incoming.On(Messages.Gems, data => received.Add($"gems {data.Value}"));
        Incoming.On(Messages.NewMails, data => received.Add($"mails {data.Value}"));
        MixDPUtils.GetInstance().BaseRequest(Messages.Gems);
        MixDPUtils.GetInstance().BaseRequest(Messages.NewMails);
        // Both messages arrive while the requests are pending, so they must be held back.
        // Otherwise the older answers would overwrite the newer values.
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 10));
        Incoming.OnServerMsg(CommonData.Of(Messages.NewMails, 20));
        Frame(0.02);
        Assert.Empty(received);
        WaitFor(() => received.Count == 4);
        // The two answers may arrive in either order and are sorted before the comparison. The
        // held messages come after both and keep their own order.
        Assert.Equal(["gems 1", "mails 2"], received[..2].Order());
        Assert.Equal(["gems 10", "mails 20"], received[2..]);

        // The third request is never answered. Messages wait for it for five seconds at most.
        MixDPUtils.GetInstance().BaseRequest(Messages.Gems);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 11));
        // 4.9 seconds are just short of the limit, and the next 0.2 seconds pass it.
        Run(4.9);
        Assert.Equal(4, received.Count);
        Run(0.2);
        Assert.Equal("gems 11", received[^1]);
    }

    [Fact]
    public void Answer_overtaken_by_messages_is_requested_again_and_awaited()
    {
        using var web = Serve();
        var received = new List<long>();
        Incoming.On(Messages.Gems, data => received.Add(data.Value));
        MixDPUtils.GetInstance().BaseRequest(Messages.Gems);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 10));
        // The request gets no answer, so message 10 is released when the wait has run out.
        WaitFor(() => received.Count > 0);
        // This answer comes after the newer message 10, so its value 1 must be dropped. The client
        // asks again, which is the second request awaited below.
        web.Answer(ReplyWith(Messages.Gems, 1));
        WaitFor(() => web.Requests.Count == 2);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 12));
        // Twice the usual limit of five seconds: message 12 still waits for the repeated request,
        // so that 11 comes before it.
        Run(10);
        web.Answer(ReplyWith(Messages.Gems, 11));
        WaitFor(() => received.Count == 3);
        Assert.Equal([10, 11, 12], received);
    }

    [Fact]
    public void Answers_to_requests_of_the_previous_role_are_dropped()
    {
        using var web = Serve();
        // The inventory is fetched before the role leaves, so the test can check later that the
        // old role's answer didn't fill it.
        var (items, gems) = (RoleInventoryManager.GetInstance().GetRoleInventoryItemData(), 0L);
        Incoming.On(Messages.Gems, data => gems = data.Value);
        MixDPUtils.GetInstance().BaseRequest(Messages.WholeRole);
        // Waiting for each request fixes their order at the server, so the answers below go to the
        // intended requests.
        WaitFor(() => web.Requests.Count == 1);
        // The callback belongs to the role that leaves, so any call of it fails the test.
        MixDPUtils.GetInstance().BaseRequest(new IntArrayData(), Messages.BoxBattle, static status => Assert.Fail($"{status}"), startsFight: true);
        WaitFor(() => web.Requests.Count == 2);
        RoleInGame.GetInstance().Leave();
        // After leaving, the two open requests must no longer hold messages back. This one is
        // handled within a frame instead of after five seconds.
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 10));
        Frame(0.02);
        Assert.Equal(10, gems);

        MixDPUtils.GetInstance().BaseRequest(Messages.Gems);
        // The first two answers are for the previous role, one a success and one a failure. Only
        // the third is for a request made after leaving.
        web.Answer(ReplyWith(Messages.WholeRole, new RoleData { InventoryItemData = new() { ItemData = { new ItemData() } } }));
        web.Answer(Reply(500));
        web.Answer(ReplyWith(Messages.Gems, 11));
        WaitFor(() => gems == 11);
        Run(0.2);
        Assert.False(items.IsKnown);
        // Dropped answers must not be requested again either, so the count stays at the three
        // requests made here.
        Assert.Equal(3, web.Requests.Count);
    }

    /// <summary>The player may have chosen the next role before the role list has arrived.</summary>
    [Fact]
    public void Messages_for_the_previous_role_are_handled_before_the_next_one_enters()
    {
        using var web = Serve(Reply(200, ByteSwap.Of(new RoleList { RoleSlot = 4 })));
        var (steps, account) = (new List<string>(), AccountManager.GetInstance());
        Incoming.On(Messages.Gems, _ => steps.Add("message"));
        account.ReloadRoleList();
        // The message arrives before the entry is registered, and must therefore be handled first
        // even though the role list is still loading.
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 10));
        account.WhenLoaded(() => steps.Add("entry"));
        WaitFor(() => steps.Count == 2);
        Assert.Equal(["message", "entry"], steps);
    }

    /// <summary>When the answer arrives, another hero is playing or the hero is in a fight.</summary>
    [Theory]
    [InlineData(6, false, true)]
    [InlineData(5, true, false)]
    public void Late_rename_answer_does_not_take_the_player_out_of_the_game(long role, bool isFighting, bool staysOpen)
    {
        // The prepared reply serves the dialog's question about the waiting time. The rename
        // itself stays open until Answer is called.
        using var web = Serve(ReplyWith(Messages.RenameWait, 0));
        var goneBack = false;
        RoleInGame.GetInstance().WentBack += () => goneBack = true;
        Sync.SetRoleId(5);
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { Gem = 6000 };
        Open<ChangeNameDialog>();
        WaitFor(() => Scene.Shown<Button>().All(static button => button.Interactable));
        Scene.Shown<TextField>().Single().Text = "灯芯";
        Scene.Click("确定");
        // The situation changes between the request and its answer: role 6 means that another hero
        // is playing, while role 5 stays and gets into a fight.
        Sync.SetRoleId(role);
        GameUtil.GetInstance().AddSpecialAction(() => isFighting);
        web.Answer(Reply(200));
        WaitFor(() => Scene.Texts().Contains("改名成功"));
        // Neither case may go back to the role selection. The dialog stays open for another hero
        // and closes for the one who was renamed.
        Assert.Equal((false, staysOpen), (goneBack, View<ChangeNameDialog>().IsShown));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Late_answer_to_a_closed_code_dialog_does_not_sign_in(bool reopensDialog)
    {
        using var web = Serve();
        var login = UdpDataManager.GetInstance();
        Open<AuthorizationCodeLoginDialog>();
        Scene.Shown<TextField>().Single().Text = "12345";
        Scene.Click("登录");
        WaitFor(() => web.Requests.Count == 1);
        View<AuthorizationCodeLoginDialog>().Hide();
        // A reopened dialog is a new attempt, so it must not take over the answer to the request
        // of the closed one.
        if (reopensDialog)
            Open<AuthorizationCodeLoginDialog>();
        // The answer would be a valid sign-in, so only the closed dialog can be the reason that it
        // isn't used.
        web.Answer(Reply(200, TextDisguise.Encode("""{"code":200,"data":"{\"accountId\":7,\"pass\":9}"}""")));
        // The test goes on only when the answer has been received. Checking earlier would pass
        // just because it was still on its way.
        WaitFor(() => !HttpNetWorkModule.GetInstance().IsWaiting);
        Run(0.2);
        Assert.Null(login.GetData(Messages.SignIn));
    }

    [Fact]
    public void Leaving_during_the_search_for_a_match_enables_the_button_again()
    {
        using var web = Serve();
        Open<ArenaTeamDialog>();
        Assert.True(RefreshedMatchButton().Interactable);
        RefreshedMatchButton().Click();
        Assert.False(RefreshedMatchButton().Interactable);
        // The search gets no answer here, so the button can be enabled again only by leaving.
        RoleInGame.GetInstance().Leave();
        Assert.True(RefreshedMatchButton().Interactable);
    }

    /// <summary>The boxes stay visible until the answer has arrived, and each robbery has a cost.</summary>
    [Fact]
    public void Second_tap_does_not_rob_a_box_twice_but_a_refusal_allows_another_try()
    {
        using var web = Serve();
        Assert.True(TryRob());
        Assert.False(TryRob());
        // The refusal ends the pending robbery, after which the same box can be chosen again.
        web.Answer(Reply(400, "3"));
        WaitFor(() => !HttpNetWorkModule.GetInstance().IsWaiting);
        Run(1);
        Assert.True(TryRob());

        // Returns true if the tap was accepted, which is visible from the dialog closing. An
        // ignored tap leaves it open.
        bool TryRob()
        {
            View<MapBoxRobberySelectDialog>().Show(new MapCompleteBoxValue { BoxId = 7 });
            Scene.Click("5%");
            return !View<MapBoxRobberySelectDialog>().IsShown;
        }
    }

    /// <summary>The answer can take long, because opponents have to be found. A repeated request would start a second fight.</summary>
    [Fact]
    public void Late_match_answer_starts_the_fight_and_is_requested_only_once()
    {
        // The one prepared reply is for the request that the dialog sends when it opens. The match
        // request stays unanswered for now.
        using var web = Serve(Reply(200));
        var versions = new List<long>();
        Incoming.On(Messages.TeamArenaBattle, battle => versions.Add(battle.Version));
        Open<ArenaTeamDialog>();
        var match = RefreshedMatchButton();
        WaitFor(() => web.Requests.Count == 1);
        match.Click();
        WaitFor(() => web.Requests.Count == 2);
        // This message is released when the wait is over and so overtakes the answer. For ordinary
        // requests that leads to a repetition, which must not happen here.
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems, 10));
        Run(6);
        web.Answer(ReplyWith(Messages.TeamArenaBattle, new TeamArenaBattleInfo { Version = 7 }));
        WaitFor(() => versions.Count > 0);
        // One request came from opening the dialog and one from the match. A third would be the
        // repetition.
        Assert.Equal(2, web.Requests.Count);
    }

    /// <summary>A second request would be refused because the name is taken, or create another hero.</summary>
    [Fact]
    public void Creating_a_hero_sends_one_request()
    {
        using var web = Serve();
        Open<RoleCreatePanel>();
        Scene.Shown<TextField>().Single().Text = "小灯";
        Scene.Click("创建");
        // No frame runs between the clicks, so the second must be stopped before any answer or
        // redraw.
        Scene.Click("创建");
        WaitFor(() => web.Requests.Count > 0);
        // Gives a second request time to arrive, since the wait above ends with the first.
        Run(0.2);
        Assert.Single(web.Requests);
    }

    [Fact]
    public void HTTP_request_fails_after_30_seconds_without_an_answer()
    {
        using var web = Serve();
        var results = new List<int>();
        Sync.ApiHttp2Udp(Messages.JoinGame, results.Add);
        WaitFor(() => !web.Requests.IsEmpty);
        Run(15);
        Assert.Empty(results);
        // Together with the 15 seconds above, this is 30.1 seconds and just past the limit. The
        // callback then gets 0, the code for a missing reply.
        Run(15.1);
        WaitFor(() => results.Count > 0);
        Assert.Equal([0], results);
    }

    [Fact]
    public void Replies_reach_the_callback_first_then_the_listeners_if_the_request_has_no_payload()
    {
        var order = new List<string>();
        Incoming.On(Messages.Gems, gems => order.Add($"game {gems.Value}"));
        Incoming.On(Messages.BlackStatus, _ => order.Add("game"));
        // Records what the callback gets. A missing reply leaves the end of the entry empty, as in
        // "caller True ".
        void AddCall(bool ok, Int64Data? reply) => order.Add($"caller {ok} {reply?.Value}");

        // The five replies belong to the five calls below in the same order.
        using var web = Serve(Reply(200, GemsBody), Reply(200), Reply(200, BlackStatusBody), Reply(200), Reply(409));
        Send(() => MixDPUtils.GetInstance().BaseRequest(Messages.Gems, AddCall));
        Send(() => MixDPUtils.GetInstance().BaseRequest(Messages.Gems, AddCall));
        Send(() => MixDPUtils.GetInstance().BaseRequest(new Int64Data(), Messages.BlackStatus, AddCall));
        Send(() => MixDPUtils.GetInstance().BaseRequest(new Int64Data(), Messages.BlackStatus, AddCall));
        Send(() => MixDPUtils.GetInstance().BaseRequest(new Int64Data(), Messages.BlackStatus, AddCall));
        // Without a payload, the callback comes first and then the listener, and an empty reply
        // counts as a failure. With a payload, the listener isn't called, an empty reply is a
        // success, and status 409 is a failure.
        Assert.Equal(["caller True 5", "game 5", "caller False ", "caller True 6", "caller True ", "caller False "], order);

        void Send(Action request)
        {
            // Waits for a new entry and then runs one more frame, so a listener that is called
            // after the callback is recorded before the next request starts.
            var before = order.Count;
            request();
            WaitFor(() => order.Count > before);
            Frame(0.02);
        }
    }

    [Fact]
    public void Role_list_request_can_be_retried_until_it_succeeds()
    {
        // These numbers return in the request headers below: 7 as the account, 9 as the time and 5
        // as the role.
        Sync.SetResponseLoginData(new ResponseLoginData { AccountId = 7, Pass = 9 });
        Sync.SetRoleId(5);
        // The first reply fails and brings up the question whether to retry. The second answers
        // the repeated request.
        using var web = Serve(Reply(404), Reply(200, ByteSwap.Of(new RoleList { RoleSlot = 3 })));
        RoleList? roles = null;
        Sync.RequestRoleGetList(list => roles = list);
        WaitFor(() => Scene.Texts().Contains("网络不佳,是否重新尝试?"));
        Scene.Click("确定");
        WaitFor(() => roles is not null);
        Assert.Equal(3, roles!.RoleSlot);
        // The retry must carry the same headers as the first attempt, so both requests are
        // checked.
        Assert.All(web.Requests, request => Assert.StartsWith(
            "GET //OnRequestRoleList HTTP/1.1\r\nHost: 127.0.0.1:" + web.Port + "\r\nAccountId: 7\r\nPlatform: 0\r\nVersionCode: 1\r\nTime: 9\r\nRoleId: 5\r\nLang: 1\r\n",
            request));
        // The pass must not be logged. The port is removed first because its digits may contain a
        // 9.
        Assert.DoesNotContain("9", string.Join("", Log).Replace($"{web.Port}", ""));
    }

    /// <summary>
    /// The data field is itself JSON inside a string, so it can be broken although the outer answer
    /// is valid. A text sent with code 501 is shown as it is, and without one the player sees the
    /// general failure.
    /// </summary>
    [Theory]
    [InlineData("""{"code":200,"data":"{\"accountId\":7,\"pass\":987654}"}""", "")]
    [InlineData("""{"code":200,"data":"oops"}""", "登录失败")]
    [InlineData("""{"code":200,"data":"{}"}""", "登录失败")]
    [InlineData("""{"code":501}""", "登录失败")]
    [InlineData("""{"code":401,"data":""}""", "账号数据异常")]
    [InlineData("""{"code":501,"data":"来晚了"}""", "来晚了")]
    [InlineData("""{"code":500}""", "登录失败")]
    [InlineData("oops", "登录失败")]
    public void Sign_in_succeeds_or_shows_the_reason_for_its_failure(string answer, string shown)
    {
        var login = UdpDataManager.GetInstance();
        var pass = 0L;
        login.AddListener(Messages.SignIn, () => pass = login.GetData(Messages.SignIn)!.Pass);
        using var web = Serve(Reply(200, TextDisguise.Encode(answer)));
        Sync.AppleLogin("identity", "secret+code=");
        WaitFor(() => pass != 0 || Scene.Texts().Any(text => text == shown));

        Assert.Equal(shown == "" ? 987654 : 0, pass);
        // The form follows the empty line after the headers. It is percent-encoded, so it has to
        // be unescaped before it can be decoded.
        var form = Uri.UnescapeDataString(web.Requests.Single().Split("\r\n\r\ndata=")[1]);
        // The plus sign of the token appears as an escape sequence because the JSON writer encodes
        // it that way.
        Assert.Equal("""{"platform":3,"accessToken":"secret\u002Bcode=","macKey":"identity","versionCode":1}""", TextDisguise.Decode(form));
        Assert.DoesNotContain(Log, line => line.Contains("secret") || line.Contains("identity") || line.Contains("987654"));
    }

    /// <summary>
    /// The fixed result pins the format, since a round trip alone would also pass with any other
    /// reversible encoding.
    /// </summary>
    [Theory]
    [InlineData("abc", "YYYWJj")]
    [InlineData("", "")]
    public void Texts_are_disguised_and_restored(string text, string disguised)
    {
        Assert.Equal(disguised, TextDisguise.Encode(text));
        Assert.Equal(text, TextDisguise.Decode(disguised));
    }

    /// <summary>
    /// Sends the arena data again before looking for the button, so the returned state is the one
    /// after a refresh. Single fails if the button is missing or shown twice.
    /// </summary>
    static Button RefreshedMatchButton()
    {
        Receive(Messages.TeamArena, new TeamArenaInfo { ChallengeStaus = 1, TeamArenaPartyInfo = new() });
        return View<ArenaTeamDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("开始匹配"));
    }

    /// <summary>
    /// Builds the same kind of reply as the prepared bodies above, for any message and payload:
    /// wrapped, swapped and sent with status 200.
    /// </summary>
    static byte[] ReplyWith<T>(IServerMessage<T> message, T payload) where T : Google.Protobuf.IMessage<T> =>
        Reply(200, ByteSwap.Of(CommonData.Of(message, payload)));

    /// <summary>
    /// Without arguments, the requests stay open until the test answers them. The caller owns the
    /// server and has to dispose it.
    /// </summary>
    static TestHttpServer Serve(params byte[][] replies)
    {
        var web = new TestHttpServer(replies);
        GameManager.GetInstance().http_port = web.Port;
        return web;
    }
}
