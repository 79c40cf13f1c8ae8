using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// Turns a row of points into a smooth line: "0 10 5 12! 9 4" goes through 0|10, has a corner at 5|12 and ends at 9|4. x goes to
/// the right, where figures look, and y up from the ground.
/// </summary>
static class Contour
{
    public static SKPath Closed(string points) => Draw(points, isClosed: true);

    public static SKPath Open(string points) => Draw(points, isClosed: false);

    /// <summary>A limb: round at both ends, of one width here and of another there.</summary>
    public static SKPath Limb(float x1, float y1, float width1, float x2, float y2, float width2)
    {
        var (from, to) = (new Vector2(x1, y1), new Vector2(x2, y2));
        var along = Vector2.Normalize(to - from);
        var side = new Vector2(-along.Y, along.X);
        var path = new SKPathBuilder();
        path.MoveTo(At(from + side * width1 / 2));
        path.LineTo(At(to + side * width2 / 2));
        path.ArcTo(new SKPoint(width2 / 2, width2 / 2), 0, SKPathArcSize.Large, SKPathDirection.CounterClockwise, At(to - side * width2 / 2));
        path.LineTo(At(from - side * width1 / 2));
        path.ArcTo(new SKPoint(width1 / 2, width1 / 2), 0, SKPathArcSize.Large, SKPathDirection.CounterClockwise, At(from + side * width1 / 2));
        path.Close();
        return path.Detach();
    }

    public static SKPath Disc(float x, float y, float radiusX, float radiusY = 0)
    {
        var path = new SKPathBuilder();
        path.AddOval(new SKRect(x - radiusX, y - (radiusY > 0 ? radiusY : radiusX), x + radiusX, y + (radiusY > 0 ? radiusY : radiusX)));
        return path.Detach();
    }

    static SKPath Draw(string text, bool isClosed)
    {
        var (points, corners) = Read(text);
        var path = new SKPathBuilder();
        path.MoveTo(At(points[0]));
        var count = isClosed ? points.Count : points.Count - 1;
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % points.Count;
            path.CubicTo(At(points[i] + Leaving(i, next)), At(points[next] - Arriving(i, next)), At(points[next]));
        }
        if (isClosed)
            path.Close();
        return path.Detach();

        // At a corner or an end the line heads straight for its neighbour.
        Vector2 Leaving(int i, int next) => corners[i] || !isClosed && i == 0 ? (points[next] - points[i]) / 3 : Tangent(i, Vector2.Distance(points[i], points[next]));
        Vector2 Arriving(int i, int next) => corners[next] || !isClosed && next == points.Count - 1 ? (points[next] - points[i]) / 3 : Tangent(next, Vector2.Distance(points[i], points[next]));

        Vector2 Tangent(int i, float length)
        {
            var across = points[(i + 1) % points.Count] - points[(i + points.Count - 1) % points.Count];
            return across == Vector2.Zero ? across : Vector2.Normalize(across) * length / 3;
        }
    }

    static (List<Vector2> Points, List<bool> Corners) Read(string text)
    {
        var points = new List<Vector2>();
        var corners = new List<bool>();
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i + 1 < words.Length; i += 2)
        {
            points.Add(new Vector2(Number(words[i]), Number(words[i + 1].TrimEnd('!'))));
            corners.Add(words[i + 1].EndsWith('!'));
        }
        return (points, corners);
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    static SKPoint At(Vector2 point) => new(point.X, point.Y);
}
