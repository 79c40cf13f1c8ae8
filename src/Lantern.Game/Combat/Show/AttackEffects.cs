/*
 * Holds the ready-made looks of normal attacks, each built once by New and then shared by all who
 * show it. They differ in shape, colour, size and duration, while New gives each the same
 * maxEffectCount of 12.
 */
namespace Lantern.Game.Combat.Show;

/// <summary>The effects of normal attacks.</summary>
static class AttackEffects
{
    /// <summary>
    /// The last number is in frames: 14 of them at 60 per second last about 0.23 seconds.
    /// </summary>
    public static readonly EffectTemplate Cut = New(EffectShape.Slash, "#F4EAD5", 0.9f, 14);
    public static readonly EffectTemplate Stab = New(EffectShape.Stab, "#BFD8F0", 1, 14);
    public static readonly EffectTemplate Claws = New(EffectShape.Claws, "#F08A6A", 0.8f, 14);
    public static readonly EffectTemplate Smash = New(EffectShape.Smash, "#E7C27D", 0.8f, 18);
    public static readonly EffectTemplate Arrow = New(EffectShape.Arrow, "#F4EAD5", 0.9f, 20);
    public static readonly EffectTemplate Fire = New(EffectShape.Fireball, "#FFA03A", 0.5f, 26);
    public static readonly EffectTemplate Wind = New(EffectShape.WindBlade, "#BFE8E0", 0.7f, 16);
    /// <summary>
    /// Borrows the shape of Claws, but larger and four frames longer.
    /// </summary>
    public static readonly EffectTemplate Thorn = New(EffectShape.Claws, "#A8E05A", 1, 18);
    public static readonly EffectTemplate Light = New(EffectShape.Orb, "#F2C46B", 0.5f, 26);
    public static readonly EffectTemplate Ghost = New(EffectShape.Orb, "#B98BFF", 0.55f, 26);
    /// <summary>
    /// Only the colour sets it apart from Light.
    /// </summary>
    public static readonly EffectTemplate Wisp = New(EffectShape.Orb, "#78D8FF", 0.5f, 26);
    public static readonly EffectTemplate Frost = New(EffectShape.Frost, "#9CEBFF", 0.6f, 20);
    public static readonly EffectTemplate Bolt = New(EffectShape.Lightning, "#9CB4FF", 0.8f, 16);

    /// <param name="frames">Duration of the effect, at 60 frames per second.</param>
    static EffectTemplate New(EffectShape shape, string color, float size, int frames) =>
        new() { shape = shape, color = Color.FromHex(color), size = size, frameCount = frames, maxEffectCount = 12 };
}
