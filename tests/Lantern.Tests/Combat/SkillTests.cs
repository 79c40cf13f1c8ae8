/*
 * Drives SkillLogic directly, without the AI. GetTargetCombat answers whether and on whom a skill
 * would be used, Cost pays for it, UseSkill performs the whole use, and SkillEffect applies only
 * the effect. Effects that take time need Step before their result can be read. Templates are
 * either built in the test, so that the numbers are known, or taken from the shipped data by name.
 */
using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>Tests when skills are used, what they cost and which targets they reach.</summary>
public sealed class SkillTests : CombatTest
{
    static SkillLogic Logic => SkillLogic.GetInstance();

    /// <summary>
    /// The first cooldown is half of 10, divided by 1 + rapid casting / 100; at -100 the divisor is
    /// kept at 0.01, which gives 500. After use the full cooldown counts: 10 / 1.01 = 9.901, and 10
    /// / 2 = 5 at 100. The advance level only changes the cooldown after use: step one gives 10 *
    /// 0.8 / 1.01 = 7.921. Steps replace each other and don't add up, so level 7 gives 10 * 1.5 /
    /// 1.01 = 14.851.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 5, 9.901f)] // On use, rapid casting counts as at least 1.
    [InlineData(100, 0, 2.5f, 5)]
    [InlineData(-100, 0, 500, 9.901f)]
    [InlineData(0, 1, 5, 7.921f)]
    [InlineData(0, 7, 5, 14.851f)] // Above the last advance step, that step still counts.
    public void Cooldown_depends_on_rapid_casting_and_advance_level(int rapidCasting, int advanceLevel, float atFirst, float afterUse)
    {
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0, (StateType.RapidCasting, rapidCasting)), Add(CombatTag.Mob, 1, 0));
        var template = new SkillTemplate
        {
            coolTime = new() { baseValue = 10 },
            skillTargetDetail = new(),
            skillAdvancedDetails = [AdvanceStep(-0.2f), AdvanceStep(0.5f)],
        };
        var skill = new CombatSkillData { skillTemplate = template, skillLevel = 1, advanceLevel = advanceLevel };
        // The skill must be known to the hero before Birth, which sets the first cooldown.
        hero.SetCombatSkillState([skill]);
        hero.Birth();
        Assert.Equal(atFirst, skill.skillCoolDownCounter, 0.001);
        Logic.UseSkill(hero, mob, skill, true);
        Assert.Equal(afterUse, skill.skillCoolDownCounter, 0.001);

        static SkillAdvancedDetail AdvanceStep(float scale) =>
            new() { releaseSkillIncrease = [new() { key = ReleaseSkillIncreaseType.CooldownScale, value = scale }] };
    }

    [Fact]
    public void Skill_cost_is_paid_in_full_or_not_at_all()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxMp, 50));
        var rage = new BuffTemplate();
        var skill = new SkillTemplate
        {
            costList = [new() { key = SkillCostType.HPMaxPercent, value = Flat(10) }],
            costBuffList = [new() { key = rage, value = Flat(2) }],
        };
        // One stack of rage is less than the two required. The HP part could be paid, but must
        // remain untouched as long as any part is lacking.
        hero.GetBuffMod().AddBuff(null, rage, 1, 1, 10);
        Assert.False(Logic.Cost(hero, skill, 1, null));
        Assert.Equal(1000, hero.GetTempCombatState().hp);
        hero.GetBuffMod().GetBuffs()[0].stack = 2;
        Assert.True(Logic.Cost(hero, skill, 1, null));
        // Ten percent of 1000 HP leaves 900, and both stacks are used up.
        Assert.Equal((900, 0), (hero.GetTempCombatState().hp, hero.GetBuffMod().GetBuffStack(rage)));
    }

    [Theory]
    [InlineData("挺身")]
    [InlineData("血勇")]
    [InlineData("影遁")]
    [InlineData("鹰目")]
    [InlineData("借命")]
    public void Strengthening_skills_are_only_used_when_there_is_an_enemy(string name)
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxMp, 100));
        // These skills choose the hero itself as target, so a null result means that the skill is
        // held back, not that no target is in reach.
        Assert.Null(Logic.GetTargetCombat(hero, Shipped(name), 1, null));
        Add(CombatTag.Mob, 4, 0);
        Assert.Equal(hero, Logic.GetTargetCombat(hero, Shipped(name), 1, null));
    }

    [Fact]
    public void Guardian_without_companions_does_not_use_its_protecting_skill()
    {
        var guardian = Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxMp, 100));
        Add(CombatTag.Mob, 4, 0);
        // The guardian is no valid target for its own protection, so even with an enemy present
        // the result is null until a friend joins.
        Assert.Null(Logic.GetTargetCombat(guardian, Shipped("援护"), 1, null));
        var friend = Add(CombatTag.PlayerHero, -1, 0);
        Assert.Equal(friend, Logic.GetTargetCombat(guardian, Shipped("援护"), 1, null));
    }

    [Theory]
    [InlineData("长枪突刺", 20, 1.1f)]
    [InlineData("燕子翻身", 400, 1)]
    [InlineData("燕子翻身", 400, 5)]
    public void Leaps_end_in_front_of_the_foe_at_attack_distance(string name, int attackDistance, float foeX)
    {
        var (hero, foe) = (Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxMp, 100), (StateType.AttackDistance, attackDistance)), Add(CombatTag.Mob, foeX, 0));
        Logic.UseSkill(hero, foe, CombatSkillData.Create(Shipped(name), 1), true);
        Step(10);
        // The foe stands on the right, so the difference is the gap left after the leap. It is
        // compared with GetAttackDistance and not with the raw stat, which uses another scale.
        Assert.Equal(hero.GetAttackDistance(), foe.GetPosition().X - hero.GetPosition().X, 0.1);
    }

    [Fact]
    public void Heal_waits_until_the_HP_of_its_target_falls_to_the_limit()
    {
        var (priest, friend) = (Add(CombatTag.PlayerHero, 0, 0), Add(CombatTag.PlayerHero, 1, 0));
        var heal = new SkillTemplate
        {
            skillTargetDetail = new()
            {
                pickTargetType = PickTargetType.Friendly,
                precedenceType = PrecedenceType.LowHpPercent,
                skillDistanceValueType = SkillDistanceValueType.SKillDistance,
                pickDistance = new() { baseValue = 5 },
                skillUseLimit = SkillUseLimit.NoUseWhen50Hp,
            },
        };
        // Of 1000 HP, 510 is just above the limit of 50 percent and 500 is exactly on it, which
        // already counts.
        friend.GetTempCombatState().hp = 510;
        Assert.Null(Logic.GetTargetCombat(priest, heal, 1, null));
        friend.GetTempCombatState().hp = 500;
        Assert.Same(friend, Logic.GetTargetCombat(priest, heal, 1, null));
    }

    [Fact]
    public void Dodging_an_area_skill_depends_on_the_stats_of_each_target()
    {
        // The attacker has a high dodge and the ghost a hit rate of 0 to expose a mix-up: only the
        // attacker's hit rate and the target's dodge may matter.
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.Dodge, 1000), (StateType.HitRate, 10));
        var (mob, ghost) = (Add(CombatTag.Mob, 1, 0), Add(CombatTag.Mob, 0, 1, (StateType.Dodge, 1000), (StateType.HitRate, 0)));
        var whirl = Skill(new SkillDamageDetail
        {
            disableCritical = true, damageElementType = DamageElementType.Magic, fixedDamage = Flat(10), damageTimes = Flat(40)
        });
        whirl.skillTargetDetail!.influenceArea = new() { baseValue = 3 };
        whirl.skillTargetDetail.influenceNumber = Flat(5);
        Logic.SkillEffect(hero, Vector2.Zero, hero, whirl, 1, null, false);
        Step(200);
        Assert.Equal(600, mob.GetTempCombatState().hp);
        // At most 20 of the 40 hits may land on the ghost. The range allows for chance.
        Assert.InRange(ghost.GetTempCombatState().hp, 800, 1000);
    }

    [Fact]
    public void All_the_Forest_holds_every_foe_on_the_field()
    {
        var hero = Add(CombatTag.PlayerHero, -7, -3);
        // Range takes a start and a count, so the foes stand from -4 to 7. ToArray spawns them
        // now; a lazy query would only create them after the skill was used. The last one is more
        // than 15 units from the hero.
        var foes = Enumerable.Range(-4, 12).Select(static x => Add(CombatTag.Mob, x, 4)).ToArray();
        Logic.SkillEffect(hero, hero.GetPosition(), hero, Shipped("森罗"), 1, null, false);
        Assert.All(foes, static foe => Assert.NotEmpty(foe.GetBuffMod().GetBuffs()));
    }

    [Fact]
    public void Hero_killed_by_a_trigger_of_its_own_skill_stays_dead()
    {
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0), Add(CombatTag.Mob, 1, 0));
        var deadlySkill = Skill(new SkillDamageDetail { imperative = true, disableCritical = true, fixedDamage = Flat(5000) });
        // Using any skill fires this charge, whose 5000 damage kills the hero before the 100
        // damage of the used skill can reach the mob. The 500 steps leave time for a late hit or a
        // return to life to show up.
        Charge(hero, new ChargeDetail
        {
            chargeType = ChargeType.UseSkillTime, triggerType = ChargeType.UseSkillTime, skillInfos = [new() { skillTemplate = deadlySkill }]
        });
        Logic.UseSkill(hero, mob, new CombatSkillData { skillTemplate = Skill(new SkillDamageDetail { fixedDamage = Flat(100) }), skillLevel = 1 }, true);
        Step(500);
        Assert.True(hero.IsDead());
        Assert.Equal(1000, mob.GetTempCombatState().hp);
    }

    [Fact]
    public void Skills_that_replace_each_other_cause_no_endless_loop()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var (fire, ice) = (new SkillTemplate { index = 1 }, new SkillTemplate { index = 2 });
        hero.GetBuffMod().AddBuff(null, new BuffTemplate
        {
            index = 1, skillStrengthenDetails = [new() { skillTemplate = fire, strengthenSkillTemplate = ice }]
        }, 1, 1, 10);
        Assert.Same(ice, hero.CheckStrengthen(fire));
        // Together the two buffs form a circle from fire to ice and back to fire. The lookup has
        // to end, and it must still answer ice.
        hero.GetBuffMod().AddBuff(null, new BuffTemplate
        {
            index = 2, skillStrengthenDetails = [new() { skillTemplate = ice, strengthenSkillTemplate = fire }]
        }, 1, 1, 10);
        Assert.Same(ice, hero.CheckStrengthen(fire));
    }

    /// <summary>
    /// First throws when no shipped skill has the name, so a renamed skill fails its test here.
    /// </summary>
    static SkillTemplate Shipped(string name) => DataTemplate.Shipped.skillTemplates.First(skill => skill.name == name);
}
