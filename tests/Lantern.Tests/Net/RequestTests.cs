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
    public void Envelopes_say_who_asks()
    {
        using var server = Connect(new TestServer());
        App.Preferences.SetString("_currentRoleId", "damaged");
        Sync.BaseRequest(Messages.Gems);
        Assert.False(server.Hears);
        WaitFor(() =>
        {
            Sync.BaseRequest(Messages.Gems);
            return server.Hears;
        });
        Assert.Equal(new CommonData { DataType = Messages.Gems.Code, VersionCode = 1, Lang = 1 }, server.Receive());

        Device.Platform = Platform.Windows;
        LanguageManager.GetInstance().SetLanguageType(LanguageType.IT);
        GameManager.GetInstance().versionCode = 30;
        Sync.SetResponseLoginData(new ResponseLoginData { AccountId = 7, Pass = 9 });
        Sync.SetRoleId(5);
        Sync.BaseRequest(Messages.RolePin, -5);
        Sync.BaseRequest(Messages.RoleDeletion, 6);
        var payload = new Int32Data { Value = 4 };
        Sync.BaseRequestWithMark(payload, Messages.DungeonDetail, 1);

        var expected = new CommonData { DataType = Messages.RolePin.Code, AccountId = 7, Pass = 9, Platform = 3, VersionCode = 30, RoleId = 5, Lang = 8 };
        Assert.Equal(expected, Next());
        Assert.Equal(new CommonData(expected) { DataType = Messages.RoleDeletion.Code, RoleId = 6 }, Next());
        Assert.Equal(new CommonData(expected) { DataType = Messages.DungeonDetail.Code, Data = payload.ToByteString() }, Next());
        RegularRequests.GetInstance();
        GameManager.GetInstance().StartHeartBeat();
        Run(5.1);
        Assert.Equal(new CommonData(expected) { DataType = Messages.HeartBeat.Code, Data = new Int32Array2Data { Values = { 8 } }.ToByteString() }, Next());
        Assert.Equal("5 7", $"{App.Preferences.GetString("_currentRoleId")} {App.Preferences.GetString("_currentAccountId")}");

        CommonData Next()
        {
            while (true)
                if (server.Receive() is var envelope && envelope.DataType != Messages.Gems.Code)
                    return envelope;
        }
    }

    [Fact]
    public void A_reply_takes_back_why_it_was_asked_for()
    {
        var seen = new List<int>();
        foreach (var mark in (int[])[2, 1, 2])
            Sync.AddMark(Messages.Dungeons, mark);
        Sync.CheckMark(Messages.Dungeons, seen.Add);
        Sync.CheckMark(Messages.Dungeons, seen.Add);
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
            Resends.AutoReSend(new Int32Data { Value = 1 }, Messages.Friends, Messages.Mailbox, 9);
            return server.Hears;
        });
        // The player has changed his mind: only the newest target counts.
        Resends.AutoReSend(new Int32Data { Value = 2 }, Messages.Friends, Messages.Mailbox, 3);
        Run(4.9);
        Assert.Empty(events);
        Run(30);
        Assert.Equal(["2 left", "1 left", "failed"], events);

        Sync.BaseRequest(Messages.Gems);
        var targets = new List<int>();
        while (server.Receive() is var envelope && envelope.DataType == Messages.Friends.Code)
            targets.Add(Int32Data.Parser.ParseFrom(envelope.Data).Value);
        Assert.Equal([2, 2, 2, 2], targets.SkipWhile(target => target == 1));
    }

    [Fact]
    public void Only_a_question_without_an_answer_is_asked_again_on_the_next_connection()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        Sync.BaseRequest(Messages.GuildDungeon);
        // Refused, as the connection holds.
        Run(16);
        Sync.BaseRequest(Messages.Mailbox);
        Sync.BaseRequest(new Int32Data { Value = 1 }, Messages.Friends);
        Sync.BaseRequest(new Int32Data { Value = 2 }, Messages.Friends);
        Sync.BaseRequest(new Int32Data { Value = 2 }, Messages.Friends);
        // What is wanted last has to be answered last.
        Sync.BaseRequest(new Int32Data { Value = 1 }, Messages.Friends);
        Sync.BaseRequest(new Int64Data { Value = 3 }, Messages.MailClaim);
        Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        Run(0.1);
        _ = server.Peer;
        server.HangUp();
        WaitFor(() => !Tcp.isConnected);
        Run(60);
        Tcp.InitSocket();
        WaitFor(() => Tcp.IsUp);
        Run(1);
        Resends.AskAgain();
        RegularRequests.Beat();
        var heard = new List<string>();
        while (server.Receive() is var envelope && envelope.DataType != Messages.HeartBeat.Code)
            heard.Add($"{envelope.DataType} {Int32Data.Parser.ParseFrom(envelope.Data).Value}");
        Assert.Equal(["37000 2", "37000 1"], heard);

        // Nobody answers for who has left.
        RoleInGame.GetInstance().Leave();
        Resends.AskAgain();
        RegularRequests.Beat();
        Assert.Equal(Messages.HeartBeat.Code, server.Receive().DataType);
    }

    [Fact]
    public void The_end_of_a_fight_is_told_for_the_role_that_fought_it_whoever_plays_by_then()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        Sync.SetRoleId(5);
        Resends.Report(new Int64Array2Data { Values = { 3, 1 } }, Messages.PkResult);
        _ = server.Peer;
        server.HangUp();
        WaitFor(() => !Tcp.isConnected);
        Sync.SetRoleId(6);
        Tcp.InitSocket();
        WaitFor(() => Tcp.IsUp);
        Resends.ReportAgain();
        var told = server.Receive();
        Assert.Equal((Messages.PkResult.Code, 5), (told.DataType, told.RoleId));
    }

    [Fact]
    public void A_server_that_says_nothing_at_all_after_a_question_is_left()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        GameManager.GetInstance().syncStatus = true;
        // Maybe it never answers that, and says it by itself now and then.
        for (var polls = 0; polls < 6; polls++)
        {
            Sync.BaseRequest(Messages.Mailbox);
            Run(10);
            if (polls % 2 == 0)
                Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        }
        Run(60);
        Assert.True(Tcp.IsUp);
        AnswerMailbox();
        Run(60);
        Sync.BaseRequest(Messages.Mailbox);
        Run(10);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(10);
        Assert.True(Tcp.IsUp);

        // However often it is asked.
        AnswerMailbox();
        for (var polls = 0; polls < 2; polls++)
        {
            Assert.True(Tcp.IsUp);
            Sync.BaseRequest(Messages.Mailbox);
            Run(8);
        }
        Assert.False(Tcp.IsUp);
        const string Told = "服务器没有回应,正在重新连接...";
        Run(10);
        Assert.Contains(Told, Scene.Texts());
        // It takes the new line, too, and says nothing there.
        WaitFor(() => Tcp.IsUp);
        Sync.BaseRequest(Messages.Mailbox);
        Run(16);
        Assert.Equal((false, true), (Tcp.IsUp, Scene.Texts().Contains(Told)));
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(0.1);
        Assert.DoesNotContain(Told, Scene.Texts());
    }

    [Fact]
    public void No_server_is_left_for_an_answer_that_only_the_last_role_waited_for()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        AnswerMailbox();
        Sync.BaseRequest(Messages.Mailbox);
        RoleInGame.GetInstance().Leave();
        Run(20);
        GameManager.GetInstance().syncStatus = true;
        Sync.BaseRequest(Messages.Mailbox);
        Run(2);
        Assert.True(Tcp.IsUp);
    }

    [Fact]
    public void A_server_that_speaks_is_heard_though_all_has_to_wait_for_an_answer_over_HTTP()
    {
        using var server = Connect(new TestServer());
        using var web = new TestWeb();
        GameManager.GetInstance().http_port = web.Port;
        WaitFor(() => Tcp.IsUp);
        GameManager.GetInstance().syncStatus = true;
        AnswerMailbox();
        Sync.RequestDeleteAccount(null);
        Sync.BaseRequest(Messages.Mailbox);
        Run(10);
        Incoming.OnServerMsg(CommonData.Of(Messages.Gems.Code));
        Run(10);
        Assert.True(Tcp.IsUp);
    }

    [Fact]
    public void A_reply_ends_the_repeating()
    {
        var events = new List<string>();
        Resends.AddFailListener(Messages.Mailbox, () => throw new ArithmeticException());
        Resends.AddFailListener(Messages.Mailbox, () => events.Add("failed"));
        Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1);
        Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
        Run(12);
        Assert.Empty(events);

        // A device clock that was set back doesn't hold it up, and a listener may ask again.
        ExpectsErrors = true;
        Resends.AddFailListener(Messages.Mailbox, () => Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1));
        Resends.AutoReSend(Messages.NewMails, Messages.Mailbox, 1);
        Time.Now -= TimeSpan.FromHours(1);
        Run(7);
        Assert.Equal(["failed"], events);
        Run(8);
        Assert.Equal(["failed", "failed"], events);
    }

    /// <summary>Often enough to be relied on.</summary>
    void AnswerMailbox()
    {
        for (var times = 0; times < 2; times++)
        {
            Sync.BaseRequest(Messages.Mailbox);
            Incoming.OnServerMsg(CommonData.Of(Messages.Mailbox.Code));
            Run(1);
        }
    }
}
