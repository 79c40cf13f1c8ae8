using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Items;
using Lantern.Game.RoleModel;

namespace Lantern.Gallery.Fights;

/// <summary>
/// What the plain equipment of a level gives, by the world's formulas. A simple weapon and off-hand of the right kind are worn; all
/// that the better ones and the other ten pieces would add comes as plain stats.
/// </summary>
sealed class PlainGear
{
    static readonly int[] levels = [1, 5, 10, 20, 30, 40, 50, 60];
    static readonly float[] rankFactors = [1, 1, 1.1f, 1.2f, 1.2f, 1.35f, 1.35f, 1.5f];

    /// <summary>The strength of a weapon, by its kind; slow ones are strong.</summary>
    static readonly float[] weaponFactors = [1, 1, 1.14f, 0.82f, 1.42f, 1.2f];

    readonly Dictionary<StateType, int> stats = [];
    readonly EquipmentTemplate weapon, offHand;
    readonly float rankFactor;
    readonly int forgeLevel;

    public PlainGear(DataTemplate world, int heroLevel, WeaponType weaponType, SubHandsType offHandType, ArmorType armor)
    {
        var rank = Array.FindLastIndex(levels, known => known <= heroLevel);
        var level = levels[rank];
        rankFactor = rankFactors[rank];
        forgeLevel = Math.Min(heroLevel / 4, 3);
        weapon = world.equipmentTemplates.First(piece => piece.equipmentType == EquipmentType.MainHands && piece.weaponType == weaponType);
        offHand = world.equipmentTemplates.First(piece => piece.equipmentType == EquipmentType.SubHands && piece.subHandsType == offHandType);
        var attack = (7 + 0.7f * level) * weaponFactors[(int)weaponType];
        Add(EquipmentType.MainHands, StateType.MinAttack, attack * 0.8f);
        Add(EquipmentType.MainHands, StateType.MaxAttack, attack * 1.2f);
        AddOffHand(level, offHandType);
        AddArmor(level, armor);
        foreach (var stat in weapon.mainState.Concat(offHand.mainState))
            stats[stat.stateType] = stats.GetValueOrDefault(stat.stateType) - stat.fixedValue.Value;
    }

    public EncryptionRoleEquipmentData Worn => new() { encryptionRoleEquipmentValues = [Wear(weapon), Wear(offHand)] };

    public EncryptionRoleArtifactData Stats => new()
    {
        encryptionRoleArtifactValues = [.. stats.Select(stat => new EncryptionRoleArtifactValue((int)stat.Key, stat.Value))],
    };

    static EncryptionRoleEquipmentValue Wear(EquipmentTemplate piece) =>
        new() { equipmentType = (int)piece.equipmentType, encryptionItemData = new() { ItemIndex = piece.index.Value } };

    void AddOffHand(int level, SubHandsType kind)
    {
        if (kind == SubHandsType.Shield)
        {
            Add(EquipmentType.SubHands, StateType.Defence, 0.22f * (4 + level));
            Add(EquipmentType.SubHands, StateType.Block, 4 + 0.08f * level);
            return;
        }
        var attack = kind switch
        {
            SubHandsType.Arrow => StateType.RangeAttack,
            SubHandsType.MagicBook => StateType.MagicAttack,
            _ => StateType.MeleeAttack,
        };
        Add(EquipmentType.SubHands, attack, 2 + 0.22f * level);
    }

    void AddArmor(int level, ArmorType armor)
    {
        var defence = (4 + level) * armor switch { ArmorType.Plate => 1.1f, ArmorType.Cloth => 0.9f, _ => 1 };
        Add(EquipmentType.Armor, StateType.Defence, 0.36f * defence);
        Add(EquipmentType.Hat, StateType.Defence, 0.18f * defence);
        Add(EquipmentType.Boots, StateType.Defence, 0.14f * defence);
        Add(EquipmentType.Gloves, StateType.Defence, 0.12f * defence);
        Add(EquipmentType.Cloak, StateType.Defence, 0.12f * defence);
        Add(EquipmentType.Armor, StateType.MaxHp, 15 + 4.5f * level);
        Add(EquipmentType.Belt, StateType.MaxHp, 12 + 3.8f * level);
        Add(EquipmentType.Hat, StateType.MaxHp, 8 + 2.3f * level);
        Add(EquipmentType.Amulet, StateType.MaxHp, 8 + 2.3f * level);
        Add(EquipmentType.Belt, StateType.HpRecover, 1 + level / 2f);
        Add(EquipmentType.Ring, StateType.MaxAttack, 1 + 0.18f * level);
        Add(EquipmentType.Necklace, StateType.MaxAttack, 1 + 0.18f * level);
        Add(EquipmentType.Earring, StateType.MpRecover, 1 + level / 20f);
        Add(EquipmentType.Earring, StateType.MaxMp, 10 + level);
    }

    /// <summary>Forged as far as that is safe.</summary>
    void Add(EquipmentType slot, StateType stat, float value) => stats[stat] = stats.GetValueOrDefault(stat) +
        (int)ItemUtil.GetInstance().GetMainHandsValue((int)MathF.Round(value * rankFactor), Math.Min(forgeLevel, ItemUtil.safeForgeLevels[(int)slot]));
}
