namespace Lantern.Game.Combat;

/// <summary>The base values of a fighter, without equipment, skills and buffs.</summary>
public struct CombatState
{
    public CombatTag combatTag;
    public int level;

    /// <summary>Soul level. It has no effect in fights.</summary>
    public int unlockLevel;

    /// <summary>Level of the monster codex.</summary>
    public int mobCardLevel;

    /// <summary>Index of the skin whose stats count.</summary>
    public int stateSkinIndex;

    /// <summary>The five attributes of a hero, or all stats of a monster. Several fighters may share it, so don't change it.</summary>
    public Dictionary<StateType, IntValue> states;

    /// <summary>Number of skins that the hero owns.</summary>
    public int skinNumber;

    /// <summary>Attack power as reported by the server, only for display.</summary>
    public int attackPower;

    /// <summary>Creates the state of a hero. The stats of the worn skin only count on the player's side.</summary>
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

/// <summary>Current health, mana, combo points and attack gauge of a fighter.</summary>
public sealed class CombatTempState
{
    public int hp;
    public int mp;
    public int cp;

    /// <summary>Attack gauge, which rises by the attack speed every second. Above 1 the fighter may attack.</summary>
    public float attackCounter;
}
