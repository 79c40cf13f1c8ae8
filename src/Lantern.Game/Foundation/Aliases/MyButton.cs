using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Clicks the moment it is pressed; held down it goes on, again and again, until it is let go or the pointer leaves it.</summary>
public sealed class MyButton : Control
{
    const float longTouchTime = 0.75f;

    Action? clickAction;
    Action<int>? clickIntAction;
    Action? longTouchAction;
    Action<int>? longTouchIntAction;
    int currentData;
    Wait repeat = Wait.RealSeconds(0.05f);
    Routine? hold;

    /// <summary>What the listeners that take a number are given.</summary>
    public void SetData(int data) => currentData = data;

    public void SetLongTouchDelay(float delay) => repeat = Wait.RealSeconds(delay);

    /// <summary>Takes the place of the one before.</summary>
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
        hold?.Stop();
        hold = StartRoutine(Hold());
    }

    protected override void OnPointerUp(Vector2 point) => hold?.Stop();

    protected override void OnPointerExit() => hold?.Stop();

    IEnumerator<Wait> Hold()
    {
        var startTouchTime = App.Clock.RealSeconds;
        while (Interactable)
        {
            if (App.Clock.RealSeconds - startTouchTime > longTouchTime)
            {
                App.Notify(longTouchIntAction, currentData);
                App.Notify(longTouchAction);
            }
            yield return repeat;
        }
    }
}
