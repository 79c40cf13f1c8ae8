namespace Lantern.Game.Combat;

/// <summary>The state of one fighter.</summary>
public sealed partial class CombatMod;
