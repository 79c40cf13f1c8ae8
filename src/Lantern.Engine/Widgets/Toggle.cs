namespace Lantern.Engine.Widgets;

/// <summary>A control that is on or off. Listeners are only notified if the value has changed.</summary>
public sealed class Toggle : Control
{
    Action<bool>? changed;
    ToggleGroup? group;
    bool isOn;

    /// <summary>Raised when the player clicks the toggle, before its value changes. Not raised when the program sets the value.</summary>
    public event Action? Clicked;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, notifies: true);
    }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Members.Remove(this);
            group = value;
            group?.Members.Add(this);
        }
    }

    public void SetIsOnWithoutNotify(bool value) => Set(value, notifies: false);

    public void AddListener(Action<bool> listener) => changed += listener;

    /// <summary>Does the same as a click by the player. In a group, a toggle that is on stays on.</summary>
    public void Click()
    {
        if (!IsShown || !Interactable || isOn && group is not null)
            return;
        App.Notify(Clicked);
        IsOn = !isOn;
    }

    protected internal override void OnClick() => Click();

    protected override void OnDestroy() => Group = null;

    void Set(bool value, bool notifies)
    {
        if (isOn == value)
            return;
        isOn = value;
        // The toggle that goes off notifies its listeners before the one that goes on.
        if (value)
            group?.SwitchOffOthers(this, notifies);
        // One of these listeners may have switched this toggle back.
        if (isOn != value)
            return;
        RaiseStateChanged();
        if (notifies)
            App.Notify(changed, value);
    }
}
