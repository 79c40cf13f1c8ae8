using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>Writes on a label how long it is until a moment, second by second. It asks for the moment each time: that may have moved.</summary>
sealed class Countdown(Label label, Func<Deadline> end, Func<long, string> words) : Component, IFixedStep, ITranslated
{
    long shown = -1;

    public void FixedStep()
    {
        if (end().SecondsLeft != shown)
            Translate();
    }

    public void Translate() => label.Text = words(shown = end().SecondsLeft);

    protected override void Start() => Translate();

    /// <summary>The first time, what it asks for may not be there yet.</summary>
    protected override void OnEnable()
    {
        if (IsStarted)
            Translate();
    }
}
