namespace Lantern.Game.Foundation.Widgets;

/// <summary>Shows the sort order of a list. A click opens a menu with the possible orders below the button.</summary>
public sealed class UiSortButton : Component, ITranslated
{
    readonly ViewTemplate<UiExSortType> rowTemplate = new();
    Image sortImage = null!;
    Label txSortTitle = null!;
    StackLayout list = null!;
    Popup menu = null!;
    int pageItemType;
    int chosenIndex;
    Action<int, int>? listeners;

    /// <summary>The sort orders, indexed by item type.</summary>
    public List<SortItem> sortItems = [];

    /// <summary>Adds a listener, which receives the item type and the index of the chosen sort order.</summary>
    public void AddOnActionListener(Action<int, int> listener) => listeners += listener;

    /// <summary>Switches to another item type and its first sort order.</summary>
    public void SetPageItemType(int pageItemType)
    {
        this.pageItemType = pageItemType;
        Show(0);
        Close();
    }

    public void Translate()
    {
        if (pageItemType < sortItems.Count)
            Show(chosenIndex);
        Close();
    }

    protected override void OnDisable() => Close();

    protected override void OnDestroy() => menu.Node.Destroy();

    void Open()
    {
        if (pageItemType < 0 || pageItemType >= sortItems.Count)
            return;
        var orders = sortItems[pageItemType];
        UiItemCacheUtils.GetInstance().RecycleAll(rowTemplate);
        for (var index = 0; index < orders.titleStrings.Count; index++)
            UiItemCacheUtils.GetInstance().GetView(rowTemplate, list).SetData(orders.sprites[index], orders.titleStrings[index], index, Choose);
        list.Width(Node.Rect!.Size.X);
        menu.OpenBelow(this);
    }

    void Choose(int index)
    {
        Show(index);
        Close();
        this.ScrollUpBeside();
        App.Notify(listeners, pageItemType, index);
    }

    void Close() => menu.Close();

    void Show(int index)
    {
        chosenIndex = index;
        var orders = sortItems[pageItemType];
        sortImage.Sprite = orders.sprites[index];
        txSortTitle.Text = Word(orders.titleStrings[index]);
    }

    protected override Node Build()
    {
        menu = Popup.Of(list = Column().Spacing(Theme.SmallGap).Padding(12).Background(Theme.Panel));
        return Button(
            Row(sortImage = Icon("", 44), txSortTitle = Text().OneLine().GrowX(), Icon("chevron-down", 28, Theme.MutedPaper))
                .Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize), Open);
    }
}
