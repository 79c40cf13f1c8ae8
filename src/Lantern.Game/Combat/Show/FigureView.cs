using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show;

/// <summary>Shows a fighter in the user interface. Its feet are in the middle of the rectangle's lower edge.</summary>
public sealed class FigureView : Graphic, IFrameStep
{
    /// <summary>Side length of the largest square in the rectangle, in units of the figure's drawing. This sets the figure's size.</summary>
    const float SquareSide = 116;

    /// <summary>
    /// Gap between the feet and their reflection in water, as a share of the square's side, and height of the reflection, as a share of the figure's.
    /// </summary>
    const float ReflectionGap = 0.03f, ReflectionHeight = 0.6f;

    static readonly Color glow = Color.FromHex("#FFC777");

    readonly CutoutMesh builder = new();
    readonly Stance stance = new();
    CombatModuleTemplate? look;
    PaintedCutout? painted;
    float time;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>Opacity of the reflection in water at the figure's feet; 0 = no water.</summary>
    public float ReflectionOpacity { get; set; }

    public bool IsAnimated { get; set; } = true;

    public bool IsWalking { get; set; }

    /// <summary>Whether a tall figure is drawn smaller, so that its horns or wings don't rise above the rectangle.</summary>
    public bool FitsHeight { get; set; }

    /// <summary>The look to show; null shows nothing.</summary>
    public CombatModuleTemplate? Look
    {
        get => look;
        set
        {
            if (look == value)
                return;
            look = value;
            painted = null;
            Pose();
        }
    }

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    /// <summary>Returns the side length that a square view needs to show the figure at this height.</summary>
    public static float SizeFor(CombatModuleTemplate look, float height) => height * SquareSide / FigureBook.CutoutOf(look).Height;

    public void FrameStep()
    {
        if (!IsAnimated || look is null)
            return;
        time = (time + App.Clock.Delta) % Clock.CycleSeconds;
        Pose();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (look is null || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var side = Math.Min(rect.Size.X, rect.Size.Y);
        if (FitsHeight)
            side *= Math.Min(1, SquareSide / (FigureBook.CutoutOf(look).Top + stance[Joint.Root].Shift.Y));
        var scale = side / SquareSide;
        if (painted is null || painted.DrawingScale != scale)
            painted = new PaintedCutout(FigureBook.CutoutOf(look), look.color, look.accent, scale);
        painted.Paint(atlas, mesh.PixelsPerUnit);
        var feet = new Vector2((rect.Min.X + rect.Max.X) / 2, rect.Min.Y);
        AddShadow(mesh, atlas, feet, side);
        if (ReflectionOpacity > 0)
            AddReflection(mesh, feet - new Vector2(0, ReflectionGap * side), scale);
        builder.Set(painted.Cutout, stance, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(feet));
        builder.AddGlows(mesh, painted, stance, glow.WithAlpha(0.45f) * Color);
        builder.AddParts(mesh, painted, stance, Color);
    }

    void Pose()
    {
        stance.Clear();
        if (look is not null && FigureBook.KindOf(look) is var kind)
            (IsWalking ? kind.Walk : kind.Stand)(stance, time);
        Redraw();
    }

    /// <summary>Adds the reflection, which fades towards its lower end.</summary>
    void AddReflection(Mesh mesh, Vector2 feet, float scale)
    {
        var firstVertex = mesh.QuadCount * 4;
        builder.Set(painted!.Cutout, stance, Matrix3x2.CreateScale(scale, -scale * ReflectionHeight) * Matrix3x2.CreateTranslation(feet));
        builder.AddParts(mesh, painted, stance, Color.White);
        foreach (ref var corner in mesh.Vertices[firstVertex..])
        {
            var depth = (feet.Y - corner.Position.Y) / (scale * ReflectionHeight * SquareSide);
            corner.Color = Mesh.Pack(Color.WithAlpha(Color.A * ReflectionOpacity * Math.Clamp(1 - depth, 0, 1)));
        }
    }

    static void AddShadow(Mesh mesh, Atlas atlas, Vector2 feet, float side)
    {
        var halfSize = new Vector2(0.42f, 0.07f) * side;
        mesh.Add(feet - halfSize, feet + halfSize, ShadowLayer.Shadow(atlas), Color.Black.WithAlpha(0.55f));
    }
}
