namespace Lantern.Game.Foundation.Dialogs;

/// <summary>The ordinary question dialog.</summary>
public sealed class ConfirmDialog : QuestionDialog<ConfirmDialog>;
