using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Gives the interface more room to the sides on screens that are broader than a phone's.</summary>
public sealed class ScreenFitModule : SceneSingleton<ScreenFitModule>
{
    const float PhoneRatio = 1.778f, FlattestDevice = 4 / 3f;

    /// <summary>How much broader than on a phone the interface is. A window may be flatter than any device: it shows everything all the same, only smaller.</summary>
    public float GetScale() => App.Screen.Ratio switch
    {
        < FlattestDevice and var ratio => PhoneRatio / ratio,
        < 1.61f and var ratio => 1 + (PhoneRatio - ratio) * 0.75f,
        _ => 1,
    };

    protected override void Init()
    {
        App.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => App.Screen.Resized -= Fit;

    void Fit() => UiRoot.GetInstance().Canvas.ReferenceResolution = new Vector2(GetScale() * 1080, 1920);
}
