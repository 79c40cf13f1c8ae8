namespace Lantern.Game.Combat.Show.Effects;

/// <summary>The few shapes of light and paper that all effects are made of.</summary>
enum Stamp
{
    // Light without an edge
    Dot,
    Streak,

    /// <summary>Soft to the sides only, so that one joins the next.</summary>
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

    // Drawn on the ground
    Seal,
    Lotus,
    Crack,
    Count,
}
