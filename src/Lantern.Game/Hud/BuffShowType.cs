namespace Lantern.Game.Hud;

/// <summary>Selects the buffs in the row over the stage. A tap on the row switches to the next value.</summary>
public enum BuffShowType
{
    ALl,

    /// <summary>Buffs from the fight.</summary>
    BattleBuff,

    /// <summary>Buffs from the fight, while the dialog that lists them is open.</summary>
    BattleBuffExpand,

    /// <summary>Buffs from outside the fight, such as potions and events.</summary>
    Potion,

    /// <summary>Buffs from outside the fight, while the dialog that lists them is open.</summary>
    PotionExpand,
}
