using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Screens;

/// <summary>The camera on the world. Its view depends on the shape of the window and the view distance that the player chose.</summary>
public sealed class ScreenFit : SceneSingleton<ScreenFit>
{
    /// <summary>Default view distance: half the height of the view in world units, on a screen twice as high as wide.</summary>
    const float defaultViewDistance = 18;

    /// <summary>World units from the middle of the screen up to the world's origin. Puts the origin on the stage, the upper part of the screen.</summary>
    const float originAboveMiddle = 5.35f;

    Camera mainCamera = null!;
    float viewDistance = defaultViewDistance;

    public void RefreshOrthographicSize() => RefreshOrthographicSize(defaultViewDistance);

    /// <summary>Sets the view distance, measured like <see cref="defaultViewDistance"/>.</summary>
    public void RefreshOrthographicSize(float newValue)
    {
        viewDistance = newValue;
        Fit();
    }

    protected override Node Build()
    {
        var node = new Node("Camera");
        mainCamera = node.AddComponent<Camera>();
        return node;
    }

    protected override void Init()
    {
        App.Screen.Resized += Fit;
        UiRoot.GetInstance().stageWidthShare.Bind(this, _ => Fit());
    }

    protected override void OnDestroy() => App.Screen.Resized -= Fit;

    /// <summary>Sets the camera. A stage beside the other views shows the same part of the world as one of the same shape above them.</summary>
    void Fit()
    {
        var widthShare = UiRoot.GetInstance().stageWidthShare.Value;
        var heightShare = widthShare < 1 ? UiRoot.StageHeightShare : 1;
        var halfHeight = HalfHeightFor(App.Screen.Ratio / widthShare / heightShare);
        mainCamera.WidthShare = widthShare;
        mainCamera.OrthographicSize = halfHeight * heightShare;
        mainCamera.Node.LocalPosition = new Vector3(0, halfHeight * (1 - heightShare) - originAboveMiddle, 0);
    }

    /// <summary>Returns half the height of the view in world units, for a screen with this ratio of height to width.</summary>
    float HalfHeightFor(float ratio) => ratio < 1.5f
        ? (defaultViewDistance - (defaultViewDistance - viewDistance) * 2) / defaultViewDistance * 9 * ratio * ScreenFitModule.GetScale(ratio)
        : viewDistance + (ratio - 2) * viewDistance * 0.5f;
}
