using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>
/// A button that clicks when it is pressed, not when it is released. Held down, it calls the long-touch listeners repeatedly until it is released or the
/// pointer leaves it.
/// </summary>
public sealed class MyButton : Control
{
    /// <summary>Minimum seconds from the press to the first call of the long-touch listeners.</summary>
    const float longTouchTime = 0.75f;

    Action? clickAction;
    Action<int>? clickIntAction;
    Action? longTouchAction;
    Action<int>? longTouchIntAction;
    int currentData;
    Wait repeatInterval = Wait.RealSeconds(0.05f);
    Routine? repeatRoutine;

    /// <summary>Sets the value that is passed to listeners with a parameter.</summary>
    public void SetData(int data) => currentData = data;

    /// <summary>Sets the seconds between two calls of the long-touch listeners.</summary>
    public void SetLongTouchDelay(float delay) => repeatInterval = Wait.RealSeconds(delay);

    /// <summary>Each of these four methods replaces the listener that it added before, but not those of the other three.</summary>
    public void AddClickListener(Action listener) => clickAction = listener;

    public void AddClickListener(Action<int> listener) => clickIntAction = listener;

    public void AddLongTouchListener(Action listener) => longTouchAction = listener;

    public void AddLongTouchListener(Action<int> listener) => longTouchIntAction = listener;

    protected override void OnPointerDown(Vector2 point)
    {
        if (!Interactable)
            return;
        App.Notify(clickAction);
        App.Notify(clickIntAction, currentData);
        repeatRoutine?.Stop();
        repeatRoutine = StartRoutine(RepeatWhileHeld());
    }

    protected override void OnPointerUp(Vector2 point) => repeatRoutine?.Stop();

    protected override void OnPointerExit() => repeatRoutine?.Stop();

    IEnumerator<Wait> RepeatWhileHeld()
    {
        var startTouchTime = App.Clock.RealSeconds;
        while (Interactable)
        {
            if (App.Clock.RealSeconds - startTouchTime > longTouchTime)
            {
                App.Notify(longTouchIntAction, currentData);
                App.Notify(longTouchAction);
            }
            yield return repeatInterval;
        }
    }
}
