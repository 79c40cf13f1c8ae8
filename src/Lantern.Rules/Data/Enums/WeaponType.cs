namespace Lantern.Rules.Data.Enums;

public enum WeaponType
{
    Sword,
    Bow,
    Wand,
    Dragger,
    Hammer,
    Axe,
}
