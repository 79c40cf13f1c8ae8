/*
 * Checks the numbers that a fighter ends up with once levels, percentages, conversions, buffs and
 * weapons are counted in. Some tests get their fighter from Add in the base class, while others
 * call Init on a new CombatMod to set the level, job or damage type themselves. The stats are then
 * read back, often through StatsOf, and compared with exact integers, so rounding is part of what
 * is tested. Decoding the stats of a piece of equipment is tested on ItemUtil alone, without a
 * fighter.
 */
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>Tests how the stats of a fighter are calculated.</summary>
public sealed class StatTests : CombatTest
{
    [Fact]
    public void Monster_stats_are_its_own_plus_a_bonus_for_its_level()
    {
        var mob = new CombatMod();
        var states = new Dictionary<StateType, IntValue>
        {
            [StateType.MaxHp] = 500, [StateType.MinAttack] = 20, [StateType.MaxAttack] = 30, [StateType.MeleeAttack] = 5
        };
        mob.Init(new CombatState { combatTag = CombatTag.Mob, level = 10, states = states }, null, DamageElementType.Melee);
        // 40 of the 540 HP are added to the 500 given above. The other three stats are missing
        // from the dictionary, so their values come from the calculation alone.
        Assert.Equal([540, 2, 20, 1], StatsOf(mob, StateType.MaxHp, StateType.HpRecover, StateType.MaxMp, StateType.MaxCp));
        // MeleeAttack 5 moves both ends of the 20 to 30 range for melee, and leaves the magic
        // range as it is.
        Assert.Equal([25, 35, 20, 30], StatsOf(mob, StateType.MeleeMinAttack, StateType.MeleeMaxAttack, StateType.MagicMinAttack, StateType.MagicMaxAttack));
    }

    /// <summary>
    /// 250 * 1.03 is 257.5, which goes up to the even 258, so cutting off the fraction would fail
    /// here. With -123 percent the product is -57.5, which ends as 0.
    /// </summary>
    [Theory]
    [InlineData(250, 1, 252)] // 252.5 is rounded to the even number.
    [InlineData(250, 3, 258)]
    [InlineData(250, -123, 0)] // The speed never becomes negative.
    public void Movement_speed_is_scaled_by_its_percentage(int speed, int percent, int expected) =>
        Assert.Equal([expected], StatsOf(Add(CombatTag.Mob, 0, 0, (StateType.MoveSpeed, speed), (StateType.MoveSpeedPercent, percent)), StateType.MoveSpeed));

    [Fact]
    public void Stat_conversions_each_take_their_share_of_the_original_value()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.Strength, 100));
        StateTransDetail HalfTo(StateType target) => new() { originStateType = StateType.Strength, proportionValue = Flat(50), targetStateType = target };
        hero.SetCombatSkillState([new()
        {
            skillTemplate = new() { stateTransDetails = [HalfTo(StateType.Defence), HalfTo(StateType.Agile)] }, skillLevel = 1
        }]);
        // Both halves are taken from the original 100, which uses it up. If the second conversion
        // worked on what the first one left, Agile would get 25 and 25 Strength would remain.
        Assert.Equal([0, 50, 50], StatsOf(hero, StateType.Strength, StateType.Defence, StateType.Agile));
    }

    [Fact]
    public void Max_HP_percentage_does_not_apply_to_HP_from_buffs()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxHp, 800), (StateType.MaxHPPercent, 10));
        hero.GetBuffMod().AddBuff(null, new BuffTemplate { passives = [new() { key = StateType.MaxHp, value = Flat(200) }] }, 1, 1, 10);
        // 800 plus 10 percent is 880, and the 200 of the buff make it 1080. A percentage of the
        // whole sum would give 1100. The stable value contains neither the percentage nor the
        // buff.
        Assert.Equal((1080, 800), (hero.GetCombatState(StateType.MaxHp), hero.GetCombatStateStable(StateType.MaxHp)));
    }

    [Fact]
    public void Weapon_raises_the_attack_of_its_damage_type()
    {
        var sword = ScriptObjectManager.GetInstance().dataTemplate.equipmentTemplates.First(static item => item.name == "赤霄剑");
        var hero = new CombatMod();
        var state = new CombatState { combatTag = CombatTag.PlayerHero, states = new() { [StateType.Strength] = 30 } };
        hero.Init(state, new JobTemplate { attackDamageElementType = DamageElementType.Magic }, DamageElementType.Melee);
        // Strength alone gives no normal attack as long as no weapon is equipped.
        Assert.Equal((0, 0), hero.GetNormalAttack());
        // The highest forge level, and an invalid one that counts as the highest.
        foreach (var forgeLevel in new[] { 15, 99 })
        {
            var item = new EncryptionItemData { ItemIndex = sword.index.Value, ItemExtraValue2 = forgeLevel };
            hero.SetCombatEquipmentData(new() { encryptionRoleEquipmentValues = [new() { encryptionItemData = item }] });
            // The sum is the same in both passes, so forge level 99 must give exactly what 15
            // gives. The melee scale of the sword is applied last, with an integer division that
            // drops the fraction.
            var attack = 20 + 15 + 3 * sword.mainState[0].fixedValue.Value;
            Assert.Equal(attack * sword.meleeDamageScale.Value / 100, hero.GetNormalAttack().Min);
        }
    }

    /// <summary>
    /// The number decides how much of extraValue is added to fixedValue. For Strength, 57 gives 10
    /// + 2 and for Dexterity 5 + 1, half of the extra, while 0 and -1 both give the full 14 and 7.
    /// </summary>
    [Theory]
    [InlineData(57, false, 12, 6)]
    [InlineData(0, false, 14, 7)]
    [InlineData(-1, false, 14, 7)]
    [InlineData(0, true, 0, 0)]
    public void Equipment_stats_are_decoded_from_one_packed_number(int itemParam, bool isBroken, int strength, int dexterity)
    {
        var ring = new EquipmentTemplate
        {
            equipmentType = EquipmentType.Ring,
            subState = [new() { stateType = StateType.Strength, fixedValue = 10, extraValue = 4 },
                new() { stateType = StateType.Dexterity, fixedValue = 5, extraValue = 2 }],
        };
        var states = ItemUtil.GetInstance().GetEquipmentState(ring, new() { ItemParam = itemParam, IsBroken = isBroken });
        // A broken piece yields an empty list and not stats of 0, so the two numbers in its row
        // are not used.
        Assert.Equal(isBroken ? [] : [(StateType.Strength, strength), (StateType.Dexterity, dexterity)], states);
    }

    /// <summary>
    /// The values come back in the order in which the stats are asked for, so expected arrays have
    /// to use the same order.
    /// </summary>
    static int[] StatsOf(CombatMod fighter, params StateType[] states) => [.. states.Select(fighter.GetCombatState)];
}
