/*
 * Samples a running fight and turns the samples into values for readability. Measure adds to
 * shared counters and totals on each call, and Result then derives one value for each entry of
 * ValueNames. Covering is found by painting the figures into a small bitmap, each in a colour that
 * holds its number, and comparing the pixels a figure had when just drawn with those left after
 * all are drawn. The bitmap is reused between samples and freed by Dispose.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using SkiaSharp;

namespace Lantern.Gallery.Fights;

/// <summary>Measures how easily the player can see what happens in a fight, from the outlines of all fighters at several times.</summary>
sealed class ReadabilityMeter : IDisposable
{
    const int PixelsPerUnit = 12;

    /// <summary>Size of the visible part of the stage, and the height of its upper edge, in world units.</summary>
    const float Width = 18, Height = 17, Top = 11;

    /// <summary>Attack distance above which a hero is in the back line, and distance below which a monster is beside such a hero, in world units.</summary>
    const float MaxFrontAttackDistance = 3, ThreatDistance = 1.5f;

    /// <summary>
    /// Result returns its values in this order, and ReadabilityTable pairs them by index, so change
    /// both together.
    /// </summary>
    public static readonly string[] ValueNames =
    [
        "figures more than a third covered, %", "heroes more than a third covered, %", "names and numbers that overlap, %", "width of the fight, units",
        "height of the fight, units", "figures partly outside, %", "back line with a foe beside it, %", "time without monsters, %",
        "units beside their real place", "kills a minute",
    ];

    readonly SKBitmap picture = new((int)(Width * PixelsPerUnit), (int)(Height * PixelsPerUnit));
    readonly List<(Vector2 Min, Vector2 Max)> textBounds = [];
    readonly Share covered = new(), coveredHeroes = new(), overlapping = new(), outside = new(), threatened = new(), noMonsters = new();
    Vector2 totalSize;
    float totalOffset;

    public void Measure()
    {
        var (show, fight) = (CombatShow.GetInstance(), CombatManager.GetInstance());
        textBounds.Clear();
        show.Stage.AddTextBounds(textBounds);
        for (var i = 0; i < textBounds.Count; i++)
            overlapping.Add(textBounds.Where((other, index) =>
                index != i && PlateLayer.Overlap(textBounds[i].Min, textBounds[i].Max, other.Min, other.Max)).Any());
        var (heroes, foes) = (fight.GetCombatMods(CombatTag.PlayerHero), fight.GetCombatMods(CombatTag.Mob));
        // Samples without foes end here, so FalseCount of noMonsters is the number of samples that
        // reach MeasureFigures, and Result divides the totals by it.
        noMonsters.Add(foes.Count == 0);
        if (foes.Count == 0)
            return;
        foreach (var backHero in heroes.Where(static hero => hero.GetAttackDistance() > MaxFrontAttackDistance))
            threatened.Add(foes.Any(foe => Vector2.Distance(foe.GetPosition(), backHero.GetPosition()) < ThreatDistance));
        var heroFigures = heroes.Select(show.FindFigure).ToHashSet();
        // Filtering Stage.Figures by this set leaves out fighters without a figure on the stage,
        // and figures that belong to no fighter.
        var allFigures = foes.Select(show.FindFigure).Concat(heroFigures).ToHashSet();
        // In the order in which they are drawn.
        MeasureFigures([.. show.Stage.Figures.Where(allFigures.Contains).OrderBy(static figure => figure.IsInFront)], heroFigures);
    }

    public double[] Result(double killsPerMinute) =>
        [covered.Percent, coveredHeroes.Percent, overlapping.Percent, totalSize.X / noMonsters.FalseCount, totalSize.Y / noMonsters.FalseCount, outside.Percent,
            threatened.Percent, noMonsters.Percent, totalOffset / noMonsters.FalseCount, killsPerMinute];

    public void Dispose() => picture.Dispose();

    /// <summary>
    /// Needs at least one figure, as Average, Max and Min throw on an empty array. The array must
    /// be in drawing order, as later figures cover earlier ones.
    /// </summary>
    void MeasureFigures(Figure[] figures, HashSet<Figure?> heroFigures)
    {
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        var fullPixels = new int[figures.Length];
        for (var i = 0; i < figures.Length; i++)
        {
            // Numbers start at 1 because the cleared background reads as 0, and a byte can tell
            // 255 figures apart. The colour is opaque and the paint isn't antialiased, so no
            // blended shades disturb the count.
            Draw(canvas, figures[i], new SKColor((byte)(i + 1), 0, 0));
            fullPixels[i] = CountPixels(i + 1);
        }
        for (var i = 0; i < figures.Length; i++)
        {
            // With 100 pixels at first the limit is 66, so a figure with 65 left is covered and
            // one with 66 isn't. A figure that drew no pixels counts as not covered.
            var isCovered = CountPixels(i + 1) < fullPixels[i] * 2 / 3;
            covered.Add(isCovered);
            if (heroFigures.Contains(figures[i]))
                coveredHeroes.Add(isCovered);
            outside.Add(figures[i].Position.X + figures[i].Footing.Left < -Width / 2 || figures[i].Position.X + figures[i].Footing.Right > Width / 2);
        }
        totalOffset += figures.Average(static figure => figure.Offset.Length());
        totalSize += new Vector2(
            figures.Max(static figure => figure.Position.X + figure.Footing.Right) - figures.Min(static figure => figure.Position.X + figure.Footing.Left),
            figures.Max(static figure => figure.Position.Y + figure.Height) - figures.Min(static figure => figure.Position.Y));
    }

    int CountPixels(int number)
    {
        var count = 0;
        // Red sits in bits 16 to 23 when the bytes of a pixel run blue, green, red, alpha.
        foreach (var pixel in MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()))
            if ((pixel >> 16 & 0xFF) == number)
                count++;
        return count;
    }

    static void Draw(SKCanvas canvas, Figure figure, SKColor color)
    {
        using var paint = new SKPaint { Color = color };
        canvas.Save();
        // World x from -9 to 9 maps to pixels 0 to 216, and y from 11 down to -6 maps to 0 to 204.
        // Picture y grows downward, hence the negative y scale below.
        canvas.Translate((figure.Position.X + Width / 2) * PixelsPerUnit, (Top - figure.Position.Y) * PixelsPerUnit);
        canvas.Scale(figure.Facing * figure.DrawingScale * PixelsPerUnit, -figure.DrawingScale * PixelsPerUnit);
        foreach (var layer in figure.Painted.Cutout.Parts.SelectMany(static part => part.Layers))
            if (layer.Width == 0)
                canvas.DrawPath(layer.Path, paint);
        canvas.Restore();
    }

    /// <summary>Counts how often a condition was true.</summary>
    sealed class Share
    {
        int trueCount;

        public int FalseCount { get; private set; }

        /// <summary>
        /// The lower bound of 1 gives 0 instead of NaN when nothing was added.
        /// </summary>
        public double Percent => 100.0 * trueCount / Math.Max(1, trueCount + FalseCount);

        public void Add(bool isTrue)
        {
            if (isTrue)
                trueCount++;
            else
                FalseCount++;
        }
    }
}
