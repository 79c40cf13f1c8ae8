namespace Lantern.Engine.Text;

/// <summary>Converts between indices of the source text and positions in the lines, for carets and taps.</summary>
sealed partial class TextLayout
{
    /// <summary>Returns the line that contains an index of the source text, and the distance from the left end of that line.</summary>
    public (int Line, float X) PositionOf(int index)
    {
        var line = lines.Count - 1;
        while (line > 0 && (lines[line].Start == elements.Count ? TextEnd : elements[lines[line].Start].Index) > index)
            line--;
        return (line, XOf(index, line));
    }

    /// <summary>Returns the distance from the line's left end to a caret at this index. An index outside the line counts as its nearer end.</summary>
    public float XOf(int index, int line)
    {
        var x = 0f;
        for (var i = lines[line].Start; i < lines[line].End; i++)
        {
            var (left, right) = (elements[i].X, elements[i].X + elements[i].Width);
            var (begin, end) = elements[i].IsLeftwards ? (right, left) : (left, right);
            if (elements[i].Index >= index)
                return begin;
            x = end;
        }
        return x;
    }

    /// <summary>Returns whether moving the caret to the right goes back in the text.</summary>
    public bool IsLeftwards(int index)
    {
        var last = elements.FindLastIndex(element => element.Index <= index);
        return last >= 0 && elements[last].IsLeftwards;
    }

    /// <summary>Returns the index of the source text that is nearest to a distance from a line's left end.</summary>
    public int IndexAt(int line, float x)
    {
        if (hasLeftwardsText && float.IsFinite(x))
            return NearestIndex(line, x);
        for (var i = lines[line].Start; i < lines[line].End; i++)
            if (x < elements[i].X + elements[i].Width / 2)
                return elements[i].Index;
        return lines[line].End < elements.Count ? elements[lines[line].End].Index : TextEnd;
    }

    int NearestIndex(int line, float x)
    {
        var nearest = lines[line].End < elements.Count ? elements[lines[line].End].Index : TextEnd;
        for (var i = lines[line].End - 1; i >= lines[line].Start; i--)
            if (MathF.Abs(XOf(elements[i].Index, line) - x) < MathF.Abs(XOf(nearest, line) - x))
                nearest = elements[i].Index;
        return nearest;
    }
}
