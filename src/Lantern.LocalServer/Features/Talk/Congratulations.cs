namespace Lantern.LocalServer.Features.Talk;

/// <summary>Lets computer players congratulate a player within seconds of an achievement, and welcome new players.</summary>
static class Congratulations
{
    /// <summary>Minimum time since the last congratulations, for small and for great achievements, so that there aren't too many.</summary>
    static readonly TimeSpan pause = TimeSpan.FromSeconds(90), shortPause = TimeSpan.FromSeconds(20);

    /// <summary>Maximum and minimum age of a role when computer players welcome it.</summary>
    static readonly TimeSpan maxWelcomeAge = TimeSpan.FromMinutes(10), welcomeDelay = TimeSpan.FromSeconds(30);

    public static void Add(Routes routes)
    {
        routes.OnChange<RoleData>(OnRoleChanged);
        routes.EverySecond(Welcome);
    }

    /// <summary>Congratulates on a great achievement. The values fill the placeholders that follow the player's name.</summary>
    public static void Send(Session session, Occasion occasion, params Func<LanguageType, string>[] values) => Send(session, shortPause, occasion, values);

    static void OnRoleChanged(Session session, RoleData before, RoleData now)
    {
        if (!session.IsPlaying || before.StateData is null)
            return;
        var (level, fame) = (now.StateData.Level, session.Get<Fame>());
        if (Enumerable.Range(before.StateData.Level + 1, Math.Max(0, level - before.StateData.Level)).Any(IsRemarkable))
            Send(session, level > 10 ? shortPause : pause, Occasion.NewLevel, Speech.Untranslated(level));
        var hasArrived = now.MapData.MapIndex != before.MapData.MapIndex && now.MapData.ChangeMapIndexes.Count == 0;
        if (hasArrived && session.Data.mapNodeTemplates[now.MapData.MapIndex] is { } place && place.unlockLevel.Value > fame.Furthest)
        {
            fame.Furthest = place.unlockLevel.Value;
            Send(session, pause, Occasion.NewPlace, place.GetName);
        }
    }

    /// <summary>Returns whether a level deserves congratulations. The first levels follow each other within minutes, so only some of them do.</summary>
    static bool IsRemarkable(int level) => level <= 10 ? level % 2 == 1 : level >= 40 || level % 5 == 0;

    static void Welcome(Session session)
    {
        var (age, fame) = (session.Now - session.Role.StateData.CreateTime, session.Get<Fame>());
        if (fame.IsWelcome || age < welcomeDelay.TotalMilliseconds)
            return;
        fame.IsWelcome = true;
        if (age < maxWelcomeAge.TotalMilliseconds)
            Say(session, Occasion.NewPlayer);
        else
            fame.Furthest = session.Role.StateData.Level;
    }

    static void Send(Session session, TimeSpan pause, Occasion occasion, params Func<LanguageType, string>[] values)
    {
        var fame = session.Get<Fame>();
        if (ComputerPlayers.IsOne(session) || Math.Abs(session.Now - fame.PraisedAt) < pause.TotalMilliseconds)
            return;
        fame.PraisedAt = session.Now;
        Say(session, occasion, values);
    }

    static void Say(Session session, Occasion occasion, params Func<LanguageType, string>[] values) =>
        Speech.Plan(Speech.Speakers(session), occasion, session.Random.Range(3f, 12), ChatType.World, 0,
            [Speech.Untranslated(session.Role.StateData.Name), .. values]);

    /// <summary>What computer players have noticed about a player.</summary>
    sealed class Fame
    {
        /// <summary>True once the player was welcomed, or the role was too old for it.</summary>
        public bool IsWelcome;

        /// <summary>The highest soul level required by a place that the player has reached.</summary>
        public int Furthest;
        public long PraisedAt;
    }
}
