namespace Lantern.Game.Hud;

/// <summary>
/// The menu, with two rows of buttons. Further buttons are hidden until the player taps the last button of these rows. If the menu is beside the stage, all
/// buttons are visible.
/// </summary>
public sealed class ButtonMenu : Component
{
    const int Columns = 6, Rows = 2;
    const float ButtonHeight = 112;

    readonly Watched<bool> hidesMarkedButton = new(false);
    GridLayout grid = null!;
    Button btMore = null!;
    Button btLess = null!;
    Node[] furtherButtons = [];
    bool isOpen;

    /// <summary>Adds the buttons, the most important ones first. Must only be called once.</summary>
    public ButtonMenu With(params Node[] buttons)
    {
        furtherButtons = buttons.Length > Columns * Rows ? buttons[(Columns * Rows - 1)..] : [];
        foreach (var button in buttons[..^furtherButtons.Length])
            button.SetParent(grid);
        btMore.Node.SetParent(grid);
        btLess.Node.SetParent(grid);
        foreach (var button in furtherButtons)
            button.SetParent(grid);
        UiRoot.GetInstance().stageWidthShare.BindAlways(this, _ => Show());
        return this;
    }

    protected override void Wake() => GameManager.GetInstance().AddOneSecondUpdateEvent(UpdateMoreMark);

    protected override void OnDestroy() => GameManager.GetInstance().RemoveOneSecondEvent(UpdateMoreMark);

    void ToggleFurtherButtons()
    {
        isOpen = !isOpen;
        Show();
    }

    void Show()
    {
        var showsAll = UiRoot.GetInstance().HasColumn;
        btMore.Node.Active = furtherButtons.Length > 0 && !showsAll && !isOpen;
        btLess.Node.Active = furtherButtons.Length > 0 && !showsAll && isOpen;
        foreach (var button in furtherButtons)
            button.Active = showsAll || isOpen;
        UpdateMoreMark();
    }

    /// <summary>Marks <see cref="btMore"/> if a hidden button is marked.</summary>
    void UpdateMoreMark() => hidesMarkedButton.Value = !isOpen && Array.Exists(furtherButtons, IsMarked);

    static bool IsMarked(Node button)
    {
        foreach (var mark in button.Children)
            if (mark is { Active: true, Name: "Badge" or "Dot" })
                return true;
        return false;
    }

    protected override Node Build()
    {
        btMore = Tile("plus", "更多", ToggleFurtherButtons).Marked(hidesMarkedButton);
        btLess = Tile("minus", "收起", ToggleFurtherButtons);
        return grid = Grid(Columns, ButtonHeight);
    }
}
