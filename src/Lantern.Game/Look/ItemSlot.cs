using Lantern.Engine.Drawing;

namespace Lantern.Game.Look;

/// <summary>A framed icon, such as that of an item in the colour of its rarity.</summary>
public sealed class ItemSlot : Component
{
    Panel background = null!;
    Color color = Theme.MutedPaper;
    Color iconColor;
    bool glows;
    Image? boundMark;
    Button? button;
    Action? tapped;

    public Image Icon { get; private set; } = null!;

    /// <summary>Text in the lower right corner, such as the number of items.</summary>
    public Label Count { get; private set; } = null!;

    /// <summary>Icon of the content; null if the slot is empty.</summary>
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

    /// <summary>Whether the frame glows, for something out of the ordinary.</summary>
    public bool Glows
    {
        get => glows;
        set
        {
            glows = value;
            Show();
        }
    }

    /// <summary>Whether to show the mark of an item that can't be passed on to other players.</summary>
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

    /// <summary>Action of a tap. If it is null, the block behind the slot handles the tap.</summary>
    public Action? Tapped
    {
        set
        {
            tapped = value;
            if (value is not null)
                button ??= Blocks.Pressable(Node, () => tapped?.Invoke());
            if (button is not null)
                button.Enabled = value is not null;
        }
    }

    /// <summary>Sets the icon and the colour of the frame. The icon has the same colour, unless <paramref name="iconColor"/> is given.</summary>
    public void Show(Sprite? sprite, Color color, Color iconColor = default)
    {
        Icon.Sprite = sprite;
        (this.color, this.iconColor) = (color, iconColor);
        Show();
    }

    internal void Init(Panel background, Image icon, Label count)
    {
        this.background = background;
        Icon = icon;
        Count = count;
        Show();
    }

    void Show()
    {
        var isEmpty = Icon.Sprite is null;
        Icon.Color = iconColor.A > 0 ? iconColor : Color.Lerp(color, Color.White, 0.55f);
        background.Style = isEmpty ? Theme.EmptySlot : Theme.Slot with
        {
            Fill = Color.Lerp(Theme.Night, color, 0.24f),
            FillBottom = Color.Lerp(Theme.Night, color, 0.14f),
            Border = color,
            Glow = glows ? color.WithAlpha(0.5f) : Color.Clear,
        };
    }
}
