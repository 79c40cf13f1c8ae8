using System.Text.RegularExpressions;

namespace Lantern.LocalServer.Features.Talk;

/// <summary>Lets computer players answer in the chat: to greetings, to their name, and to everything that is said to them in private.</summary>
static partial class Answers
{
    /// <summary>Reacts to a line in a public channel. If it names a computer player, that one answers. Otherwise any of them answers a greeting.</summary>
    public static void AnswerPublic(Session session, ChatType channel, string text)
    {
        var people = Speech.Speakers(session).FindAll(person => channel switch
        {
            ChatType.Team => Parties.MemberIds(session).Contains(person.RoleId),
            ChatType.Guild => Guilds.Of(session).MemberIds.Contains(person.RoleId),
            _ => true,
        });
        var mentioned = people.FindAll(person => Mentions(text, person.Role.StateData.Name));
        if (mentioned.Count > 0 || Greeting().IsMatch(text))
            Speech.Plan(mentioned.Count > 0 ? mentioned : people, Greeting().IsMatch(text) ? Occasion.Greeting : Occasion.Mentioned,
                DelayFor(session, text), channel, 0, Speech.Untranslated(session.Role.StateData.Name));
    }

    /// <summary>
    /// Lets a computer player answer a private line, later if it is offline now. If it has no unused line for the occasion, it makes small talk,
    /// then sends an emoji, and finally says goodbye.
    /// </summary>
    public static void AnswerPrivate(Session session, Session person, string text)
    {
        if (ChatReports.IsSilenced(person))
            return;
        var (occasion, values) = OccasionOf(text) switch
        {
            Occasion.WouldJoin when Parties.MemberIds(session).Contains(person.RoleId) => (Occasion.SmallTalk, []),
            Occasion.WouldJoin when Parties.MemberIds(session).Count >= PartyRules.MaxMembers || !PartyInvitations.WouldJoin(person, session) =>
                (Occasion.WouldNotJoin, []),
            Occasion.Greeting => (Occasion.Greeting, [Speech.Untranslated(session.Role.StateData.Name)]),
            Occasion.Whereabouts => (Occasion.Whereabouts, [PlaceOf(person).GetName, Speech.Untranslated(person.Role.StateData.Level)]),
            Occasion.OtherQuestion => (Occasion.OtherQuestion, [SuitableGround(session).GetName]),
            var other => (other, (Func<LanguageType, string>[])[]),
        };
        var (delay, partner) = (DelayFor(session, text), session.RoleId);
        _ = Speech.Plan([person], occasion, delay, ChatType.Private, partner, values)
            || Speech.Plan([person], Occasion.SmallTalk, delay, ChatType.Private, partner)
            || Speech.PlanEmoji(person, delay, ChatType.Private, partner)
            || Speech.Plan([person], Occasion.Bye, delay, ChatType.Private, partner);
    }

    /// <summary>Returns whether a line contains the name, but not only as part of a longer word, such as Moth in Mother.</summary>
    static bool Mentions(string text, string name)
    {
        // Chinese and Japanese words aren't separated by spaces, so only a name of one character must stand alone.
        var ideographs = name.Length == 1 ? @"\p{IsCJKUnifiedIdeographs}" : "";
        return Regex.IsMatch(text, $@"(?<![a-zA-Z\p{{IsHangulSyllables}}{ideographs}]){Regex.Escape(name)}(?![a-zA-Z{ideographs}])");
    }

    /// <summary>Returns what the line is about. A greeting counts less than a request or question after it that is recognized.</summary>
    public static Occasion OccasionOf(string text) =>
        Thanks().IsMatch(text) ? Occasion.Thanked
        : PartyRequest().IsMatch(text) && !Guild().IsMatch(text) ? Occasion.WouldJoin
        : Goodbye().IsMatch(text) ? Occasion.Bye
        : PlaceQuestion().IsMatch(text) || LevelQuestion().IsMatch(text) && !Need().IsMatch(text) ? Occasion.Whereabouts
        : Greeting().IsMatch(text) ? Occasion.Greeting
        : text.AsSpan().ContainsAny('?', '\uFF1F') || Question().IsMatch(text) ? Occasion.OtherQuestion
        : Occasion.SmallTalk;

    /// <summary>Returns the hardest hunting ground that a player can enter and that suits the player's level.</summary>
    public static MapNodeTemplate SuitableGround(Session player) =>
        ComputerPlayers.HuntingGround(player, Math.Min(player.Role.StateData.Level, player.Role.StateData.UnlockLevel));

    static MapNodeTemplate PlaceOf(Session person) => person.Data.mapNodeTemplates[person.Role.StateData.MapIndex] ?? ComputerPlayers.Home(person);

    /// <summary>Returns the seconds that a computer player seems to need to read the line and write an answer.</summary>
    static float DelayFor(Session session, string text) => 2 + 0.05f * ChatText.LengthOf(text) + session.Random.Range(0f, 4);
}
