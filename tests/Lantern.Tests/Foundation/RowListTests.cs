using Lantern.Game.Foundation.Lists;

namespace Lantern.Tests.Foundation;

public class RowListTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly RowList<Thing, ThingRow> list = Rows<Thing, ThingRow>(100, "确定");

    public RowListTests() => game.Scene.Add<Canvas>().Node.Add(Scroll(list).Stretch());

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_list_shows_its_items_or_what_is_missing()
    {
        game.Frame();
        Assert.Equal(["确定"], game.Scene.Texts());
        list.Show([new("sword"), new("bow")]);
        game.Run(0.1);
        Assert.Equal(["sword", "bow"], game.Scene.Texts());
        list.Show([]);
        game.Run(0.1);
        Assert.Equal(["确定"], game.Scene.Texts());
    }

    [Fact]
    public void A_change_of_one_item_touches_one_row()
    {
        Thing sword = new("sword"), unseen = new("unseen");
        list.Show([sword, new("bow"), .. Enumerable.Repeat(new Thing("staff"), 100), unseen]);
        game.Run(0.1);
        ThingRow.Fills = 0;
        sword.Name = unseen.Name = "sharp sword";
        list.Refresh(sword);
        list.Refresh(unseen);
        game.Run(0.1);
        Assert.Equal("sharp sword", game.Scene.Texts().First());
        Assert.Equal(1, ThingRow.Fills);
    }

    sealed class Thing(string name)
    {
        public string Name = name;
    }

    sealed class ThingRow : ListRow<Thing>
    {
        [ThreadStatic] public static int Fills;
        Label name = null!;

        protected override void Show(Thing thing)
        {
            Fills++;
            name.Text = thing.Name;
        }

        protected override Node Build() => Row(name = Text());
    }
}
