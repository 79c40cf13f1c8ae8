using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data;

/// <summary>Base of monsters, world bosses and guild bosses: their look, stats and skills.</summary>
public abstract class FighterTemplate : IndexTemplate
{
    public IntValue level;

    /// <summary>Factor for the health that follows from the level.</summary>
    [Short("hp")] public FloatValue hpStrength = 1;

    /// <summary>Loaded, but not used.</summary>
    [Short("moves")] public MobMoveType mobMoveType;
    [Short("element")] public DamageElementType attackDamageElementType;
    [Short("look")] public CombatModuleTemplate combatModuleTemplate = new();
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
    [Short("skill")] public List<MobSkillDetail> mobSkillDetails = [];

    Dictionary<StateType, IntValue>? stateCache;

    /// <summary>Returns the stats as a dictionary. The dictionary is cached and shared by all callers: copy it before changing it.</summary>
    public Dictionary<StateType, IntValue> GetMonsterState() => stateCache ??= CreateMonsterState();

    public List<CombatSkillData> CreateSkills()
    {
        var skills = new List<CombatSkillData>(mobSkillDetails.Count);
        foreach (var detail in mobSkillDetails)
            skills.Add(CombatSkillData.Create(detail.skillTemplate, detail.skillLevel.Value));
        return skills;
    }

    public IntValue GetStateValue(StateType stateType)
    {
        foreach (var state in states)
            if (state.key == stateType)
                return state.value;
        return 0;
    }

    private protected virtual Dictionary<StateType, IntValue> CreateMonsterState()
    {
        var stats = new Dictionary<StateType, IntValue>();
        foreach (var state in states)
            stats[state.key] = state.value;
        return stats;
    }
}

public enum MobMoveType
{
    Crawl,
    Float,
    MJump,
    Jump,
    DiggMove,
    PhantomMove,
}

/// <summary>A skill at a fixed level.</summary>
public sealed class MobSkillDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("level")] public IntValue skillLevel = 1;
}
