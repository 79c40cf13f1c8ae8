namespace Lantern.Game.Foundation.Lists;

/// <summary>Provides the rows of a <see cref="RecyclerView"/>.</summary>
public interface IBaseListAdapter
{
    int GetItemCount();

    ViewTemplate GetRowTemplate(int position);

    /// <summary>Fills a row with the item at this index.</summary>
    void GetItemView(int position, Component row);
}
