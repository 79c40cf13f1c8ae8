namespace Lantern.Game.Look;

/// <summary>Leafs through a list that the server hands out page by page. The first page has number 1.</summary>
public sealed class Pager : Component
{
    Action<int> turn = static _ => { };
    bool asksAnyway;

    /// <summary>The one that was asked for last, or has come since.</summary>
    int page;
    int last;
    Label txPage = null!;
    Button btBack = null!;
    Button btForward = null!;

    public void Show(int page, int last)
    {
        (this.page, this.last) = (page, last);
        txPage.Text = $"{page}/{last}";
        btBack.Interactable = asksAnyway || page > 1;
        btForward.Interactable = asksAnyway || page < last;
    }

    /// <summary>At either end, too: the list may have grown since, and the server says which page there is.</summary>
    public Pager AsksAnyway()
    {
        asksAnyway = true;
        return this;
    }

    public Pager Shows<T>(PagedList<T> list)
    {
        list.place.Bind(this, place => Show(place.Page, place.Last));
        // The server may answer with the page that is there already.
        list.items.Bind(this, _ => page = list.place.Value.Page);
        return this;
    }

    internal Pager Calls(Action<int> turn)
    {
        this.turn = turn;
        return this;
    }

    protected override Node Build() => Row(
        btBack = Arrow("chevron-left", -1),
        txPage = Text("", 30).Bold().Centered().OneLine().Width(140),
        btForward = Arrow("chevron-right", 1)).Spacing(0);

    Button Arrow(string icon, int step) =>
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(104, Theme.TouchSize), () => Turn(step));

    /// <summary>Each tap goes one further, also while the last page is still on its way.</summary>
    void Turn(int step)
    {
        this.ScrollUpBeside();
        turn(page = Math.Max(1, asksAnyway ? page + step : Math.Min(page + step, last)));
    }
}
