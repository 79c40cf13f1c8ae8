/*
 * Drives the server as clients do, through sign-in, roles, entering the world, damaged input and
 * connections. Player holds a client's account, pass and role id, which later requests use, so
 * tests sign in first and then create or choose a role. Some calls return a status, while messages
 * sent with SendTcp are answered on the connection and read in order of arrival. RestartServer and
 * the adjustable Time show what is saved and when waits or sign-ins end.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class GameServerTests : ServerTest
{
    /// <summary>
    /// A code that the server doesn't know, for checking that such a message is refused without
    /// harm to later ones.
    /// </summary>
    static readonly Message UnknownMessage = new(99999);

    [Fact]
    public async Task A_new_player_can_create_a_hero_and_enter_the_world()
    {
        using var player = await new Player(Server).SignIn();
        var list = await player.FetchRoles();
        Assert.Empty(list.Roles);
        Assert.True(list.RoleSlot > 0);

        await player.Create("小灯");
        player.SendTcp(Messages.Skins, new Int32Data { Value = 14 });
        Assert.Equal([14], player.ReceiveFirst(Messages.Skins).Values);
        player.SendTcp(Messages.Gems);
        // Kept for comparison with the whole role further down, since both messages must report
        // the same balance.
        var gems = player.ReceiveFirst(Messages.Gems).Value;
        Assert.True(gems > 0);

        var world = await player.Fetch(Messages.JoinGame);
        var member = Assert.Single(world.TeamData.TeamMemberValues);
        Assert.Equal(("小灯", 14, player.RoleId), (member.StateData.Name, member.StateData.JobId, world.TeamData.LeaderId));
        Assert.Equal((56, 56), (world.MapData.MapIndex, member.StateData.MapIndex));
        Assert.Empty(world.MapData.MobDamages);
        Assert.NotEmpty(player.ReceiveFirst(Messages.OtherPlayers).OtherPlayerValues);

        var data = DataTemplate.Shipped;
        var role = await player.Fetch(Messages.WholeRole);
        Assert.Equal(gems, role.RoleInventoryData.Gem);
        // Gathers names and amounts from the worn equipment and three inventories, counting a worn
        // piece as 1. Together they must be exactly what the job's template hands out at the
        // start, wherever the server has put them.
        var things = role.RoleEquipmentData.EquipmentValue.Select(worn => (data.equipmentTemplates[worn.EquipmentData.ItemIndex]!.name, 1))
            .Concat(role.InventoryItemData.ItemData.Concat(role.InventorySuppliesData.ItemData).Concat(role.InventorySpecialData.ItemData)
                .Select(item => (data.itemTemplates[item.ItemIndex]!.name, item.ItemParam)));
        Assert.Equal(data.jobTemplates[14]!.initialProps.Select(start => (start.key.name, start.value.Value)).Order(), things.Order());
        Assert.Empty((await player.Fetch(Messages.Bags)).BagValue);
        Assert.Empty((await player.Fetch(Messages.StorageBox)).RoleStorageItemValues);

        // Sends several messages before reading, so the assertions below also check that the
        // answers come in the order of the requests.
        player.SendTcp(Messages.DailyBonusCount);
        player.SendTcp(Messages.RoleSkills);
        player.SendTcp(Messages.NewMails);
        player.SendTcp(Messages.MapBoxDisplay);
        player.SendTcp(Messages.TeamVersion, new Int64Data { Value = world.TeamData.Version });
        player.SendTcp(Messages.TeamVersion, new Int64Data());
        Assert.Equal(1, player.ReceiveFirst(Messages.DailyBonusCount).Value);
        Assert.Equal(member.SkillData, player.ReceiveFirst(Messages.RoleSkills));
        Assert.Equal(0, player.ReceiveFirst(Messages.NewMails).Value);
        Assert.Equal(56, player.ReceiveFirst(Messages.MapBoxDisplay).MapIndex);
        Assert.Equal(world.TeamData, player.ReceiveFirst(Messages.Team));
    }

    [Fact]
    public async Task Roles_and_their_data_survive_a_restart()
    {
        using var oldClient = await new Player(Server).SignIn();
        await oldClient.Create("阿月", 5);
        await oldClient.Create("小灯");
        // Pins the role created last, since Create has made it the client's current one.
        Assert.Equal((200, ""), await oldClient.Request(Messages.RolePin));
        var roles = await oldClient.FetchRoles();
        var world = await oldClient.Fetch(Messages.JoinGame);
        var role = await oldClient.Fetch(Messages.WholeRole);
        Assert.Equal([false, true], roles.Roles.Select(entry => entry.StateData.PinToTopTime > 0));

        await RestartServer();

        using var newClient = await new Player(Server).SignIn();
        // Signing in leads back to the same account but doesn't choose a role, so the old one is
        // set by hand.
        newClient.RoleId = oldClient.RoleId;
        Assert.Equal(roles, await newClient.FetchRoles());
        Assert.Equal(world, await newClient.Fetch(Messages.JoinGame));
        Assert.Equal(role, await newClient.Fetch(Messages.WholeRole));
        // Pinning a pinned role releases it. That this works after the restart shows that the pin
        // was saved.
        Assert.Equal((200, ""), await newClient.Request(Messages.RolePin));
        Assert.All((await newClient.FetchRoles()).Roles, entry => Assert.Equal(0, entry.StateData.PinToTopTime));
    }

    [Fact]
    public async Task Creating_a_role_fails_for_invalid_or_taken_names_and_full_slots()
    {
        using var player = await new Player(Server).SignIn();
        await player.Create("小灯");
        // The second value gives the reason: 1 for a name that is too short, 2 for one that isn't
        // allowed, including this one of nine characters, 3 for a taken name and 4 when no slot is
        // free.
        Assert.Equal((400, "1"), await Create("灯"));
        Assert.Equal((400, "2"), await Create("小 灯"));
        Assert.Equal((400, "2"), await Create("小灯小灯小灯小灯小"));
        // With one of these characters added, the name would look just like the taken one and yet
        // differ from it.
        foreach (var invisible in "\u200B\u3164\uFE0F\u00AD\u2800")
            Assert.Equal((400, "2"), await Create($"小灯{invisible}"));
        Assert.Equal((400, "2"), await Create("我是管理员"));
        Assert.Equal((400, "3"), await Create("小灯"));
        // One role exists already, so the loop stops at 2. With four slots it creates three more
        // roles, and the next attempt finds them full.
        for (var slot = (await player.FetchRoles()).RoleSlot; slot > 1; slot--)
            await player.Create($"小灯{slot}");
        Assert.Equal((400, "4"), await Create("阿月"));

        Task<(int, string)> Create(string name) => player.Request(Messages.RoleCreation, new RoleStateData { Name = name, JobId = 14 });
    }

    [Fact]
    public async Task Only_one_role_can_be_deleted_in_two_hours()
    {
        using var player = await new Player(Server).SignIn();
        var first = (await player.Create("小灯")).RoleId;
        await player.Create("阿月");
        Assert.Equal((200, ""), await player.Request(Messages.RoleDeletion));
        Assert.Equal(404, (await player.Request(Messages.JoinGame)).Status);

        // Create made the second role current, so the first has to be chosen again before it can
        // be deleted.
        player.RoleId = first;
        // The refusal must leave the role in place, as the next assertion checks.
        Assert.Equal(402, (await player.Request(Messages.RoleDeletion)).Status);
        Assert.Equal(first, Assert.Single((await player.FetchRoles()).Roles).StateData.Id);
        Time.Advance(TimeSpan.FromHours(2));
        // Another device is in the game with this role.
        using var other = await new Player(Server).SignIn();
        other.RoleId = first;
        await other.Enter();
        Assert.Equal(200, (await player.Request(Messages.RoleDeletion)).Status);
        // Deleting a role that is being played elsewhere also ends that other connection.
        other.ReceiveNext(Messages.Disconnected);
        Assert.Empty((await player.FetchRoles()).Roles);
    }

    [Fact]
    public async Task A_sign_in_survives_a_restart_and_ends_after_too_many_newer_ones()
    {
        using var oldClient = await new Player(Server).SignIn();
        await oldClient.Create("小灯");
        await RestartServer();

        // Reuses the first sign-in's account and pass without signing in again, which would count
        // as a newer one.
        using var player = new Player(Server) { AccountId = oldClient.AccountId, Pass = oldClient.Pass, RoleId = oldClient.RoleId };
        using var other = new Player(Server);
        // Seven more sign-ins make eight together with the first, which is still accepted. The
        // ninth, further down, pushes it out.
        for (var device = 2; device <= 8; device++)
            await other.SignIn();
        Assert.Equal(200, (await player.Request(Messages.JoinGame)).Status);
        await other.SignIn();
        Assert.Equal(401, (await player.Request(Messages.JoinGame)).Status);
        Assert.Equal(HttpStatusCode.Unauthorized, (await player.Get<RoleList>("OnRequestRoleList")).Status);
        Assert.Equal(HttpStatusCode.Unauthorized, (await player.Get<Int32Data>("ApiAccountDelete")).Status);
        // An ended sign-in is refused on the connection as well, there by a message instead of a
        // status.
        player.SendTcp(Messages.RoleSkills);
        Assert.Equal(Messages.Disconnected.Code, player.ReceiveFirst().DataType);
        Assert.Single((await other.FetchRoles()).Roles);
    }

    [Fact]
    public async Task Other_sign_ins_dont_sign_out_a_player_who_is_in_the_game()
    {
        using var player = await new Player(Server).SignIn();
        await (await player.Create("小灯")).Enter();
        using var other = new Player(Server);
        // Makes twenty sign-ins in total, far more than the eight after which an idle one ends.
        // Having entered the game is what keeps this player signed in.
        for (var device = 2; device <= 20; device++)
            await other.SignIn();
        Assert.Equal(200, (await player.Request(Messages.WholeRole)).Status);
        Assert.Single((await other.FetchRoles()).Roles);
    }

    [Fact]
    public async Task An_authorization_code_signs_in_another_device_until_it_expires()
    {
        using var player = await new Player(Server).SignIn();
        await player.Create("小灯");
        var proof = new JsonObject { ["accountId"] = player.AccountId, ["pass"] = player.Pass };
        // A JSON node can belong to one parent at a time, so the code is cloned out of the answer
        // before it goes into another object. The last request below needs a clone for the same
        // reason.
        var code = (await player.Post("/ApiGetaAuthorizationCode", proof)).Data!["deviceCode"]!.DeepClone();
        proof["pass"] = player.Pass + 1;
        Assert.Equal(302, (await player.Post("/ApiGetaAuthorizationCode", proof)).Code);

        using var other = new Player(Server);
        var login = (await other.Post("/ApiAuthorizationCodeLogin", new() { ["deviceCode"] = code })).Data!;
        (other.AccountId, other.Pass) = ((long)login["accountId"]!, (long)login["pass"]!);
        Assert.Single((await other.FetchRoles()).Roles);

        Assert.Equal(302, (await other.Post("/ApiAuthorizationCodeLogin", new() { ["deviceCode"] = 1 })).Code);
        Time.Advance(TimeSpan.FromMinutes(10));
        // An expired code is told apart from an unknown one, 304 against 302.
        Assert.Equal(304, (await other.Post("/ApiAuthorizationCodeLogin", new() { ["deviceCode"] = code.DeepClone() })).Code);
    }

    [Fact]
    public async Task Waits_that_began_while_the_clock_was_ahead_end_when_it_is_set_back()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            session.Role.StateData.UnlockLevel = 66;
            // Ends ten turns at a place with treasure, which leaves one finished box whose wait
            // has begun.
            for (var turn = 0; turn < 10; turn++)
                TreasureBoxes.OnTurnEnd(session, session.Data.mapNodeTemplates.First(static place => place.mapTreasureTemplate is not null));
        });
        player.SendTcp(Messages.JobArenaRivals);
        Assert.Equal(30, player.ReceiveNext(Messages.JobArena).RefreshWaitDuring);
        player.SendTcp(Messages.Pk, new Int32Data { Value = DuelKind.Alone });
        // The result refers to the duel by the PkId in the server's answer, so the duel has to be
        // received first.
        player.SendTcp(Messages.PkResult, new Int64Array2Data { Values = { player.ReceiveNext(Messages.Pk).PkId, 1 } });
        // The messages above must be handled before the clock changes, or their waits would begin
        // at the earlier time.
        player.WaitForServer();
        // The waits now began three days in the future. Plain subtraction would make them last
        // those three days longer.
        Time.Now -= TimeSpan.FromDays(3);

        Assert.Equal(0, (await player.Fetch(Messages.FinishedMapBoxes)).MapCompleteBoxValues.Single().CloseLeftDuring);
        Assert.Equal(0, (await player.Fetch(Messages.JobArena)).RefreshWaitDuring);
        Assert.Equal(200, (await player.Request(Messages.Pk, new Int32Data { Value = DuelKind.Alone })).Status);
    }

    [Fact]
    public async Task Deleting_an_account_deletes_its_roles_and_the_next_sign_in_creates_a_new_one()
    {
        using var player = await new Player(Server).SignIn();
        await player.Create("阿辰");
        await player.Create("小灯");
        var (old, role) = (player.AccountId, player.RoleId);
        // The 200 is the value inside the message, while the HTTP status is a separate part of the
        // answer.
        Assert.Equal(200, (await player.Get<Int32Data>("ApiAccountDelete")).Message.Value);
        Assert.Equal(401, (await player.Request(Messages.JoinGame)).Status);

        // The same client signs in and gets a fresh account. The name used before is free again,
        // but the role gets a new id.
        await player.SignIn();
        Assert.NotEqual(old, player.AccountId);
        Assert.Empty((await player.FetchRoles()).Roles);
        await player.Create("小灯");
        Assert.NotEqual(role, player.RoleId);
    }

    [Fact]
    public async Task Invalid_messages_dont_affect_other_clients_or_later_messages()
    {
        using var player = await new Player(Server).SignIn();
        await player.Create("小灯");
        using (var stranger = new Player(Server))
        {
            // The first four bytes give a frame's length, lowest byte first: three senseless
            // bytes, then an empty frame. The message after them is still answered, so the server
            // has skipped both.
            stranger.TcpStream.Write([3, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0, 0, 0, 0]);
            stranger.SendTcp(Messages.RoleSkills);
            Assert.Equal(Messages.Disconnected.Code, stranger.ReceiveFirst().DataType);
            // This length is 2,147,483,647 bytes, which the server meets by closing the
            // connection.
            stranger.TcpStream.Write([0xFF, 0xFF, 0xFF, 0x7F, 1]);
            stranger.AssertDisconnected();
            Assert.Equal(401, (await stranger.Post("/Login", [])).Code);
            Assert.Equal(400, (await stranger.Post("/Login", new() { ["accessToken"] = 5 })).Code);
        }
        // A message of another type, whose bytes don't fit ProductNumbers.
        var invalidPayload = new IntArrayData { Int64Values = { 8 } };
        // Announces nine bytes but brings one. The other eight follow in a separate write, so the
        // server has to put the frame together.
        player.TcpStream.Write([9, 0, 0, 0, 1]);
        player.TcpStream.Write(new byte[8]);
        player.SendTcp(Messages.ProductNumbers, invalidPayload);
        player.SendTcp(UnknownMessage);
        player.SendTcp(Messages.Gems);
        // The first answer belongs to the last message, so the faulty ones before it went
        // unanswered. Sent as requests, they do get a status.
        Assert.Equal(Messages.Gems.Code, player.ReceiveFirst().DataType);
        Assert.Equal(400, (await player.Request(Messages.ProductNumbers, invalidPayload)).Status);
        Assert.Equal(404, (await player.Request(UnknownMessage)).Status);
    }

    [Fact]
    public async Task Each_device_gets_its_own_answers()
    {
        using var player = await new Player(Server).SignIn();
        await player.Create("小灯");
        // Uses the same role as the first client, so answers sent by role instead of by connection
        // would reach the wrong device.
        using var other = await new Player(Server) { RoleId = player.RoleId }.SignIn();
        other.SendTcp(UnknownMessage);
        player.SendTcp(Messages.DailyBonusCount);
        other.SendTcp(Messages.NewMails);
        Assert.Equal((Messages.DailyBonusCount.Code, Messages.NewMails.Code), (player.ReceiveFirst().DataType, other.ReceiveFirst().DataType));
    }

    [Fact]
    public void The_server_disconnects_clients_that_stay_silent()
    {
        using var stranger = new Player(Server);
        // Leaves a frame of nine bytes unfinished, so the server keeps waiting for the rest.
        stranger.TcpStream.Write([9, 0, 0, 0, 1]);
        // Poll waits 10,000 microseconds, or 10 ms, and also reports a closed connection as
        // readable. The clock moves on at each try, since the server may not have begun its wait
        // at the first. After 10,000 tries, about 100 seconds, the test fails.
        for (var tries = 0; !stranger.TcpStream.Socket.Poll(10_000, SelectMode.SelectRead); tries++)
        {
            Assert.NotEqual(10_000, tries);
            Time.Advance(TimeSpan.FromMinutes(10));
        }
        stranger.AssertDisconnected();
    }

    [Fact]
    public async Task Requests_from_web_pages_are_rejected()
    {
        // The Origin header is what browsers add to requests of web pages. Without a proxy the
        // request goes straight to the local server.
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { DefaultRequestHeaders = { { "Origin", "https://example.org" } } };
        var login = new FormUrlEncodedContent([new("data", TextDisguise.Encode("{\"accessToken\":\"any\"}"))]);
        Assert.Equal(HttpStatusCode.Forbidden, (await browser.PostAsync($"http://{GameServer.Host}:{Server.HttpPort}/Login", login)).StatusCode);
    }

    [Fact]
    public async Task Long_messages_are_split_into_parts()
    {
        using var player = await new Player(Server).SignIn();
        var request = new ProductNumbers { Version = 7 };
        // The answer repeats these 4,000 entries, which are too many for one part of less than
        // 8,192 bytes.
        request.ProductNumberValues.Add(Enumerable.Range(1, 4000).Select(item => new ProductNumberValue { ItemIndex = item, ItemType = 9 }));
        player.SendTcp(Messages.ProductNumbers, request);

        var parts = new List<BigPackage> { player.ReceiveFirst(Messages.SplitPart) };
        // The first part already tells how many there are in total.
        while (parts.Count < parts[0].TotalNum)
            parts.Add(player.ReceiveFirst(Messages.SplitPart));
        Assert.True(parts.Count > 1);
        // The parts of one message share a version and are numbered from 0 in the order of their
        // arrival.
        Assert.All(parts, (part, index) => Assert.Equal((parts[0].Version, index), (part.Version, part.Index)));
        Assert.All(parts, part => Assert.True(part.Data.Length < 8192));
        // Joined together, the parts form one ordinary frame. It holds an envelope whose Data is
        // the message itself, so it is unpacked in two steps.
        using var whole = new MemoryStream([.. parts.SelectMany(part => part.Data)]);
        var envelope = CommonData.Parser.ParseFrom(Player.ReadFrame(whole));
        Assert.Equal(request, ProductNumbers.Parser.ParseFrom(envelope.Data));
        // Nothing may be left over after the frame.
        Assert.Equal(whole.Length, whole.Position);
    }
}
