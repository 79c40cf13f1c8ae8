namespace Lantern.Rules.Items;

public sealed partial class ItemUtil
{
    /// <summary>What has been found out can be forgotten again, where somebody else could have the piece then.</summary>
    public static bool CanSeal(EquipmentTemplate equipmentTemplate, int itemParam, bool isBroken, bool isLocked) =>
        itemParam >= 0 && !isBroken && !isLocked && !equipmentTemplate.cantTrade;

    /// <summary>What it costs to seal a bound piece; others are sealed for nothing.</summary>
    public (ObtainType Money, int Cost) GetSealCost(EquipmentTemplate equipmentTemplate)
    {
        var gems = equipmentTemplate.rarity switch
        {
            Rarity.SuperRare => 10,
            Rarity.Legend => 240,
            Rarity.Epic => 1200,
            Rarity.Ancient => 2400,
            _ => 0,
        };
        // Never more than a roll would cost.
        if (equipmentTemplate.bindingReforgeCost.Value is > 0 and var stones)
            gems = Math.Min(gems, stones * GemsAReforgeStone);
        return gems > 0 ? (ObtainType.Gem, gems) : (ObtainType.SpriteStone, equipmentTemplate.rarity == Rarity.Rare ? 10_000 : 1000);
    }
}
