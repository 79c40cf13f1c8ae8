namespace Lantern.Engine.Widgets;

/// <summary>Something that is on or off. It tells its listeners about both, and only when the value has changed.</summary>
public sealed class Toggle : Control
{
    Action<bool>? changed;
    ToggleGroup? group;
    bool isOn;

    /// <summary>By the player, and not by the program.</summary>
    public event Action? Clicked;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, notifies: true);
    }

    /// <summary>Of a group at most one is on.</summary>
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

    /// <summary>Does what a player's click does. In a group the one that is on stays on.</summary>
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
        // The one that goes off reports before the one that goes on.
        if (value)
            group?.SwitchOffOthers(this, notifies);
        // Whoever heard that may have switched back.
        if (isOn != value)
            return;
        RaiseStateChanged();
        if (notifies)
            App.Notify(changed, value);
    }
}
