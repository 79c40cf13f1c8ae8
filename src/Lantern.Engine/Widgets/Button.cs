namespace Lantern.Engine.Widgets;

public sealed class Button : Control
{
    Action? clicked;

    public void AddListener(Action listener) => clicked += listener;

    public void RemoveAllListeners() => clicked = null;

    /// <summary>Does what a player's click does: nothing while it is hidden or can't be used.</summary>
    public void Click()
    {
        if (IsShown && Interactable)
            App.Notify(clicked);
    }

    protected internal override void OnClick() => Click();
}
