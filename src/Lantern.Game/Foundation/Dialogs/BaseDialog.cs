namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Base of windows and other views that lie over a screen or the stage.</summary>
public abstract class BaseDialog<T> : BaseView where T : BaseDialog<T>, new()
{
    protected internal override Node Parent => UiRoot.GetInstance().Dialogs;

    public static T GetInstance() => PanelManager.GetInstance().Get<T>();

    /// <summary>
    /// Closes the dialog after a payment, or another step such as the start of a fight, that needs no confirmation. Impatient taps then don't reach
    /// the view behind it.
    /// </summary>
    protected void HideAfterPayment()
    {
        Hide();
        App.Pointer.OnViewsClosed();
    }
}
