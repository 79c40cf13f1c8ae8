namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Computes the rewards of monsters from their level and strength, and the requirements of places and prices of dungeons from their unlock
/// level. Values written in the data files replace the computed ones.
/// </summary>
static class Rewards
{
    // Challenge points in places with treasure: how many a role needs to enter, and how they change after each turn.
    const int NeededChallengePoints = 30;
    const int ChallengePointsPerTurn = -3;

    /// <summary>Factor for the rewards of monsters in dungeons.</summary>
    const int DungeonRewardFactor = 5;

    /// <summary>Price of a dungeon attempt, as a multiple of the soul stones that a normal monster gives.</summary>
    const int DungeonPriceInMonsters = 50;

    public static void Complete(DataTemplate data)
    {
        var dropsByArea = data.landTemplates.ToDictionary(land => land.mapAreaType, land => land.dropInfoValues);
        foreach (var node in data.mapNodeTemplates)
        {
            SetRequirements(node);
            SetMonsterRewards(node.spawnDetail, 1);
            if (dropsByArea.TryGetValue(node.mapAreaType, out var commonDrops))
                foreach (var turn in node.spawnDetail.turnValues)
                    turn.dropDetail.dropInfoValues = [.. turn.dropDetail.dropInfoValues, .. commonDrops];
        }
        foreach (var dungeon in data.dungeonTemplates)
        {
            SetMonsterRewards(dungeon.spawnDetail, DungeonRewardFactor);
            if (dungeon.soulStoneCost.Value == 0)
                dungeon.soulStoneCost = (int)Math.Round(DungeonPriceInMonsters * SoulStonesPerMonster(dungeon.unlockLevel.Value));
        }
    }

    /// <summary>Returns the soul stones that a normal monster of the level gives. Some prices are multiples of this value.</summary>
    public static double SoulStonesPerMonster(int level) => 2 + Exp(level) / 4;

    /// <summary>Returns the experience that a normal monster gives. The divisor is the number of such monsters that completes the level.</summary>
    static double Exp(int level) => LevelTable.GetLevelUpExp(level) / (3 + level + level * level * level / 6.0);

    static void SetRequirements(MapNodeTemplate node)
    {
        var level = node.unlockLevel.Value;
        if (node.attackPower.Value == 0 && !node.IsPeaceful)
            node.attackPower = level * level / 2;
        if (node.mapTreasureTemplate is null || node.challengeValue.Value != 0)
            return;
        node.challengeValue = NeededChallengePoints;
        node.challengeValueModify = ChallengePointsPerTurn;
    }

    static void SetMonsterRewards(SpawnDetail spawn, int factor)
    {
        foreach (var mob in spawn.turnValues.SelectMany(turn => turn.mobInfoValues))
        {
            var monster = mob.monsterTemplate;
            var strength = factor * monster.HpMultiplier * monster.hpStrength.Value;
            if (mob.dropDetail.exp.Value == 0)
                mob.dropDetail.exp = (int)Math.Max(1, Math.Round(strength * Exp(monster.level.Value)));
            if (mob.dropDetail.baseSpriteStone.Value == 0)
                mob.dropDetail.baseSpriteStone = (int)Math.Max(1, Math.Round(strength * SoulStonesPerMonster(monster.level.Value)));
        }
    }
}
