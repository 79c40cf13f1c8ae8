/*
 * Pins down the numbers and texts that ItemUtil computes for equipment: repair costs, the forge
 * level after a repair, and the description of stats. The tests pass in small hand-made templates.
 * Cost and experience belong together, as the cost for one level above the safe one is also the
 * experience at which that level is reached.
 */
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;

namespace Lantern.Tests.Equipment;

/// <summary>Tests rules for equipment that client and server share.</summary>
public sealed class GearRuleTests : HeadlessApp
{
    static ItemUtil Util => ItemUtil.GetInstance();

    [Theory]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 0, 729)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 1, 1512)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 4, 28017)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 99, 221861)]
    [InlineData(EquipmentType.Amulet, Rarity.Special, 69, -1, 3587)] // Rarities above the cost table use its last entry.
    public void Repair_cost_rises_with_the_restored_forge_level(EquipmentType slot, Rarity rarity, int level, int levelsAboveSafe, long cost) =>
        Assert.Equal(cost, Util.GetRepairGemCost(new() { equipmentType = slot, rarity = rarity, level = level }, levelsAboveSafe));

    /// <summary>
    /// For this rarity and level, 1512 is the repair cost for one level above the safe 6, so 1511
    /// still gives 6 and 1512 gives 7. However large the experience, the result stops at 15.
    /// </summary>
    [Theory]
    [InlineData(0, 6)]
    [InlineData(1511, 6)]
    [InlineData(1512, 7)]
    [InlineData(long.MaxValue, 15)]
    public void Forge_experience_decides_the_forge_level_after_a_repair(long experience, int level) =>
        Assert.Equal(level, Util.GetRepairForgeLevel(new() { rarity = Rarity.Legend, level = 30 }, experience));

    [Fact]
    public void Equipment_text_shows_its_stats_and_the_bonus_from_forging()
    {
        var hat = new EquipmentTemplate
        {
            equipmentType = EquipmentType.Hat,
            rarity = Rarity.Rare,
            mainState = [new() { stateType = StateType.MaxHp, fixedValue = 100 }],
            subState = [new() { stateType = StateType.Block, fixedValue = 2, extraValue = 3 }, new() { stateType = StateType.AttackSpeed, fixedValue = 125 }],
        };
        // Forging to 10 adds 110 to the base of 100, hence 210. Block shows its upper end as a
        // question mark here and a settled 3% in the second text. Attack speed is held in
        // hundredths, so 125 reads 1.25. The second text has no forging bonus, greys the sub stats
        // and ends with the mark for broken equipment.
        Assert.Equal("<color=#3bf>最大生命值:+210</color>(100<color=#3bf>+110</color>)\n- 格挡:2-?%\n- 攻击速度:+1.25",
            Util.GetEquipmentStateString(hat, 10, 0, false, false, 0));
        Assert.Equal("最大生命值:+100\n<color=#ddd>- 格挡:+3%</color>\n<color=#ddd>- 攻击速度:+1.25</color>\n<color=#f33>[已损坏]</color>",
            Util.GetEquipmentStateString(hat, 0, 4, true, false, 0));
    }
}
