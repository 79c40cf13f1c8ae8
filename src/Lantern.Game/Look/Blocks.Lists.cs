using System.Numerics;
using Lantern.Game.Foundation.Lists;

namespace Lantern.Game.Look;

public static partial class Blocks
{
    /// <summary>A list of any length, for the inside of a <see cref="Scroll"/>: rows of one height in columns that share the width. The adapter fills them.</summary>
    public static T Rows<T>(float rowHeight, int columns = 1) where T : Component, IBaseListAdapter, new()
    {
        var list = Box("Rows").AddComponent<RecyclerView>();
        list.CellSize = new Vector2(0, rowHeight);
        list.Spacing = new Vector2(Theme.SmallGap);
        list.FixedColumnCount = columns;
        return list.Node.AddComponent<T>();
    }
}
