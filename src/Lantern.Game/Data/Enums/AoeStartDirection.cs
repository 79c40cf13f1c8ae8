/*
 * Chooses an area's starting direction; an unset field means Default, not Random.
 */
namespace Lantern.Game.Data.Enums;

public enum AoeStartDirection
{
    Default,
    Random,
}
