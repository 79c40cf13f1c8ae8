/*
 * Tests the list that shows items as rows, either given directly with Show or followed in a
 * WatchedList with Shows. The tests change the bag, read the texts of the scene and compare
 * ThingRow.Fills, which tells how many rows were filled again. The list sits in a scroll view
 * because the number of visible rows, the kept height and the offset depend on it. Updates need
 * time to arrive, so the results are read after a short run.
 */
using Lantern.Game.Foundation.Values;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Foundation;

public class RowListTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly RowList<Thing, ThingRow> list = Rows<Thing, ThingRow>(100, "确定");
    readonly WatchedList<Thing> bag = new();
    readonly ScrollView view;

    public RowListTests() => game.Scene.Add<Canvas>().Node.Add(view = Scroll(list).Stretch());

    /// <summary>
    /// Reading this property runs the game for 0.1 seconds, so pending changes reach the rows
    /// first. It also moves the clock and can raise ThingRow.Fills.
    /// </summary>
    string Shown
    {
        get
        {
            game.Run(0.1);
            return string.Join(' ', game.Scene.Texts());
        }
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void List_shows_its_items_or_the_empty_text_in_the_display_language()
    {
        Assert.Equal("确定", Shown);
        list.Show([new("取消"), new("bow")]);
        Assert.Equal("取消 bow", Shown);
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        // "Cancel" is the translation of the first name; "bow" has none and stays as it is.
        Assert.Equal("Cancel bow", Shown);
        list.Show([]);
        Assert.Equal("OK", Shown);
    }

    [Fact]
    public void Changing_an_item_refills_only_its_row()
    {
        Thing sword = new("sword"), unseen = new("unseen");
        // The last item comes after 102 others at 100 each, far below the visible area.
        bag.Reset([sword, new("bow"), .. Enumerable.Range(0, 100).Select(_ => new Thing("staff")), unseen]);
        list.Shows(bag);
        Assert.StartsWith("sword bow staff", Shown);
        ThingRow.Fills = 0;
        sword.Name = unseen.Name = "sharp";
        // Name is a plain field, so the bag cannot notice the change by itself and has to be told.
        bag.NotifyChanged(sword);
        bag.NotifyChanged(unseen);
        bag[1] = new("crossbow");
        Assert.StartsWith("sharp crossbow staff", Shown);
        // One fill for the sword and one for the crossbow that replaced the bow. The unseen item
        // has no row to fill.
        Assert.Equal(2, ThingRow.Fills);
    }

    [Fact]
    public void Row_is_refilled_when_it_becomes_visible_again()
    {
        var bow = new Thing("bow");
        bag.Reset([new("sword"), bow]);
        list.Shows(bag);
        Assert.Equal("sword bow", Shown);
        bag.Remove(bow);
        Assert.Equal("sword", Shown);
        ThingRow.Fills = 0;
        bag.Add(bow);
        Assert.Equal("sword bow", Shown);
        // Just the row of the returning bow is filled; the sword stayed visible.
        Assert.Equal(1, ThingRow.Fills);
        view.Node.Active = false;
        game.Run(0.1);
        view.Node.Active = true;
        Assert.Equal("sword bow", Shown);
        // Hiding and showing the whole view fills both rows again: 1 + 2 = 3.
        Assert.Equal(3, ThingRow.Fills);
    }

    [Fact]
    public void List_can_be_filtered_and_sorted_and_catches_up_when_it_is_shown()
    {
        list.Shows(bag, static things => things.Where(static thing => thing.Name.Length < 4).OrderBy(static thing => thing.Name));
        bag.Reset([new("sword"), new("bow"), new("axe")]);
        Assert.Equal("axe bow", Shown);
        view.Node.Active = false;
        // The argument is a lazy query on the bag itself, so Reset must read it to the end before
        // it drops the old items, or the axe would be lost.
        bag.Reset(bag.Where(static thing => thing.Name != "bow"));
        bag.Add(new("tea"));
        game.Run(0.1);
        view.Node.Active = true;
        Assert.Equal("axe tea", Shown);
    }

    [Fact]
    public void List_keeps_its_height_until_other_items_arrive()
    {
        list.Shows(bag);
        bag.Reset(Enumerable.Range(0, 30).Select(static _ => new Thing("staff")));
        game.Run(0.1);
        var height = list.Node.Rect!.Size.Y;
        view.Offset = 200;
        // Forget removes the items but keeps their room, unlike a Reset to other items. The offset
        // still returns to 0, and the height must also survive hiding and showing the view.
        bag.Forget();
        game.Run(0.1);
        Assert.Equal((height, 0), (list.Node.Rect.Size.Y, view.Offset));
        view.Node.Active = false;
        view.Node.Active = true;
        game.Run(0.1);
        Assert.Equal(height, list.Node.Rect.Size.Y);
        bag.Reset([new("bow")]);
        Assert.Equal("bow", Shown);
        Assert.True(list.Node.Rect.Size.Y < height);
    }

    [Fact]
    public void Scroll_view_that_never_shrinks_does_so_once_when_the_first_items_arrive()
    {
        view.NeverShrinks();
        list.Shows(bag);
        bag.Reset(Enumerable.Range(0, 9).Select(static _ => new Thing("staff")));
        var fullHeight = Height();
        view.Node.Active = false;
        bag.Forget();
        view.Node.Active = true;
        // The list was forgotten while hidden, and the full height must still be there once it is
        // shown.
        Assert.Equal(fullHeight, Height());
        bag.Reset([new("bow")]);
        Assert.True(Height() < fullHeight);

        // Runs the game before measuring, so the layout has taken in the latest change.
        float Height()
        {
            game.Run(0.1);
            return view.Node.Rect!.Measure(1000).Y;
        }
    }

    [Fact]
    public void Short_list_works_without_a_fixed_row_height()
    {
        var buffs = Rows<Thing, ThingRow>(Column());
        // The scroll view has to point to the new content before the old list is destroyed.
        view.Content = buffs.Node.Rect;
        buffs.Node.SetParent(view);
        list.Node.Destroy();
        buffs.Shows(bag);
        bag.Reset([new("sword"), new("bow")]);
        Assert.Equal("sword bow", Shown);
        bag.Remove(bag[0]);
        // No frame has run since the sword was removed, so the removal and both changes below
        // arrive together.
        ThingRow.Fills = 0;
        bag.Add(new("axe"));
        bag.NotifyChanged(bag[0]);
        Assert.Equal("bow axe", Shown);
        // One fill for the new axe and one for the bow, which was reported as changed.
        Assert.Equal(2, ThingRow.Fills);
        buffs.Show([]);
        // This list was made without an empty text, so nothing is shown.
        Assert.Equal("", Shown);
    }

    sealed class Thing(string name)
    {
        public string Name = name;
    }

    sealed class ThingRow : ListRow<Thing>
    {
        /// <summary>
        /// Shared by the rows of a thread and not reset between tests, so a test sets it to 0 right
        /// before the step it measures.
        /// </summary>
        [ThreadStatic] public static int Fills;
        Label name = null!;

        protected override void Show(Thing thing)
        {
            Fills++;
            name.Text = Word(thing.Name);
        }

        protected override Node Build() => Row(name = Text());
    }
}
