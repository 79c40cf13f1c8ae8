namespace Lantern.Game.Combat;

/// <summary>What a hero holds in its hands.</summary>
public sealed class WeaponState
{
    /// <summary>The element of the normal attack.</summary>
    public DamageElementType weaponMainElement;

    /// <summary>0: no weapon that strikes.</summary>
    public int attackSpeed;
    public int attackDistance;

    /// <summary>The least and the greatest attack.</summary>
    public readonly int[] weaponAttacks = new int[2];

    /// <summary>In percent, by element, both hands together.</summary>
    public readonly int[] weaponDamageScales = new int[3];

    /// <summary>Nothing in the main hand.</summary>
    public WeaponType? weaponType;
    public readonly List<SubHandsType> subHandsTypes = [];
}
