using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>One line of the chat, made once for all lists and rows: its text in the display language, and what a tap on it opens.</summary>
public sealed class ChatLine(Func<string> words, Action? open = null, Gradient? shine = null)
{
    LanguageType? language;
    string text = "";

    /// <summary>Nothing where a tap does nothing.</summary>
    public Action? Open => open;

    /// <summary>On whatever has no colour of its own.</summary>
    public Gradient? Shine => shine;

    public string Text
    {
        get
        {
            if (language == DisplayLanguage.Current)
                return text;
            language = DisplayLanguage.Current;
            return text = words();
        }
    }

    /// <summary>The game itself speaks, maybe of a thing that a tap shows. The words may have tags, so names of players in them are to be escaped.</summary>
    public static ChatLine OfSystem(Func<string> words, ItemData? item = null) =>
        new(() => SystemHead(Word("系统")) + words(), item is null ? null : () => Show(item));

    public static string SystemHead(string name) => $"<color=#FFD500>[{name}]</color>";

    /// <summary>Just to look at: it belongs to somebody else.</summary>
    public static void Show(ItemData item) => ItemUtil.GetInstance().ShowOthersItemData(EncryptionUtils.GetInstance().EncryptionItemData(item));
}
