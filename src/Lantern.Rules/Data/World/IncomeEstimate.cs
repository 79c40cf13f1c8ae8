namespace Lantern.Rules.Data.World;

/// <summary>Estimated hourly income of a role that fights automatically in a place. Shown to the player, and credited for the time spent offline.</summary>
public readonly record struct IncomeEstimate(float SpriteStones, float Souls, float Exp, float Kills)
{
    /// <summary>Share of the soul stones that players without the offline service receive, from 0 to 1.</summary>
    public const float ShareWithoutService = 0.25f;

    /// <summary>Estimated health of a monster for each level of the place. The index is the highest rarity among its monsters.</summary>
    static readonly int[] hpPerLevel = [200, 400, 800, 1200, 1600, 2000];

    /// <summary>Estimates the income in a place. A place with treasure gets the income of the nearest place without treasure on its road.</summary>
    public static IncomeEstimate Of(MapNodeTemplate mapNodeTemplate, int roleLevel, int attackPower)
    {
        var node = mapNodeTemplate;
        while (node.challengeValueModify.Value < 0 && node.rodeNode.parent is { } parent)
            node = parent;
        var turns = node.spawnDetail.turnValues;
        if (turns.Count == 0 || attackPower <= 0)
            return default;
        var hp = node.unlockLevel.Value * hpPerLevel[Math.Min((int)node.GetMapRarity(node), hpPerLevel.Length - 1)];
        // Kills in an hour: each second removes as much health as the attack power, and 2 more seconds pass for each monster.
        var kills = 3600 / ((float)hp / attackPower + 2);
        float stones = 0, exp = 0;
        foreach (var mob in turns.SelectMany(static turn => turn.mobInfoValues))
        {
            var drop = mob.dropDetail;
            var mobKills = kills / turns.Count * mob.spawnNum.Value;
            stones += mobKills * drop.AverageSoulStones;
            exp += mobKills * drop.exp.Value;
        }
        return new IncomeEstimate(stones, 2 * stones, exp * LevelFactor(node.unlockLevel.Value, roleLevel), kills);
    }

    /// <summary>Returns the factor for experience. It rises in places above the role's level and reaches 0 in places five levels below it.</summary>
    public static float LevelFactor(int placeLevel, int roleLevel)
    {
        var levelsAbove = placeLevel - roleLevel;
        return levelsAbove > 0 ? Math.Min(1.5f, 1 + 0.1f * levelsAbove) : Math.Max(0, 1 + 0.2f * levelsAbove);
    }
}
