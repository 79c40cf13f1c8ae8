/*
 * Sorts off-hand gear; UnKnow comes first, so unset fields read so.
 */
namespace Lantern.Game.Data.Enums;

public enum SubHandsType
{
    UnKnow,
    Shield,
    Arrow,
    MagicBook,
    Drt,
}
