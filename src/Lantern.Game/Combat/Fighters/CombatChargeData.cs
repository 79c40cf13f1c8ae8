namespace Lantern.Game.Combat;

/// <summary>A charge of a fighter: a counter that combat events fill and that then sets off effects.</summary>
public sealed class CombatChargeData
{
    public ChargeDetail chargeDetail = null!;
    public float currentValue;

    /// <summary>The buff that gives the charge; null for charges of skills and equipment.</summary>
    public CombatBuffData? combatBuffData;

    /// <summary>Advance step of the skill that gives the charge.</summary>
    public SkillAdvancedDetail? skillAdvancedDetail;

    /// <summary>Level of the skill or equipment. A charge from a buff has the current level of the buff instead, because that can rise.</summary>
    public int ownLevel;

    public int Level => combatBuffData?.buffLevel ?? ownLevel;
}
