namespace Lantern.Game.Hud;

/// <summary>Which buffs the row over the stage shows. A tap on it leads on to the next.</summary>
public enum BuffShowType
{
    ALl,

    /// <summary>Those of the hero's own fight.</summary>
    BattleBuff,

    /// <summary>The same, spelled out in the list.</summary>
    BattleBuffExpand,

    /// <summary>Those from outside of the fight: potions, events.</summary>
    Potion,

    /// <inheritdoc cref="BattleBuffExpand"/>
    PotionExpand,
}
