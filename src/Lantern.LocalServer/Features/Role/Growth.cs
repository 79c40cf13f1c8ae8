/*
 * Handles the requests by which a role turns its gains into strength: attribute points, soul
 * levels, and souls made from experience. Add binds each request to a handler, which checks it
 * against AttributePoints or LevelTable, throws a Refusal if a rule is broken, and otherwise
 * writes to the role's StateData or its money. Both soul level messages share one method and
 * differ only in the currency they ask for.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Attribute points, soul levels, and the exchange of experience for souls.</summary>
static class Growth
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RoleState, SpendPoints);
        routes.On(Messages.SoulLevelUp, session => RaiseSoulLevel(session, Money.Souls));
        routes.On(Messages.SoulLevelUpForStones, session => RaiseSoulLevel(session, Money.SoulStones));
        routes.On(Messages.ExpToSouls, ConvertToSouls);
        routes.Derive<RoleData>((_, role) =>
        {
            foreach (var job in role.SkillData.RoleJobValues)
                job.JobLevel = role.StateData.Level;
        });
    }

    /// <summary>Spends attribute points, in the order strength, dexterity, intelligence, mana and constitution.</summary>
    static void SpendPoints(Session session, Int32Array2Data points)
    {
        var state = session.Role.StateData;
        // At level 10, each of the five values must lie between 0 and 20. A negative value would
        // take points back out of an attribute.
        if (points.Values.Count != 5 || points.Values.Any(point => point < 0 || point > 2 * state.Level))
            throw new Refusal(400);
        state.Strength += points.Values[0];
        state.Dexterity += points.Values[1];
        state.Intelligence += points.Values[2];
        state.Mana += points.Values[3];
        state.Constitution += points.Values[4];
        if (AttributePoints.Left(state.Level, state.Strength + state.Dexterity + state.Intelligence, state.Mana + state.Constitution).Special < 0)
            throw new Refusal("属性点不足");
    }

    static void RaiseSoulLevel(Session session, Money money)
    {
        var state = session.Role.StateData;
        Refusal.If(LevelTable.SoulLevelRefusal(state.UnlockLevel, state.Level));
        // The cost depends on the current soul level, so it is read before the level rises.
        var cost = LevelTable.GetSoulLevelCost(state.UnlockLevel);
        // The client only offers soul stones if there aren't enough souls. If neither is enough, the refusal names souls.
        session.Pay(session.Owned(money) < cost ? Money.Souls : money, cost);
        state.UnlockLevel++;
    }

    static void ConvertToSouls(Session session)
    {
        var exp = session.Owned(Money.Experience);
        if (!LevelTable.CanConvertToSouls(session.Role.StateData.Level, exp))
            throw new Refusal(400);
        // Whole division leaves the rest as experience: if a soul cost 100, 250 experience would
        // give 2 souls, take 200 and leave 50.
        var souls = exp / LevelTable.ExpPerSoul;
        session.Pay(Money.Experience, souls * LevelTable.ExpPerSoul);
        session.Give(Money.Souls, souls);
    }
}
