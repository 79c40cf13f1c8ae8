using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>
/// Draws the part of all effects that lies on the ground, or the part in the air. They shine by themselves, also at night. Broad
/// light falls on the ground in either case, behind the fighters: so nobody vanishes in it.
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
