/*
 * Sorts weapons by kind; an unset field reads as Sword, since there is no None.
 */
namespace Lantern.Game.Data.Enums;

public enum WeaponType
{
    Sword,
    Bow,
    Wand,
    Dragger,
    Hammer,
    Axe,
}
