using System.Numerics;

namespace Lantern.Game.Look;

/// <summary>Keeps a scroll view as high as it has ever been since it was opened, and high enough for the text of an empty list.</summary>
sealed class KeptHeight : Component, IMeasured
{
    float height = Blocks.EmptyListHeight;

    public Vector2 Measure(float maxWidth) => new(0, height = Math.Max(height, GetComponent<ScrollView>()!.Measure(maxWidth).Y));

    protected override void OnDisable()
    {
        height = Blocks.EmptyListHeight;
        Node.Rect!.Invalidate();
    }
}
