namespace Lantern.Game.Look;

/// <summary>Leafs through a list that the server hands out page by page. The first page has number 1.</summary>
public sealed class Pager : Component
{
    Action<int> turn = static _ => { };
    int page;
    Label txPage = null!;
    Button btBack = null!;
    Button btForward = null!;

    public void Show(int page, int last)
    {
        this.page = page;
        txPage.Text = $"{page}/{last}";
        // All that there is can be seen.
        btBack.Node.Active = txPage.Node.Active = btForward.Node.Active = last > 1 || page > 1;
        btBack.Interactable = page > 1;
        btForward.Interactable = page < last;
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
        Button(Row(Icon(icon, 40, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(104, Theme.TouchSize), () => turn(page + step));
}
