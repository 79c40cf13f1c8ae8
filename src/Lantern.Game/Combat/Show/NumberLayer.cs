/*
 * Keeps a list of short-lived numbers, finds each a place where it covers little, and draws them
 * as tinted characters from the atlas. Add picks the position once; after that only the age
 * changes, and rise, pop and fading are computed from it. Step advances the ages and drops expired
 * numbers, while Fill draws the rest in list order. Free places are judged against the other
 * numbers and against the plates that PlateLayer laid out when it was last filled.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show;

/// <summary>The numbers that rise when fighters are hit or healed. Larger amounts are drawn over smaller ones.</summary>
sealed class NumberLayer : Graphic
{
    const int MaxNumbers = 60;

    /// <summary>Distance between digits, width of their outline, and margin around them, in heights of a digit.</summary>
    const float Spacing = 0.62f, OutlineWidth = 0.14f, Margin = 0.3f;

    /// <summary>Minimum distance between numbers that are side by side, in world units, so that they don't look like one number.</summary>
    const float Gap = 0.16f;

    /// <summary>
    /// Sorted by rising Amount, with equal amounts in order of arrival. Fill relies on this to draw
    /// larger amounts last, on top.
    /// </summary>
    readonly List<Number> numbers = [];

    /// <summary>The names and health bars, which numbers avoid covering.</summary>
    public required PlateLayer Plates { get; init; }

    protected override bool IsSharp => false;

    public void Add(DamageNumberColor color, int amount, Vector2 position, Figure? figure = null)
    {
        if (numbers.Count == MaxNumbers)
            RemoveOldest();
        // Walks back past larger amounts only. With 5, 12, 40 in the list, a new 12 goes to index
        // 2, after the equal one.
        var index = numbers.Count;
        while (index > 0 && numbers[index - 1].Amount > amount)
            index--;
        var missText = amount > 0 ? null : Caption.Of(LanguageManager.GetInstance().GetWord("闪避"));
        var look = NumberLook.Of(color);
        // Gap is part of the width, so each number keeps half of it free on either side. The pop
        // at the start is not included.
        var size = new Vector2(Gap + (missText?.WidthAt(look.Size) ?? WidthOf(amount, look)), look.Size);
        numbers.Insert(index, new Number(color, amount, missText, GetFreePosition(position, size, figure), size, figure));
    }

    /// <summary>
    /// Returns the first free position for a number: the given one, on the figure itself, beside the given one, or in one of the rows above it. If none is
    /// free, returns the given one.
    /// </summary>
    Vector2 GetFreePosition(Vector2 position, Vector2 size, Figure? figure)
    {
        const int MaxRows = 6, MaxAside = 2;
        // With a figure, tries the given position, then 0.5 and 0.25 of the figure's NumberHeight.
        // The extra 0.4 at the top of the tested area leaves room to rise.
        for (var attempt = 0; figure is not null && attempt < 3; attempt++)
        {
            var candidate = attempt == 0 ? position : figure.Position + new Vector2(0, figure.NumberHeight * (0.75f - 0.25f * attempt));
            if (IsFree(candidate - size / 2, candidate + size / 2 + new Vector2(0, 0.4f)) && !IsOnOtherFigure(candidate, figure))
                return candidate;
        }
        for (var row = 0; row < MaxRows; row++)
            for (var step = 0; step <= 2 * MaxAside; step++)
            {
                // Steps 0 to 4 give 0, 1, -1, 2, -2: the middle first, then alternately right and
                // left.
                var aside = (step + 1) / 2 * (step % 2 == 0 ? -1 : 1);
                var candidate = position + new Vector2(aside * Math.Max(0.7f, size.X + 0.01f), row * 0.4f);
                if (IsFree(candidate - size / 2, candidate + size / 2 + new Vector2(0, 0.4f)))
                    return candidate;
            }
        return position;
    }

    /// <summary>Returns whether a number at this point would seem to belong to another fighter.</summary>
    bool IsOnOtherFigure(Vector2 point, Figure ownFigure)
    {
        foreach (var figure in Plates.Figures)
            if (figure != ownFigure && figure.IsFighter && figure.IsAlive && figure.Covers(point))
                return true;
        return false;
    }

    bool IsFree(Vector2 min, Vector2 max)
    {
        foreach (var number in numbers)
        {
            var (otherMin, otherMax) = BoundsOf(number);
            if (PlateLayer.Overlap(min, max, otherMin, otherMax))
                return false;
        }
        return !Plates.IsOccupied(min, max);
    }

    static (Vector2 Min, Vector2 Max) BoundsOf(in Number number)
    {
        // Uses the height the number has risen to by now, so a place becomes free again as its
        // number moves up.
        var (middle, halfSize) = (number.Position + new Vector2(0, RiseOf(number)), number.Size / 2);
        return (middle - halfSize, middle + halfSize);
    }

    static float RiseOf(in Number number)
    {
        var look = NumberLook.Of(number.Color);
        // Slows down towards the top: halfway through its time, a number has covered 1 - 0.25 =
        // 75% of its rise. Delayed numbers have a negative age, which counts as 0 here, so they
        // wait at their starting point.
        var remainingShare = 1 - Math.Max(0, number.Age) / look.Seconds;
        return (look.IsCritical ? 0.3f : 0.6f) * (1 - remainingShare * remainingShare);
    }

    static float WidthOf(int amount, in NumberLook look)
    {
        // Counts one character for the last digit and one for each further digit: 250 without a
        // sign gives 3. An amount of 0 counts as one digit.
        var characters = 1 + look.Sign.Length;
        for (; amount > 9; amount /= 10)
            characters++;
        return characters * Spacing * look.Size;
    }

    /// <summary>Delays the newest numbers of a fighter until the shot that hits it has arrived.</summary>
    public void Delay(Figure figure, float seconds)
    {
        // Number is a struct, so the span is needed to change the elements in place. An age of
        // exactly 0 marks numbers that no Step has advanced yet, so call this after Add and before
        // the next Step.
        foreach (ref var number in CollectionsMarshal.AsSpan(numbers))
            if (number.Figure == figure && number.Age == 0)
                number.Age = -seconds;
    }

    public void Clear() => numbers.Clear();

    public void AddTextBounds(List<(Vector2 Min, Vector2 Max)> to)
    {
        foreach (var number in numbers)
            if (number.Age >= 0)
                to.Add(BoundsOf(number));
    }

    public void Step(float delta)
    {
        // Runs backwards so that RemoveAt doesn't shift numbers that are still to be visited. The
        // changed copy must be written back, as Number is a struct.
        for (var i = numbers.Count - 1; i >= 0; i--)
        {
            var number = numbers[i];
            number.Age += delta;
            if (number.Age < NumberLook.Of(number.Color).Seconds)
                numbers[i] = number;
            else
                numbers.RemoveAt(i);
        }
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        foreach (var number in numbers)
            if (number.Age >= 0)
                Add(mesh, atlas, number, NumberLook.Of(number.Color));
    }

    void RemoveOldest()
    {
        // Delayed numbers have negative ages and so count as the youngest. The list must not be
        // empty.
        var oldest = 0;
        for (var i = 1; i < numbers.Count; i++)
            if (numbers[i].Age > numbers[oldest].Age)
                oldest = i;
        numbers.RemoveAt(oldest);
    }

    void Add(Mesh mesh, Atlas atlas, in Number number, in NumberLook look)
    {
        var progress = number.Age / look.Seconds;
        // Critical numbers start at 1.9 times their size and others at 1.35 times; both shrink
        // quickly towards 1.
        var popScale = look.IsCritical ? 1 + 0.9f * MathF.Exp(-number.Age * 16) : 1 + 0.35f * MathF.Exp(-number.Age * 20);
        var size = look.Size * popScale;
        var position = number.Position + new Vector2(0, RiseOf(number));
        // Stays opaque for the first two thirds of the time, then fades evenly to 0.
        var color = Color.White.WithAlpha(Math.Min(1, (1 - progress) * 3));
        if (number.Amount == 0)
        {
            number.MissText?.Add(mesh, atlas, position, size, look.Top.WithAlpha(color.A));
            return;
        }
        // Starts at the middle of the last digit, because the loop takes digits from the right.
        // Afterwards the position is one step left of the first digit, where the sign belongs.
        var characterPosition = position + new Vector2((WidthOf(number.Amount, look) * popScale - Spacing * size) / 2, 0);
        for (var rest = number.Amount; rest > 0; rest /= 10, characterPosition.X -= Spacing * size)
            AddCharacter(mesh, atlas, (char)('0' + rest % 10), number.Color, characterPosition, size, color);
        if (look.Sign != "")
            AddCharacter(mesh, atlas, look.Sign[0], number.Color, characterPosition, size, color);
    }

    static void AddCharacter(Mesh mesh, Atlas atlas, char character, DamageNumberColor color, Vector2 position, float size, Color tint)
    {
        // Uses the size without the pop, so that a popping number reuses one picture per character
        // and colour instead of painting one for each scale.
        var pixels = (int)MathF.Ceiling(NumberLook.Of(color).Size * mesh.PixelsPerUnit);
        var side = (int)(pixels * (1 + 2 * Margin));
        var region = atlas.Get((character, color, pixels), side, side, static (canvas, key) =>
            Paint(canvas, key.character.ToString(), NumberLook.Of(key.color), key.pixels));
        var halfSize = new Vector2(size * (0.5f + Margin));
        mesh.Add(position - halfSize, position + halfSize, region, tint);
    }

    /// <summary>Paints a character in the middle of a square, with a margin.</summary>
    static void Paint(SKCanvas canvas, string text, NumberLook look, int height)
    {
        const float CapHeight = 0.74f;
        using var path = Lettering.PathOf(text, height / CapHeight);
        var bounds = path.TightBounds;
        canvas.Translate(height * (0.5f + Margin) - bounds.MidX, height * (1 + Margin));
        using var edge = new SKPaint
        {
            Color = look.OutlineColor, IsAntialias = true, IsStroke = true, StrokeWidth = height * OutlineWidth * 2, StrokeJoin = SKStrokeJoin.Round
        };
        canvas.DrawPath(path, edge);
        // Moves the canvas up and the path down by the same height. The character stays where its
        // outline is, but the gradient, which runs from 0 to height, now spans it from top to
        // baseline.
        canvas.Translate(0, -height);
        path.Transform(SKMatrix.CreateTranslation(0, height));
        using var fill = new SKPaint { Shader = look.Gradient(height), IsAntialias = true };
        canvas.DrawPath(path, fill);
    }

    /// <summary>
    /// Position is where the number started; its rise is added when it is drawn or tested. Size
    /// includes Gap.
    /// </summary>
    record struct Number(DamageNumberColor Color, int Amount, Caption? MissText, Vector2 Position, Vector2 Size, Figure? Figure)
    {
        /// <summary>Seconds since the number appeared; negative while it is delayed.</summary>
        public float Age;
    }
}
