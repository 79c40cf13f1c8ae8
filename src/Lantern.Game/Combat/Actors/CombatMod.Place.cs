namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    /// <summary>Its number in the fight, from 1 on, in the order of coming.</summary>
    public int FighterNumber { get; internal set; }

    /// <summary>In the fight: others find it and it acts.</summary>
    internal bool IsRegistered { get; set; }
}
