/*
 * Checks the life of a buff on its holder: its duration and merging, its effect on stats, shields
 * and conditions, its removal, and the skills and buffs that its stacks and charges set off. Most
 * tests add templates built on the spot through AddBuff, whose last three arguments are level,
 * stacks and duration, and then read the holder's state. Adding takes effect at once, but removal,
 * timed charges and damage over time need Step, at 50 steps a second. Fighters start outside
 * battle, so two tests start it for their hero.
 */
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>Tests how buffs are added, merged, applied and removed, and what charges trigger.</summary>
public sealed class BuffTests : CombatTest
{
    /// <summary>
    /// The percentages of both fighters are added up before they scale the 10 seconds. For the
    /// debuff 50 - 30 gives 20 percent more, so 12, and for the buff 20 + 10 gives 13. Multiplying
    /// them one after the other would give 10.5 and 13.2.
    /// </summary>
    [Theory]
    [InlineData(BuffType.DeBuff, 12)]
    [InlineData(BuffType.Buff, 13)]
    public void Buff_duration_depends_on_the_stats_of_creator_and_target(BuffType buffType, float duration)
    {
        var creator = Add(CombatTag.PlayerHero, 0, 0, (StateType.ReleaseDeBuffDuring, 50), (StateType.ReleaseBuffDuring, 20));
        var holder = Add(CombatTag.Mob, 1, 0, (StateType.DeBuffDecreaseDuring, 30), (StateType.BuffDuring, 10));
        var buff = new BuffTemplate { buffType = buffType };
        holder.GetBuffMod().AddBuff(creator, buff, 1, 1, 10);
        Assert.Equal(duration, holder.GetBuffMod().GetBuffLeftDuring(buff), 0.001);
    }

    [Fact]
    public void Adding_a_buff_again_merges_it_with_the_existing_one()
    {
        var (first, second, holder) = (Add(CombatTag.Mob, 0, 0), Add(CombatTag.Mob, 1, 0), Add(CombatTag.Mob, 2, 0));
        var rage = new BuffTemplate { maxStack = new() { baseValue = 1, everyLevelValue = 1 } };
        holder.GetBuffMod().AddBuff(first, rage, 2, 1, 4);
        holder.GetBuffMod().AddBuff(second, rage, 1, 5, 9);
        var buff = Assert.Single(holder.GetBuffMod().GetBuffs());
        // The level stays at 2, which allows 1 + 1 = 2 stacks, so five more stacks are cut off at
        // 2. The time left becomes 9, but buffDuring and the creator remain those of the first
        // call.
        Assert.Equal((2, 2, 9f, 4f, first), (buff.buffLevel, buff.stack, buff.buffLeftDuring, buff.buffDuring, buff.buffCreator));
    }

    [Fact]
    public void Max_HP_buff_heals_by_its_amount_and_costs_no_HP_when_it_ends()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var maxHpBuff = new BuffTemplate { passives = [new() { key = StateType.MaxHp, value = Flat(500) }] };
        hero.GetBuffMod().AddBuff(null, maxHpBuff, 1, 1, 1);
        var state = hero.GetTempCombatState();
        Assert.Equal((1500, 1500), (hero.GetCombatState(StateType.MaxHp), state.hp));
        hero.GetBuffMod().RemoveBuff(maxHpBuff);
        Assert.Equal(1500, hero.GetCombatState(StateType.MaxHp)); // The buff is removed with the next regular check.
        // Twenty steps are 0.4 seconds, less than the buff's duration of 1, so it ends here
        // because of RemoveBuff and not by running out.
        Step(20);
        // HP may stay above the maximum: the lost 500 are not taken from it.
        Assert.Equal((1000, 1500), (hero.GetCombatState(StateType.MaxHp), state.hp));
    }

    [Fact]
    public void Shield_suspends_movement_limits_but_not_fear()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        hero.GetBuffMod().AddBuff(null, new BuffTemplate { statusConditions = [StatusCondition.MoveLimit, StatusCondition.Scared] }, 1, 1, 10);
        Assert.Equal((true, true), (IsLimitedBy(StatusCondition.MoveLimit), IsLimitedBy(StatusCondition.Scared)));
        // The buff itself stays on the hero. The shield only changes the answer for the movement
        // limit.
        hero.OnGetHeal([new(1, SkillHealType.Shield, 50)]);
        Assert.Equal((false, true), (IsLimitedBy(StatusCondition.MoveLimit), IsLimitedBy(StatusCondition.Scared)));

        bool IsLimitedBy(StatusCondition condition) => hero.GetBuffMod().CheckStateCondition(condition);
    }

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(2, 1, true)]
    [InlineData(2, 2, false)] // The stacks go from 2 to 4 and skip the trigger at 3.
    public void Stack_event_triggers_only_at_exactly_its_stack_count(int firstStacks, int addedStacks, bool triggers)
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var grantedBuff = new BuffTemplate { index = 2 };
        var stackingBuff = new BuffTemplate
        {
            index = 1,
            maxStack = Flat(9),
            buffStackEventDetails = [new()
            {
                // The event costs as many stacks as it needs, so a trigger at 3 leaves 0. Without
                // a trigger the stacks simply add up, here to 2 or 4, both below the maximum of 9.
                triggerStack = 3, triggerCostStack = 3, buffInfos = [new() { buffTemplate = grantedBuff, during = new() { baseValue = 5 } }]
            }],
        };
        hero.GetBuffMod().AddBuff(null, stackingBuff, 1, firstStacks, 10);
        hero.GetBuffMod().AddBuff(null, stackingBuff, 1, addedStacks, 10);
        Assert.Equal(triggers, hero.GetBuffMod().HasBuff(grantedBuff, 1));
        Assert.Equal(triggers ? 0 : firstStacks + addedStacks, hero.GetBuffMod().GetBuffStack(stackingBuff));
    }

    [Fact]
    public void Time_charge_grows_by_perCharge_every_second()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        // Add has stopped the hero's battle, so it is started again for the charge to be tested in
        // a fight.
        hero.GetCombatModule().GetAiModule().StartBattle();
        var counter = new BuffTemplate { index = 1, maxStack = Flat(99) };
        var info = new BuffInfo { buffTemplate = counter, during = new() { baseValue = 1000 } };
        // The charge gains 10 a second and needs 20, so it triggers every two seconds and starts
        // again from 0.
        Charge(hero, new ChargeDetail
        {
            chargeType = ChargeType.Time, triggerType = ChargeType.Time, perCharge = Flat(10), maxCharge = Flat(20), costCharge = Flat(20), buffInfos = [info]
        });
        // 501 steps are just over ten seconds, enough for five triggers, with one step to spare
        // for the last one.
        Step(501);
        Assert.Equal(5, hero.GetBuffMod().GetBuffStack(counter));
    }

    [Theory]
    [InlineData("灼烧")]
    [InlineData("流血")]
    [InlineData("中毒")]
    public void Armour_does_not_stop_burns_bleeding_and_poison(string name)
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.Defence, 80));
        hero.GetCombatModule().GetAiModule().StartBattle();
        // The mob stands 6 away and is never told to fight, so the HP lost come from the buff
        // alone. The mob still matters as the creator, because it brings the attack stats.
        var mob = Add(CombatTag.Mob, 6, 0, (StateType.MinAttack, 100), (StateType.MaxAttack, 100));
        hero.GetBuffMod().AddBuff(mob, DataTemplate.Shipped.buffTemplates.First(buff => buff.name == name), 1, 1, 3);
        // 130 steps are 2.6 seconds, so the buff of 3 seconds is still running when the loss is
        // measured.
        Step(130);
        Assert.InRange(1000 - hero.GetTempCombatState().hp, 10, 60);
    }

    [Fact]
    public void Counterattacks_that_trigger_each_other_come_to_an_end()
    {
        // With a million HP each, neither fighter can die early and so end the chain by its death.
        var (hero, mob) = (Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxHp, 1_000_000)), Add(CombatTag.Mob, 1, 0, (StateType.MaxHp, 1_000_000)));
        var answer = new SkillInfo
        {
            skillTemplate = Skill(new SkillDamageDetail { imperative = true, disableCritical = true, fixedDamage = Flat(10) }),
            targetType = TargetType.TriggerCombat,
            isTrigger = true,
        };
        foreach (var fighter in new[] { hero, mob })
            Charge(fighter, new ChargeDetail { chargeType = ChargeType.AnyDamageTake, triggerType = ChargeType.AnyDamageTake, skillInfos = [answer] });
        // No step follows, so the whole exchange of blows takes place within this call. An endless
        // chain would never return from it.
        Hit(hero, mob, 10);
        // The first hit costs 10 and the hero's answer to the mob's answer another 10, so 20
        // proves that a counterattack can be countered. At 10 HP a blow, the upper limit allows
        // the mob to be hit at most 100 times.
        Assert.InRange(1_000_000 - mob.GetTempCombatState().hp, 20, 1000);
    }

    [Fact]
    public void Percentage_of_a_very_large_stat_does_not_overflow()
    {
        var boss = Add(CombatTag.Mob, 0, 0, (StateType.MaxHp, 300_000_000));
        // Percentages are taken of totals that are 0 before the fighter's first buff.
        var firstBuff = new BuffTemplate { index = 1 };
        var percentBuff = new BuffTemplate { index = 2, exPassives = [new() { stateType = StateType.Defence, scaleValue = Flat(10) }] };
        boss.GetBuffMod().AddBuff(null, firstBuff, 1, 1, 10);
        percentBuff.exPassives[0].stateType = StateType.MaxHp;
        boss.GetBuffMod().AddBuff(null, percentBuff, 1, 1, 10);
        // Ten percent of 300 million adds 30 million. Multiplying by 10 before dividing by 100
        // gives 3 billion, more than the 2,147,483,647 that an int can hold.
        Assert.InRange(boss.GetCombatState(StateType.MaxHp), 329_000_000, 331_000_000);
    }
}
