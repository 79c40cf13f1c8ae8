/*
 * Checks the texts and colours that ItemUtil derives from plain numbers: stats, red stars, forge
 * levels and enchant experience. The tests call it directly and need no server messages or open
 * dialogs. The rows are mostly chosen at the limits where the result changes.
 */
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.Items;

public sealed class ItemTextTests : HeadlessApp
{
    static ItemUtil Util => ItemUtil.GetInstance();

    /// <summary>
    /// In a fight some stats get a base added: a hit rate of -5 becomes 100 - 5 = 95%, and 50 more
    /// critical damage becomes 200 + 50 = 250%. The range ends at value + 7, so "-5-2" reads as
    /// from -5 to 2.
    /// </summary>
    [Theory]
    [InlineData(StateType.HitRate, -5, "-5%", "-5-2%", "-5-?%", "95%")]
    [InlineData(StateType.CriticalDamage, 50, "50%", "50-57%", "50-?%", "250%")]
    [InlineData(StateType.AttackSpeed, 90, "0.90", "0.90-0.97", "0.90-?", "0.90")]
    [InlineData(StateType.MagicMinAttack, -5, "-5", "-5-2", "-5-?", "-5")]
    public void Stats_are_formatted_with_their_units(StateType state, int value, string alone, string range, string openRange, string inCombat)
    {
        Assert.Equal((alone, openRange, inCombat),
            (Util.GetStateValueString(state, value), Util.GetStateMinValueString(state, value), Util.GetCombatStateValueString(state, value)));
        Assert.EndsWith($":{range}", Util.GetStateMinString(state, value, value + 7));
    }

    /// <summary>
    /// With -1 the name keeps the given colour. At 17 and 44 it has one flat colour over a white
    /// gradient; from 45 on this turns round, with white as the colour and the gradient carrying
    /// the tint.
    /// </summary>
    [Theory]
    [InlineData(-1, "123456FF", "FFFFFFFF", "FFFFFFFF")]
    [InlineData(17, "00AAFFFF", "FFFFFFFF", "FFFFFFFF")]
    [InlineData(44, "FF9500FF", "FFFFFFFF", "FFFFFFFF")]
    [InlineData(45, "FFFFFFFF", "FF0000FF", "FFFFFFFF")]
    [InlineData(80, "FFFFFFFF", "FF33FFFF", "A8CEFFFF")]
    [InlineData(98, "FFFFFFFF", "00FF00FF", "A8CEFFFF")]
    [InlineData(108, "FFFFFFFF", "BB33FFFF", "00AAFFFF")]
    public void Red_stars_decide_the_colour_of_a_name(int stars, string color, string topLeft, string bottomLeft)
    {
        var name = Util.GetRedStarNameColor(stars, Color.FromHex("123456"));
        Assert.Equal((color, topLeft, bottomLeft), (name.color.ToHex(), name.colorGradient.TopLeft.ToHex(), name.colorGradient.BottomLeft.ToHex()));
    }

    [Theory]
    [InlineData("星陨剑", 0)]
    [InlineData("赤帝剑", 3)]
    public void Only_the_highest_rarities_give_red_stars(string name, int stars)
    {
        var index = DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name).index.Value;
        // Both swords have the same highest forge level, so only the template makes the
        // difference.
        var worn = new RoleEquipmentValue { EquipmentData = new ItemData { ItemIndex = index, ItemExtraValue2 = 9 } };
        Assert.Equal(stars, Util.CountRedStars(new RoleEquipmentData { EquipmentValue = { worn } }));
    }

    /// <summary>
    /// The highest level appears only if it differs from the current one, and a default level of 10
    /// wins over 5. Being broken colours the current level in the cell, where even +0 is then
    /// shown, but leaves the title alone.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, false, "", "")]
    [InlineData(0, 0, 0, true, "", "<color=#f33>+0</color>")]
    [InlineData(3, 5, 0, false, "+3|5", "+3|5")]
    [InlineData(3, 5, 0, true, "+3|5", "<color=#f33>+3</color>|5")]
    [InlineData(5, 5, 10, false, "+10", "+10")]
    [InlineData(5, 5, 0, false, "+5", "+5")]
    public void Forge_text_shows_the_current_and_the_highest_level(int now, int highest, int defaultLevel, bool isBroken, string title, string cell)
    {
        var template = new EquipmentTemplate { defaultForgeLevel = defaultLevel };
        var item = new EncryptionItemData { ItemExtraValue = now, ItemExtraValue2 = highest, IsBroken = isBroken };
        Assert.Equal((title, cell), (Util.GetForgeTitleText(template, item), Util.GetForgeText(template, item)));
    }

    /// <summary>
    /// The first colour starts just above 500, so exactly 500 still gives a clear one.
    /// </summary>
    [Theory]
    [InlineData(500, 0)]
    [InlineData(501, 1)]
    [InlineData(3999, 3)]
    [InlineData(8000, 5)]
    public void Enchant_colour_depends_on_the_enchant_experience(long exp, int rarity) =>
        Assert.Equal(rarity == 0 ? Color.Clear : Util.GetRarityColor((Rarity)rarity), Util.GetEnchantColor(exp));
}
