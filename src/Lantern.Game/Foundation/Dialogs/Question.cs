namespace Lantern.Game.Foundation.Dialogs;

/// <summary>One question to the player, with the actions that belong to its answers.</summary>
sealed class Question
{
    public readonly List<Action> OkEvent = [];
    public readonly List<Action> CancelEvent = [];
    public string Title = "";
    public string Content = "";

    /// <summary>Seconds until OK can be pressed.</summary>
    public float Delay;
}
