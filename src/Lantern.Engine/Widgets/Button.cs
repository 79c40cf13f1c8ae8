namespace Lantern.Engine.Widgets;

public sealed class Button : Control
{
    Action? clicked;
    Action? refused;

    public void AddListener(Action listener) => clicked += listener;

    public void RemoveAllListeners() => clicked = null;

    /// <summary>Whoever clicks it while it can't be used is told why.</summary>
    public Button Refusing(Action explain)
    {
        refused += explain;
        return this;
    }

    /// <summary>Does what a player's click does: nothing while it is hidden or rests.</summary>
    public void Click()
    {
        if (IsShown && !IsResting)
            App.Notify(Interactable ? clicked : refused);
    }

    protected internal override void OnClick() => Click();
}
