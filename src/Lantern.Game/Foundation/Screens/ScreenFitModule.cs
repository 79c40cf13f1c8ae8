using System.Numerics;

namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// How many units of the interface the window shows: as many as a phone, with more room to the sides on screens that are
/// broader, and fewer in height on a broad one, so that texts stay large.
/// </summary>
public sealed class ScreenFitModule : SceneSingleton<ScreenFitModule>
{
    const float PhoneRatio = 1.778f, FlattestDevice = 4 / 3f, Height = 1920;

    /// <summary>From this proportion of height to width on, a window is broad.</summary>
    const float BroadRatio = 3 / 4f;

    /// <summary>Broader still, there is room enough for this.</summary>
    const float FlatRatio = 2 / 3f, FlatHeight = 1600;

    public static bool IsBroad(float ratio) => ratio <= BroadRatio;

    public float GetScale() => GetScale(App.Screen.Ratio);

    /// <summary>
    /// How much broader than on a phone the interface is. A window may be flatter than any device: it shows everything all the same, only
    /// smaller.
    /// </summary>
    public static float GetScale(float ratio) => ratio switch
    {
        < FlattestDevice => PhoneRatio / ratio,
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
        var height = App.Screen.Ratio <= FlatRatio ? FlatHeight : Height;
        root.Canvas.ReferenceResolution = new Vector2(GetScale() * UiRoot.ColumnWidth * height / Height, height);
        root.Arrange();
    }
}
