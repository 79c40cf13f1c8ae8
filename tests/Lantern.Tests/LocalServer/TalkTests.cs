using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.LocalServer.Features.Talk;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests what computer players say in the chat: small talk, greetings, congratulations and answers.</summary>
public sealed class TalkTests : ServerTest
{
    [Fact]
    public async Task Computer_players_chat_every_few_minutes_without_repeating_a_line_within_an_hour()
    {
        using var player = await Play("小灯", language: LanguageType.IT);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        var heard = new List<(double Minute, RoleChatData Line)>();
        for (var i = 0; i < 2 * 60 * 12; i++)
            heard.AddRange(Listen(player, 5).Where(static line => line.ChatType == (int)ChatType.World).Select(line => (i / 12.0, line)));
        Assert.InRange(heard.Count, 10, 30);
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.InRange(pair.Second.Minute - pair.First.Minute, 3.8, 20));
        Assert.All(heard,
            one => Assert.DoesNotContain(heard, other => other != one && Math.Abs(other.Minute - one.Minute) < 59 && other.Line.ChatMsg == one.Line.ChatMsg));
        Assert.InRange(heard.Select(static line => line.Line.RoleId).Distinct().Count(), 6, 30);
        Assert.All(heard, static one => Assert.InRange(ChatText.LengthOf(one.Line.ChatMsg), 1, ChatText.MaxLength));
    }

    [Fact]
    public async Task Answers_of_computer_players_reach_each_player_in_their_own_language()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        using var friend = await Play("小灯", language: LanguageType.CN);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        friend.Act(static session => session.Role.StateData.CreateTime = 0);
        var (present, away) = (default(Session)!, default(Session)!);
        player.Act(session =>
        {
            present = Speech.Present(session)[0];
            away = ComputerPlayers.All(session).Select(session.For).First(person => !person.IsOnline);
        });
        var (near, far) = (NameOf(player, present), NameOf(player, away));

        player.Tell(Messages.Chat, new RoleChatData { ChatMsg = "Hello!" });
        var (greeting, same) = (HearAnswer(player, player), HearAnswer(friend, player));
        Assert.Equal(greeting.ChatId, same.ChatId);
        Assert.Contains("Lumen", greeting.ChatMsg);
        Assert.Matches("^[^\u3000-\u9fff]+$", greeting.ChatMsg);
        Assert.NotEqual(greeting.ChatMsg, same.ChatMsg);

        player.Tell(Messages.Chat, new RoleChatData { ChatMsg = $"{near}, {far}?" });
        Assert.Equal(present.RoleId, HearAnswer(player, player).RoleId);

        player.Tell(Messages.Chat, new RoleChatData { ChatMsg = "Where are you?", ChatType = (int)ChatType.Private, TargetRoleId = away.RoleId });
        RoleChatData? answer = null;
        for (var minutes = 0; answer is null; minutes++)
        {
            Assert.NotEqual(24 * 60, minutes);
            answer = Listen(player, 60).Find(line => line.RoleId == away.RoleId && line.ChatType == (int)ChatType.Private);
            player.Act(session => Assert.Equal(answer is not null, session.For(away.RoleId).IsOnline));
        }
        Assert.Equal(player.RoleId, answer.TargetRoleId);
    }

    /// <summary>Computer players answer questions about places and money and requests to join the party. They end a talk after some lines.</summary>
    [Fact]
    public async Task Computer_players_answer_questions_and_end_a_private_talk_after_a_while()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        Session person = null!;
        var (place, ground) = ("", "");
        player.Act(session =>
        {
            person = Speech.Present(session).Find(person => PartyInvitations.WouldJoin(person, session))!;
            place = session.Data.mapNodeTemplates[person.Role.StateData.MapIndex]!.GetName(LanguageType.EN);
            ground = ComputerPlayers.HuntingGround(session).GetName(LanguageType.EN);
        });

        Assert.Contains(place, Ask("Where are you?"));
        Assert.Contains(ground, Ask("How do I get rich?"));
        Assert.Matches("(?i)invit", Ask("Join my party!"));
        var answers = Enumerable.Range(0, 20).Select(_ => Ask("The moon is up.")).TakeWhile(static answer => answer is not null).ToList();
        Assert.InRange(answers.Count, 6, 12);
        Assert.Equal(answers.Count, answers.Distinct().Count());

        string? Ask(string text)
        {
            Listen(player, 3);
            player.Tell(Messages.Chat, new RoleChatData { ChatMsg = text, ChatType = (int)ChatType.Private, TargetRoleId = person.RoleId });
            return Listen(player, 1, 12).Find(line => line.RoleId == person.RoleId && line.ChatType == (int)ChatType.Private)?.ChatMsg;
        }
    }

    [Fact]
    public async Task Computer_players_react_to_a_players_successes_within_seconds()
    {
        using var player = await Play("小灯", language: LanguageType.CN);
        using var friend = await Play("阿月", language: LanguageType.CN);
        friend.Act(static session => session.Role.StateData.CreateTime = 0);
        Listen(player, 31);
        Assert.Contains("小灯", Assert.Single(Listen(player, 1, 15)).ChatMsg);

        player.Act(static session => session.Give(Money.Experience, 24 + 43));
        Assert.Matches("小灯.*3|3.*小灯", Assert.Single(Listen(player, 1, 15)).ChatMsg);

        Listen(player, 100);
        var ring = DataTemplate.Shipped.equipmentTemplates.First(static piece =>
            piece.equipmentType == EquipmentType.Ring && ItemUtil.FindForgeStone(piece) is not null);
        player.Act(session =>
        {
            session.Give(ring);
            session.Give(ItemUtil.FindForgeStone(ring)!, 9);
            Forging.Forge(session, new ForgeV2 { ForgeType = (int)ForgeType.Step, ItemData = session.Carried(ItemType.Equipment)[^1].Clone() });
        });
        Assert.Equal(("小灯", true, ring.index.Value, 1), friend.HearNext(Messages.ForgeNotice) is var notice
            ? (notice.RoleName, notice.Success, notice.EquipmentIndex, notice.ForgeLevel)
            : default);
        Assert.Contains($"{ring.GetName()}+1", Assert.Single(Listen(player, 1, 15)).ChatMsg);
    }

    static string NameOf(Player player, Session person)
    {
        var name = "";
        player.Act(session => name = session.For(person.RoleId).Role.StateData.Name);
        return name;
    }

    /// <summary>Returns the next chat line that isn't from the speaker. Fails if none comes within 15 seconds.</summary>
    RoleChatData HearAnswer(Player hearer, Player speaker)
    {
        for (var seconds = 0; seconds < 15; seconds++)
            if (Listen(hearer, 1).Find(line => line.RoleId != speaker.RoleId) is { } answer)
                return answer;
        throw new InvalidOperationException("Nobody has answered.");
    }

    /// <summary>Lets time pass and returns the chat lines that the player has received meanwhile.</summary>
    List<RoleChatData> Listen(Player player, double seconds, int times = 1)
    {
        Live(seconds, times);
        return player.HearAll(Messages.Chat);
    }
}
