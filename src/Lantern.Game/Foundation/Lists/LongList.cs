namespace Lantern.Game.Foundation.Lists;

/// <summary>A list of any length, of which only the visible rows exist. The <see cref="RecyclerView"/> on the same node arranges them.</summary>
public sealed class LongList<T, V> : RowList<T, V>, IBaseListAdapter where V : ListRow<T>, new()
{
    /// <summary>Called at each update, with true while the items aren't known yet, so that the placeholder can show a lantern instead of its text.</summary>
    public Action<bool>? ShowWaiting { get; set; }

    public int GetItemCount() => Items.Count;

    public ViewTemplate GetRowTemplate(int position) => Template;

    public void GetItemView(int position, Component row) => ((V)row).Fill(Items[position]);

    protected override void Update()
    {
        ShowWaiting?.Invoke(IsWaiting);
        var view = GetComponent<RecyclerView>()!;
        var hasArrived = view.IsWaiting && !IsWaiting;
        view.IsWaiting = IsWaiting;
        if (hasArrived)
            view.ForceNotifyDataChanged();
        else
            view.NotifyDataChanged();
    }
}
