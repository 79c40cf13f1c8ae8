using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

public sealed class TargetTests : Arena
{
    static readonly CombatTag[] enemies = [CombatTag.EnemyHero, CombatTag.EnemyHeroBattlePet];

    /// <summary>Who is chosen of: a near one with little life, a far one that is strong and threatens, a pet in between.</summary>
    [Theory]
    [InlineData(PrecedenceType.HighestThreat, 100, "far")]
    [InlineData(PrecedenceType.HighestThreat, 10, "near")]
    [InlineData(PrecedenceType.Closet, 100, "pet")] // The last side that has anyone in range decides.
    [InlineData(PrecedenceType.Closet, 4, "near")]
    [InlineData(PrecedenceType.LowHp, 100, "near")]
    [InlineData(PrecedenceType.HiHp, 100, "far")]
    [InlineData(PrecedenceType.LowHpPercent, 100, "far")]
    [InlineData(PrecedenceType.HiDefence, 100, "far")]
    [InlineData(PrecedenceType.LowDefence, 100, "near")]
    [InlineData(PrecedenceType.HiCp, 100, null)] // Nobody has any.
    [InlineData(PrecedenceType.LowCpPercent, 100, null)]
    [InlineData(PrecedenceType.HiCritical, 100, "near")] // Of equals the first.
    [InlineData(PrecedenceType.Random, 100, "pet")]
    [InlineData((PrecedenceType)30, 100, null)]
    public void Each_rule_has_its_favourite(PrecedenceType rule, float rangeSq, string? expected)
    {
        var own = Add(CombatTag.PlayerHero, 0, 0);
        var near = Add(CombatTag.EnemyHero, 1, 0, (StateType.MaxHp, 100));
        var far = Add(CombatTag.EnemyHero, 4, 0, (StateType.MaxHp, 5000), (StateType.Threat, 50), (StateType.Defence, 9));
        var pet = Add(CombatTag.EnemyHeroBattlePet, 3, 0, (StateType.MaxHp, 900), (StateType.Defence, 5));
        far.ModifyHp(2000);

        var chosen = Fight.GetNearCombat(rule, own, enemies, rangeSq);

        Assert.Equal(expected, chosen == near ? "near" : chosen == far ? "far" : chosen == pet ? "pet" : null);
    }

    [Fact]
    public void Only_a_heal_may_pick_its_own_user_and_ranges_measure_height_more()
    {
        var own = Add(CombatTag.PlayerHero, 0, 0);
        CombatTag[] friends = [CombatTag.PlayerHero, CombatTag.PlayerBattlePet];
        Assert.Null(Fight.GetNearCombat(PrecedenceType.HighestThreat, own, friends, 100));
        Assert.Equal(own, Fight.GetNearCombat(PrecedenceType.LowHpPercent, own, friends, 100));

        var above = Add(CombatTag.Mob, 0, 0.7071f);
        Assert.Equal(1, CombatManager.DistanceSq(own.GetPosition(), above.GetPosition()), 0.0001f);
        Assert.Equal(above, Fight.GetNearCombat(PrecedenceType.HighestThreat, own, own.GetTargetTags(), 1.0001f));
        Assert.Null(Fight.GetNearestCombat(own.GetTargetTags(), Vector2.Zero, 0.9999f));
    }

    [Fact]
    public void Hidden_and_fallen_fighters_are_nobodys_target()
    {
        var own = Add(CombatTag.PlayerHero, 0, 0);
        var hidden = Add(CombatTag.Mob, 1, 0);
        var fallen = Add(CombatTag.Mob, 2, 0);
        var last = Add(CombatTag.Mob, 3, 0);
        own.GetCombatModule().SetCombatTarget(fallen);
        hidden.GetCombatModule().SetActive(false);
        fallen.OnGetDamage(own, 0, 5000, 1);

        Assert.Equal(last, own.GetCombatModule().GetCurrentTarget());
        Assert.Equal(last, Fight.GetNearCombat(PrecedenceType.LowHp, own, own.GetTargetTags(), 100));
        Assert.Equal(2, Fight.GetCombatCount(own.GetTargetTags()));
    }
}
