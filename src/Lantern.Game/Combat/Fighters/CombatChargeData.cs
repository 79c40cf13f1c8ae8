namespace Lantern.Game.Combat;

/// <summary>A charge that a fighter holds: how much it has gathered by its rule.</summary>
public sealed class CombatChargeData
{
    public ChargeDetail chargeDetail = null!;
    public float currentValue;

    /// <summary>The buff that gives it; none for skills and equipment.</summary>
    public CombatBuffData? combatBuffData;

    /// <summary>The advance step of the skill that gives it.</summary>
    public SkillAdvancedDetail? skillAdvancedDetail;

    /// <summary>That of the skill or of the equipment. A buff's level may rise meanwhile.</summary>
    public int ownLevel;

    public int Level => combatBuffData?.buffLevel ?? ownLevel;
}
