using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>The sort orders for one type of page. Listeners get the index of the chosen one.</summary>
public sealed class SortItem
{
    public int itemType;
    public List<Sprite> sprites = [];

    /// <summary>Titles of the sort orders, in Chinese.</summary>
    public List<string> titleStrings = [];
}
