using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>Shows the time until a deadline on a label. Reads the deadline again at each step, because it may change.</summary>
sealed class Countdown(Label label, Func<Deadline> end, Func<long, string> format) : Component, IFixedStep, ITranslated
{
    long shownSeconds = -1;

    public void FixedStep()
    {
        if (end().SecondsLeft != shownSeconds)
            Translate();
    }

    public void Translate() => label.Text = format(shownSeconds = end().SecondsLeft);

    protected override void Start() => Translate();

    /// <summary>Does nothing the first time, before Start, because the deadline may not be available yet.</summary>
    protected override void OnEnable()
    {
        if (IsStarted)
            Translate();
    }
}
