namespace Lantern.Rules.Data.Enums;

/// <summary>The slots that equipment is worn in.</summary>
public enum EquipmentType
{
    MainHands,
    SubHands,
    Hat,
    Armor,
    Boots,
    Necklace,
    Ring,
    Cloak,
    Belt,
    Gloves,
    Pet,
    Amulet,
    Earring,
    UnKnow = 999,
}
