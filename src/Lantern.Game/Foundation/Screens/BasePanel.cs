using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Base of the screens that fill the canvas; dialogs lie over them.</summary>
public abstract class BasePanel : BaseView
{
    protected internal override Node Home => UiRoot.GetInstance().Panels;

    public override void Hide()
    {
        base.Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Close);
    }
}
