namespace Lantern.Game.Foundation.Lists;

/// <summary>Where a <see cref="RecyclerView"/> has its rows from.</summary>
public interface IBaseListAdapter
{
    int GetItemCount();

    /// <summary>What the row of that position is made from.</summary>
    Template GetRowTemplate(int position);

    /// <summary>Fills a row with the item of that position.</summary>
    void GetItemView(int position, Component row);
}
