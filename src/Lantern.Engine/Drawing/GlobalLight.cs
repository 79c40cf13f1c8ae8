using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>Colours all graphics of the world whose <c>IsLit</c> is set. Without a light they have their own colours.</summary>
public sealed class GlobalLight : Component
{
    static readonly int slot = App.NewSlot();

    public Color Color { get; set; } = Color.White;
    public float Intensity { get; set; } = 1;

    internal static Color Of(App app) =>
        app.Slot(slot) is GlobalLight { IsShown: true, Enabled: true } light
            ? new Color(light.Color.R * light.Intensity, light.Color.G * light.Intensity, light.Color.B * light.Intensity)
            : Color.White;

    protected override void OnEnable() => App.Slot(slot) = this;
}
