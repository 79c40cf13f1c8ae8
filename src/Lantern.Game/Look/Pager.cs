namespace Lantern.Game.Look;

/// <summary>Buttons for the next and previous page of a list that the server sends page by page. The first page is 1.</summary>
public sealed class Pager : Component
{
    Action<int> request = static _ => { };
    bool allowsBeyondEnds;

    /// <summary>The latest page that was requested or has arrived.</summary>
    int page;
    int lastPage;
    Label txPage = null!;
    Button btBack = null!;
    Button btForward = null!;

    public void Show(int page, int lastPage)
    {
        (this.page, this.lastPage) = (page, lastPage);
        txPage.Text = $"{page}/{lastPage}";
        btBack.Interactable = allowsBeyondEnds || page > 1;
        btForward.Interactable = allowsBeyondEnds || page < lastPage;
    }

    /// <summary>Keeps both arrows enabled at the ends: the list may have grown, and the server answers with a page that exists.</summary>
    public Pager AllowBeyondEnds()
    {
        allowsBeyondEnds = true;
        return this;
    }

    public Pager Shows<T>(PagedList<T> list)
    {
        list.paging.Bind(this, paging => Show(paging.Page, paging.Last));
        // If the server answers with the page that is already shown, the page number doesn't change, only the items.
        list.items.Bind(this, _ => page = list.paging.Value.Page);
        return this;
    }

    internal Pager Init(Action<int> request)
    {
        this.request = request;
        return this;
    }

    protected override Node Build() => Row(
        btBack = Arrow("chevron-left", -1),
        txPage = Text("", 30).Bold().Centered().OneLine().Width(140),
        btForward = Arrow("chevron-right", 1)).Spacing(0);

    Button Arrow(string icon, int step) =>
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(104, Theme.TouchSize), () => MoveBy(step));

    /// <summary>Requests another page. Each tap goes one page further, even if the page requested before hasn't arrived yet.</summary>
    void MoveBy(int step)
    {
        this.ScrollUpBeside();
        request(page = Math.Max(1, allowsBeyondEnds ? page + step : Math.Min(page + step, lastPage)));
    }
}
