namespace Lantern.Engine.Widgets;

public sealed class Button : Control
{
    Action? clicked;
    Action? clickedWhileDisabled;

    public void AddListener(Action listener) => clicked += listener;

    public void RemoveAllListeners() => clicked = null;

    /// <summary>Adds a callback for clicks while the button isn't interactable, to explain the reason.</summary>
    public Button WhenDisabled(Action explain)
    {
        clickedWhileDisabled += explain;
        return this;
    }

    /// <summary>Does the same as a click by the player. Nothing happens while the button is hidden or waiting for an answer.</summary>
    public void Click()
    {
        if (IsShown && !IsWaitingForAnswer)
            App.Notify(Interactable ? clicked : clickedWhileDisabled);
    }

    protected internal override void OnClick() => Click();
}
