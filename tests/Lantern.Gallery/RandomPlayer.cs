using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Engine.Timing;

namespace Lantern.Gallery;

/// <summary>Taps, drags, scrolls and types at random but in the same way in every run, and quits the app after some frames.</summary>
sealed class RandomPlayer : Component
{
    const int Frames = 60;

    static readonly Key[] keys = [Key.Enter, Key.Escape, Key.Backspace, Key.Home, Key.Left, Key.SelectAll];

    readonly Random random = new(1);

    /// <param name="time">The clock of the app, which is advanced here.</param>
    /// <param name="onFrame">Called when a frame has been drawn.</param>
    public void Play(ManualTime time, Action onFrame) => StartRoutine(Run(time, onFrame));

    IEnumerator<Wait> Run(ManualTime time, Action onFrame)
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            yield return Wait.EndOfFrame;
            onFrame();
            SendRandomInput();
            time.Advance(TimeSpan.FromSeconds(1 / 30.0));
        }
        App.Quit();
    }

    void SendRandomInput()
    {
        var input = App.Input;
        switch (random.Next(6))
        {
            case 0 or 1:
                input.MovePointer(new Vector2(random.Next(App.Screen.Width), random.Next(App.Screen.Height)));
                input.Press();
                break;
            case 2 or 3:
                input.Release();
                break;
            case 4:
                input.Scroll(random.Next(-3, 4));
                break;
            default:
                input.Type("灯影 7");
                input.PressKey(keys[random.Next(keys.Length)]);
                break;
        }
    }
}
