namespace Lantern.Game.Look;

/// <summary>The look of the client: colours, sizes and backgrounds.</summary>
public static class Theme
{
    // ---- Colours, with their main uses

    public static readonly Color Night = Color.FromHex("#12141D");
    public static readonly Color PanelColor = Color.FromHex("#1B1F2D");
    public static readonly Color PanelShade = Color.FromHex("#171A26");
    public static readonly Color CardColor = Color.FromHex("#262C3E");
    public static readonly Color Line = Color.FromHex("#3B4259");
    public static readonly Color Gold = Color.FromHex("#E7C27D");
    public static readonly Color Paper = Color.FromHex("#F4EAD5");
    public static readonly Color MutedPaper = Color.FromHex("#A7A08E");

    /// <summary>Text on gold.</summary>
    public static readonly Color Ink = Color.FromHex("#1B1F2D");

    /// <summary>Opponents and warnings.</summary>
    public static readonly Color Cinnabar = Color.FromHex("#D9533F");

    /// <summary>The player's own side and success; also soul stones and health.</summary>
    public static readonly Color Jade = Color.FromHex("#59C134");

    public static readonly Color Gem = Color.FromHex("#849BE4");

    /// <summary>Mana, and neutral highlights.</summary>
    public static readonly Color Azure = Color.FromHex("#5AA7D6");

    /// <summary>Souls, the currency.</summary>
    public static readonly Color Soul = Color.FromHex("#3AA4D9");

    public static readonly Color Violet = Color.FromHex("#B078E0");

    public static readonly Color Amber = Color.FromHex("#E8963C");

    /// <summary>Marks of players who are online and offline.</summary>
    public static readonly Color Online = Color.FromHex("#BBFF33"), Offline = Color.FromHex("#CCCCCC");

    // ---- Font sizes and lengths, in canvas units

    public const float SmallText = 24;
    public const float BodyText = 28;
    public const float HeadingText = 28;
    public const float ButtonText = 30;
    public const float TitleText = 38;

    /// <summary>Gaps inside a group, between the groups of a section, and between sections.</summary>
    public const float SmallGap = 8, Gap = 16, LargeGap = 32;

    /// <summary>Distance from a border to the content inside it.</summary>
    public const float Margin = 24;

    public const float SmallRadius = 12, Radius = 18, LargeRadius = 28;

    /// <summary>Height of buttons and rows that can be tapped.</summary>
    public const float TouchSize = 88;

    // ---- Backgrounds

    /// <summary>A framed part of a screen.</summary>
    public static readonly PanelStyle Panel = new() { Fill = PanelColor, FillBottom = PanelShade, Border = Line, Radius = Radius };

    /// <summary>A card or row, brighter than the panel behind it.</summary>
    public static readonly PanelStyle Card = new() { Fill = CardColor, Radius = Radius };

    public static readonly PanelStyle Window = new()
    {
        Fill = PanelColor,
        FillBottom = PanelShade,
        Border = Gold,
        BorderWidth = 3,
        InnerBorder = Line,
        InnerBorderInset = 11,
        Radius = LargeRadius,
        Glow = Color.Black.WithAlpha(0.6f),
        GlowSize = 40,
        GlowDrop = 12,
    };

    public static readonly PanelStyle Toast = Window with { BorderWidth = 2, InnerBorder = Color.Clear, Radius = Radius };

    /// <summary>The row of an auction lot for which the player is the highest bidder.</summary>
    public static readonly PanelStyle LeadingLot = Card with { Border = Gold, BorderWidth = 3 };

    /// <summary>A text field or checkbox.</summary>
    public static readonly PanelStyle Well = new() { Fill = Color.FromHex("#0C0E15"), Border = Line, Radius = TouchSize / 2 };

    /// <summary>A text field while the player types.</summary>
    public static readonly PanelStyle ActiveWell = Well with { Border = Gold };

    /// <summary>The empty part of a bar.</summary>
    public static readonly PanelStyle Groove = new() { Fill = Color.FromHex("#0C0E15"), Radius = 999 };

    /// <summary>Dims what lies behind an open window.</summary>
    public static readonly PanelStyle Veil = new() { Fill = Color.FromHex("#07080C").WithAlpha(0.72f) };

    /// <summary>A view that fills the screen.</summary>
    public static readonly PanelStyle Page = new() { Fill = Color.FromHex("#171A26"), FillBottom = Night };

    public static readonly PanelStyle Button = new() { Fill = Color.FromHex("#2B3246"), FillBottom = Color.FromHex("#222838"), Border = Line, Radius = Radius };
    public static readonly PanelStyle PrimaryButton = new() { Fill = Color.FromHex("#F0D090"), FillBottom = Color.FromHex("#DCB46C"), Radius = Radius };

    public static readonly PanelStyle EmptySlot = new() { Fill = Night, Border = Line, Radius = Radius };
    public static readonly PanelStyle Slot = EmptySlot with { BorderWidth = 3, GlowSize = 20 };

    /// <summary>The box around a figure, with a background like an illuminated stage.</summary>
    public static readonly PanelStyle FigureBox = new()
    {
        Fill = Color.FromHex("#EDB269"), FillBottom = Color.FromHex("#5E2F22"), Border = Line, BorderWidth = 3, Radius = Radius, GlowSize = 24
    };

    public static readonly PanelStyle ChosenFigureBox = FigureBox with { Border = Color.FromHex("#FFE3AC"), Glow = Gold.WithAlpha(0.55f) };

    /// <summary>Slightly transparent, for what lies over the stage.</summary>
    public static readonly PanelStyle Glass = new() { Fill = Night.WithAlpha(0.72f), Border = Gold.WithAlpha(0.3f), Radius = Radius };

    public static readonly PanelStyle Pill = new() { Fill = PanelColor, Border = Line, Radius = 999 };
    public static readonly PanelStyle Tab = new() { Fill = CardColor, Radius = 999 };
    public static readonly PanelStyle ChosenTab = PrimaryButton with { Radius = 999 };
    public static readonly PanelStyle SideTab = new() { Fill = CardColor, Radius = SmallRadius };
    public static readonly PanelStyle ChosenSideTab = PrimaryButton with { Radius = SmallRadius };
    public static readonly PanelStyle Tag = new() { Fill = Jade.WithAlpha(0.2f), Radius = 999 };
    public static readonly PanelStyle Badge = new() { Fill = Cinnabar, Radius = 999 };
}
