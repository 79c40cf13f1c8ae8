/*
 * Chooses which speed shortens a charge; an unset field means Normal.
 */
namespace Lantern.Game.Data.Enums;

public enum ChargeSpeedType
{
    Normal,
    RapidCasting,
    AttackSpeed,
}
