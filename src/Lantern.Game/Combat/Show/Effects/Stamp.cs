namespace Lantern.Game.Combat.Show.Effects;

/// <summary>The shapes of light and paper of which effects consist.</summary>
enum Stamp
{
    // Light
    Dot,
    Streak,

    /// <summary>A line whose ends aren't soft, so that several can be joined into a longer one.</summary>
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
    Mushroom,
    Web,

    // Detailed patterns, mostly for the ground
    /// <summary>A magic circle.</summary>
    Seal,
    Lotus,
    Crack,
    Count,
}
