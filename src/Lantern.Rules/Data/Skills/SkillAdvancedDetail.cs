using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>One advance step of a skill. A fighter only has the stats and increases of the current step, not of earlier steps.</summary>
public sealed class SkillAdvancedDetail
{
    /// <summary>The first step that these values are added to.</summary>
    [Short("from")] public IntValue fromStep = 1;

    [Short("raise")] public List<KeyValue<ReleaseSkillIncreaseType, FloatValue>> releaseSkillIncrease = [];
    [Short("stat")] public List<KeyValue<StateType, IntValue>> stateAdditions = [];

    /// <summary>The skill that replaces this one while the step applies.</summary>
    [Short("activates")] public SkillTemplate? strengthenSkillTemplate;

    float[]? valueCache;

    /// <summary>Returns the increase of one value, or 0. If it is listed several times, the last entry counts.</summary>
    public float GetValue(ReleaseSkillIncreaseType releaseSkillIncreaseType) => (valueCache ??= CreateValues())[(int)releaseSkillIncreaseType];

    /// <summary>Returns the same as <see cref="GetValue"/>, but the first entry counts.</summary>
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

/// <summary>The values of a skill that an advance step changes. For names with Scale, 0.1 means 10 percent more; the others are added.</summary>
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
