/*
 * Turns the field's selection, composition and caret into rectangles. The field calls ShowCaret
 * after edits and caret moves, which only restarts the phase; Blink, called in each frame with
 * focus, then derives isCaretOn from it, and Fill reads that.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>Draws the caret, the selection and a line below text that is still being composed, behind the text and in its colour.</summary>
sealed class TextFieldMarks : Graphic
{
    const double BlinkSeconds = 0.5;
    const float SelectionAlpha = 0.3f;
    public const float CaretWidth = 3;

    double blinkStart;
    bool isCaretOn;

    public TextField Field { get; set; } = null!;

    /// <summary>Makes the caret visible and restarts its blinking.</summary>
    public void ShowCaret()
    {
        blinkStart = App.Clock.RealSeconds;
        // Needed even if isCaretOn stays the same, because the caret or the selection may have
        // moved and Blink would then return early.
        Redraw();
    }

    public void Blink()
    {
        // On for the first half of each second: 1.2 s after the start gives 0.2, so on; 0.7 s
        // gives 0.7, so off.
        var isOn = (App.Clock.RealSeconds - blinkStart) % (2 * BlinkSeconds) < BlinkSeconds;
        if (isOn == isCaretOn)
            return;
        isCaretOn = isOn;
        Redraw();
    }

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (!Field.HasFocus)
            return;
        var textColor = Field.Label.Color;
        var (start, end) = Field.SelectedRange;
        // At most one of the two ranges has a length, since SelectedRange is (0, 0) during
        // composition.
        var composed = Field.ComposedRange;
        for (var line = 0; line < Field.Label.LineCount; line++)
        {
            if (Field.Label.TryGetRangeBounds(line, start, end, out var min, out var max))
                mesh.Add(min, max, atlas.Solid, textColor.WithAlpha(textColor.A * SelectionAlpha));
            if (Field.Label.TryGetRangeBounds(line, composed.Start, composed.End, out min, out max))
                mesh.Add(min, max with { Y = min.Y + 2 }, atlas.Solid, textColor);
        }
        if (!isCaretOn)
            return;
        var (lower, height) = Field.Label.CaretAt(Field.ShownCaret);
        var inset = height * 0.1f;
        // With a height of 20, the caret reaches from 2 to 18, and from 1 left of its index to 2
        // right.
        mesh.Add(lower + new Vector2(-1, inset), lower + new Vector2(CaretWidth - 1, height - inset), atlas.Solid, textColor);
    }
}
