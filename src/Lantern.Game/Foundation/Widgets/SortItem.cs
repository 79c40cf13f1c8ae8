using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>The ways to sort one kind of page. The place in the lists is what listeners are told.</summary>
public sealed class SortItem
{
    public int itemType;
    public List<Sprite> sprites = [];

    /// <summary>In Chinese.</summary>
    public List<string> titleStrings = [];
}
