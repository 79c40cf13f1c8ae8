namespace Lantern.Game.Look;

/// <summary>A bar with numbers for the health or mana of a fighter. Showing the same values again costs nothing.</summary>
public sealed class VitalBar : Component
{
    Slider bar = null!;
    Slider shield = null!;
    Label numbers = null!;
    (int Left, int Most, int Shield) shown = (-1, -1, -1);

    public Color Color { set => bar.Fill!.Background(Theme.Groove with { Fill = value }); }

    /// <summary>
    /// Shows the current value and its maximum. The bar is full if the maximum has fallen below the current value, as after taking off equipment. A
    /// thin second bar shows <paramref name="protection"/>, the strength of the fighter's shield.
    /// </summary>
    public void Show(int current, int max, int protection = 0)
    {
        current = Math.Min(current, max);
        if (shown == (current, max, protection))
            return;
        shown = (current, max, protection);
        bar.Value = (float)current / max;
        shield.Value = (float)protection / max;
        shield.Node.Active = protection > 0;
        numbers.Text = protection > 0 ? $"{current}/{max}+{protection}" : $"{current}/{max}";
    }

    /// <summary>Shows an empty bar. It has no numbers, because the mark of a defeated fighter lies over it.</summary>
    public void ShowEmpty()
    {
        Show(0, Math.Max(0, shown.Most));
        numbers.Text = "";
    }

    protected override Node Build()
    {
        bar = Bar(Theme.Jade, 28);
        shield = Bar(Theme.Paper.WithAlpha(0.5f), 6).Stretch(new Insets(0, 22, 0, 0));
        numbers = Text("", 22).Bold().Centered().OneLine(14).Outlined(3).Stretch(new Insets(6, 0));
        shield.Node.SetParent(bar);
        numbers.Node.SetParent(bar);
        return bar;
    }
}
