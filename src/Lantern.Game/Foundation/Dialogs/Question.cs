namespace Lantern.Game.Foundation.Dialogs;

/// <summary>One question to the player, with the actions of its answers.</summary>
sealed class Question
{
    public readonly List<Action> OkEvent = [];
    public readonly List<Action> CancelEvent = [];
    public Phrase Title = "";
    public Func<Phrase> Content = static () => "";

    /// <summary>Seconds until OK can be pressed.</summary>
    public float OkDelay;

    /// <summary>Whether the dialog accepts no further questions until this one is cancelled. Without a cancel action, OK is then the only answer.</summary>
    public bool RejectsOthers;

    /// <summary>Whether the question has no actions and only informs the player.</summary>
    public bool IsInfoOnly => OkEvent.Count == 0 && CancelEvent.Count == 0;

    public bool CanBeCancelled => !RejectsOthers || CancelEvent.Count > 0;
}
