namespace Lantern.Game.Foundation.Lists;

/// <summary>Base of adapters that fill the rows of the <see cref="RecyclerView"/> on the same node from a list.</summary>
public abstract class BaseListAdapter<T, V> : Component, IBaseListAdapter where V : Component
{
    /// <summary>The items. Call <see cref="NotifyDataChanged"/> after changing this list directly.</summary>
    public List<T> datas = [];

    public virtual int GetItemCount() => datas.Count;

    public abstract ViewTemplate GetRowTemplate(int position);

    public virtual void GetItemView(int position, Component row) => InitItemView(datas[position], position, (V)row);

    public RecyclerView GetRecyclerView() => GetComponent<RecyclerView>()!;

    public void NotifyDataChanged() => GetRecyclerView().NotifyDataChanged();

    public void RemoveView(int position) => GetRecyclerView().RemoveView(position);

    public void AddItem(T data)
    {
        datas.Add(data);
        NotifyDataChanged();
    }

    public void RemoveItem(int position)
    {
        if (position < 0 || position >= datas.Count)
            return;
        datas.RemoveAt(position);
        RemoveView(position);
        NotifyDataChanged();
    }

    protected abstract void InitItemView(T data, int position, V view);
}
