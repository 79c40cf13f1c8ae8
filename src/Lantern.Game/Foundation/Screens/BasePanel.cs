using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Base of the screens that fill the canvas; dialogs lie over them. <see cref="PanelManager"/> knows them all.</summary>
public abstract class BasePanel : Component, IClosable
{
    public virtual void Show()
    {
        Node.Active = true;
        Node.MoveToFront();
        PanelManager.GetInstance().Refresh();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Open);
    }

    public virtual void Hide()
    {
        Node.Active = false;
        PanelManager.GetInstance().Refresh();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Close);
    }

    /// <summary>Set-up when it first becomes visible; overrides call it.</summary>
    protected virtual void AwakeInit() => PanelManager.GetInstance().AddPanel(this);

    /// <summary>Second set-up, before its first frame.</summary>
    protected virtual void StartInit() { }

    protected sealed override void Wake() => AwakeInit();

    /// <summary>A panel that has regular work of its own switches itself on again.</summary>
    protected sealed override void Start()
    {
        Enabled = false;
        StartInit();
    }
}
