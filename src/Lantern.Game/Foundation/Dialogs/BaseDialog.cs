using Lantern.Game.Foundation.Audio;
using Lantern.Game.Foundation.Screens;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Base of every dialog: one object of each class, set up and hidden when it is first asked for, then shown and hidden.
/// Hidden dialogs get no steps: one that has regular work adds it to the clock when it shows and takes it away when it hides.
/// </summary>
public abstract class BaseDialog<T> : SceneSingleton<T>, IClosable where T : BaseDialog<T>, new()
{
    /// <summary>Shown again it stays behind the dialogs that lie before it.</summary>
    protected bool keepCurrentDeep;

    /// <summary>Comes without a sound.</summary>
    protected bool _mute;

    protected override Node Home => UiRoot.GetInstance().Dialogs;

    public void SetMute(bool mute) => _mute = mute;

    /// <summary>Brings it to the front. What overrides this calls it first and then fills the dialog.</summary>
    public virtual void Show()
    {
        Node.Active = true;
        if (!keepCurrentDeep)
            Node.MoveToFront();
        if (!_mute)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Open);
    }

    public virtual void Hide() => Node.Active = false;

    /// <summary>Lays it out now, for whoever has to read sizes before the next drawing.</summary>
    public void ResizeTransforms() => Node.Rect?.Rebuild();

    protected override void Init()
    {
        AwakeInit();
        StartInit();
        Node.Active = false;
    }

    /// <summary>Set-up of its own.</summary>
    protected virtual void AwakeInit() { }

    /// <summary>Second set-up, for buttons and listeners.</summary>
    protected virtual void StartInit() { }
}
