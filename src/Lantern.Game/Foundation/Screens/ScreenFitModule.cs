using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Gives the interface more room to the sides on screens that are broader than a phone's.</summary>
public sealed class ScreenFitModule : SceneSingleton<ScreenFitModule>
{
    const float Width = 1080, Height = 1920, FlattestDevice = 4 / 3f;

    /// <summary>How much broader than on a phone the interface is.</summary>
    public float GetScale() => App.Screen.Ratio is < 1.61f and var ratio ? 1 + (1.778f - ratio) * 0.75f : 1;

    protected override void Init()
    {
        App.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => App.Screen.Resized -= Fit;

    void Fit()
    {
        var width = GetScale() * Width;
        // A window can be flatter than any device: it shows the whole interface all the same, only smaller.
        if (App.Screen.Ratio < FlattestDevice)
            width = Math.Max(width, Height / App.Screen.Ratio);
        UiRoot.GetInstance().Canvas.ReferenceResolution = new Vector2(width, Height);
    }
}
