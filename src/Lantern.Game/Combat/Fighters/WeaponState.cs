namespace Lantern.Game.Combat;

/// <summary>The weapons in a hero's hands.</summary>
public sealed class WeaponState
{
    /// <summary>Element of the normal attack.</summary>
    public DamageElementType weaponMainElement;

    /// <summary>In hundredths of an attack per second; 0 = no weapon to attack with.</summary>
    public int attackSpeed;
    /// <summary>In hundredths of a world unit.</summary>
    public int attackDistance;

    /// <summary>Lowest and highest attack value.</summary>
    public readonly int[] weaponAttacks = new int[2];

    /// <summary>Damage scale by element, in percent, added up over both hands.</summary>
    public readonly int[] weaponDamageScales = new int[3];

    /// <summary>Null if the main hand is empty.</summary>
    public WeaponType? weaponType;
    public readonly List<SubHandsType> subHandsTypes = [];
}
