/*
 * Tests the pool that hands out rows of a template, takes them back and gives them out again.
 * Recycled rows stay under their parent but are inactive, and each request puts its row after
 * those requested before it. Rows can also be requested by a key, which leads back to the same row
 * until the template's rows are destroyed.
 */
namespace Lantern.Tests.Foundation;

public class RowPoolTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly UiItemCacheUtils pool = UiItemCacheUtils.GetInstance();
    readonly ViewTemplate<Row> template = new();
    readonly Node parent = new("list");

    public RowPoolTests() => parent.SetParent(game.Scene);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Rows_are_reused_and_arranged_in_the_order_of_the_calls()
    {
        var rows = Take(3);
        pool.RecycleAll(template);
        Assert.All(rows, row => Assert.False(row.Node.Active));
        Assert.Equal(rows[..2], Take(2));
        pool.RecycleAll(template);
        var again = Take(3);
        // Compared as sets because the pool may return the rows in another order; what counts is
        // that no new one is made.
        Assert.Equal(rows.ToHashSet(), again.ToHashSet());
        Assert.Equal(again.Select(row => row.Node), parent.Children);

        // The other two rows are in use and the recycled one is destroyed, so the next request has
        // to create a row.
        pool.RecycleView(template, again[0]);
        again[0].Node.Destroy();
        Assert.DoesNotContain(pool.GetView(template, parent), rows);
        pool.DestroyAll(template);
        Assert.Empty(parent.Children);
    }

    [Fact]
    public void Row_with_a_key_is_returned_again_for_that_key()
    {
        var first = pool.GetItemView(template, parent, 7);
        var second = pool.GetItemView(template, parent, 8);
        // The row for key 7 is still in use, and the key returns it all the same.
        Assert.Same(first, pool.GetItemView(template, parent, 7));
        Assert.NotSame(first, pool.GetItemView(template, parent, 0));
        pool.RecycleAll(template);
        Assert.False(first.Node.Active);
        Assert.Same(second, pool.GetItemView(template, parent, 8));
        Assert.Same(first, pool.GetItemView(template, parent, 7));
        // Key 7 was requested after key 8 this time, so its row moves behind the other although it
        // was created first.
        Assert.True(first.Node.Active && first.Node.SiblingIndex > second.Node.SiblingIndex);
        pool.DestroyAll(template);
        Assert.True(first.IsDestroyed);
        Assert.False(pool.GetItemView(template, parent, 7).IsDestroyed);
    }

    List<Row> Take(int count) => [.. Enumerable.Range(0, count).Select(_ => pool.GetView(template, parent))];

    sealed class Row : Component;
}
