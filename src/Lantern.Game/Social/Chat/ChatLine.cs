using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>One line of the chat, shared by all lists that contain it: its text in the display language, and what a tap on it opens.</summary>
public sealed class ChatLine(Func<string> getText, Action? open = null, Gradient? gradient = null)
{
    LanguageType? language;
    string text = "";

    /// <summary>What a tap on the line does; null if it does nothing.</summary>
    public Action? Open => open;

    /// <summary>Gradient for the text outside of colour tags; null if there is none.</summary>
    public Gradient? Gradient => gradient;

    public string Text
    {
        get
        {
            if (language == DisplayLanguage.Current)
                return text;
            language = DisplayLanguage.Current;
            return text = getText();
        }
    }

    /// <summary>
    /// Creates a line that is written by the game, not by a player. A tap shows the item. The text may contain tags, so names of players in
    /// it must be escaped.
    /// </summary>
    public static ChatLine OfSystem(Func<string> getText, ItemData? item = null) =>
        new(() => SystemPrefix(Word("系统")) + getText(), item is null ? null : () => Show(item));

    public static string SystemPrefix(string name) => $"<color=#FFD500>[{name}]</color>";

    /// <summary>Shows the details of an item without any actions, as it may belong to another player.</summary>
    public static void Show(ItemData item) => ItemUtil.GetInstance().ShowOthersItemData(EncryptionUtils.GetInstance().EncryptionItemData(item));
}
