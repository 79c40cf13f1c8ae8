/*
 * Picks the highest-level plain piece of each equipment type that the hero's level and kinds of
 * gear allow, and wraps it as worn, forged equipment.
 */
using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Items;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>The best plain equipment that a hero of a level can wear, one piece a slot, forged as far as that is safe and usual.</summary>
static class PlainGear
{
    public static EncryptionRoleEquipmentData For(DataTemplate world, int heroLevel, WeaponType weapon, SubHandsType offHand, ArmorType armor)
    {
        // A type without a matching piece forms no group, so its slot stays empty and MaxBy has at
        // least one piece to choose from.
        var best = world.equipmentTemplates
            .Where(piece => piece.level.Value <= heroLevel && IsPlain(piece) && Fits(piece))
            .GroupBy(piece => piece.equipmentType)
            .Select(slot => slot.MaxBy(piece => piece.level.Value)!);
        // Level 10 gives 10 / 4 = 2, and from level 12 on the result stays 3; Wear may lower it
        // further by type.
        return new() { encryptionRoleEquipmentValues = [.. best.Select(piece => Wear(piece, Math.Min(heroLevel / 4, 3)))] };

        // Hats and armor without a series pass whatever their armor type. Types not listed here
        // are limited only by level and plainness.
        bool Fits(EquipmentTemplate piece) => piece.equipmentType switch
        {
            EquipmentType.MainHands => piece.weaponType == weapon,
            EquipmentType.SubHands => piece.subHandsType == offHand,
            EquipmentType.Hat or EquipmentType.Armor => piece.armorType == armor || piece.series is null,
            _ => true,
        };
    }

    static bool IsPlain(EquipmentTemplate piece) => piece.series is { } series ? series.forgeStone is not null : piece.rarity == Rarity.Normal;

    static EncryptionRoleEquipmentValue Wear(EquipmentTemplate piece, int forgeLevel) => new()
    {
        equipmentType = (int)piece.equipmentType,
        encryptionItemData = new() { ItemIndex = piece.index.Value, ItemExtraValue2 = Math.Min(forgeLevel, ItemUtil.safeForgeLevels[(int)piece.equipmentType]) },
    };
}
