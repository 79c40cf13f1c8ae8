namespace Lantern.LocalServer.Features;

/// <summary>Challenge points. Killing a turn (a group of monsters) earns them in some places, and costs them in places with treasure.</summary>
static class ChallengePoints
{
    /// <summary>Chance, in each turn, of each item that only drops where challenge points are earned.</summary>
    const float ItemChance = 0.02f;

    public static void Add(Routes routes)
    {
        routes.On(Messages.WorldMapOpening, session => session.Send(Messages.ChallengeValue, StateOf(session.Get<RoleJoinGameData>())));
        routes.OnChange<RoleJoinGameData>((session, _, now) => session.Send(Messages.ChallengeValue, StateOf(now)));
    }

    public static bool CanStay(Session session, MapNodeTemplate place) =>
        session.Get<RoleJoinGameData>().ChallengeValue + place.challengeValueModify.Value >= 0;

    public static void OnTurnEnd(Session session, MapNodeTemplate place)
    {
        Change(session, place.challengeValueModify.Value);
        foreach (var index in place.GetChallengeItems())
            if (Drops.Happens(session.Random, ItemChance) && session.Data.itemTemplates[index] is { } item)
                session.GiveOrMail(item);
    }

    /// <summary>Adds or removes points within their limits. Returns the actual change.</summary>
    public static int Change(Session session, int points)
    {
        var current = session.Get<RoleJoinGameData>();
        var before = current.ChallengeValue;
        current.ChallengeValue = Math.Clamp(before + points, 0, Math.Max(before, current.ChallengeMaxValue));
        return current.ChallengeValue - before;
    }

    static Int32Array2Data StateOf(RoleJoinGameData points) => new() { Values = { points.ChallengeValue, points.ChallengeMaxValue } };
}
