using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Foundation.Screens;

/// <summary>
/// Base of all dialogs and panels. There is one of each class, made when it is first asked for, then shown and hidden. A view
/// writes <see cref="Component.Build"/>; what the tree can't say stands in <see cref="SetUp"/>, what differs each time it opens
/// in <see cref="OnShow"/>, and what it says by hand in <see cref="Refresh"/>. None of them has a base to call.
/// </summary>
public abstract class BaseView : Component, IClosable, IWritten
{
    bool isSetUp;
    Action? fill;

    /// <summary>Shown again it stays behind the views that lie before it.</summary>
    protected bool keepCurrentDeep;

    /// <summary>Comes without a sound.</summary>
    protected bool mute;

    /// <summary>The layer of the screen that it lies in.</summary>
    protected internal abstract Node Home { get; }

    /// <summary>Lies below all that the player opens, and stays.</summary>
    protected internal virtual bool IsGround => false;

    /// <summary>Waits for a decision.</summary>
    protected internal virtual bool IsQuestion => false;

    public void SetMute(bool mute) => this.mute = mute;

    /// <summary>Brings it to the front and fills it, to be read from its top. One that can't be filled stays closed.</summary>
    public virtual void Show()
    {
        Node.Active = true;
        if (!keepCurrentDeep)
            Node.MoveToFront();
        if (!IsGround)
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

    /// <summary>For a view that is told what to show: it is filled like this now, and again when the player chooses another language.</summary>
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

    /// <summary>The player has left for where it has no business any more.</summary>
    protected internal virtual void GiveWay() => Hide();

    /// <summary>Its cross, if it has one that can be seen.</summary>
    public Button? CloseButton => Node.GetComponentInChildren<WindowFrame>() is { CloseButton: { IsShown: true } close } ? close : null;

    /// <summary>The player wants to get away from here.</summary>
    public virtual void Back() => CloseButton?.Click();

    /// <summary>Lays it out now, for whoever has to read sizes before the next drawing.</summary>
    public void ResizeTransforms() => Node.Rect?.Rebuild();

    /// <summary>Sets it up, unless it is. One whose set-up fails ends, and is made anew when it is asked for again.</summary>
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

    /// <summary>Set-up has one stage: this is <see cref="AwakeInit"/>.</summary>
    public void StartInit() => AwakeInit();

    /// <summary>Runs once, before it is first shown: listeners, what it watches, rows that stay.</summary>
    protected virtual void SetUp() { }

    /// <summary>
    /// Runs whenever it opens: what the last opening has left behind goes, what it shows is asked for. Timed routines start here,
    /// since they end when it is hidden.
    /// </summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>For <see cref="OnShow"/>: does this now, and again each time so many seconds have passed, as long as the view is open.</summary>
    protected void Repeat(float every, Action what)
    {
        if (!IsShown)
            return;
        what();
        Later(every, () => Repeat(every, what), what);
    }

    /// <summary>
    /// Writes the texts that the tree doesn't write by itself: after <see cref="OnShow"/>, when the player chooses another language, and
    /// whenever the view itself finds that they have changed.
    /// </summary>
    protected virtual void Refresh() => fill?.Invoke();

    /// <summary>A hidden view is written anew when it opens.</summary>
    void ITranslated.Translate()
    {
        if (Node.Active)
            Refresh();
    }

    /// <summary>For a view that someone has put into the scene by hand.</summary>
    protected sealed override void Wake() => AwakeInit();
}
