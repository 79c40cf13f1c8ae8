using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>The highest values that random stats of equipment can reach.</summary>
public sealed class StateCoefficientTemplate : DataAsset
{
    [Short("stat")] public List<StateCoefficientValue> stateCoefficientValues = [];

    /// <summary>Adds an entry for every stat that equipment can have. Helps authors to start a table.</summary>
    public void FillDefault()
    {
        if (stateCoefficientValues.Count > 0)
            System.Diagnostics.Trace.WriteLine("空列表才能填充初始参数"); // Not translated.
        else
            stateCoefficientValues.AddRange(Enum.GetValues<StateType>().Where(IsOnEquipment).Select(stat => new StateCoefficientValue { stateType = stat }));
    }

    static bool IsOnEquipment(StateType stateType) => stateType switch
    {
        StateType.MaxCp or StateType.CpRecover => false,
        < StateType.SkillAreaTargetNumber => true,
        >= StateType.BuffDuring and <= StateType.ReleaseDeBuffDuring => true,
        >= StateType.AttackSpeed and <= StateType.MagicMaxAttack => true,
        >= StateType.MeleePower and <= StateType.MagicPower => true,
        StateType.Thorns => true,
        >= StateType.RapidCasting and <= StateType.IgnoreDamageReduce => true,
        >= StateType.CriticalResist and <= StateType.MaxMPPercent => true,
        _ => false,
    };
}

public sealed class StateCoefficientValue
{
    public StateType stateType;
    public IntValue value;
    public IntValue extraValue;
    public int l25;
    public int l35;
    public int l45;
    public int l55;
    public int l65;

    /// <summary>Returns the highest value for equipment of a level.</summary>
    public int At(int level) => level switch { >= 65 => l65, >= 55 => l55, >= 45 => l45, >= 35 => l35, _ => l25 };
}
