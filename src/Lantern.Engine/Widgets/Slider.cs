using System.Numerics;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Widgets;

/// <summary>A value from 0 to 1, shown by the width of a bar. If the slider isn't interactable, it is a plain bar that ignores the pointer.</summary>
public sealed class Slider : Control
{
    Action<float>? changed;
    float value;
    Rect? fill;
    Rect? handle;

    /// <summary>Value from 0 to 1. Values outside this range are clamped.</summary>
    public float Value
    {
        get => value;
        set => Set(value, notifies: true);
    }

    /// <summary>The rectangle whose right edge follows the value.</summary>
    public Rect? Fill
    {
        get => fill;
        set
        {
            fill = value;
            Show();
        }
    }

    /// <summary>The rectangle whose middle follows the value.</summary>
    public Rect? Handle
    {
        get => handle;
        set
        {
            handle = value;
            Show();
        }
    }

    public override bool CatchesPointer => Interactable;

    public void SetValueWithoutNotify(float newValue) => Set(newValue, notifies: false);

    public void AddListener(Action<float> listener) => changed += listener;

    protected internal override void OnPointerDown(Vector2 point) => SetFromPoint(point);

    protected internal override bool HandlesDrag(Vector2 movement) => Interactable && Math.Abs(movement.X) >= Math.Abs(movement.Y);

    protected internal override void OnDrag(Vector2 point, Vector2 movement) => SetFromPoint(point);

    void SetFromPoint(Vector2 point)
    {
        var rect = fill?.Node.Parent?.Rect ?? Node.Rect!;
        if (!Interactable || rect.Size.X <= 0 || !Matrix3x2.Invert(rect.Node.World, out var inverse))
            return;
        Value = (Vector2.Transform(point, inverse).X - rect.Min.X) / rect.Size.X;
    }

    void Set(float newValue, bool notifies)
    {
        newValue = float.IsNaN(newValue) ? 0 : Math.Clamp(newValue, 0, 1);
        var hasChanged = newValue != value;
        value = newValue;
        Show();
        if (hasChanged && notifies)
            App.Notify(changed, value);
    }

    void Show()
    {
        if (fill is not null)
            fill.AnchorMax = fill.AnchorMax with { X = value };
        if (handle is null)
            return;
        handle.AnchorMin = handle.AnchorMin with { X = value };
        handle.AnchorMax = handle.AnchorMax with { X = value };
    }
}
