namespace Lantern.Rules.Items;

public sealed partial class ItemUtil
{
    /// <summary>Returns whether the piece can be sealed. Sealing undoes the identification, so that the piece can be traded again.</summary>
    public static bool CanSeal(EquipmentTemplate equipmentTemplate, int itemParam, bool isBroken, bool isLocked) =>
        itemParam >= 0 && !isBroken && !isLocked && !equipmentTemplate.cantTrade;

    /// <summary>Returns the price for sealing a bound piece. Sealing other pieces is free.</summary>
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
        // Sealing never costs more than reforging the piece once.
        if (equipmentTemplate.bindingReforgeCost.Value is > 0 and var stones)
            gems = Math.Min(gems, stones * GemsPerReforgeStone);
        return gems > 0 ? (ObtainType.Gem, gems) : (ObtainType.SpriteStone, equipmentTemplate.rarity == Rarity.Rare ? 10_000 : 1000);
    }
}
