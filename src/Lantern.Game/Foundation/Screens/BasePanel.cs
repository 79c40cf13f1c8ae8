using Lantern.Game.Foundation.Audio;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Base of the views that fill the screen. Dialogs open above them.</summary>
public abstract class BasePanel : BaseView
{
    protected internal override Node Parent => UiRoot.GetInstance().Panels;

    public override void Hide()
    {
        base.Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Close);
    }
}
