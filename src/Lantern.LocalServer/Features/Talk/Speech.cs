namespace Lantern.LocalServer.Features.Talk;

/// <summary>
/// Speech of the computer players. They say a line after a delay, as if they had to type it, and each listener reads it in their own language.
/// Within an hour, no line is used twice.
/// </summary>
static class Speech
{
    static readonly TimeSpan reuseInterval = TimeSpan.FromHours(1);

    /// <summary>A public line that couldn't be said within this time is discarded. Private lines are kept.</summary>
    static readonly TimeSpan maxDelay = TimeSpan.FromMinutes(1);

    static readonly LanguageType[] languages = Enum.GetValues<LanguageType>();

    public static void Add(Routes routes) => routes.EverySecond(session =>
    {
        SendDueLines(session, 0);
        SendDueLines(session, session.RoleId);
    });

    /// <summary>Returns the computer players who can speak now, in random order.</summary>
    public static List<Session> Speakers(Session session) => [.. ComputerPlayers.All(session).Select(session.For)
        .Where(static person => person.IsOnline && !ChatReports.IsSilenced(person)).OrderBy(_ => session.Random.Value)];

    /// <summary>Returns a value for a line that is the same in every language, such as a player's name.</summary>
    public static Func<LanguageType, string> Untranslated(object value) => _ => $"{value}";

    /// <summary>Lets the first computer player with an unused line for the occasion say it after a delay in seconds. Returns false if none has one.</summary>
    public static bool Plan(IEnumerable<Session> people, Occasion occasion, float delay, ChatType channel, long listenerId,
        params Func<LanguageType, string>[] values)
    {
        foreach (var person in people)
            if (FindUnused(person, Manner.Of(person)[occasion]) is { } line)
            {
                Plan(person,
                    [.. languages.Select(language => string.Format(null, DisplayLanguage.GetWord(line, language), [.. values.Select(text => text(language))]))],
                    delay, channel, listenerId);
                return true;
            }
        return false;
    }

    /// <summary>Plans an emoji instead of a line. Returns false if the computer player has used all of its emoji recently.</summary>
    public static bool PlanEmoji(Session person, float delay, ChatType channel, long listenerId)
    {
        if (FindUnused(person, Manner.Of(person).Emoji) is not { } emoji)
            return false;
        Plan(person, [.. languages.Select(_ => emoji)], delay, channel, listenerId);
        return true;
    }

    static void Plan(Session person, string[] texts, float delay, ChatType channel, long listenerId) => person.Get<Planned>(listenerId).Lines.Add(new Line
    {
        PersonId = person.RoleId,
        Texts = texts,
        At = person.Now + (long)(delay * 1000),
        Channel = channel,
    });

    /// <summary>Returns the line that hasn't been used for the longest time, and marks it as used. Returns null if all were used recently.</summary>
    static string? FindUnused(Session person, IEnumerable<string> lines)
    {
        var said = person.Get<Memory>(0).Said;
        var line = lines.OrderBy(line => said.GetValueOrDefault(line)).ThenBy(_ => person.Random.Value).First();
        // Abs, because the player may have set the clock back. The line would otherwise stay blocked until the old time.
        if (Math.Abs(person.Now - said.GetValueOrDefault(line)) < reuseInterval.TotalMilliseconds)
            return null;
        said[line] = person.Now;
        return line;
    }

    static void SendDueLines(Session session, long listenerId)
    {
        var lines = session.Get<Planned>(listenerId).Lines;
        foreach (var line in lines.FindAll(line => line.At <= session.Now))
        {
            var person = session.For(line.PersonId);
            if (listenerId > 0 && !person.IsOnline)
                continue;
            lines.Remove(line);
            if (listenerId > 0 || session.Now - line.At < maxDelay.TotalMilliseconds)
                Chat.SendTexts(person, line.Channel, listenerId, line.Texts);
        }
    }

    /// <summary>Planned lines: private ones are stored under the id of the player they are for, public ones under 0.</summary>
    sealed class Planned
    {
        public List<Line> Lines = [];
    }

    sealed class Line
    {
        public long PersonId;
        public string[] Texts = [];
        public long At;
        public ChatType Channel;
    }

    /// <summary>The time at which each line was last used.</summary>
    sealed class Memory
    {
        public Dictionary<string, long> Said = [];
    }
}
