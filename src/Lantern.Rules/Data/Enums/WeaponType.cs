namespace Lantern.Rules.Data.Enums;

/// <summary>Type of a weapon. Dragger means dagger.</summary>
public enum WeaponType
{
    Sword,
    Bow,
    Wand,
    Dragger,
    Hammer,
    Axe,
}
