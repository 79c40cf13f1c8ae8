using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>What adds up to the stats of a fighter.</summary>
public sealed class StatTests : Arena
{
    [Fact]
    public void A_monster_has_its_own_stats_and_what_its_level_adds()
    {
        var mob = new CombatMod();
        var states = new Dictionary<StateType, IntValue>
        {
            [StateType.MaxHp] = 500, [StateType.MinAttack] = 20, [StateType.MaxAttack] = 30, [StateType.MeleeAttack] = 5
        };
        mob.Init(new CombatState { combatTag = CombatTag.Mob, level = 10, states = states }, null, DamageElementType.Melee);
        Assert.Equal([540, 2, 20, 1], Of(mob, StateType.MaxHp, StateType.HpRecover, StateType.MaxMp, StateType.MaxCp));
        Assert.Equal([25, 35, 20, 30], Of(mob, StateType.MeleeMinAttack, StateType.MeleeMaxAttack, StateType.MagicMinAttack, StateType.MagicMaxAttack));
    }

    [Theory]
    [InlineData(250, 1, 252)] // Halves go to the even side.
    [InlineData(250, 3, 258)]
    [InlineData(250, -123, 0)] // However slow, nobody walks backwards.
    public void Slows_and_hastes_add_up(int speed, int percent, int expected) =>
        Assert.Equal([expected], Of(Add(CombatTag.Mob, 0, 0, (StateType.MoveSpeed, speed), (StateType.MoveSpeedPercent, percent)), StateType.MoveSpeed));

    [Fact]
    public void Two_skills_that_turn_a_stat_into_others_share_what_was_there_before()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.Strength, 100));
        StateTransDetail HalfTo(StateType target) => new() { originStateType = StateType.Strength, proportionValue = Grow(50), targetStateType = target };
        hero.SetCombatSkillState([new()
        {
            skillTemplate = new() { stateTransDetails = [HalfTo(StateType.Defence), HalfTo(StateType.Agile)] }, skillLevel = 1
        }]);
        Assert.Equal([0, 50, 50], Of(hero, StateType.Strength, StateType.Defence, StateType.Agile));
    }

    [Fact]
    public void A_share_of_all_life_leaves_out_what_buffs_give()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MaxHp, 800), (StateType.MaxHPPercent, 10));
        hero.GetBuffMod().AddBuff(null, new BuffTemplate { passives = [new() { key = StateType.MaxHp, value = Grow(200) }] }, 1, 1, 10);
        Assert.Equal((1080, 800), (hero.GetCombatState(StateType.MaxHp), hero.GetCombatStateStable(StateType.MaxHp)));
    }

    [Fact]
    public void A_weapon_in_the_hand_strengthens_the_attack_of_its_kind()
    {
        var sword = ScriptObjectManager.GetInstance().dataTemplate.equipmentTemplates.First(static item => item.name == "赤霄剑");
        var hero = new CombatMod();
        var state = new CombatState { combatTag = CombatTag.PlayerHero, states = new() { [StateType.Strength] = 30 } };
        hero.Init(state, new JobTemplate { attackDamageElementType = DamageElementType.Magic }, DamageElementType.Melee);
        Assert.Equal((0, 0), hero.GetNormalAttack());
        // The highest forge level, and one that there isn't.
        foreach (var forgeLevel in new[] { 15, 99 })
        {
            var item = new EncryptionItemData { ItemIndex = sword.index.Value, ItemExtraValue2 = forgeLevel };
            hero.SetCombatEquipmentData(new() { encryptionRoleEquipmentValues = [new() { encryptionItemData = item }] });
            var attack = 20 + 15 + 3 * sword.mainState[0].fixedValue.Value;
            Assert.Equal(attack * sword.meleeDamageScale.Value / 100, hero.GetNormalAttack().Min);
        }
    }

    [Theory]
    [InlineData(57, false, 12, 6)]
    [InlineData(0, false, 14, 7)]
    [InlineData(-1, false, 14, 7)]
    [InlineData(0, true, 0, 0)]
    public void The_rolls_of_a_piece_are_packed_in_one_number(int itemParam, bool isBroken, int strength, int dexterity)
    {
        var ring = new EquipmentTemplate
        {
            equipmentType = EquipmentType.Ring,
            subState = [new() { stateType = StateType.Strength, fixedValue = 10, extraValue = 4 },
                new() { stateType = StateType.Dexterity, fixedValue = 5, extraValue = 2 }],
        };
        var states = ItemUtil.GetInstance().GetEquipmentState(ring, new() { ItemParam = itemParam, IsBroken = isBroken });
        Assert.Equal(isBroken ? [] : [(StateType.Strength, strength), (StateType.Dexterity, dexterity)], states);
    }

    static int[] Of(CombatMod fighter, params StateType[] states) => [.. states.Select(fighter.GetCombatState)];
}
