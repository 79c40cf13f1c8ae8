namespace Lantern.Game.Foundation.Lists;

/// <summary>A list of any length, made by <see cref="Look.Blocks.Rows{T, V}"/>: items in, rows out.</summary>
public sealed class RowList<T, V> : BaseListAdapter<T, V> where V : ListRow<T>, new()
{
    readonly Template<V> template = new();

    public void Show(IEnumerable<T> items)
    {
        datas = [.. items];
        NotifyDataChanged();
    }

    /// <summary>An item has changed: its row alone is filled again.</summary>
    public void Refresh(T item) => GetRecyclerView().NotifyItemChanged(datas.IndexOf(item));

    public override Template GetRowTemplate(int position) => template;

    protected override void InitItemView(T data, int position, V view) => view.Fill(data);
}
