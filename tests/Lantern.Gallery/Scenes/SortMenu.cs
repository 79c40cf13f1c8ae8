/*
 * Opens a sort list by clicking its button.
 */
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Gallery.Scenes;

/// <summary>The sort button with its list open.</summary>
public sealed class SortMenu : GalleryScene
{
    public override void Build(Node canvas)
    {
        var sort = canvas.Add<UiSortButton>();
        sort.Pin(0.5f, 0.7f).Width(320);
        // Sprites and titles belong together by position, so both arrays need the same order and
        // length.
        sort.sortItems.Add(new SortItem
        {
            sprites = [Icons.Get("knapsack"), Icons.Get("broadsword"), Icons.Get("gem-pendant")],
            titleStrings = ["全部", "装备", "神器"],
        });
        sort.SetPageItemType(0);
        // The click follows in the same call, so the layout is rebuilt first to give the button
        // its size and place before the list opens.
        canvas.Rect!.Rebuild();
        sort.GetComponent<Button>()!.Click();
    }
}
