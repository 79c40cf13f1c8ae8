using Proto;

namespace Lantern.Game.Combat;

/// <summary>A buff on a fighter.</summary>
public sealed class CombatBuffData
{
    /// <summary>Nobody for what the server gives.</summary>
    public CombatMod? buffCreator;
    public BuffTemplate? buffTemplate;
    public int buffLevel;
    public int stack;

    /// <summary>Seconds left. Before it lands: how long it lasts before stats lengthen or shorten that.</summary>
    public float buffLeftDuring;

    /// <summary>Seconds in all.</summary>
    public float buffDuring;

    /// <summary>The end of what the server gives, in Unix seconds; 0 for buffs of the fight.</summary>
    public long buffOverTime;

    /// <summary>The advance step of the skill that brought it.</summary>
    public SkillAdvancedDetail? skillAdvancedDetail;

    /// <summary>As the server gives it; nothing for a buff that the game doesn't know.</summary>
    public static CombatBuffData? Of(BuffValue given, int stack, CombatMod? creator) =>
        ScriptObjectManager.GetInstance().GetBuffTemplate(given.BuffIndex) is not { } template ? null : new()
        {
            buffCreator = creator,
            buffTemplate = template,
            buffLevel = given.BuffLevel,
            stack = Math.Min(stack, template.maxStack.At(given.BuffLevel)),
            buffLeftDuring = given.BuffOverTime - TimeUtils.GetInstance().TrickSecondTime(),
            buffOverTime = given.BuffOverTime,
        };
}

public enum BuffChangedAction
{
    Added,
    Removed,
    Updated,
    Clear,
}
