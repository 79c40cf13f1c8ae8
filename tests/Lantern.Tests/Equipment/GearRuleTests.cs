using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;

namespace Lantern.Tests.Equipment;

/// <summary>What client and server both work out about a piece.</summary>
public sealed class GearRuleTests : HeadlessApp
{
    static ItemUtil Util => ItemUtil.GetInstance();

    [Theory]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 0, 729)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 1, 1512)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 4, 28017)]
    [InlineData(EquipmentType.MainHands, Rarity.Legend, 30, 99, 221861)]
    [InlineData(EquipmentType.Amulet, Rarity.Special, 69, -1, 3587)] // Beyond the tables.
    public void Repairs_cost_as_much_as_forging_so_far_would(EquipmentType slot, Rarity rarity, int level, int steps, long cost) =>
        Assert.Equal(cost, Util.GetRepairGemCost(new() { equipmentType = slot, rarity = rarity, level = level }, steps));

    [Theory]
    [InlineData(0, 6)]
    [InlineData(1511, 6)]
    [InlineData(1512, 7)]
    [InlineData(long.MaxValue, 15)]
    public void Forge_experience_makes_repairs_free(long experience, int level) =>
        Assert.Equal(level, Util.GetRepairForgeLevel(new() { rarity = Rarity.Legend, level = 30 }, experience));

    [Fact]
    public void A_piece_says_what_it_gives_and_what_forging_added()
    {
        var hat = new EquipmentTemplate
        {
            equipmentType = EquipmentType.Hat,
            rarity = Rarity.Rare,
            mainState = [new() { stateType = StateType.MaxHp, fixedValue = 100 }],
            subState = [new() { stateType = StateType.Block, fixedValue = 2, extraValue = 3 }, new() { stateType = StateType.AttackSpeed, fixedValue = 125 }],
        };
        Assert.Equal("<color=#3bf>最大生命值:+210</color>(100<color=#3bf>+110</color>)\n- 格挡:2-?%\n- 攻击速度:+1.25",
            Util.GetEquipmentStateString(hat, 10, 0, false, false, 0));
        Assert.Equal("最大生命值:+100\n<color=#ddd>- 格挡:+3%</color>\n<color=#ddd>- 攻击速度:+1.25</color>\n<color=#f33>[已损坏]</color>",
            Util.GetEquipmentStateString(hat, 0, 4, true, false, 0));
    }
}
