using System.Numerics;

namespace Lantern.Game.Look;

/// <summary>Keeps a scroll view as high as it has ever been since it was opened, and high enough for the text of an empty list.</summary>
sealed class KeptHeight : Component, IMeasured
{
    float height = Blocks.EmptyListHeight;

    public Vector2 Measure(float maxWidth)
    {
        var view = GetComponent<ScrollView>()!;
        var maxHeight = Math.Max(height, view.Measure(maxWidth).Y);
        // While a list is loaded, it is as high as its previous items, and the new ones may need less.
        if (view.Content?.GetComponent<RecyclerView>() is not { IsWaiting: true })
            height = maxHeight;
        return new(0, maxHeight);
    }

    protected override void OnDisable()
    {
        height = Blocks.EmptyListHeight;
        Node.Rect!.Invalidate();
    }
}
