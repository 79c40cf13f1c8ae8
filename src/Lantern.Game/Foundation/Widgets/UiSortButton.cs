namespace Lantern.Game.Foundation.Widgets;

/// <summary>Shows the sort order of a list. A click opens the other orders below the button.</summary>
public sealed class UiSortButton : Component, ITranslated
{
    readonly Template<UiExSortType> rowTemplate = new();
    Image sortImage = null!;
    Label txSortTitle = null!;
    StackLayout list = null!;
    Popup sortListContent = null!;
    int pageItemType;
    int chosen;
    Action<int, int>? listeners;

    /// <summary>The sort orders, indexed by page type.</summary>
    public List<SortItem> sortItems = [];

    /// <summary>Adds a listener, which receives the page type and the index of the chosen sort order.</summary>
    public void AddOnActionListener(Action<int, int> listener) => listeners += listener;

    /// <summary>Switches to another page type and its first sort order.</summary>
    public void SetPageItemType(int pageItemType)
    {
        this.pageItemType = pageItemType;
        Show(0);
        Close();
    }

    public void Translate()
    {
        if (pageItemType < sortItems.Count)
            Show(chosen);
        Close();
    }

    protected override void OnDisable() => Close();

    protected override void OnDestroy() => sortListContent.Node.Destroy();

    void Open()
    {
        if (pageItemType < 0 || pageItemType >= sortItems.Count)
            return;
        var orders = sortItems[pageItemType];
        UiItemCacheUtils.GetInstance().RecycleAll(rowTemplate);
        for (var value = 0; value < orders.titleStrings.Count; value++)
            UiItemCacheUtils.GetInstance().GetView(rowTemplate, list).SetData(orders.sprites[value], orders.titleStrings[value], value, Choose);
        list.Width(Node.Rect!.Size.X);
        sortListContent.OpenBelow(this);
    }

    void Choose(int value)
    {
        Show(value);
        Close();
        this.ScrollUpBeside();
        App.Notify(listeners, pageItemType, value);
    }

    void Close() => sortListContent.Close();

    void Show(int value)
    {
        chosen = value;
        var orders = sortItems[pageItemType];
        sortImage.Sprite = orders.sprites[value];
        txSortTitle.Text = Word(orders.titleStrings[value]);
    }

    protected override Node Build()
    {
        sortListContent = Popup.Of(list = Column().Spacing(Theme.SmallGap).Padding(12).On(Theme.Panel));
        return Button(
            Row(sortImage = Icon("", 44), txSortTitle = Text().OneLine().GrowX(), Icon("chevron-down", 28, Theme.MutedPaper))
                .Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize), Open);
    }
}
