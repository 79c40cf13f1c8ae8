/*
 * Orders difficulties from Easy to Master, so comparing values compares difficulty.
 */
namespace Lantern.Game.Data.Enums;

public enum DiffType
{
    Easy,
    Normal,
    Hard,
    ExtremelyHard,
    Master,
}
