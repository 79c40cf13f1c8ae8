namespace Lantern.Game.Data.Enums;

/// <summary>The four parts of the bag.</summary>
public enum ItemType
{
    Equipment,
    Item,
    Supplies,
    Special,
}
