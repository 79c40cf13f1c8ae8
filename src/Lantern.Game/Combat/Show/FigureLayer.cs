using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Combat.Show.Cutouts;

namespace Lantern.Game.Combat.Show;

/// <summary>Draws all figures of a stage as one graphic. Up to 200 of them move in every frame, so they aren't separate nodes.</summary>
sealed class FigureLayer : Graphic
{
    const int MaxFiguresWithGlow = 60;

    static readonly Color glow = Color.FromHex("#FFC777"), flash = Color.FromHex("#FFF3DC"), bossGlow = Color.FromHex("#FF3B24");

    readonly CutoutMesh builder = new();
    readonly List<Figure> figures = [];
    readonly Queue<PaintedCutout> paintQueue = [];

    public List<Figure> Figures => figures;

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    /// <summary>Queues a figure, so that its parts are painted before it is seen. Each frame paints one figure of the queue into the atlas.</summary>
    public void Prepare(PaintedCutout painted) => paintQueue.Enqueue(painted);

    /// <summary>Empties the queue, which only gets shorter while the window is visible.</summary>
    public void StopPreparing() => paintQueue.Clear();

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (paintQueue.TryDequeue(out var next))
            next.Paint(atlas, mesh.PixelsPerUnit);
        foreach (var figure in figures)
            if (!figure.IsInFront)
                Add(mesh, atlas, figure);
        foreach (var figure in figures)
            if (figure.IsInFront)
                Add(mesh, atlas, figure);
    }

    void Add(Mesh mesh, Atlas atlas, Figure figure)
    {
        var opacity = figure.Opacity;
        if (opacity <= 0)
            return;
        var painted = figure.Painted;
        painted.Paint(atlas, mesh.PixelsPerUnit);
        var size = Matrix3x2.CreateScale(figure.DrawingScale * figure.Facing, figure.DrawingScale);
        builder.Set(painted.Cutout, figure.Stance, size * Matrix3x2.CreateTranslation(figure.BodyPosition));
        // The colour of the light behind a figure shows which side it is on. In a large crowd the light would only brighten other figures.
        if (figures.Count <= MaxFiguresWithGlow)
            builder.AddGlows(mesh, painted, figure.Stance, Color.Lerp(glow, figure.SideColor, 0.4f).WithAlpha(0.5f * opacity));
        if (figure.SkillPreparation > 0)
            builder.AddGlows(mesh, painted, figure.Stance, bossGlow.WithAlpha(figure.SkillPreparation));
        builder.AddParts(mesh, painted, figure.Stance, Color.White.WithAlpha(opacity));
        if (figure.Flash > 0)
            builder.AddGlows(mesh, painted, figure.Stance, flash.WithAlpha(figure.Flash * 0.6f / Math.Max(1, figure.RelativeWidth)), coversBackground: false);
    }
}
