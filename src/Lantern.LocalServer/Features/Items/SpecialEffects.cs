/*
 * Applies one special effect of a used item to the session's role or account, or to the server.
 * Supplies.Use calls Apply once for each effect in the item's list, after it has removed the item
 * and charged its costs. Apply either changes the data directly or hands over to another feature
 * such as Stalls, Vip or Dungeons. Several cases throw a Refusal when there is nothing to change,
 * which also keeps the later effects in the list from running.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The special effects of items, such as returning to a village or starting a VIP service.</summary>
static class SpecialEffects
{
    const int DaysPerMonth = 30, DaysPerWeek = 7;

    public static void Apply(Session session, SuppliesSpecialEffect effect)
    {
        var state = session.Role.StateData;
        switch (effect)
        {
            case SuppliesSpecialEffect.StrDown:
                state.Strength = OneLess(state.Strength);
                break;
            case SuppliesSpecialEffect.DexDown:
                state.Dexterity = OneLess(state.Dexterity);
                break;
            case SuppliesSpecialEffect.IntDown:
                state.Intelligence = OneLess(state.Intelligence);
                break;
            case SuppliesSpecialEffect.ManaDown:
                state.Mana = OneLess(state.Mana);
                break;
            case SuppliesSpecialEffect.ConsDown:
                state.Constitution = OneLess(state.Constitution);
                break;
            case SuppliesSpecialEffect.StateRestore:
                // Refused only if all five values are zero. A single point in one of them is
                // enough for the reset.
                if (state is { Strength: 0, Dexterity: 0, Intelligence: 0, Mana: 0, Constitution: 0 })
                    throw new Refusal("没什么可以收回的");
                state.Strength = state.Dexterity = state.Intelligence = state.Mana = state.Constitution = 0;
                break;
            case SuppliesSpecialEffect.Recall:
                ReturnToVillage(session);
                break;
            case SuppliesSpecialEffect.UnlockThiefJob:
                // The throw is part of the expression, so the flag is only assigned when it was
                // false, and the message below is only sent after a real unlock.
                session.Account.KnowsThieves = !session.Account.KnowsThieves ? true : throw new Refusal("已拥有");
                session.Say("现在可以创建盗贼了");
                break;
            case SuppliesSpecialEffect.RoleSlotAdd1:
                session.Account.RoleSlots++;
                break;
            case SuppliesSpecialEffect.ExpandTradeSlot1:
                Stalls.Expand(session, 1);
                break;
            case SuppliesSpecialEffect.ExpandTradeSlot2:
                Stalls.Expand(session, 5);
                break;
            case SuppliesSpecialEffect.VipCard:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter);
                break;
            case SuppliesSpecialEffect.VipCard2:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter, VipTypes.VIPPass3);
                break;
            case SuppliesSpecialEffect.VipCard3:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter, VipTypes.VIPPass4);
                break;
            case SuppliesSpecialEffect.VipCard4:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPAutoPotion, VipTypes.VIPOffLineHunter, VipTypes.VIPPass5);
                break;
            case SuppliesSpecialEffect.AutoEatCard7Days:
                ExtendServices(session, DaysPerWeek, VipTypes.VIPAutoPotion);
                break;
            case SuppliesSpecialEffect.VIPBoxExpert:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPBoxExpert);
                break;
            case SuppliesSpecialEffect.BOSSHunter:
                ExtendServices(session, DaysPerMonth, VipTypes.VIPBossHunter);
                break;
            case SuppliesSpecialEffect.AllDungeonReset:
                Dungeons.RestoreAttempts(session);
                break;
            case SuppliesSpecialEffect.ForgeRateUp:
                ServerEvents.StartForgeEvent(session);
                break;
            case SuppliesSpecialEffect.ChallengeLife100:
                // A result of 0 means that no points were added, so the use is refused instead of
                // having no effect.
                if (ChallengePoints.Change(session, 100) == 0)
                    throw new Refusal("挑战点已满");
                break;
            case SuppliesSpecialEffect.ChallengeMaxValueExpansion50:
                // Raises the limit only; the current points stay as they are.
                session.Get<RoleJoinGameData>().ChallengeMaxValue += 50;
                break;
            case SuppliesSpecialEffect.ChallengeMaxValueExpansion500:
                session.Get<RoleJoinGameData>().ChallengeMaxValue += 500;
                break;
            case SuppliesSpecialEffect.Cost10kEXP or SuppliesSpecialEffect.Cost100kEXP or SuppliesSpecialEffect.Cost1MEXP:
                // The distance from the 10k member is the power of ten, so these three members
                // must stay consecutive and in ascending order. For Cost1MEXP the distance is 2,
                // which gives 10,000 * 100 = 1,000,000.
                session.Pay(Money.Experience, 10_000 * PowerOfTen(effect - SuppliesSpecialEffect.Cost10kEXP));
                break;
            case SuppliesSpecialEffect.Obtain10kEXP or SuppliesSpecialEffect.Obtain100kEXP or SuppliesSpecialEffect.Obtain1MEXP:
                // Depends on the order of the Obtain members in the same way: Obtain100kEXP is 1
                // away from the first, which gives 10,000 * 10 = 100,000.
                session.Give(Money.Experience, 10_000 * PowerOfTen(effect - SuppliesSpecialEffect.Obtain10kEXP));
                break;
            case SuppliesSpecialEffect.Random10TimesAutoBoss:
                BossHunts.AddChallenges(session);
                break;
            default:
                // An effect without a case above is refused rather than silently ignored.
                throw new Refusal("尚未开放");
        }
    }

    /// <summary>
    /// Keeps the value from going below zero: 3 becomes 2, while 0 is refused.
    /// </summary>
    static int OneLess(int points) => points > 0 ? points - 1 : throw new Refusal("没什么可以收回的");

    static int PowerOfTen(int exponent) => (int)Math.Pow(10, exponent);

    /// <summary>
    /// Each service gets the full number of days; they aren't divided among the services.
    /// </summary>
    static void ExtendServices(Session session, int days, params ReadOnlySpan<int> services)
    {
        foreach (var service in services)
            Vip.Extend(session, service, days);
    }

    /// <summary>Moves the role directly to the nearest village on the road towards the start village.</summary>
    static void ReturnToVillage(Session session)
    {
        var place = Maps.PlaceOf(session);
        if (IsVillage(place))
            throw new Refusal("你已经在村里了");
        // Climbs from parent to parent until it reaches a village. If there is none on the way,
        // the loop stops at the node without a parent, and the role is moved there.
        while (!IsVillage(place) && place.rodeNode.parent is { } parent)
            place = parent;
        Maps.Arrive(session, place);
    }

    /// <summary>
    /// A place counts as a village when its spawn detail lists no turns.
    /// </summary>
    static bool IsVillage(MapNodeTemplate place) => place.spawnDetail.turnValues.Count == 0;
}
