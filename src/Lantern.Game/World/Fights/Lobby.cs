using Lantern.Game.Look.Scenery;

namespace Lantern.Game.World;

/// <summary>
/// The layout of the page before a fight: the picture of the fight, as high as the stage; below it what can be chosen or compared; at
/// the bottom some small buttons and the main button, which offers the possible action or says why there is none.
/// </summary>
public static class Lobby
{
    const float HeadHeight = 120, ShadeBelowHead = 60, FactHeight = 72, ButtonHeight = 104, HealthBarWidth = 620;

    /// <param name="title">The title of the page. It lies over the picture, with <paramref name="subtitle"/> below it.</param>
    /// <param name="footer">From top to bottom: the facts, if any (see <see cref="Fact(string, Label)"/>), then the <see cref="ActionBar"/>.</param>
    public static WindowRoot Of(string title, Label subtitle, Poster poster, Node[] footer, params Node[] blocks)
    {
        UiRoot.GetInstance().height.Bind(poster, height => poster.Height(height * UiRoot.StageHeightShare));
        var page = Page(title, poster, Column([Column(blocks).Spacing(Theme.Gap).GrowY(), .. footer]).Padding(new Insets(Theme.Margin, 0)).GrowY());
        page.Content.GetComponent<StackLayout>()!.Spacing(Theme.Gap);
        page.Frame.GetComponent<StackLayout>()!.Padding(new Insets(0, 0, 0, Theme.Margin)).Spacing(0);
        var head = page.Title.Node.Parent!.Rect!;
        head.Height = HeadHeight;
        head.Stretch();
        (head.AnchorMin, head.SizeDelta, head.Position) = (new(0, 1), new(0, HeadHeight), new(0, -HeadHeight / 2));
        head.Node.MoveToFront();
        page.Title.Stretch(new Insets(Theme.TouchSize + Theme.Margin, 16, Theme.TouchSize + Theme.Margin, 52));
        subtitle.Color = Theme.Paper;
        subtitle.Centered().OneLine().Outlined(3).Stretch(new Insets(Theme.TouchSize, 76, Theme.TouchSize, 8)).Node.SetParent(head);
        // The title needs a dark background: some skies are bright.
        var shade = Landscape.Gradient((1, Theme.Night.WithAlpha(0.8f)), (0, Theme.Night.WithAlpha(0)));
        shade.Rect!.Stretch(new Insets(0, 0, 0, -ShadeBelowHead));
        shade.SetParent(head);
        shade.MoveToBack();
        page.Title.Outlined(3);
        page.CloseButton.Node.MoveToFront();
        return page;
    }

    /// <summary>Adds a bar with the health of a boss to the lower edge of the picture.</summary>
    public static Slider AddHealthBar(Poster poster, Label text)
    {
        var bar = Bar(Theme.Cinnabar, 32);
        text.FontSize = Theme.SmallText;
        bar.Node.Add(text.Bold().Centered().OneLine().Outlined(3).Stretch(new Insets(Theme.Gap, 0)));
        bar.Width(HealthBarWidth).Pin(0.5f, 0, 0, Theme.Margin).Node.SetParent(poster);
        return bar;
    }

    /// <summary>Creates a fact about the fight, such as the remaining attempts, a price or a time. To make it a button, wrap it in <c>Pressable</c>.</summary>
    public static StackLayout Fact(string icon, Label text) => Fact(Icon(icon, 32), text);

    /// <summary>Creates a fact with an icon that changes or has a colour of its own.</summary>
    public static StackLayout Fact(Image icon, Label text)
    {
        text.FontSize = 28;
        return Row(icon, text.Bold().OneLine()).Spacing(Theme.SmallGap).Height(FactHeight);
    }

    /// <summary>Creates the bottom row. Buttons without a width of their own share the remaining space.</summary>
    public static StackLayout ActionBar(params Node[] buttons)
    {
        foreach (var button in buttons)
            button.Rect!.Height = ButtonHeight;
        var row = Row(buttons);
        foreach (var button in buttons)
            button.Rect!.Grow = new(button.Rect.Width is null ? 1 : 0, 0);
        return row;
    }

    public static Button Shop(Action open) => SmallButton("market-stall", "商店", open);
    public static Button Ranks(Action open) => SmallButton("podium-winner", "排行", open);
    public static Button Rewards(Action open) => SmallButton("open-treasure-chest", "奖励", open);

    /// <summary>Creates one of the small buttons of the bottom row.</summary>
    public static Button SmallButton(string icon, string name, Action open)
    {
        var label = Text(name, 22).Centered().OneLine(14);
        return Button(Column(Icon(icon, 48), label).Spacing(2).Aligned(Align.Center, Align.Center).Padding(new Insets(5, 4)), open).Size(124, ButtonHeight);
    }
}
