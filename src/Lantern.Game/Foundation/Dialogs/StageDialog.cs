namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Base of what belongs to the stage and lies on it. The player hasn't opened it, so it comes without a sound.</summary>
public abstract class StageDialog<T> : BaseDialog<T> where T : StageDialog<T>, new()
{
    protected StageDialog() => mute = true;

    protected internal override Node Home => UiRoot.GetInstance().Stage;
}
