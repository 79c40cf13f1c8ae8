/*
 * Tests a scrolling grid that creates rows just for the cells near the visible area and fills them
 * through an adapter. The constructor builds a window 600 wide and 500 high with two columns of
 * 300 by 100 cells, and the expected numbers follow from these sizes. A test changes the adapter's
 * data, calls NotifyDataChanged and runs frames, since the list updates during a frame. The
 * adapter records the rows it creates and the fills it makes, and its two hooks let a test
 * interfere with either.
 */
using System.Numerics;

namespace Lantern.Tests.Foundation;

public class RecyclerViewTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly ScrollView scroll;
    readonly RecyclerView list;
    readonly NameAdapter names;

    public RecyclerViewTests()
    {
        var window = Node.WithRect("window");
        window.Rect!.SizeDelta = new Vector2(600, 500);
        scroll = window.AddComponent<ScrollView>();
        var content = Node.WithRect("content");
        window.Add(content);
        scroll.Content = content.Rect;
        list = content.AddComponent<RecyclerView>();
        names = content.AddComponent<NameAdapter>();
        list.FixedColumnCount = 2;
        list.CellSize = new Vector2(300, 100);
        game.Scene.Add<Canvas>().Node.Add(window);
    }

    /// <summary>
    /// Sorted because reused rows stand in Rows in the order of their creation, not of their
    /// positions. Four-digit names sort like their numbers.
    /// </summary>
    string Shown => string.Join(" ", names.Rows.Where(row => row.Node.Active).Select(row => row.Text).Order());

    public void Dispose() => game.Dispose();

    [Fact]
    public void Cells_are_arranged_row_by_row()
    {
        Fill(5);
        var lastCell = names.Rows.Single(row => row.Text == "0004").Node;
        // Five items in two columns need three lines of 100.
        Assert.Equal(300, list.Node.Rect!.Size.Y);
        // Item 4 is in the first column of the third line: its centre is 150 left of the middle
        // and 2 * 100 + 50 = 250 below the top.
        Assert.Equal(new Vector3(-150, -250, 0), lastCell.LocalPosition);
        Assert.Equal(new Vector2(300, 100), lastCell.Rect!.Size);
    }

    [Fact]
    public void Only_rows_near_the_visible_area_exist_and_are_reused()
    {
        Fill(10_000);
        Assert.Equal(500_000, list.Node.Rect!.Size.Y);
        // Five lines fit into a height of 500. The list keeps two more, which makes 7 * 2 = 14
        // cells.
        Assert.Equal("0000 0001 0002 0003 0004 0005 0006 0007 0008 0009 0010 0011 0012 0013", Shown);
        scroll.Offset = 100;
        game.Frame();
        scroll.Offset = 250_000;
        game.Frame();
        Assert.Equal("5000 5001 5002 5003 5004 5005 5006 5007 5008 5009 5010 5011 5012 5013", Shown);
        Assert.Equal(14, names.Rows.Count);
        scroll.VerticalPosition = 0;
        game.Frame();
        Assert.EndsWith("9998 9999", Shown);
        Assert.Equal(14, names.Rows.Count);
        // The list gets more room, for example because a view above it has gone.
        scroll.Offset = 0;
        game.Frame();
        // Eight lines fit now, and with two more that makes 20 cells, up to item 19.
        scroll.Node.Rect!.SizeDelta = new Vector2(600, 800);
        game.Run(0.1);
        Assert.EndsWith("0018 0019", Shown);
    }

    [Fact]
    public void Shortened_list_shows_its_remaining_items()
    {
        Fill(1000);
        scroll.VerticalPosition = 0;
        game.Frame();
        names.datas.RemoveRange(4, 996);
        names.NotifyDataChanged();
        game.Run(0.1);
        Assert.Equal("0000 0001 0002 0003", Shown);
        // The old offset lies far beyond the four items that are left, so it has to return to 0.
        Assert.Equal(0, scroll.Offset);
        names.RemoveItem(1);
        // Three items are left, so position 7 does not exist and the call must change nothing.
        names.RemoveItem(7);
        game.Run(0.1);
        Assert.Equal("0000 0002 0003", Shown);
        names.datas.Clear();
        names.NotifyDataChanged();
        game.Run(0.1);
        Assert.Equal("", Shown);
        Assert.Equal(0, list.Node.Rect!.Size.Y);
    }

    [Fact]
    public void Frequent_changes_are_shown_together()
    {
        Fill(1);
        game.Run(0.1);
        // From here on the rows are counted. After the n-th addition the list has n + 1 items, so
        // refilling it each time would cost 2 + 3 + ... + 11 = 65 fills. The limit of 25 leaves
        // room for two complete refills of 11 rows.
        names.FilledRows = 0;
        for (var i = 0; i < 10; i++)
        {
            names.AddItem("added");
            game.Frame(0.01);
        }
        // Ten separate updates would fill 65 rows.
        Assert.InRange(names.FilledRows, 1, 25);
        game.Run(0.1);
        Assert.Equal(11, names.Rows.Count(row => row.Node.Active));
    }

    [Fact]
    public void A_hidden_list_catches_up_when_it_is_shown()
    {
        Fill(1);
        names.AddItem("1");
        names.AddItem("2");
        // Hidden before a frame could show "1" and "2", so the list has to catch up on these as
        // well as on "3".
        scroll.Node.Active = false;
        names.AddItem("3");
        game.Run(0.1);
        scroll.Node.Active = true;
        game.Frame();
        Assert.Equal("0000 1 2 3", Shown);
    }

    [Fact]
    public void Failing_row_does_not_affect_the_others()
    {
        game.ExpectsErrors = true;
        names.datas.AddRange(["a", null!, "c"]);
        names.NotifyDataChanged();
        game.Frame();
        // The failed row may still be active with its empty text, which would put a space in
        // front; Trim removes it.
        Assert.Equal("a c", Shown.Trim());
        Assert.Single(game.Errors);
    }

    [Fact]
    public void Rows_may_change_the_data_while_they_are_filled()
    {
        Fill(100);
        game.Run(0.1);
        names.Filling = () =>
        {
            // Cleared first so that the hook runs once; otherwise each refill would ask for
            // another one.
            names.Filling = null;
            // Item 5 is in the third line, which is still visible at offset 100, so a row that was
            // already filled has to be filled again.
            names.datas[5] = "changed";
            names.NotifyDataChanged();
        };
        scroll.Offset = 100;
        game.Run(0.1);
        Assert.Contains("changed", Shown);
    }

    /// <summary>Rows are created during the layout of the scene.</summary>
    [Fact]
    public void Row_can_create_a_manager_or_fail_while_it_is_created()
    {
        game.ExpectsErrors = true;
        names.Creating = () =>
        {
            UiRoot.GetInstance();
            throw new InvalidOperationException("broken");
        };
        Fill(3);
        game.Frame();
        // Three items and two frames give one error: the failed creation is not repeated for each
        // item or frame.
        Assert.Single(game.Errors);
        names.Creating = null;
        Fill(3);
        Assert.Equal("0000 0001 0002", Shown);
    }

    /// <summary>
    /// Replaces the data with "0000", "0001" and so on, and runs one frame so that the rows exist
    /// when it returns.
    /// </summary>
    void Fill(int count)
    {
        names.datas = [.. Enumerable.Range(0, count).Select(number => $"{number:D4}")];
        names.NotifyDataChanged();
        game.Frame();
    }

    sealed class NameRow : Component
    {
        public string Text = "";

        protected override Node Build() => Node.WithRect("row");
    }

    sealed class NameAdapter : BaseListAdapter<string, NameRow>
    {
        readonly ViewTemplate<NameRow> template;
        public readonly List<NameRow> Rows = [];
        public int FilledRows;
        public Action? Creating;
        public Action? Filling;

        /// <summary>
        /// The callback runs for each new row, not for a reused one, so Rows.Count is the number of
        /// rows created. Creating comes first: if it throws, the row is not recorded.
        /// </summary>
        public NameAdapter() => template = new(row =>
        {
            Creating?.Invoke();
            Rows.Add(row);
        });

        public override ViewTemplate GetRowTemplate(int position) => template;

        protected override void InitItemView(string data, int position, NameRow view)
        {
            FilledRows++;
            Filling?.Invoke();
            // ToString is needed although data is a string: it throws on null, which is how the
            // test for failing rows gets its error.
            view.Text = data.ToString();
        }
    }
}
