using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>Checks that the skills of equipment, equipment sets and enchantments take effect on the map, where heroes fight most of the time.</summary>
public sealed class GearSkillTests : CombatTest
{
    [Fact]
    public void Every_gear_skill_can_act_in_a_fight_against_ordinary_monsters()
    {
        var skills = DataTemplate.Shipped.skillTemplates
            .Where(static skill => skill.chargeDetails.Count > 0 && skill.editSkillType is EditSkillType.EquipmentSkill or EditSkillType.EnchantSkill)
            .ToArray();
        var fight = new WaveFight(1, WaveFight.TurnsOf("千灯谷"), ("风灵", 30));
        var hero = Assert.Single(Fight.GetCombatMods(CombatTag.PlayerHero));
        var counts = skills.SelectMany(static skill => skill.chargeDetails).Select(static charge => charge.triggerType).Distinct()
            .ToDictionary(static type => type, type => CounterOf(hero, type));
        fight.Run(600);
        // Some skills act when the hero dies.
        Hit(Add(CombatTag.Mob, 0, 0), hero, 1_000_000);
        Step(5);
        Assert.All(skills, skill => Assert.True(skill.chargeDetails.Exists(charge => counts[charge.triggerType]() > 0), skill.name));
    }
}
