namespace Lantern.Game.Combat;

/// <summary>What a fighter is before all that equipment, skills and buffs add to it.</summary>
public struct CombatState
{
    public CombatTag combatTag;
    public int level;

    /// <summary>Soul power. Fights don't ask for it.</summary>
    public int unlockLevel;

    /// <summary>The level of the monster codex.</summary>
    public int mobCardLevel;

    /// <summary>The skin whose stats count.</summary>
    public int stateSkinIndex;

    /// <summary>A hero's five attributes, or all stats of a monster. Shared: nobody changes it.</summary>
    public Dictionary<StateType, IntValue> states;

    /// <summary>How many skins the hero owns.</summary>
    public int skinNumber;

    /// <summary>As the server says, to be shown.</summary>
    public int attackPower;

    /// <summary>A hero. The stats of skins count on the player's side only.</summary>
    public static CombatState Of(EncryptionRoleStateData role, CombatTag combatTag) => new()
    {
        combatTag = combatTag,
        level = role.level,
        unlockLevel = role.unlockLevel,
        mobCardLevel = role.modCardLevel,
        stateSkinIndex = combatTag == CombatTag.PlayerHero ? role.skinIndex : 0,
        states = new()
        {
            [StateType.Strength] = role.strength,
            [StateType.Dexterity] = role.dexterity,
            [StateType.Intelligence] = role.intelligence,
            [StateType.Mana] = role.mana,
            [StateType.Constitution] = role.constitution,
        },
        skinNumber = role.skinNumber,
        attackPower = role.attackPower,
    };
}

/// <summary>What a fighter has left of its life and strength.</summary>
public sealed class CombatTempState
{
    public int hp;
    public int mp;
    public int cp;

    /// <summary>The attack gauge: above 1 the fighter may strike.</summary>
    public float attackCounter;
}
