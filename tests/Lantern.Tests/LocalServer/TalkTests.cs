using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.LocalServer.Features.Talk;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>People talk: of what they do, to those who are new or have done something, and when somebody speaks to them.</summary>
public sealed class TalkTests : ServerTest
{
    [Fact]
    public async Task They_say_something_every_few_minutes_and_never_the_same_within_an_hour()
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
        Assert.All(heard, static one => Assert.InRange(ChatText.LengthOf(one.Line.ChatMsg), 1, ChatText.Longest));
    }

    [Fact]
    public async Task Whoever_speaks_to_them_gets_an_answer_in_his_language()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        using var friend = await Play("小灯", language: LanguageType.CN);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        friend.Act(static session => session.Role.StateData.CreateTime = 0);
        var (present, away) = (default(Session)!, default(Session)!);
        player.Act(session =>
        {
            present = Speech.Present(session)[0];
            away = People.All(session).Select(session.For).First(person => !person.IsOnline);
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

    /// <summary>They can be asked for company, for the way and for their news, and know when a talk is over.</summary>
    [Fact]
    public async Task A_talk_with_one_of_them_makes_sense()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        Session person = null!;
        var (place, ground) = ("", "");
        player.Act(session =>
        {
            person = Speech.Present(session).Find(person => PartyInvitations.Likes(person, session))!;
            place = session.Data.mapNodeTemplates[person.Role.StateData.MapIndex]!.GetName(LanguageType.EN);
            ground = People.HuntingGround(session).GetName(LanguageType.EN);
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
    public async Task What_a_player_achieves_is_noticed_within_seconds()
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
            piece.equipmentType == EquipmentType.Ring && ItemUtil.GetForgeMaterial(piece) is not null);
        player.Act(session =>
        {
            session.Give(ring);
            session.Give(ItemUtil.GetForgeMaterial(ring)!, 9);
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

    /// <summary>The next line of somebody else.</summary>
    RoleChatData HearAnswer(Player hearer, Player speaker)
    {
        for (var seconds = 0; seconds < 15; seconds++)
            if (Listen(hearer, 1).Find(line => line.RoleId != speaker.RoleId) is { } answer)
                return answer;
        throw new InvalidOperationException("Nobody has answered.");
    }

    /// <summary>What is said in the meantime.</summary>
    List<RoleChatData> Listen(Player player, double seconds, int times = 1)
    {
        Live(seconds, times);
        return player.HearAll(Messages.Chat);
    }
}
