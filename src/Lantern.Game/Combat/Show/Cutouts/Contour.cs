using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>
/// Builds the shapes and lines of drawings from lists of points: "0 10 5 12! 9 4" is a smooth line that starts at (0, 10), has a corner at (5, 12) and
/// ends at (9, 4). x points to the right, the direction that figures face, and y points up.
/// </summary>
static class Contour
{
    /// <summary>Returns a smooth outline, which leads from the last point back to the first.</summary>
    public static SKPath Closed(string points) => Draw(points, isClosed: true);

    /// <summary>Returns a smooth line from the first point to the last.</summary>
    public static SKPath Open(string points) => Draw(points, isClosed: false);

    /// <summary>Returns the outline of an arm or leg, with round ends that can differ in width.</summary>
    public static SKPath Limb(float x1, float y1, float width1, float x2, float y2, float width2)
    {
        var (from, to) = (new Vector2(x1, y1), new Vector2(x2, y2));
        var along = Vector2.Normalize(to - from);
        var side = new Vector2(-along.Y, along.X);
        var path = new SKPathBuilder();
        path.MoveTo(ToPoint(from + side * width1 / 2));
        path.LineTo(ToPoint(to + side * width2 / 2));
        path.ArcTo(new SKPoint(width2 / 2, width2 / 2), 0, SKPathArcSize.Large, SKPathDirection.CounterClockwise, ToPoint(to - side * width2 / 2));
        path.LineTo(ToPoint(from - side * width1 / 2));
        path.ArcTo(new SKPoint(width1 / 2, width1 / 2), 0, SKPathArcSize.Large, SKPathDirection.CounterClockwise, ToPoint(from + side * width1 / 2));
        path.Close();
        return path.Detach();
    }

    /// <summary>Returns the outline of something long and round, such as a snake. Each point has three numbers: x, y and the width.</summary>
    public static SKPath Band(string points)
    {
        var line = ReadBand(points);
        var path = new SKPathBuilder();
        path.MoveTo(ToPoint(Edge(line, 0, 1)));
        for (var i = 1; i < line.Count; i++)
            path.LineTo(ToPoint(Edge(line, i, 1)));
        AddRoundEnd(path, line[^1].Z, Edge(line, line.Count - 1, -1));
        for (var i = line.Count - 2; i >= 0; i--)
            path.LineTo(ToPoint(Edge(line, i, -1)));
        AddRoundEnd(path, line[0].Z, Edge(line, 0, 1));
        path.Close();
        return path.Detach();

        // Round ends leave no gap between parts that rotate against each other.
        static void AddRoundEnd(SKPathBuilder path, float width, Vector2 to) =>
            path.ArcTo(new SKPoint(width / 2, width / 2), 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, ToPoint(to));
    }

    /// <summary>Returns the lines between the belly plates of a snake. They start at the right edge of its band and cross a share of the width.</summary>
    public static SKPath Plates(float share, string points)
    {
        var line = ReadBand(points);
        var path = new SKPathBuilder();
        for (var i = 2; i < line.Count - 1; i += 2)
        {
            path.MoveTo(ToPoint(Edge(line, i, -1)));
            path.LineTo(ToPoint(Edge(line, i - 1, -1 + 2 * share)));
        }
        return path.Detach();
    }

    /// <summary>Returns spikes on the left side of a line, seen from its start. They lean towards the start.</summary>
    public static SKPath Spikes(float height, string points)
    {
        var line = Smooth(Read(points).Points.ConvertAll(static point => new Vector3(point, 0)));
        var path = new SKPathBuilder();
        for (var i = 0; i + 3 < line.Count; i += 3)
        {
            var (from, to) = (new Vector2(line[i].X, line[i].Y), new Vector2(line[i + 3].X, line[i + 3].Y));
            var along = to - from;
            var up = Vector2.Normalize(new Vector2(-along.Y, along.X));
            path.MoveTo(ToPoint(from - up * 2));
            path.QuadTo(ToPoint(from + up * height * 0.5f), ToPoint(from - along * 0.35f + up * height));
            path.QuadTo(ToPoint(to + up * height * 0.3f), ToPoint(to - up * 2));
            path.Close();
        }
        return path.Detach();
    }

    /// <summary>Returns an ellipse, or a circle if the second radius is 0.</summary>
    public static SKPath Disc(float x, float y, float radiusX, float radiusY = 0)
    {
        var path = new SKPathBuilder();
        path.AddOval(new SKRect(x - radiusX, y - (radiusY > 0 ? radiusY : radiusX), x + radiusX, y + (radiusY > 0 ? radiusY : radiusX)));
        return path.Detach();
    }

    static List<Vector3> ReadBand(string text)
    {
        var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (numbers.Length < 6 || numbers.Length % 3 != 0)
            throw new FormatException($"'{text}' are not two points or more of three numbers each.");
        var points = new List<Vector3>();
        for (var i = 0; i + 2 < numbers.Length; i += 3)
            points.Add(new Vector3(ParseNumber(numbers[i]), ParseNumber(numbers[i + 1]), ParseNumber(numbers[i + 2])));
        return Smooth(points);
    }

    /// <summary>Returns closely spaced points on a smooth curve through the given ones.</summary>
    static List<Vector3> Smooth(List<Vector3> points)
    {
        const int Steps = 7;
        var line = new List<Vector3> { points[0] };
        for (var i = 0; i + 1 < points.Count; i++)
        {
            var (previous, from, to, following) = (points[Math.Max(0, i - 1)], points[i], points[i + 1], points[Math.Min(points.Count - 1, i + 2)]);
            for (var step = 1; step <= Steps; step++)
            {
                var t = step / (float)Steps;
                line.Add(0.5f * (2 * from + (to - previous) * t + (2 * previous - 5 * from + 4 * to - following) * (t * t)
                    + (3 * from - previous - 3 * to + following) * (t * t * t)));
            }
        }
        return line;
    }

    /// <summary>Returns a point on the edge of a band. Side 1 is the left one, seen from the start of the band, and -1 the right one.</summary>
    static Vector2 Edge(List<Vector3> line, int index, float side)
    {
        var direction = line[Math.Min(line.Count - 1, index + 1)] - line[Math.Max(0, index - 1)];
        var across = Vector2.Normalize(new Vector2(-direction.Y, direction.X));
        return new Vector2(line[index].X, line[index].Y) + across * (line[index].Z / 2 * side);
    }

    static SKPath Draw(string text, bool isClosed)
    {
        var (points, corners) = Read(text);
        var path = new SKPathBuilder();
        path.MoveTo(ToPoint(points[0]));
        var count = isClosed ? points.Count : points.Count - 1;
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % points.Count;
            path.CubicTo(ToPoint(points[i] + StartTangent(i, next)), ToPoint(points[next] - EndTangent(i, next)), ToPoint(points[next]));
        }
        if (isClosed)
            path.Close();
        return path.Detach();

        // At a corner or an end, the line points straight at its neighbouring point.
        Vector2 StartTangent(int i, int next) => corners[i] || !isClosed && i == 0
            ? (points[next] - points[i]) / 3
            : Tangent(i, Vector2.Distance(points[i], points[next]));
        Vector2 EndTangent(int i, int next) => corners[next] || !isClosed && next == points.Count - 1
            ? (points[next] - points[i]) / 3
            : Tangent(next, Vector2.Distance(points[i], points[next]));

        Vector2 Tangent(int i, float length)
        {
            var direction = points[(i + 1) % points.Count] - points[(i + points.Count - 1) % points.Count];
            return direction == Vector2.Zero ? direction : Vector2.Normalize(direction) * length / 3;
        }
    }

    static (List<Vector2> Points, List<bool> Corners) Read(string text)
    {
        var points = new List<Vector2>();
        var corners = new List<bool>();
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 4 || words.Length % 2 != 0)
            throw new FormatException($"'{text}' are not two points or more of two numbers each.");
        for (var i = 0; i + 1 < words.Length; i += 2)
        {
            points.Add(new Vector2(ParseNumber(words[i]), ParseNumber(words[i + 1].TrimEnd('!'))));
            corners.Add(words[i + 1].EndsWith('!'));
        }
        return (points, corners);
    }

    public static float ParseNumber(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{word}' is no number.");

    static SKPoint ToPoint(Vector2 point) => new(point.X, point.Y);
}
