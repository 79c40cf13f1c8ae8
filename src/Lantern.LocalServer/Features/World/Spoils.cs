using Google.Protobuf.Collections;
using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>The monsters of a turn, which the server sends together, and the rewards for killing them.</summary>
static class Spoils
{
    /// <summary>Number of turns paid for each minute of a fight. A party member who hunts clears only two or three, so fights pay better.</summary>
    const float TurnsPerMinute = 4.2f;

    public static IEnumerable<MobDamage> MonstersOf(TurnValue turn) => turn.mobInfoValues.Select(static mob => new MobDamage
        { MobIndex = mob.monsterTemplate.index.Value, MobLevel = mob.monsterTemplate.level.Value, MobLeftNum = mob.spawnNum.Value });

    /// <summary>Returns whether the monsters of a turn that began at this time have appeared. Before that, none can have been killed.</summary>
    public static bool HaveSpawned(Session session, long startedAt) => Math.Abs(session.Now - startedAt) >= 1000 * SpawnDetail.MinDelay;

    /// <summary>Subtracts newly reported kills from the monsters left in <paramref name="known"/>, and returns them by kind of monster.</summary>
    public static List<(MobInfoValue Mob, int Number)> CountKills(TurnValue turn, RepeatedField<MobDamage> known, RepeatedField<MobDamage> reported)
    {
        var kills = new List<(MobInfoValue, int)>();
        foreach (var (left, report, mob) in known.Zip(reported, turn.mobInfoValues))
        {
            var number = left.MobLeftNum - Math.Clamp(report.MobLeftNum, 0, left.MobLeftNum);
            left.MobLeftNum -= number;
            kills.Add((mob, number));
        }
        return kills;
    }

    /// <summary>
    /// Pays for killed monsters, whose level is that of their place. Computer players in the party gain experience, too, while other players
    /// report their kills themselves.
    /// </summary>
    public static void Reward(Session session, DropDetail drop, int kills, int level, float rewardShare = 1)
    {
        foreach (var mate in Parties.MemberIds(session).Select(session.For)
            .Where(mate => mate.RoleId == session.RoleId || ComputerPlayers.IsOne(mate) && ComputerPlayers.GrowsInParty(mate)))
            mate.Give(Money.Experience, Drops.RoundAtRandom(session.Random, kills * rewardShare * drop.exp.Value
                * IncomeEstimate.LevelFactor(level, mate.Role.StateData.Level) * (1 + Bonuses.Current(mate, StateType.ExpAddition))));
        var stones = 0f;
        for (var i = 0; i < kills; i++)
            if (Drops.Happens(session.Random, drop.spriteStoneRate.Value))
                stones += drop.baseSpriteStone.Value + session.Random.Range(0, drop.extraSpriteStone.Value + 1);
        var amount = Drops.RoundAtRandom(session.Random, stones * rewardShare);
        session.Give(Money.SoulStones, amount + Drops.RoundAtRandom(session.Random, amount * Bonuses.Current(session, StateType.SoulStoneAddition)));
        session.Give(Money.Souls, 2 * amount);
    }

    /// <summary>
    /// Pays for the time of a fight away from the map: more than hunting would have paid at the best place for the role's level. Returns the number
    /// of soul stones.
    /// </summary>
    /// <param name="turns">Number of turns to pay in addition.</param>
    public static int RewardFightTime(Session session, long seconds, float turns = 0)
    {
        turns += TurnsPerMinute * seconds / 60;
        var level = session.Role.StateData.Level;
        // At the highest level no place gives experience any more, so the hardest one counts.
        var (place, exp) = session.Data.mapNodeTemplates.Where(place => place.IsHuntingGround && place.unlockLevel.Value <= level + 1)
            .Select(place => (place, lesson: ExpPerTurn(level, place))).MaxBy(static hunt => (hunt.lesson, hunt.place.unlockLevel.Value));
        var stones = (int)(turns * place.spawnDetail.AverageSoulStonesPerTurn);
        session.Give(Money.SoulStones, stones);
        session.Give(Money.Souls, 2 * stones);
        session.Give(Money.Experience, (long)(turns * exp));
        return stones;
    }

    /// <summary>Returns the average experience that a hero of this level gains from one turn at the place.</summary>
    static double ExpPerTurn(int level, MapNodeTemplate place) =>
        IncomeEstimate.LevelFactor(place.unlockLevel.Value, level) * place.spawnDetail.turnValues.Average(static turn => turn.Exp);

    public static void GiveLoot(Session session, DropInfoValue[] groups, float dropFactor = 1)
    {
        foreach (var (item, number, isBound) in Drops.Roll(session.Random, groups, dropFactor))
        {
            session.GiveOrMail(item, number, isBound);
            if (Drops.IsNotable(groups.SelectMany(static group => group.dropInfoWeightValues), item))
                Congratulations.Send(session, Occasion.NewItem, item.GetName);
        }
    }
}
