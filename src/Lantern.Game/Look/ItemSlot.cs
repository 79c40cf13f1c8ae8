using Lantern.Engine.Drawing;

namespace Lantern.Game.Look;

/// <summary>The frame that an item, a skill or a piece of equipment is shown in, lit in the colour of its rarity.</summary>
public sealed class ItemSlot : Component
{
    Panel ground = null!;
    Color color = Theme.MutedPaper;
    Color ownColor;
    bool glows;
    Image? boundMark;
    Button? button;
    Action? tapped;

    public Image Icon { get; private set; } = null!;

    /// <summary>In the lower right corner, such as how many there are.</summary>
    public Label Count { get; private set; } = null!;

    /// <summary>Nothing leaves the slot empty.</summary>
    public Sprite? Sprite
    {
        get => Icon.Sprite;
        set
        {
            Icon.Sprite = value;
            Show();
        }
    }

    public Color Color
    {
        get => color;
        set
        {
            color = value;
            Show();
        }
    }

    /// <summary>For what is out of the ordinary.</summary>
    public bool Glows
    {
        get => glows;
        set
        {
            glows = value;
            Show();
        }
    }

    /// <summary>Whoever has it can't pass it on.</summary>
    public bool IsBound
    {
        set
        {
            if (value && boundMark is null)
            {
                boundMark = Blocks.Icon("linked-rings", 26, Theme.MutedPaper);
                boundMark.Pin(1, 1, -6, -6).Node.SetParent(Node);
            }
            if (boundMark is not null)
                boundMark.Node.Active = value;
        }
    }

    /// <summary>What a tap does. Without it the tap goes to what the slot lies on.</summary>
    public Action? Tapped
    {
        set
        {
            tapped = value;
            if (value is not null)
                button ??= Blocks.Press(Node, () => tapped?.Invoke());
            if (button is not null)
                button.Enabled = value is not null;
        }
    }

    /// <summary>Some things have a colour of their own inside the frame's.</summary>
    public void Show(Sprite? sprite, Color color, Color ownColor = default)
    {
        Icon.Sprite = sprite;
        (this.color, this.ownColor) = (color, ownColor);
        Show();
    }

    internal void Fill(Panel ground, Image icon, Label count)
    {
        this.ground = ground;
        Icon = icon;
        Count = count;
        Show();
    }

    void Show()
    {
        var isEmpty = Icon.Sprite is null;
        Icon.Color = ownColor.A > 0 ? ownColor : Color.Lerp(color, Color.White, 0.55f);
        ground.Style = isEmpty ? Theme.EmptySlot : Theme.Slot with
        {
            Fill = Color.Lerp(Theme.Night, color, 0.24f),
            FillBottom = Color.Lerp(Theme.Night, color, 0.14f),
            Border = color,
            Glow = glows ? color.WithAlpha(0.5f) : Color.Clear,
        };
    }
}
