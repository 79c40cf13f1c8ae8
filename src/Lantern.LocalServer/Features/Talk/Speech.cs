namespace Lantern.LocalServer.Features.Talk;

/// <summary>
/// How the players whom the computer runs speak: after a while, since they have to write it, in the language of whoever hears it, and never
/// the same line twice within an hour.
/// </summary>
static class Speech
{
    static readonly TimeSpan memory = TimeSpan.FromHours(1);

    /// <summary>What nobody could hear in time is old news, but for what is said to one player alone.</summary>
    static readonly TimeSpan life = TimeSpan.FromMinutes(1);

    static readonly LanguageType[] languages = Enum.GetValues<LanguageType>();

    public static void Add(Routes routes) => routes.EverySecond(session =>
    {
        SayWhatIsDue(session, 0);
        SayWhatIsDue(session, session.RoleId);
    });

    /// <summary>Who could say something now, in any order.</summary>
    public static List<Session> Present(Session session) => [.. People.All(session).Select(session.For)
        .Where(static person => person.IsOnline && !ChatReports.IsAshamed(person)).OrderBy(_ => session.Random.Value)];

    /// <summary>A name that a line mentions. A player's own is the same in every language.</summary>
    public static Func<LanguageType, string> Name(object name) => _ => $"{name}";

    /// <summary>
    /// The first of them who has something new to say on that occasion will do so in so many seconds. Says whether there was one.
    /// </summary>
    public static bool Plan(IEnumerable<Session> people, Occasion occasion, float seconds, ChatType channel, long partner,
        params Func<LanguageType, string>[] names)
    {
        foreach (var person in people)
            if (FindNew(person, Manner.Of(person)[occasion]) is { } line)
            {
                Plan(person,
                    [.. languages.Select(language => string.Format(null, DisplayLanguage.GetWord(line, language), [.. names.Select(name => name(language))]))],
                    seconds, channel, partner);
                return true;
            }
        return false;
    }

    /// <summary>For who has no words left.</summary>
    public static bool PlanEmoji(Session person, float seconds, ChatType channel, long partner)
    {
        if (FindNew(person, Manner.Of(person).Emoji) is not { } emoji)
            return false;
        Plan(person, [.. languages.Select(_ => emoji)], seconds, channel, partner);
        return true;
    }

    static void Plan(Session person, string[] texts, float seconds, ChatType channel, long partner) => person.Get<Planned>(partner).Lines.Add(new Line
    {
        PersonId = person.RoleId,
        Texts = texts,
        At = person.Now + (long)(seconds * 1000),
        Channel = channel,
    });

    /// <summary>Rather what nobody has said for long.</summary>
    static string? FindNew(Session person, IEnumerable<string> lines)
    {
        var said = person.Get<Memory>(0).Said;
        var line = lines.OrderBy(line => said.GetValueOrDefault(line)).ThenBy(_ => person.Random.Value).First();
        if (Math.Abs(person.Now - said.GetValueOrDefault(line)) < memory.TotalMilliseconds)
            return null;
        said[line] = person.Now;
        return line;
    }

    static void SayWhatIsDue(Session session, long partner)
    {
        var lines = session.Get<Planned>(partner).Lines;
        foreach (var line in lines.FindAll(line => line.At <= session.Now))
        {
            var person = session.For(line.PersonId);
            if (partner > 0 && !person.IsOnline)
                continue;
            lines.Remove(line);
            if (partner > 0 || session.Now - line.At < life.TotalMilliseconds)
                Chat.Tell(person, line.Channel, partner, line.Texts);
        }
    }

    /// <summary>What is going to be said to a player alone, or to more than one.</summary>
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

    /// <summary>When each line was last said.</summary>
    sealed class Memory
    {
        public Dictionary<string, long> Said = [];
    }
}
