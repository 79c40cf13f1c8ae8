using Proto;

namespace Lantern.Game.Combat;

/// <summary>A buff on a fighter.</summary>
public sealed class CombatBuffData
{
    /// <summary>The fighter that gave the buff. Can be null, for example for buffs from the server.</summary>
    public CombatMod? buffCreator;
    public BuffTemplate? buffTemplate;
    public int buffLevel;
    public int stack;

    /// <summary>Seconds left.</summary>
    public float buffLeftDuring;

    /// <summary>Whole duration in seconds; 0 for buffs from the server.</summary>
    public float buffDuring;

    /// <summary>End of a buff from the server, in Unix seconds; 0 for buffs of the fight.</summary>
    public long buffOverTime;

    /// <summary>Advance step of the skill that caused the buff.</summary>
    public SkillAdvancedDetail? skillAdvancedDetail;

    /// <summary>Converts a buff from the server; returns null if the game data doesn't contain it.</summary>
    public static CombatBuffData? Of(BuffValue serverBuff, int stack, CombatMod? creator) =>
        ScriptObjectManager.GetInstance().GetBuffTemplate(serverBuff.BuffIndex) is not { } template ? null : new()
        {
            buffCreator = creator,
            buffTemplate = template,
            buffLevel = serverBuff.BuffLevel,
            stack = Math.Min(stack, template.maxStack.At(serverBuff.BuffLevel)),
            buffLeftDuring = serverBuff.BuffOverTime - TimeUtils.GetInstance().TrickSecondTime(),
            buffOverTime = serverBuff.BuffOverTime,
        };
}

public enum BuffChangedAction
{
    Added,
    Removed,
    Updated,
    Clear,
}
