using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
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

    readonly Dictionary<StateType, float> stats = [];
    readonly EquipmentTemplate weapon, offHand;
    readonly float rankFactor;

    public PlainGear(DataTemplate world, int heroLevel, WeaponType weaponType, SubHandsType offHandType, ArmorType armor)
    {
        var rank = Array.FindLastIndex(levels, known => known <= heroLevel);
        var level = levels[rank];
        rankFactor = rankFactors[rank];
        weapon = world.equipmentTemplates.First(piece => piece.equipmentType == EquipmentType.MainHands && piece.weaponType == weaponType);
        offHand = world.equipmentTemplates.First(piece => piece.equipmentType == EquipmentType.SubHands && piece.subHandsType == offHandType);
        var attack = (7 + 0.7f * level) * weaponFactors[(int)weaponType];
        Add(StateType.MinAttack, attack * 0.8f);
        Add(StateType.MaxAttack, attack * 1.2f);
        AddOffHand(level, offHandType);
        AddArmor(level, armor);
        foreach (var stat in weapon.mainState.Concat(offHand.mainState))
            stats[stat.stateType] = stats.GetValueOrDefault(stat.stateType) - stat.fixedValue.Value;
    }

    public EncryptionRoleEquipmentData Worn => new() { encryptionRoleEquipmentValues = [Wear(weapon), Wear(offHand)] };

    public EncryptionRoleArtifactData Stats => new()
    {
        encryptionRoleArtifactValues = [.. stats.Select(stat => new EncryptionRoleArtifactValue((int)stat.Key, (int)MathF.Round(stat.Value)))],
    };

    static EncryptionRoleEquipmentValue Wear(EquipmentTemplate piece) =>
        new() { equipmentType = (int)piece.equipmentType, encryptionItemData = new() { ItemIndex = piece.index.Value } };

    void AddOffHand(int level, SubHandsType kind)
    {
        var attack = 2 + 0.22f * level;
        switch (kind)
        {
            case SubHandsType.Shield:
                Add(StateType.Defence, 0.22f * (4 + level));
                Add(StateType.Block, 4 + 0.08f * level);
                break;
            case SubHandsType.Arrow:
                Add(StateType.RangeAttack, attack);
                break;
            case SubHandsType.MagicBook:
                Add(StateType.MagicAttack, attack);
                break;
            default:
                Add(StateType.MeleeAttack, attack);
                break;
        }
    }

    /// <summary>Armour, hat, boots, gloves and cloak; belt and amulet; ring, necklace and earring.</summary>
    void AddArmor(int level, ArmorType armor)
    {
        Add(StateType.Defence, (0.36f + 0.18f + 0.14f + 0.12f + 0.12f) * (4 + level) * armor switch { ArmorType.Plate => 1.1f, ArmorType.Cloth => 0.9f, _ => 1 });
        Add(StateType.MaxHp, 15 + 12 + 2 * 8 + (4.5f + 3.8f + 2 * 2.3f) * level);
        Add(StateType.HpRecover, 1 + level / 2f);
        Add(StateType.MaxAttack, 2 * (1 + 0.18f * level));
        Add(StateType.MpRecover, 1 + level / 20f);
        Add(StateType.MaxMp, 10 + level);
    }

    void Add(StateType stat, float value) => stats[stat] = stats.GetValueOrDefault(stat) + value * rankFactor;
}
