namespace Lantern.Game.Foundation.Lists;

/// <summary>As long as it likes: only the rows in the window exist. The <see cref="RecyclerView"/> beside it places them.</summary>
public sealed class LongList<T, V> : RowList<T, V>, IBaseListAdapter where V : ListRow<T>, new()
{
    /// <summary>Told whether the rows are still to come, for what stands in their place.</summary>
    public Action<bool>? Waits { get; set; }

    public int GetItemCount() => Items.Count;

    public Template GetRowTemplate(int position) => Template;

    public void GetItemView(int position, Component row) => ((V)row).Fill(Items[position]);

    protected override void Update()
    {
        Waits?.Invoke(IsWaiting);
        GetComponent<RecyclerView>()!.NotifyDataChanged();
    }
}
