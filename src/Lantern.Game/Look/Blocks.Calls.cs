using Google.Protobuf;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>Short names for what views and managers do most often. Texts are translated automatically, even with values in them: $"魂力要求:{level}".</summary>
public static partial class Blocks
{
    /// <summary>Returns the text in the display language, for a label that the view fills itself.</summary>
    public static string Word(Phrase text) => text.ToString();

    /// <inheritdoc cref="DisplayLanguage.Colon"/>
    public static string Colon => DisplayLanguage.Colon;

    /// <inheritdoc cref="DisplayLanguage.Space"/>
    public static string Space => DisplayLanguage.Space;

    /// <summary>Shows a short notice to the player.</summary>
    public static void Toast(Phrase text, float seconds = 2) =>
        View<RequestTextDialog>().ShowWithAutoHide(text, (int)(seconds * 1000));

    /// <summary>Asks the player a question. Without actions, it only informs the player.</summary>
    public static void Ask(Phrase question, Action? ok = null, Action? cancel = null) => Ask(() => question, ok, cancel);

    /// <summary>
    /// Asks a question that contains translated words, such as <c>Ask(() => $"{item.GetName()}?", Buy)</c>. They are retranslated when the language changes.
    /// </summary>
    public static void Ask(Func<Phrase> question, Action? ok = null, Action? cancel = null) => Draft(question, ok, cancel).Show();

    /// <summary>Asks a question. If one with the same OK action is already open or waiting, only replaces its text.</summary>
    public static void AskOnce(Func<Phrase> question, Action? ok, Action? cancel = null) => Draft(question, ok, cancel).ShowOnce();

    /// <summary>
    /// Runs an action after a delay in seconds of real time. A newer call with the same key replaces the one that waits. If the key is a view, nothing
    /// runs after it was destroyed.
    /// </summary>
    public static void Later(float seconds, Action action, object? key = null) => Agenda.GetInstance().Add(Wait.RealSeconds(seconds), action, key);

    /// <summary>Sends a request to the server. The answer arrives as a message.</summary>
    public static void Request(IRequest message) => SyncUtils.GetInstance().BaseRequest(message);

    /// <summary>Sends a request with a payload. A payload that holds a single number can be given as that number.</summary>
    public static void Request<T>(IRequest<T> message, T payload) where T : IMessage<T> => SyncUtils.GetInstance().BaseRequest(payload, message);

    public static void Open<T>() where T : BaseView, new() => View<T>().Show();

    /// <summary>Returns the view of this class, to pass data to it.</summary>
    public static T View<T>() where T : BaseView, new() => PanelManager.GetInstance().Get<T>();

    static ConfirmDialog Draft(Func<Phrase> question, Action? ok, Action? cancel) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(ok).AddCancelButton(cancel);
}
