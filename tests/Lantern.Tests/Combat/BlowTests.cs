/*
 * Checks what a blow costs its target and whom it notifies, from the calculation of the damage to
 * the loss of shield and HP. Some tests call OnGetDamage directly with a fixed amount, which
 * leaves out the attack stats, while others go through CombatLogic to include stats or thorns.
 * Fighters start with 1000 HP, so the expected HP can be read as 1000 minus the damage. Listeners,
 * counters and charges have to be attached before the first blow, since they report only what
 * happens afterwards.
 */
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>Tests how damage is dealt: shields, death, thorns, stats and listeners.</summary>
public sealed class BlowTests : CombatTest
{
    [Fact]
    public void Damage_uses_up_shields_before_HP()
    {
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0), Add(CombatTag.Mob, 1, 0));
        // These add up to a shield of 150: 100 from the first source and 50 from the second, whose
        // smaller 20 adds nothing. The negative amount of the third takes nothing away.
        mob.OnGetHeal([new(1, SkillHealType.Shield, 100), new(2, SkillHealType.Shield, 50), new(2, SkillHealType.Shield, 20),
            new(3, SkillHealType.Shield, -5)]);
        mob.OnGetDamage(hero, 0, 120, 1);
        Assert.Equal((30, 1000), (mob.GetCurrentShield(), mob.GetTempCombatState().hp));
        // The remaining shield of 30 absorbs its part, and the other 10 points cost HP.
        mob.OnGetDamage(hero, 0, 40, 1);
        Assert.Equal((0, 990), (mob.GetCurrentShield(), mob.GetTempCombatState().hp));
    }

    [Fact]
    public void Fighter_dies_once_even_if_its_own_trigger_kills_it()
    {
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0), Add(CombatTag.Mob, 1, 0));
        var deadlySkill = Skill(new SkillDamageDetail { imperative = true, disableCritical = true, fixedDamage = Flat(5000) });
        // When the mob is hit, this charge kills it before the hit itself has cost any HP.
        Charge(mob, new ChargeDetail
        {
            chargeType = ChargeType.Kill, triggerType = ChargeType.AnyDamageTake, initValue = Flat(1), skillInfos = [new() { skillTemplate = deadlySkill }]
        });
        var (deaths, kills) = (CounterOf(mob, ChargeType.OnKilled), CounterOf(hero, ChargeType.Kill));
        // A dead fighter that became idle again would be back in action, so the handler fails the
        // test on that state.
        mob.GetCombatModule().CombatActionStateChanged += (_, state) => Assert.NotEqual(CombatActionState.Idle, state);
        mob.OnGetDamage(hero, 0, 10, 1);
        // Another hit, a heal and 200 steps follow the death, and none of them may revive the mob
        // or count a second death.
        mob.OnGetDamage(hero, 0, 10, 1);
        mob.OnGetHeal([new(1, SkillHealType.HP, 500)]);
        Step(200);
        mob.OnGetDamage(hero, 0, 10, 1);
        Assert.True(mob.IsDead());
        // The mob died of its own charge, so the hero is credited with no kill.
        Assert.Equal((1, 0), (deaths(), kills()));
    }

    [Fact]
    public void Damage_listeners_get_the_full_damage_even_if_HP_is_locked()
    {
        var (hero, boss) = (Add(CombatTag.PlayerHero, 0, 0), Add(CombatTag.Mob, 1, 0));
        var reported = new List<(CombatMod, long, int)>();
        boss.AddGetDamageListener(damage => reported.Add((damage.targetCombatMod, damage.damageValue, damage.triggerTimes)));
        hero.AddMakeDamageListener(damage => reported.Add((damage.targetCombatMod, damage.damageValue, damage.triggerTimes)));
        boss.SetLockHp(true);
        boss.OnGetDamage(hero, 0, 5000, 1);
        // Zero damage must not be reported, so the list ends with the two entries of the first
        // hit.
        boss.OnGetDamage(hero, 0, 0, 1);
        Assert.Equal([(hero, 5000, 1), (boss, 5000, 1)], reported);
        Assert.Equal(1000, boss.GetTempCombatState().hp);
    }

    [Fact]
    public void Thorns_answer_a_killing_hit_but_never_other_thorns()
    {
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0, (StateType.Thorns, 7)), Add(CombatTag.Mob, 1, 0, (StateType.Thorns, 30)));
        // The hit takes all 1000 HP, and the dead mob's thorns still cost the hero 30. If the
        // hero's own thorns answered those, the mob's would strike again and the hero would fall
        // below 970.
        Hit(hero, mob, 1000);
        Assert.True(mob.IsDead());
        Assert.Equal(970, hero.GetTempCombatState().hp);
    }

    /// <summary>The attack is always 100 and nothing is random, so only the given stats decide the damage.</summary>
    [Theory]
    [InlineData(100, 0, 0, 0, 0, 0)]
    [InlineData(80, 40, 0, 0, 0, 0)] // Half the defence is subtracted.
    [InlineData(60, 40, 0, 0, 0, 20)] // The flat damage reduction is subtracted too.
    [InlineData(100, 40, 40, 0, 0, 0)]
    [InlineData(50, 0, 0, 50, 0, 0)]
    [InlineData(15, 0, 0, 95, 0, 0)] // The reduction never exceeds 85 percent.
    [InlineData(85, 0, 0, 95, 80, 0)]
    [InlineData(1, 5000, 0, 0, 0, 0)]
    public void Damage_depends_on_the_stats_of_both_fighters(int damage, int defence, int penetrate, int percentReduce, int ignoredReduce, int flatReduce)
    {
        // Equal minimum and maximum attack remove the spread, and the extreme hit rate, critical
        // and blocking values rule out a miss, a critical hit and a block.
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MeleeMinAttack, 100), (StateType.MeleeMaxAttack, 100), (StateType.HitRate, 1000),
            (StateType.Penetrate, penetrate), (StateType.IgnoreDamageReduce, ignoredReduce), (StateType.Critical, -1000), (StateType.Strength, 0),
            (StateType.IgnoreBlocking, 1000));
        // The ignored part is taken off before the limit of 85 percent applies: 95 - 80 leaves 15
        // percent, hence 85 damage. Limiting first would leave 5 percent and 95 damage. A defence
        // of 5000 still lets 1 point through.
        var mob = Add(CombatTag.Mob, 1, 0, (StateType.Defence, defence), (StateType.DamageReducePercent, percentReduce), (StateType.DamageReduce, flatReduce));
        CombatLogic.GetInstance().NormalAttack(hero, mob);
        Assert.Equal(1000 - damage, mob.GetTempCombatState().hp);
    }

    [Fact]
    public void Battle_type_scales_damage_and_healing()
    {
        var logic = CombatLogic.GetInstance();
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.DungeonDamage, 20), (StateType.PVPFinalDamagePercent, 50));
        var enemy = Add(CombatTag.EnemyHero, 1, 0);
        var (isDungeon, isDuel) = (false, false);
        // The conditions read the local variables each time they are asked, so the test changes
        // the battle type by setting a variable.
        logic.AddBattle(BattleType.Dungeon, () => isDungeon);
        logic.AddBattle(BattleType.PVP, () => isDuel, weakHeals: true);
        Assert.Equal((BattleType.PVE, 0f, 1f, 1f), State());
        isDungeon = true;
        Assert.Equal((BattleType.Dungeon, 0.2f, 1f, 1f), State());
        // The dungeon condition stays true, so this also checks that PVP takes precedence over it.
        // The hero's 50 percent then replaces its 20, and healing falls to a quarter.
        isDuel = true;
        Assert.Equal((BattleType.PVP, 0.5f, 0.05f, 0.25f), State());

        (BattleType, float, float, float) State() =>
            (logic.GetCurrentBattleType(), logic.DamageScale(hero, enemy), logic.PVPDamage(), logic.PVPHeals(hero, enemy));
    }
}
