namespace Lantern.Game.Foundation.Dialogs;

/// <summary>A question dialog with a red title, for actions that can't be undone.</summary>
public sealed class WaringConfirmDialog : QuestionDialog<WaringConfirmDialog>
{
    protected override Node Build()
    {
        var window = base.Build();
        txTitle.Color = Theme.Cinnabar;
        return window;
    }
}
