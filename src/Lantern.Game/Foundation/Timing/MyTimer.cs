namespace Lantern.Game.Foundation.Timing;

/// <summary>Handle of a running timer, used to cancel it.</summary>
public sealed class MyTimer
{
    public bool isRunning { get; private set; } = true;

    public void Cancel() => isRunning = false;
}
