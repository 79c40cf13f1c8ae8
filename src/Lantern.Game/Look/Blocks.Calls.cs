using Google.Protobuf;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>What views and managers say every day, in one word each. Texts are translated by themselves, also $"魂力要求:{level}".</summary>
public static partial class Blocks
{
    /// <summary>The text in the display language, for a label that is filled by hand.</summary>
    public static string Word(Phrase text) => text.ToString();

    /// <inheritdoc cref="DisplayLanguage.Colon"/>
    public static string Colon => DisplayLanguage.Colon;

    /// <inheritdoc cref="DisplayLanguage.Space"/>
    public static string Space => DisplayLanguage.Space;

    /// <summary>Tells the player something in passing.</summary>
    public static void Toast(Phrase text, float seconds = 2) =>
        View<RequestTextDialog>().ShowWithAutoHide(text, (int)(seconds * 1000));

    /// <summary>Asks the player. Without actions the question is a notice to be read.</summary>
    public static void Ask(Phrase question, Action? ok = null, Action? cancel = null) => Ask(() => question, ok, cancel);

    /// <summary>
    /// For a question with words of its own in it, which read in the display language as long as it is asked:
    /// <c>Ask(() => $"{item.GetName()}?", Buy)</c>.
    /// </summary>
    public static void Ask(Func<Phrase> question, Action? ok = null, Action? cancel = null) => Draft(question, ok, cancel).Show();

    /// <summary>For an answer that doesn't say what it means: there is one such question at a time, and it is the newest.</summary>
    public static void AskOnce(Func<Phrase> question, Action ok, Action? cancel = null) => Draft(question, ok, cancel).ShowOnce();

    /// <summary>
    /// Runs something after so many seconds. A newer call with the same key takes the place of the one that waits; with a view
    /// as the key nothing runs once the view has ended.
    /// </summary>
    public static void Later(float seconds, Action what, object? key = null) => Agenda.GetInstance().Add(Wait.RealSeconds(seconds), what, key);

    /// <summary>Says something to the server. What it answers comes as a message.</summary>
    public static void Request(IRequest message) => SyncUtils.GetInstance().BaseRequest(message);

    /// <summary>With a payload; one that holds a single number can be written as that number.</summary>
    public static void Request<T>(IRequest<T> message, T payload) where T : IMessage<T> => SyncUtils.GetInstance().BaseRequest(payload, message);

    /// <summary>Opens a dialog or a panel.</summary>
    public static void Open<T>() where T : BaseView, new() => View<T>().Show();

    /// <summary>The one view of that class, for who has something to tell it.</summary>
    public static T View<T>() where T : BaseView, new() => PanelManager.GetInstance().Get<T>();

    static ConfirmDialog Draft(Func<Phrase> question, Action? ok, Action? cancel) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(ok).AddCancelButton(cancel);
}
