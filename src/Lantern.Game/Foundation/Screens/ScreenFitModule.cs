namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// Sets how many canvas units the interface is wide and high, independently of the window's pixels: as many as on a phone, but more in width on broader
/// screens, and fewer in height in very broad windows, so that texts stay large.
/// </summary>
public sealed class ScreenFitModule : SceneSingleton<ScreenFitModule>
{
    /// <summary>Ratios of height to width for a phone and for the broadest device, and the normal height of the canvas in canvas units.</summary>
    const float PhoneRatio = 1.778f, BroadestDeviceRatio = 4 / 3f, NormalHeight = 1920;

    /// <summary>Largest ratio of height to width at which a window counts as broad.</summary>
    const float BroadRatio = 3 / 4f;

    /// <summary>Largest ratio of height to width at which a window counts as very broad, and the height of its canvas in canvas units.</summary>
    const float VeryBroadRatio = 2 / 3f, VeryBroadHeight = 1600;

    public static bool IsBroad(float ratio) => ratio <= BroadRatio;

    public float GetScale() => GetScale(App.Screen.Ratio);

    /// <summary>
    /// Returns the width of the interface relative to that on a phone. A window that is broader than any device still shows everything, only smaller.
    /// </summary>
    public static float GetScale(float ratio) => ratio switch
    {
        < BroadestDeviceRatio => PhoneRatio / ratio,
        < 1.61f => 1 + (PhoneRatio - ratio) * 0.75f,
        _ => 1,
    };

    protected override void Init()
    {
        App.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => App.Screen.Resized -= Fit;

    void Fit()
    {
        var root = UiRoot.GetInstance();
        var height = App.Screen.Ratio <= VeryBroadRatio ? VeryBroadHeight : NormalHeight;
        root.Canvas.WidthInUnits = GetScale() * UiRoot.ColumnWidth * height / NormalHeight;
        root.Arrange();
    }
}
