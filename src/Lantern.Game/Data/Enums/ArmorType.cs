/*
 * Sorts armor by material; UnKnow comes first, so unset fields read so.
 */
namespace Lantern.Game.Data.Enums;

public enum ArmorType
{
    UnKnow,
    Plate,
    Leather,
    Cloth,
}
