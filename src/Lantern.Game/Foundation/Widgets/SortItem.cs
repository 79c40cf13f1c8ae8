using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>The sort orders that a <see cref="UiSortButton"/> offers for one type of items.</summary>
public sealed class SortItem
{
    public int itemType;
    public List<Sprite> sprites = [];

    /// <summary>Names of the sort orders, in Chinese.</summary>
    public List<string> titleStrings = [];
}
