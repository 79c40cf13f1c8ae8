using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Draws the part of all effects that lies on the ground, or the part in the air. They shine by themselves, also at night.</summary>
sealed class EffectLayer : Graphic
{
    readonly Brush brush = new();

    public required Effects Effects { get; init; }
    public required Func<EffectShape, EffectPainter?> Painters { get; init; }

    protected override bool IsSharp => false;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        brush.Begin(mesh, atlas);
        Effects.Draw(brush, Painters);
    }
}
