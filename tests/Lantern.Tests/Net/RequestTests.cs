/*
 * Tests how requests become envelopes, when they are repeated and when a silent connection is
 * closed, against a TestServer on a loopback socket. A test sends through Sync or Resends, lets
 * the client go on with Run or WaitFor, and reads the result with server.Receive. Answers are
 * mostly handed to Incoming.OnServerMsg directly, so they don't pass through the socket.
 * Connecting takes time, so a test first waits for Tcp.IsUp or repeats a request until the server
 * has received something.
 */
using Google.Protobuf;
using Lantern.Engine.Device;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.Net;

public class RequestTests : NetTest
{
    static RDPUtils Resends => RDPUtils.GetInstance();

    [Fact]
    public void Envelopes_contain_the_account_the_role_and_the_device()
    {
        using var server = Connect(new TestServer());
        // The stored role id isn't a number. The first envelope below must then carry no role at
        // all instead of failing.
        App.Preferences.SetString("_currentRoleId", "damaged");
        Sync.BaseRequest(Messages.Gems);
        Assert.False(server.HasReceived);
        WaitFor(() =>
        {
            // Sent again on each poll, so more than one of these envelopes may reach the server.
            // Next skips the surplus.
            Sync.BaseRequest(Messages.Gems);
            return server.HasReceived;
        });
        Assert.Equal(new CommonData { DataType = Messages.Gems.Code, VersionCode = 1, Lang = 1 }, server.Receive());

        Device.Platform = Platform.Windows;
        LanguageManager.GetInstance().SetLanguageType(LanguageType.IT);
        GameManager.GetInstance().versionCode = 30;
        Sync.SetResponseLoginData(new ResponseLoginData { AccountId = 7, Pass = 9 });
        Sync.SetRoleId(5);
        // A role id of -5 doesn't replace the current role: the envelope is expected with role 5.
        // The 6 of the next request does replace it, for that envelope only.
        Sync.BaseRequest(Messages.RolePin, -5);
        Sync.BaseRequest(Messages.RoleDeletion, 6);
        var payload = new Int32Data { Value = 4 };
        Sync.BaseRequestWithMark(payload, Messages.DungeonDetail, 1);

        // The settings made above arrive as numbers: Platform.Windows as 3 and LanguageType.IT as
        // 8.
        var expected = new CommonData { DataType = Messages.RolePin.Code, AccountId = 7, Pass = 9, Platform = 3, VersionCode = 30, RoleId = 5, Lang = 8 };
        Assert.Equal(expected, Next());
        // The copy constructor clones the message, so the changes made here don't reach the
        // expected envelopes of the later lines.
        Assert.Equal(new CommonData(expected) { DataType = Messages.RoleDeletion.Code, RoleId = 6 }, Next());
        Assert.Equal(new CommonData(expected) { DataType = Messages.DungeonDetail.Code, Data = payload.ToByteString() }, Next());
        RegularRequests.GetInstance();
        GameManager.GetInstance().StartHeartBeat();
        Run(5.1);
        Assert.Equal(new CommonData(expected) { DataType = Messages.HeartBeat.Code, Data = new Int32Array2Data { Values = { 8 } }.ToByteString() }, Next());
        // The role and the account were also written to the preferences, and role 5 has replaced
        // the damaged value.
        Assert.Equal("5 7", $"{App.Preferences.GetString("_currentRoleId")} {App.Preferences.GetString("_currentAccountId")}");

        CommonData Next()
        {
            // An envelope that never comes ends the loop with an exception, because the server's
            // socket has a receive timeout.
            while (true)
                if (server.Receive() is var envelope && envelope.DataType != Messages.Gems.Code)
                    return envelope;
        }
    }

    [Fact]
    public void Marks_of_a_request_are_returned_once_and_then_removed()
    {
        var seen = new List<int>();
        // The second 2 is a duplicate. It is reported once, at the place where it was first added.
        foreach (var mark in (int[])[2, 1, 2])
            Sync.AddMark(Messages.Dungeons, mark);
        Sync.CheckMark(Messages.Dungeons, seen.Add);
        Sync.CheckMark(Messages.Dungeons, seen.Add);
        // Without a callback the check must simply do nothing. The 0 in the expected list stands
        // for a check that found no mark left.
        Sync.CheckMark(Messages.DungeonDetail, null);
        Assert.Equal([2, 1, 0], seen);
    }

    [Fact]
    public void Requests_are_repeated_until_the_tries_are_used_up()
    {
        var events = new List<string>();
        Resends.AddRetryListener(Messages.Mailbox, left => events.Add($"{left} left"));
        Resends.AddFailListener(Messages.Mailbox, () => events.Add("failed"));
        using var server = Connect(new TestServer());
        WaitFor(() =>
        {
            // The reply, here Mailbox, identifies a repeated request. Each poll therefore replaces
            // the request of the poll before instead of starting another series.
            Resends.AutoReSend(new Int32Data { Value = 1 }, Messages.Friends, Messages.Mailbox, 9);
            return server.HasReceived;
        });
        // A newer request for the same reply replaces the older one.
        Resends.AutoReSend(new Int32Data { Value = 2 }, Messages.Friends, Messages.Mailbox, 3);
        // The first repetition isn't due yet after 4.9 seconds, so no listener may have been
        // called.
        Run(4.9);
        Assert.Empty(events);
        Run(30);
        Assert.Equal(["2 left", "1 left", "failed"], events);

        // Marks the end of the series: the loop below stops at the first envelope that isn't a
        // Friends request.
        Sync.BaseRequest(Messages.Gems);
        var targets = new List<int>();
        while (server.Receive() is var envelope && envelope.DataType == Messages.Friends.Code)
            targets.Add(Int32Data.Parser.ParseFrom(envelope.Data).Value);
        // Three tries make four envelopes, the first one and three repetitions. SkipWhile drops
        // only the leading 1s, whose number depends on how long connecting took, so a 1 that came
        // after a 2 would still fail the test.
        Assert.Equal([2, 2, 2, 2], targets.SkipWhile(target => target == 1));
    }

    [Fact]
    public void Only_unanswered_questions_are_sent_again_on_the_next_connection()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        // This question stays unanswered for 16 seconds on a lasting connection, so it counts as
        // refused and must be missing from the repeated ones.
        Sync.BaseRequest(Messages.GuildDungeon);
        // A question counts as refused if the connection lasts for 15 seconds without an answer.
        Run(16);
        Sync.BaseRequest(Messages.Mailbox);
        Sync.BaseRequest(new Int32Data { Value = 1 }, Messages.Friends);
        // The four Friends requests hold the values 1, 2, 2, 1. Equal ones are merged and the
        // newest position counts, which leaves 2, 1.
        Sync.BaseRequest(new Int32Data { Value = 2 }, Messages.Friends);
        Sync.BaseRequest(new Int32Data { Value = 2 }, Messages.Friends);
        // The newest question has to be repeated last, so that its answer comes last.
        Sync.BaseRequest(new Int32Data { Value = 1 }, Messages.Friends);
        // Gets no answer either, yet isn't expected among the repeated requests.
        Sync.BaseRequest(new Int64Data { Value = 3 }, Messages.MailClaim);
        Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        Run(0.1);
        // Accepts the connection. Without a peer, Disconnect would have nothing to close and the
        // client would stay connected.
        _ = server.Peer;
        server.Disconnect();
        WaitFor(() => !Tcp.isConnected);
        // A minute without a connection must not make the questions count as refused, as only time
        // on a lasting connection does.
        Run(60);
        Tcp.InitSocket();
        WaitFor(() => Tcp.IsUp);
        Run(1);
        Resends.ResendRequests();
        // The heartbeat marks the end of what was sent again, so the loop below needs no timeout
        // to notice that nothing follows.
        RegularRequests.SendHeartbeat();
        var received = new List<string>();
        while (server.Receive() is var envelope && envelope.DataType != Messages.HeartBeat.Code)
            received.Add($"{envelope.DataType} {Int32Data.Parser.ParseFrom(envelope.Data).Value}");
        Assert.Equal(["37000 2", "37000 1"], received);

        // Questions of a role that has left aren't sent again.
        RoleInGame.GetInstance().Leave();
        // The heartbeat has to be the very next envelope, which shows that nothing was repeated
        // before it.
        Resends.ResendRequests();
        RegularRequests.SendHeartbeat();
        Assert.Equal(Messages.HeartBeat.Code, server.Receive().DataType);
    }

    [Fact]
    public void Repeated_fight_result_names_the_role_that_fought_even_if_another_plays()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        Sync.SetRoleId(5);
        // The server closes this connection without reading the report, so the envelope read
        // further down comes from ResendReports.
        Resends.Report(new Int64Array2Data { Values = { 3, 1 } }, Messages.PkResult);
        _ = server.Peer;
        server.Disconnect();
        WaitFor(() => !Tcp.isConnected);
        // Role 6 is current when the report is repeated, but the envelope must still name role 5,
        // which was current at the time of the report.
        Sync.SetRoleId(6);
        Tcp.InitSocket();
        WaitFor(() => Tcp.IsUp);
        Resends.ResendReports();
        var report = server.Receive();
        Assert.Equal((Messages.PkResult.Code, 5), (report.DataType, report.RoleId));
    }

    [Fact]
    public void Connection_is_closed_if_a_usually_answered_question_gets_no_answer()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        GameManager.GetInstance().syncStatus = true;
        // The server may never answer this question, and only send the same message now and then for other reasons.
        for (var polls = 0; polls < 6; polls++)
        {
            Sync.BaseRequest(Messages.Mailbox);
            Run(10);
            // Only polls 0, 2 and 4 are answered. Three answers to six questions are too few for
            // the client to rely on one.
            if (polls % 2 == 0)
                Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        }
        Run(60);
        Assert.True(Tcp.IsUp);
        RequestAndReceiveMailbox();
        Run(60);
        Sync.BaseRequest(Messages.Mailbox);
        Run(10);
        // A message of another kind also shows that the connection works. Without it, the question
        // would be 20 seconds old at the next check and the connection closed.
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(10);
        Assert.True(Tcp.IsUp);

        // Repeating the question doesn't extend the time limit.
        RequestAndReceiveMailbox();
        // The question is asked at 0 and 8 seconds. At 16 seconds the first one is over the limit
        // of 15, while a limit counted from the repetition would last until 23.
        for (var polls = 0; polls < 2; polls++)
        {
            Assert.True(Tcp.IsUp);
            Sync.BaseRequest(Messages.Mailbox);
            Run(8);
        }
        Assert.False(Tcp.IsUp);
        const string Notice = "服务器没有回应,正在重新连接...";
        Run(10);
        Assert.Contains(Notice, Scene.Texts());
        // The server accepts the new connection as well, but stays silent.
        WaitFor(() => Tcp.IsUp);
        Sync.BaseRequest(Messages.Mailbox);
        Run(16);
        // Connecting again isn't enough to remove the notice. Only a message from the server does
        // that, as the next lines show.
        Assert.Equal((false, true), (Tcp.IsUp, Scene.Texts().Contains(Notice)));
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(0.1);
        Assert.DoesNotContain(Notice, Scene.Texts());
    }

    [Fact]
    public void Missing_answer_for_a_role_that_has_left_does_not_close_the_connection()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        RequestAndReceiveMailbox();
        Sync.BaseRequest(Messages.Mailbox);
        RoleInGame.GetInstance().Leave();
        // The question would be 22 seconds old at the final check, beyond the limit, if leaving
        // hadn't dropped it.
        Run(20);
        GameManager.GetInstance().syncStatus = true;
        Sync.BaseRequest(Messages.Mailbox);
        Run(2);
        Assert.True(Tcp.IsUp);
    }

    [Fact]
    public void Messages_held_back_by_an_HTTP_request_still_keep_the_connection_open()
    {
        using var server = Connect(new TestServer());
        // Has no replies prepared, so the account deletion below stays open until the end of the
        // test and messages are held back all the while.
        using var web = new TestHttpServer();
        GameManager.GetInstance().http_port = web.Port;
        WaitFor(() => Tcp.IsUp);
        GameManager.GetInstance().syncStatus = true;
        RequestAndReceiveMailbox();
        Sync.RequestDeleteAccount(null);
        Sync.BaseRequest(Messages.Mailbox);
        Run(10);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(10);
        Assert.True(Tcp.IsUp);
    }

    [Fact]
    public void Reply_stops_the_repetition_of_its_request()
    {
        var events = new List<string>();
        // Throws to show two things: no fail listener runs after a reply, and later a failing
        // listener doesn't keep the ones added after it from running.
        Resends.AddFailListener(Messages.Mailbox, () => throw new ArithmeticException());
        Resends.AddFailListener(Messages.Mailbox, () => events.Add("failed"));
        Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1);
        Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        Run(12);
        Assert.Empty(events);

        // Setting the device clock back doesn't delay the repetition, and a listener can send the request again.
        ExpectsErrors = true;
        Resends.AddFailListener(Messages.Mailbox, () => Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1));
        Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1);
        // If the waiting time were measured with this clock, the failure would come an hour late
        // instead of within the next 7 seconds.
        Time.Now -= TimeSpan.FromHours(1);
        Run(7);
        Assert.Equal(["failed"], events);
        Run(8);
        Assert.Equal(["failed", "failed"], events);
    }

    /// <summary>Requests the mailbox and receives it, often enough for the client to expect an answer from then on.</summary>
    void RequestAndReceiveMailbox()
    {
        // Two answers to two questions are enough for the client to expect one.
        for (var times = 0; times < 2; times++)
        {
            Sync.BaseRequest(Messages.Mailbox);
            Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
            Run(1);
        }
    }
}
