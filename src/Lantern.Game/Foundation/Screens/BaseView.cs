using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// Base of all dialogs and panels. Each class has one instance, which is created on first use, then shown and hidden. A view overrides
/// <see cref="Component.Build"/> for its layout, <see cref="SetUp"/> for what happens once, <see cref="OnShow"/> for what happens at each opening, and
/// <see cref="Refresh"/> for texts that it writes itself. Overrides don't have to call the base method.
/// </summary>
public abstract class BaseView : Component, IClosable, ILevelDependentText
{
    bool isSetUp;
    Action? fill;

    /// <summary>Whether the view doesn't move to the front when it opens.</summary>
    protected bool keepCurrentDeep;

    /// <summary>Whether the view opens without a sound.</summary>
    protected bool mute;

    /// <summary>Parent node of the view: one of the layers of <see cref="UiRoot"/>.</summary>
    protected internal abstract Node Parent { get; }

    /// <summary>Whether this is a base screen, which stays open below all views that the player opens. It isn't scrolled to its top when it opens.</summary>
    protected internal virtual bool IsBaseScreen => false;

    /// <summary>Whether the view waits for a decision of the player.</summary>
    protected internal virtual bool IsQuestion => false;

    public void SetMute(bool mute) => this.mute = mute;

    /// <summary>Opens the view in front of other views, scrolls it to its top and fills it. If filling it throws an exception, the view closes again.</summary>
    public virtual void Show()
    {
        Node.Active = true;
        if (!keepCurrentDeep)
            Node.MoveToFront();
        if (!IsBaseScreen)
            Node.ScrollUp();
        try
        {
            OnShow();
            Refresh();
        }
        catch
        {
            Node.Active = false;
            throw;
        }
        if (!mute)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Open);
    }

    /// <summary>Opens the view. <paramref name="fill"/> writes its content now and at each later <see cref="Refresh"/>.</summary>
    protected void Show(Action fill)
    {
        this.fill = fill;
        Show();
    }

    public virtual void Hide()
    {
        if (!Node.Active)
            return;
        Node.Active = false;
        OnHide();
    }

    /// <summary>Called when all views above the base screen are closed. Normally the same as <see cref="Hide"/>.</summary>
    protected internal virtual void HideWithAllViews() => Hide();

    /// <summary>The close button of the view's window, or null if none is visible.</summary>
    public Button? CloseButton => Node.GetComponentInChildren<WindowRoot>() is { CloseButton: { IsShown: true } close } ? close : null;

    /// <summary>Handles the Escape key. By default, clicks the close button.</summary>
    public virtual void Back() => CloseButton?.Click();

    /// <summary>Runs the layout now, for code that needs sizes before the next frame is drawn.</summary>
    public void ResizeTransforms() => Node.Rect?.Rebuild();

    /// <summary>Runs <see cref="SetUp"/> once. If that throws an exception, the view is destroyed, and the next use creates a new one.</summary>
    public void AwakeInit()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        PanelManager.GetInstance().Add(this);
        try
        {
            SetUp();
        }
        catch
        {
            Node.Destroy();
            throw;
        }
    }

    public void StartInit() => AwakeInit();

    /// <summary>Runs once, before the view is first shown. Adds listeners, bindings and permanent rows.</summary>
    protected virtual void SetUp() { }

    /// <summary>
    /// Runs each time the view opens. Resets what has changed since the previous opening, and requests the data to show. Timed routines are started here,
    /// because they end when the view is hidden.
    /// </summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>Runs an action at once, and again every <paramref name="interval"/> seconds while the view is open. Meant for <see cref="OnShow"/>.</summary>
    protected void Repeat(float interval, Action action)
    {
        if (!IsShown)
            return;
        action();
        Later(interval, () => Repeat(interval, action), action);
    }

    /// <summary>
    /// Updates the texts that the view itself sets. Runs after <see cref="OnShow"/>, when the language or the hero's level changes, and
    /// whenever the view calls it.
    /// </summary>
    protected virtual void Refresh() => fill?.Invoke();

    /// <summary>Refreshes the view if it is open. A hidden one is refreshed when it opens.</summary>
    void ITranslated.Translate()
    {
        if (Node.Active)
            Refresh();
    }

    /// <summary>Sets up a view that was added to the scene directly instead of through <see cref="PanelManager"/>.</summary>
    protected sealed override void Wake() => AwakeInit();
}
