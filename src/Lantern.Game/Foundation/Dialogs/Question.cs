namespace Lantern.Game.Foundation.Dialogs;

/// <summary>One question to the player, with the actions that belong to its answers.</summary>
sealed class Question
{
    public readonly List<Action> OkEvent = [];
    public readonly List<Action> CancelEvent = [];
    public Phrase Title = "";
    public Func<Phrase> Content = static () => "";

    /// <summary>Seconds until OK can be pressed.</summary>
    public float Delay;

    /// <summary>Nothing comes after it, so it can't be put away without an answer.</summary>
    public bool IsLast;

    /// <summary>It is only to be read.</summary>
    public bool IsNotice => OkEvent.Count == 0 && CancelEvent.Count == 0;

    public bool CanBeCancelled => !IsLast || CancelEvent.Count > 0;
}
