namespace Lantern.Game.Foundation.Dialogs;

/// <summary>The ordinary question dialog, shared by all views.</summary>
public sealed class ConfirmDialog : QuestionDialog<ConfirmDialog>;
