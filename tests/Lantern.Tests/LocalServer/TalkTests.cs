/*
 * Listens to the chat of simulated players while the manual clock runs, and checks when they
 * speak, in which language, about what and how often. Most tests run through ReceiveLines, which
 * advances the clock and then takes the chat lines queued for one player; ReceiveAnswer repeats it
 * until somebody else speaks. State is prepared and inspected inside RunOnServer. The recognition
 * of what a line asks is tested directly on Answers.OccasionOf, without a conversation.
 */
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
        // A role created at time 0 doesn't count as new, so no welcome mixes with the small talk.
        player.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        var lines = new List<(double Minute, RoleChatData Line)>();
        // Two hours in 1440 steps of 5 seconds. Step 30 is minute 30 / 12.0 = 2.5. AddRange runs
        // the query at once, so the lambda sees the current i.
        for (var i = 0; i < 2 * 60 * 12; i++)
            lines.AddRange(ReceiveLines(player, 5).Where(static line => line.ChatType == (int)ChatType.World).Select(line => (i / 12.0, line)));
        Assert.InRange(lines.Count, 10, 30);
        // Times are known only to the step in which a line arrived, so a measured gap can be off
        // by up to 5 seconds, or 0.08 minutes.
        Assert.All(lines.Zip(lines.Skip(1)), static pair => Assert.InRange(pair.Second.Minute - pair.First.Minute, 3.8, 20));
        Assert.All(lines,
            one => Assert.DoesNotContain(lines, other => other != one && Math.Abs(other.Minute - one.Minute) < 59 && other.Line.ChatMsg == one.Line.ChatMsg));
        Assert.InRange(lines.Select(static line => line.Line.RoleId).Distinct().Count(), 6, 30);
        Assert.All(lines, static one => Assert.InRange(ChatText.LengthOf(one.Line.ChatMsg), 1, ChatText.MaxLength));
    }

    [Fact]
    public async Task Answers_of_computer_players_reach_each_player_in_that_players_language()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        using var friend = await Play("小灯", language: LanguageType.CN);
        player.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        friend.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        var (online, offline) = (default(Session)!, default(Session)!);
        player.RunOnServer(session =>
        {
            // These sessions are kept after the call, but only to read their role IDs and to look
            // up names.
            online = Speech.Speakers(session)[0];
            offline = ComputerPlayers.All(session).Select(session.For).First(person => !person.IsOnline);
        });
        var (onlineName, offlineName) = (NameOf(player, online), NameOf(player, offline));

        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "Hello!" });
        // Waiting for the first answer also moves the clock for the friend, whose copy stays
        // queued until the second call takes it. Both copies share the ID of one chat line but
        // differ in text.
        var (greeting, friendsCopy) = (ReceiveAnswer(player, player), ReceiveAnswer(friend, player));
        Assert.Equal(greeting.ChatId, friendsCopy.ChatId);
        Assert.Contains("Lumen", greeting.ChatMsg);
        // The range covers Japanese kana and Chinese characters with their punctuation, none of
        // which belongs in an English answer.
        Assert.Matches("^[^\u3000-\u9fff]+$", greeting.ChatMsg);
        Assert.NotEqual(greeting.ChatMsg, friendsCopy.ChatMsg);

        // Both are addressed by name, but only the one who is online may answer.
        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = $"{onlineName}, {offlineName}?" });
        Assert.Equal(online.RoleId, ReceiveAnswer(player, player).RoleId);

        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "Where are you?", ChatType = (int)ChatType.Private, TargetRoleId = offline.RoleId });
        RoleChatData? answer = null;
        for (var minutes = 0; answer is null; minutes++)
        {
            // Fails after a day of game time instead of looping forever if the offline person
            // never answers.
            Assert.NotEqual(24 * 60, minutes);
            answer = ReceiveLines(player, 60).Find(line => line.RoleId == offline.RoleId && line.ChatType == (int)ChatType.Private);
            // The person must stay offline in each minute without an answer and be online in the
            // minute in which the answer comes.
            player.RunOnServer(session => Assert.Equal(answer is not null, session.For(offline.RoleId).IsOnline));
        }
        Assert.Equal(player.RoleId, answer.TargetRoleId);
    }

    /// <summary>Computer players answer questions about places and money and requests to join the party. They end a talk after some lines.</summary>
    [Fact]
    public async Task Computer_players_answer_questions_and_end_a_private_talk_after_a_while()
    {
        using var player = await Play("Lumen", language: LanguageType.EN);
        player.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        Session person = null!;
        var (place, huntingGround) = ("", "");
        player.RunOnServer(session =>
        {
            // The speaker must be willing to join this player's party, or the request below would
            // be declined.
            person = Speech.Speakers(session).Find(person => PartyInvitations.WouldJoin(person, session))!;
            place = session.Data.mapNodeTemplates[person.Role.StateData.MapIndex]!.GetName(LanguageType.EN);
            var state = session.Role.StateData;
            (state.Level, state.UnlockLevel) = (9, 2);
            // The level set above decides which place is suggested. The check makes sure that the
            // hero may really enter it, so the advice is usable.
            var suggestion = Answers.SuitableGround(session);
            Assert.Null(suggestion.FindUnmetRequirement(Maps.PlaceOf(session), state.UnlockLevel, 0, state.AttackPower));
            huntingGround = suggestion.GetName(LanguageType.EN);
        });

        Assert.Contains(place, SendAndGetAnswer("Where are you?"));
        Assert.Contains(huntingGround, SendAndGetAnswer("How do I get rich?"));
        Assert.Matches("(?i)invit", SendAndGetAnswer("Join my party!"));
        // The query is lazy: TakeWhile stops at the first line without an answer, and the rest of
        // the 20 lines are not sent. If the talk never ended, 20 answers would exceed the limit of
        // 12.
        var answers = Enumerable.Range(0, 20).Select(_ => SendAndGetAnswer("The moon is up.")).TakeWhile(static answer => answer is not null).ToList();
        Assert.InRange(answers.Count, 6, 12);
        Assert.Equal(answers.Count, answers.Distinct().Count());

        // Returns null if the person doesn't answer privately within 12 seconds.
        string? SendAndGetAnswer(string text)
        {
            // Takes late lines out of the queue, so that an earlier answer isn't mistaken for the
            // next one.
            ReceiveLines(player, 3);
            player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = text, ChatType = (int)ChatType.Private, TargetRoleId = person.RoleId });
            return ReceiveLines(player, 1, 12).Find(line => line.RoleId == person.RoleId && line.ChatType == (int)ChatType.Private)?.ChatMsg;
        }
    }

    /// <summary>
    /// Similar words must be told apart by the whole line. "兄弟几级了" asks about the person's own
    /// level, but "年兽几级?" about a monster's. A greeting followed by a question counts as the
    /// question: "你好,一起组队吗?" gives WouldJoin. "Good morning!" alone is a greeting, while "buenos"
    /// within a question about prizes is not.
    /// </summary>
    [Theory]
    [InlineData("在吗?", nameof(Occasion.Greeting))]
    [InlineData("你好,一起组队吗?", nameof(Occasion.WouldJoin))]
    [InlineData("去沙海要几级?", nameof(Occasion.OtherQuestion))]
    [InlineData("去沙海要求多少级?", nameof(Occasion.OtherQuestion))]
    [InlineData("多少级能去雪村?", nameof(Occasion.OtherQuestion))]
    [InlineData("年兽几级?", nameof(Occasion.OtherQuestion))]
    [InlineData("兄弟几级了", nameof(Occasion.Whereabouts))]
    [InlineData("几级能去沙海", nameof(Occasion.OtherQuestion))]
    [InlineData("What level is the Nian?", nameof(Occasion.OtherQuestion))]
    [InlineData("年獣はどこにいる？", nameof(Occasion.OtherQuestion))]
    [InlineData("녠은 어디 있어요?", nameof(Occasion.OtherQuestion))]
    [InlineData("안녕하세요 지금 어디 있어요?", nameof(Occasion.Whereabouts))]
    [InlineData("Пока качаюсь", nameof(Occasion.SmallTalk))]
    [InlineData("Пока друзья", nameof(Occasion.Bye))]
    [InlineData("Hey, what level are you?", nameof(Occasion.Whereabouts))]
    [InlineData("你几级了?我要加你好友。", nameof(Occasion.Whereabouts))]
    [InlineData("Where are you? I need help.", nameof(Occasion.Whereabouts))]
    [InlineData("What level do I need for the desert?", nameof(Occasion.OtherQuestion))]
    [InlineData("怎么去沙海", nameof(Occasion.OtherQuestion))]
    [InlineData("Can I join your guild?", nameof(Occasion.OtherQuestion))]
    [InlineData("Good morning!", nameof(Occasion.Greeting))]
    [InlineData("Goodbye!", nameof(Occasion.Bye))]
    [InlineData("I see you have a new bow.", nameof(Occasion.SmallTalk))]
    [InlineData("안녕히 계세요", nameof(Occasion.Bye))]
    [InlineData("Ты симпатичный", nameof(Occasion.SmallTalk))]
    [InlineData("¡Buenos días!", nameof(Occasion.Greeting))]
    [InlineData("¡Buenas!", nameof(Occasion.Greeting))]
    [InlineData("¿Dan buenos premios?", nameof(Occasion.OtherQuestion))]
    [InlineData("¿Dan buenas recompensas?", nameof(Occasion.OtherQuestion))]
    public void Private_lines_are_answered_to_what_they_say(string line, string occasion) => Assert.Equal(occasion, $"{Answers.OccasionOf(line)}");

    [Fact]
    public async Task Computer_players_react_to_a_players_successes_within_seconds()
    {
        using var player = await Play("小灯", language: LanguageType.CN);
        using var friend = await Play("阿月", language: LanguageType.CN);
        friend.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        // Skips the first 31 seconds. The welcome for the new player must come in the 15 seconds
        // after them, and only one, because the friend's role counts as old.
        ReceiveLines(player, 31);
        Assert.Contains("小灯", Assert.Single(ReceiveLines(player, 1, 15)).ChatMsg);

        // One gift lifts the hero to level 3. The pattern accepts name and level in either order,
        // and Assert.Single allows only one congratulation.
        player.RunOnServer(static session => session.Give(Money.Experience, 24 + 43));
        Assert.Matches("小灯.*3|3.*小灯", Assert.Single(ReceiveLines(player, 1, 15)).ChatMsg);

        // Lets the earlier reactions pass, so that the last window contains only the one to the
        // forging.
        ReceiveLines(player, 100);
        // Not all equipment can be forged; FindForgeStone returns null for pieces without a stone.
        var ring = DataTemplate.Shipped.equipmentTemplates.First(static piece =>
            piece.equipmentType == EquipmentType.Ring && ItemUtil.FindForgeStone(piece) is not null);
        player.RunOnServer(session =>
        {
            // The ring was added last, so it is the final element of the equipment bag. The
            // request gets a clone, so it doesn't share the object that the forging changes.
            session.Give(ring);
            session.Give(ItemUtil.FindForgeStone(ring)!, 9);
            Forging.Forge(session, new ForgeV2 { ForgeType = (int)ForgeType.Step, ItemData = session.Bag(ItemType.Equipment)[^1].Clone() });
        });
        // The friend receives the notice although another player forged. "is var notice" matches
        // any value and only names it within the expression, so the default branch is never taken.
        Assert.Equal(("小灯", true, ring.index.Value, 1), friend.ReceiveNext(Messages.ForgeNotice) is var notice
            ? (notice.RoleName, notice.Success, notice.EquipmentIndex, notice.ForgeLevel)
            : default);
        Assert.Contains($"{ring.GetName()}+1", Assert.Single(ReceiveLines(player, 1, 15)).ChatMsg);
    }

    /// <summary>
    /// Reads the name inside RunOnServer, through the given player's session, and hands it out in a
    /// captured variable.
    /// </summary>
    static string NameOf(Player player, Session person)
    {
        var name = "";
        player.RunOnServer(session => name = session.For(person.RoleId).Role.StateData.Name);
        return name;
    }

    /// <summary>Returns the next chat line that isn't from the speaker. Fails if none comes within 15 seconds.</summary>
    RoleChatData ReceiveAnswer(Player receiver, Player speaker)
    {
        // Checks second by second. Other lines that arrive together with the answer are taken from
        // the queue too and are lost.
        for (var seconds = 0; seconds < 15; seconds++)
            if (ReceiveLines(receiver, 1).Find(line => line.RoleId != speaker.RoleId) is { } answer)
                return answer;
        throw new InvalidOperationException("Nobody has answered.");
    }

    /// <summary>Lets time pass and returns the chat lines that the player has received meanwhile.</summary>
    List<RoleChatData> ReceiveLines(Player player, double seconds, int times = 1)
    {
        // The clock moves for all players, not only this one. Lines queued before the call are
        // returned as well, so tests discard one result to start with an empty queue.
        PassTime(seconds, times);
        return player.ReceiveAll(Messages.Chat);
    }
}
