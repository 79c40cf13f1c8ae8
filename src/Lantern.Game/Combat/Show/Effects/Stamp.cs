namespace Lantern.Game.Combat.Show.Effects;

/// <summary>The shapes of light and paper from which all effects are built.</summary>
enum Stamp
{
    // Light
    Dot,
    Streak,

    /// <summary>Soft at the sides only, so that several can be joined into a line.</summary>
    Beam,
    Ring,
    Crescent,

    // Cut from paper
    Flame,
    Leaf,
    Petal,
    Shard,
    Drop,
    Star,
    Arrow,
    Shuriken,
    Bee,
    Raven,
    Bug,
    Ghost,
    Skull,
    Hand,
    Doll,
    Talisman,
    Thorn,
    Rock,
    Cloud,
    Cap,
    Web,

    // Detailed patterns, mostly for the ground
    Seal,
    Lotus,
    Crack,
    Count,
}
