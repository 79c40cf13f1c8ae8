namespace Lantern.Game.Hud;

/// <summary>
/// The menu's buttons, in two rows. What has no room there stands in further ones, which its last button opens for good, until it is
/// pressed again. Beside the stage there is room for all of them.
/// </summary>
public sealed class ButtonMenu : Component
{
    const int Columns = 6, Rows = 2;
    const float Height = 112;

    readonly Watched<bool> hasMoreNews = new(false);
    GridLayout grid = null!;
    Button btMore = null!;
    Button btLess = null!;
    Node[] seldom = [];
    bool isOpen;

    /// <summary>In the order of their importance. To be said once.</summary>
    public ButtonMenu With(params Node[] buttons)
    {
        seldom = buttons.Length > Columns * Rows ? buttons[(Columns * Rows - 1)..] : [];
        foreach (var button in buttons[..^seldom.Length])
            button.SetParent(grid);
        btMore.Node.SetParent(grid);
        btLess.Node.SetParent(grid);
        foreach (var button in seldom)
            button.SetParent(grid);
        UiRoot.GetInstance().stageWidth.BindAlways(this, _ => Show());
        return this;
    }

    protected override void Wake() => GameManager.GetInstance().AddOneSecondUpdateEvent(LookForNews);

    protected override void OnDestroy() => GameManager.GetInstance().RemoveOneSecondEvent(LookForNews);

    void Switch()
    {
        isOpen = !isOpen;
        Show();
    }

    void Show()
    {
        var hasRoom = UiRoot.GetInstance().IsStageBeside;
        btMore.Node.Active = seldom.Length > 0 && !hasRoom && !isOpen;
        btLess.Node.Active = seldom.Length > 0 && !hasRoom && isOpen;
        foreach (var button in seldom)
            button.Active = hasRoom || isOpen;
        LookForNews();
    }

    /// <summary>A mark on a button that can't be seen shows on the one that leads to it.</summary>
    void LookForNews() => hasMoreNews.Value = !isOpen && Array.Exists(seldom, IsMarked);

    static bool IsMarked(Node button)
    {
        foreach (var mark in button.Children)
            if (mark is { Active: true, Name: "Badge" or "Dot" })
                return true;
        return false;
    }

    protected override Node Build()
    {
        btMore = Tile("plus", "更多", Switch).Marked(hasMoreNews);
        btLess = Tile("minus", "收起", Switch);
        return grid = Grid(Columns, Height);
    }
}
