using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>
/// Draws the parts of effects that lie on the ground, or those in the air. Large soft lights in the air are drawn with the ground, behind the fighters, so
/// that they don't hide them.
/// </summary>
sealed class EffectLayer : Graphic
{
    readonly Brush brush = new();

    public required Effects Effects { get; init; }
    public bool IsInAir { get; init; }

    protected override bool IsSharp => false;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        brush.Begin(mesh, atlas);
        if (!IsInAir)
        {
            brush.IsForBroadLight = null;
            Effects.Draw(brush, EffectBook.OnGround);
        }
        brush.IsForBroadLight = !IsInAir;
        Effects.Draw(brush, EffectBook.InAir);
    }
}
