namespace Lantern.Game.Combat;

/// <summary>A charge of a fighter, with its current value.</summary>
public sealed class CombatChargeData
{
    public ChargeDetail chargeDetail = null!;
    public float currentValue;

    /// <summary>The buff that gives the charge; null for charges of skills and equipment.</summary>
    public CombatBuffData? combatBuffData;

    /// <summary>Advance step of the skill that gives the charge.</summary>
    public SkillAdvancedDetail? skillAdvancedDetail;

    /// <summary>Level of the skill or equipment. For a buff its current level counts instead, because it can rise.</summary>
    public int ownLevel;

    public int Level => combatBuffData?.buffLevel ?? ownLevel;
}
