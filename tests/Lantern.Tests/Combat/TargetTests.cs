/*
 * Checks how a target is picked from the fighters on the field. Each test places fighters with
 * Add, which the base class provides together with Fight, and then asks Fight or the combat module
 * of a fighter for a target. Ranges are squared distances, and the order of tags and of the Add
 * calls can decide the result.
 */
using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

public sealed class TargetTests : CombatTest
{
    /// <summary>
    /// The order matters for Closet: the pet's tag comes last, so the pet at squared distance 9
    /// wins over the hero at 1 as long as it is in range.
    /// </summary>
    static readonly CombatTag[] enemies = [CombatTag.EnemyHero, CombatTag.EnemyHeroBattlePet];

    /// <summary>The rule chooses between a near hero with little HP, a far one with much HP and threat, and a pet in between.</summary>
    [Theory]
    [InlineData(PrecedenceType.HighestThreat, 100, "far")]
    [InlineData(PrecedenceType.HighestThreat, 10, "near")]
    [InlineData(PrecedenceType.Closet, 100, "pet")] // The last of the given tags with a fighter in range decides.
    [InlineData(PrecedenceType.Closet, 4, "near")]
    [InlineData(PrecedenceType.LowHp, 100, "near")]
    [InlineData(PrecedenceType.HiHp, 100, "far")]
    [InlineData(PrecedenceType.LowHpPercent, 100, "far")]
    [InlineData(PrecedenceType.HiDefence, 100, "far")]
    [InlineData(PrecedenceType.LowDefence, 100, "near")]
    [InlineData(PrecedenceType.HiCp, 100, null)] // No fighter has combo points.
    [InlineData(PrecedenceType.LowCpPercent, 100, null)]
    [InlineData(PrecedenceType.HiCritical, 100, "near")] // Of equal fighters, the first one is chosen.
    [InlineData(PrecedenceType.Random, 100, "pet")]
    [InlineData((PrecedenceType)30, 100, null)]
    public void Precedence_rule_decides_which_target_is_chosen(PrecedenceType rule, float rangeSq, string? expected)
    {
        var fighter = Add(CombatTag.PlayerHero, 0, 0);
        // The squared distances are 1 for near, 16 for far and 9 for pet. A range of 10 therefore
        // leaves out far, and a range of 4 leaves only near.
        var near = Add(CombatTag.EnemyHero, 1, 0, (StateType.MaxHp, 100));
        var far = Add(CombatTag.EnemyHero, 4, 0, (StateType.MaxHp, 5000), (StateType.Threat, 50), (StateType.Defence, 9));
        var pet = Add(CombatTag.EnemyHeroBattlePet, 3, 0, (StateType.MaxHp, 900), (StateType.Defence, 5));
        // Afterwards far has lost part of its 5000 HP but still has more than the pet's 900. That
        // makes it the right answer both for the most HP and for the lowest percentage.
        far.ModifyHp(2000);

        var chosen = Fight.GetNearCombat(rule, fighter, enemies, rangeSq);

        // Attributes can only hold constants, so the rows name the fighters and the chosen one is
        // turned into its name here.
        Assert.Equal(expected, chosen == near ? "near" : chosen == far ? "far" : chosen == pet ? "pet" : null);
    }

    [Fact]
    public void Threat_rule_never_chooses_the_fighter_itself_and_ranges_weigh_vertical_distance_more()
    {
        var fighter = Add(CombatTag.PlayerHero, 0, 0);
        CombatTag[] friends = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];
        // The fighter is the only one with these tags. The threat rule leaves it out and finds
        // nobody, while the HP rule in the next line may return it.
        Assert.Null(Fight.GetNearCombat(PrecedenceType.HighestThreat, fighter, friends, 100));
        Assert.Equal(fighter, Fight.GetNearCombat(PrecedenceType.LowHpPercent, fighter, friends, 100));

        // 0.7071 squared is 0.5, and height counts twice, which makes the squared distance 1. The
        // ranges 1.0001 and 0.9999 below lie just on either side of it.
        var above = Add(CombatTag.Mob, 0, 0.7071f);
        Assert.Equal(1, CombatManager.DistanceSq(fighter.GetPosition(), above.GetPosition()), 0.0001f);
        Assert.Equal(above, Fight.GetNearCombat(PrecedenceType.HighestThreat, fighter, fighter.GetTargetTags(), 1.0001f));
        Assert.Null(Fight.GetNearestCombat(fighter.GetTargetTags(), Vector2.Zero, 0.9999f));
    }

    [Fact]
    public void Hidden_and_dead_fighters_are_not_chosen_by_threat_or_HP()
    {
        var fighter = Add(CombatTag.PlayerHero, 0, 0);
        var hidden = Add(CombatTag.Mob, 1, 0);
        var fallen = Add(CombatTag.Mob, 2, 0);
        var visible = Add(CombatTag.Mob, 3, 0);
        // The target is set while it is still alive, so GetCurrentTarget has to replace it after
        // its death.
        fighter.GetCombatModule().SetCombatTarget(fallen);
        hidden.GetCombatModule().SetActive(false);
        fallen.OnGetDamage(fighter, 0, 5000, 1);

        Assert.Equal(visible, fighter.GetCombatModule().GetCurrentTarget());
        Assert.Equal(visible, Fight.GetNearCombat(PrecedenceType.LowHp, fighter, fighter.GetTargetTags(), 100));
        // Only one of the three mobs can be chosen, yet two are counted, so counting uses a looser
        // condition than choosing.
        Assert.Equal(2, Fight.GetCombatCount(fighter.GetTargetTags()));
    }
}
