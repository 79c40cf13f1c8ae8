using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>Clicks the moment it is pressed; held down it goes on, again and again, until it is let go or the pointer leaves it.</summary>
public sealed class MyButton : Control
{
    const float _longTouchTime = 0.75f;

    Action? _clickAction;
    Action<int>? _clickIntAction;
    Action? _longTouchAction;
    Action<int>? _longTouchIntAction;
    int _currentData;
    Wait repeat = Wait.RealSeconds(0.05f);
    Routine? hold;

    /// <summary>What the listeners that take a number are given.</summary>
    public void SetData(int data) => _currentData = data;

    public void SetLongTouchDelay(float delay) => repeat = Wait.RealSeconds(delay);

    /// <summary>Takes the place of the one before.</summary>
    public void AddClickListener(Action listener) => _clickAction = listener;

    public void AddClickListener(Action<int> listener) => _clickIntAction = listener;

    public void AddLongTouchListener(Action listener) => _longTouchAction = listener;

    public void AddLongTouchListener(Action<int> listener) => _longTouchIntAction = listener;

    protected override void OnPointerDown(Vector2 point)
    {
        if (!Interactable)
            return;
        App.Notify(_clickAction);
        App.Notify(_clickIntAction, _currentData);
        hold?.Stop();
        hold = StartRoutine(Hold());
    }

    protected override void OnPointerUp(Vector2 point) => hold?.Stop();

    protected override void OnPointerExit() => hold?.Stop();

    IEnumerator<Wait> Hold()
    {
        var _startTouchTime = App.Clock.RealSeconds;
        while (Interactable)
        {
            if (App.Clock.RealSeconds - _startTouchTime > _longTouchTime)
            {
                App.Notify(_longTouchIntAction, _currentData);
                App.Notify(_longTouchAction);
            }
            yield return repeat;
        }
    }
}
