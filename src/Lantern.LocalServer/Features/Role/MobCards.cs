/*
 * Keeps one card per monster and kind, with the number of victories, in the role's MobCardList.
 * AddKills fills the cards, and the totals that Progress draws from them decide whether RaiseLevel
 * may raise ModCardLevel. That level is stored in the role's StateData, not in the card list, so
 * it applies to all cards together.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The monster cards, which count the monsters beaten. After enough victories, the player can buy levels that make the hero stronger.</summary>
static class MobCards
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.MobCards, (session, kind) => new MobCardList
        {
            MobCardLevel = session.Role.StateData.ModCardLevel,
            MobCardValues = { All(session).Where(card => card.MobType == kind.Value) },
        });
        routes.On(Messages.MobCardUpgrade, Progress);
        routes.On(Messages.MobCardRaise, RaiseLevel);
    }

    /// <summary>Counts beaten monsters. From the first one on, the client shows that monster's card in colour.</summary>
    public static void AddKills(Session session, MobCardKind kind, FighterTemplate monster, int kills)
    {
        // Without this return, a fight without victories would create a card with Status 1 and a
        // count of 0.
        if (kills == 0)
            return;
        var cards = All(session);
        var card = cards.FirstOrDefault(card => card.MobType == (int)kind && card.MobIndex == monster.index.Value);
        if (card is null)
            cards.Add(card = new MobCardValue { MobType = (int)kind, MobIndex = monster.index.Value, Status = 1 });
        card.MobCounter += kills;
    }

    static MobCardUpgradeInfo Progress(Session session) => new()
    {
        CurrentLevel = session.Role.StateData.ModCardLevel,
        Idle = TotalKills(session, MobCardKind.Idle),
        Dungeon = TotalKills(session, MobCardKind.Dungeon),
        Boss = TotalKills(session, MobCardKind.Boss),
    };

    static void RaiseLevel(Session session)
    {
        // This snapshot supplies both the check and the price, so the price is that of the level
        // before the raise. The answer needs a second call to Progress, because the snapshot still
        // holds the old level.
        var progress = Progress(session);
        Refusal.If(MobCardLevels.NextLevelRefusal(progress));
        session.Pay(Money.Souls, MobCardLevels.GetCost(progress.CurrentLevel));
        session.Role.StateData.ModCardLevel++;
        session.Send(Messages.MobCardUpgrade, Progress(session));
    }

    static int TotalKills(Session session, MobCardKind kind) => All(session).Where(card => card.MobType == (int)kind).Sum(static card => card.MobCounter);

    static Google.Protobuf.Collections.RepeatedField<MobCardValue> All(Session session) => session.Get<MobCardList>().MobCardValues;
}
