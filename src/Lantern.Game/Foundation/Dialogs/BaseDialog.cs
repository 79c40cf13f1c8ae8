namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Base of the windows that open over a screen.</summary>
public abstract class BaseDialog<T> : BaseView where T : BaseDialog<T>, new()
{
    protected internal override Node Parent => UiRoot.GetInstance().Dialogs;

    public static T GetInstance() => PanelManager.GetInstance().Get<T>();
}
