using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>One advance step of a skill.</summary>
public sealed class SkillAdvancedDetail
{
    [Short("from")] public IntValue fromStep = 1;

    [Short("raise")] public List<KeyValue<ReleaseSkillIncreaseType, FloatValue>> releaseSkillIncrease = [];
    [Short("stat")] public List<KeyValue<StateType, IntValue>> stateAdditions = [];

    /// <summary>The skill that this step activates.</summary>
    [Short("activates")] public SkillTemplate? strengthenSkillTemplate;

    float[]? valueCache;

    /// <summary>How much the step raises something; 0 when it doesn't. Of several entries for one thing the last counts.</summary>
    public float GetValue(ReleaseSkillIncreaseType releaseSkillIncreaseType) => (valueCache ??= CreateValues())[(int)releaseSkillIncreaseType];

    /// <summary>The same, but of several entries for one thing the first counts.</summary>
    public float GetReleaseSkillIncreaseValue(ReleaseSkillIncreaseType releaseSkillIncreaseType)
    {
        foreach (var increase in releaseSkillIncrease)
            if (increase.key == releaseSkillIncreaseType)
                return increase.value.Value;
        return 0;
    }

    float[] CreateValues()
    {
        var values = new float[Enum.GetValues<ReleaseSkillIncreaseType>().Length];
        foreach (var increase in releaseSkillIncrease)
            values[(int)increase.key] = increase.value.Value;
        return values;
    }
}

/// <summary>What an advance step of a skill raises.</summary>
public enum ReleaseSkillIncreaseType
{
    Cost,
    CooldownScale,
    AttackScale,
    Attack,
    FixedDamage,
    DamageScale,
    DamageTimes,
}
