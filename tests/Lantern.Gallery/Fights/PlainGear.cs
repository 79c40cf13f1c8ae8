using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;

namespace Lantern.Gallery.Fights;

/// <summary>
/// The plain equipment that a hero of a level usually wears, one piece a slot and ten levels, made by the world's formulas. It is
/// added to a copy of the shipped data, under numbers that nothing else has.
/// </summary>
static class PlainGear
{
    const int FirstIndex = 900_000, IndexesALevel = 1000, IndexesASlot = 20;

    static readonly int[] levels = [1, 5, 10, 20, 30, 40, 50, 60];
    static readonly float[] rankFactors = [0.8f, 1, 1.1f, 1.2f, 1.2f, 1.35f, 1.35f, 1.5f];

    static readonly EquipmentType[] slots =
    [
        EquipmentType.Hat, EquipmentType.Armor, EquipmentType.Boots, EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Cloak,
        EquipmentType.Belt, EquipmentType.Gloves, EquipmentType.Amulet, EquipmentType.Earring,
    ];

    /// <summary>Speed, strength and reach of the six weapons.</summary>
    static readonly (int Speed, float Strength, int Distance)[] weapons =
        [(100, 1, 40), (92, 1, 450), (78, 1.14f, 400), (130, 0.82f, 20), (65, 1.42f, 40), (80, 1.2f, 40)];

    public static void AddTo(DataTemplate world)
    {
        for (var rank = 0; rank < levels.Length; rank++)
        {
            foreach (var weapon in Enum.GetValues<WeaponType>())
                world.equipmentTemplates.Add(Weapon(rank, weapon));
            foreach (var offHand in Enum.GetValues<SubHandsType>())
                world.equipmentTemplates.Add(OffHand(rank, offHand));
            foreach (var slot in slots)
                foreach (var armor in Enum.GetValues<ArmorType>())
                    world.equipmentTemplates.Add(Worn(rank, slot, armor));
        }
    }

    /// <summary>The numbers of all pieces that a hero of that level wears, slot by slot.</summary>
    public static IEnumerable<(EquipmentType Slot, int Index)> Of(int level, WeaponType weapon, SubHandsType offHand, ArmorType armor)
    {
        var rank = Array.FindLastIndex(levels, known => known <= level);
        yield return (EquipmentType.MainHands, IndexOf(rank, EquipmentType.MainHands, (int)weapon));
        yield return (EquipmentType.SubHands, IndexOf(rank, EquipmentType.SubHands, (int)offHand));
        foreach (var slot in slots)
            yield return (slot, IndexOf(rank, slot, (int)armor));
    }

    static int IndexOf(int rank, EquipmentType slot, int kind) => FirstIndex + rank * IndexesALevel + (int)slot * IndexesASlot + kind;

    static EquipmentTemplate Weapon(int rank, WeaponType kind)
    {
        var (speed, strength, distance) = weapons[(int)kind];
        var attack = (7 + 0.7f * levels[rank]) * strength;
        var piece = Piece(rank, EquipmentType.MainHands, (int)kind, (StateType.MinAttack, attack * 0.8f), (StateType.MaxAttack, attack * 1.2f));
        piece.weaponType = kind;
        piece.mainAttackSpeed = speed;
        piece.attackDistance = distance;
        piece.attackDamageElementType = kind switch
        {
            WeaponType.Bow => DamageElementType.Range,
            WeaponType.Wand => DamageElementType.Magic,
            _ => DamageElementType.Melee,
        };
        return piece;
    }

    static EquipmentTemplate OffHand(int rank, SubHandsType kind)
    {
        var level = levels[rank];
        var attack = 2 + 0.22f * level;
        var piece = kind switch
        {
            SubHandsType.Shield => Piece(rank, EquipmentType.SubHands, (int)kind, (StateType.Defence, 0.22f * (4 + level)), (StateType.Block, 4 + 0.08f * level)),
            SubHandsType.Arrow => Piece(rank, EquipmentType.SubHands, (int)kind, (StateType.RangeAttack, attack)),
            SubHandsType.MagicBook => Piece(rank, EquipmentType.SubHands, (int)kind, (StateType.MagicAttack, attack)),
            _ => Piece(rank, EquipmentType.SubHands, (int)kind, (StateType.MeleeAttack, attack)),
        };
        piece.subHandsType = kind;
        piece.meleeDamageScale = piece.rangeDamageScale = piece.magicDamageScale = 0;
        return piece;
    }

    static EquipmentTemplate Worn(int rank, EquipmentType slot, ArmorType armor)
    {
        var level = levels[rank];
        var defence = (4 + level) * armor switch { ArmorType.Plate => 1.1f, ArmorType.Cloth => 0.9f, _ => 1 };
        return slot switch
        {
            EquipmentType.Armor => Piece(rank, slot, (int)armor, (StateType.Defence, 0.36f * defence), (StateType.MaxHp, 15 + 4.5f * level)),
            EquipmentType.Hat => Piece(rank, slot, (int)armor, (StateType.Defence, 0.18f * defence), (StateType.MaxHp, 8 + 2.3f * level)),
            EquipmentType.Boots => Piece(rank, slot, (int)armor, (StateType.Defence, 0.14f * defence)),
            EquipmentType.Gloves or EquipmentType.Cloak => Piece(rank, slot, (int)armor, (StateType.Defence, 0.12f * defence)),
            EquipmentType.Belt => Piece(rank, slot, (int)armor, (StateType.MaxHp, 12 + 3.8f * level), (StateType.HpRecover, 1 + level / 2f)),
            EquipmentType.Amulet => Piece(rank, slot, (int)armor, (StateType.MaxHp, 8 + 2.3f * level)),
            EquipmentType.Earring => Piece(rank, slot, (int)armor, (StateType.MpRecover, 1 + level / 20f), (StateType.MaxMp, 10 + level)),
            _ => Piece(rank, slot, (int)armor, (StateType.MaxAttack, 1 + 0.18f * level)),
        };
    }

    static EquipmentTemplate Piece(int rank, EquipmentType slot, int kind, params (StateType Stat, float Value)[] stats) => new()
    {
        index = IndexOf(rank, slot, kind),
        level = levels[rank],
        equipmentType = slot,
        mainState = [.. stats.Select(stat => new EquipmentMainState { stateType = stat.Stat, fixedValue = (int)MathF.Round(stat.Value * rankFactors[rank]) })],
    };
}
