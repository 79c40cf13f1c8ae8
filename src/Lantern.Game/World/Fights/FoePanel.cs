namespace Lantern.Game.World;

/// <summary>Icon, name and remaining health of the opponent, on the upper edge of the stage.</summary>
public sealed class FoePanel : Component
{
    ItemSlot face = null!;
    Label txName = null!;
    Label txHealth = null!;
    Slider healthBar = null!;
    (string Name, Color Color, long Left, long Most) shown;

    /// <summary>The text to the right of the name, such as the tier of a raid.</summary>
    public Label RightLabel { get; private set; } = null!;

    public void Show(string icon, Color color, string name, long hpLeft, long maxHp)
    {
        // Some servers send a health below 0.
        hpLeft = Math.Max(0, hpLeft);
        if (shown == (name, color, hpLeft, maxHp))
            return;
        var share = maxHp > 0 ? Math.Clamp((float)hpLeft / maxHp, 0, 1) : 0;
        Show(icon, color, name, share, $"{hpLeft:N0}({share:P})");
        shown = (name, color, hpLeft, maxHp);
    }

    /// <summary>Shows any share from 0 to 1 on the bar, such as the progress of a raid.</summary>
    public void Show(string icon, Color color, string name, float share, string text)
    {
        txHealth.Text = text;
        if ((shown.Name, shown.Color) == (name, color))
        {
            healthBar.Glide(share);
            return;
        }
        shown = (name, color, 0, 0);
        face.Show(icon == "" ? null : Icons.Get(icon), color);
        face.Node.Active = icon != "";
        (txName.Text, txName.Color) = (name, color);
        healthBar.Fill!.Background(new PanelStyle { Fill = color, Radius = 999 });
        healthBar.Value = share;
        // Otherwise the bar could still move to the health of the previous opponent.
        healthBar.Glide(share);
    }

    /// <summary>Puts the panel where all fights show their opponent.</summary>
    public FoePanel PinToStage() => StageEdge.PutAtTop(this);

    protected override Node Build()
    {
        healthBar = Bar(Theme.Cinnabar, 30);
        healthBar.Node.Add((txHealth = Text("", Theme.SmallText).Bold().Centered().Outlined(3)).Stretch());
        return Row(
            face = ItemSlot(84),
            Column(Row(txName = Text("", 30).Bold().OneLine().GrowX(), RightLabel = Text("", 32, Theme.Amber).Bold()), healthBar).Spacing(6).GrowX())
            .Padding(new Insets(12, 8)).Background(Theme.Glass);
    }
}
