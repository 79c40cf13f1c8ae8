using System.Numerics;

namespace Lantern.Game.Look;

public static partial class Blocks
{
    internal const float EmptyListHeight = 240;

    /// <summary>
    /// A list of any length for the inside of a <see cref="Scroll"/>, with rows of one height in columns of equal width. Without items it shows the text
    /// <paramref name="emptyText"/>, and a swaying lantern while the items aren't known yet.
    /// </summary>
    public static RowList<T, V> Rows<T, V>(float rowHeight, string emptyText, int columns = 1) where V : ListRow<T>, new()
    {
        var list = Rows<LongList<T, V>>(rowHeight, columns);
        var (text, lantern) = (Muted(emptyText).Centered(), SwayingLantern(88).Hidden());
        var placeholder = Layer(text.Stretch(), lantern.Pin(0.5f, 0.5f)).Height(EmptyListHeight);
        placeholder.Node.SetParent(list);
        list.GetComponent<RecyclerView>()!.Placeholder = placeholder;
        list.ShowWaiting = isWaiting => (text.Node.Active, lantern.Node.Active) = (!isWaiting, isWaiting);
        return list;
    }

    /// <summary>A list for few rows, which can differ in size. The layout arranges them.</summary>
    public static RowList<T, V> Rows<T, V>(LayoutGroup layout) where V : ListRow<T>, new() => layout.Node.AddComponent<ShortList<T, V>>();

    /// <summary>Buttons for the next and previous page of a list that the server sends page by page.</summary>
    public static Pager Pager(Action<int> request) => Node.Create<Pager>().Init(request);

    /// <summary>Like <see cref="Pager"/>, for a list whose number of pages is unknown.</summary>
    public static PageField PageField(Action<int> request) => Node.Create<PageField>().Init(request);

    /// <summary>A list of any length with its own adapter.</summary>
    public static T Rows<T>(float rowHeight, int columns = 1) where T : Component, IBaseListAdapter, new()
    {
        var list = Box("Rows").AddComponent<RecyclerView>();
        list.CellSize = new Vector2(0, rowHeight);
        list.Spacing = new Vector2(Theme.SmallGap);
        list.FixedColumnCount = columns;
        return list.Node.AddComponent<T>();
    }
}
