using System.Numerics;

namespace Lantern.Engine.Text;

/// <summary>The positions of the characters, for text fields. All points are in the node's own space.</summary>
public sealed partial class Label
{
    internal int LineCount => CurrentLayout.Lines.Length;

    /// <summary>Lower left and upper right corner of the whole text.</summary>
    internal (Vector2 Min, Vector2 Max) TextBounds
    {
        get
        {
            var size = CurrentLayout.Size;
            var corner = new Vector2(Left(size.X), Top(size.Y) - size.Y);
            return (corner, corner + size);
        }
    }

    TextLayout CurrentLayout
    {
        get
        {
            FitInto(Node.Rect?.Size);
            return layout;
        }
    }

    /// <summary>Returns the lower end of the caret before a character, and the caret's height.</summary>
    internal (Vector2 Lower, float Height) CaretAt(int index)
    {
        var (line, x) = CurrentLayout.PositionOf(index);
        return (CornerOf(line) + new Vector2(x, 0), layout.Lines[line].Height);
    }

    /// <summary>Returns the rectangle that the text between two indices takes up on a line. False if there is none.</summary>
    internal bool TryGetRangeBounds(int line, int from, int to, out Vector2 min, out Vector2 max)
    {
        var corner = CornerOf(line);
        var (begin, end) = (layout.XOf(from, line), layout.XOf(to, line));
        min = corner + new Vector2(Math.Min(begin, end), 0);
        max = corner + new Vector2(Math.Max(begin, end), layout.Lines[line].Height);
        return max.X > min.X;
    }

    /// <summary>Returns whether moving the caret to the right goes back in the text.</summary>
    internal bool IsLeftwards(int index) => CurrentLayout.IsLeftwards(index);

    internal int LineOf(int index) => CurrentLayout.PositionOf(index).Line;

    internal int LineStart(int line) => CurrentLayout.IndexAt(line, float.NegativeInfinity);

    /// <summary>Returns the last caret index of a line. The end of a wrapped line already counts as the start of the next.</summary>
    internal int LineEnd(int line)
    {
        var end = CurrentLayout.IndexAt(line, float.PositiveInfinity);
        return line < layout.Lines.Length - 1 && end > 0 && text[end] != '\n' ? end - 1 : end;
    }

    /// <summary>Returns the index at which the caret is nearest to a point.</summary>
    internal int IndexAt(Vector2 point)
    {
        var line = 0;
        while (line < LineCount - 1 && point.Y < CornerOf(line).Y)
            line++;
        return layout.IndexAt(line, point.X - CornerOf(line).X);
    }

    /// <summary>Returns the lower left corner of a line.</summary>
    Vector2 CornerOf(int line)
    {
        var y = Top(CurrentLayout.Size.Y);
        for (var i = 0; i <= line; i++)
            y -= layout.Lines[i].Height;
        return new Vector2(Left(layout.Lines[line].Width), y);
    }
}
