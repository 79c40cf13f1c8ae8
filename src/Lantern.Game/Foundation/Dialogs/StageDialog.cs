namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Base of the views that lie on the stage. They open without a sound, because the player doesn't open them.</summary>
public abstract class StageDialog<T> : BaseDialog<T> where T : StageDialog<T>, new()
{
    protected StageDialog() => mute = true;

    protected internal override Node Parent => UiRoot.GetInstance().Stage;
}
