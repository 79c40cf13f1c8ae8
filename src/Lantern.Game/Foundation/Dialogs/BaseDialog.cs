namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Base of windows and other views that lie over a screen or the stage.</summary>
public abstract class BaseDialog<T> : BaseView where T : BaseDialog<T>, new()
{
    protected internal override Node Parent => UiRoot.GetInstance().Dialogs;

    public static T GetInstance() => PanelManager.GetInstance().Get<T>();

    /// <summary>
    /// Closes the dialog after a payment or a similar step, such as the start of a fight. Impatient taps then don't reach the view behind it or the
    /// one that opens next.
    /// </summary>
    protected void HideAfterPayment()
    {
        Hide();
        App.Pointer.OnViewsClosed();
    }
}
