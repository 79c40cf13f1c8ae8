using Lantern.Engine.Animation;

namespace Lantern.Game.Foundation.Widgets;

public sealed class UiAnimationManager : Singleton<UiAnimationManager>
{
    /// <summary>Moves a slider from one value to another in <paramref name="during"/> seconds. Replaces a running animation of the same slider.</summary>
    public void PlaySliderAnim(Slider? slider, float startValue, float endValue, float during) =>
        slider?.Tween(during, progress => slider.Value = float.Lerp(startValue, endValue, progress), Ease.Linear, nameof(PlaySliderAnim));
}
