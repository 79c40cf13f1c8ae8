namespace Lantern.Game.Foundation.Dialogs;

/// <summary>The shared question.</summary>
public sealed class ConfirmDialog : QuestionDialog<ConfirmDialog>;
