namespace Lantern.Game.Look;

/// <summary>Leafs through a list that the server hands out page by page. The first page has number 1.</summary>
public sealed class Pager : Component
{
    Action<int> turn = static _ => { };
    bool asksAnyway;
    int page;
    Label txPage = null!;
    Button btBack = null!;
    Button btForward = null!;

    public void Show(int page, int last)
    {
        this.page = page;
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
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(104, Theme.TouchSize), () => turn(Math.Max(1, page + step)));
}
