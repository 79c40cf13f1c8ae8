namespace Lantern.Game.Hud;

/// <summary>Selects the buffs in the row over the stage. A tap on the row switches to the next value.</summary>
public enum BuffShowType
{
    ALl,

    /// <summary>Buffs from the fight.</summary>
    BattleBuff,

    /// <summary>The same buffs as the value before, with the list of them open.</summary>
    BattleBuffExpand,

    /// <summary>Buffs from outside the fight, such as potions and events.</summary>
    Potion,

    /// <inheritdoc cref="BattleBuffExpand"/>
    PotionExpand,
}
