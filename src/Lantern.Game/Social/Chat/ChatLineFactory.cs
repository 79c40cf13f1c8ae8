using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>Creates chat lines from the messages of the server. Tags that players have typed are shown as plain text.</summary>
static class ChatLineFactory
{
    const int MinStarsForGradient = 46;

    /// <summary>Creates a line, or returns null if it shares an item that isn't in the game data.</summary>
    public static ChatLine? Of(RoleChatData chat)
    {
        Action? showItem = chat.Items is [var item, ..] ? () => ChatLine.Show(item) : null;
        if (chat.RoleId < 0 && (showItem is null || chat.ChatMsg != ""))
            return new(() => ChatLine.SystemPrefix(LanguageManager.GetInstance().GetTransWords(chat.ChatName))
                + ChatText.ReplaceEmojis(chat.ChatMsg, TextSprites.Current.Has), showItem);
        if (showItem is null)
            return OfText(chat);
        return TextOf(chat) is not "" and var text ? new(() => ChatLine.SystemPrefix(Tags.Escape(chat.ChatName)) + text, showItem) : OfItem(chat, showItem);
    }

    /// <summary>Creates a line without an item. Its text is only composed when the line is shown, as many lines are removed before that.</summary>
    static ChatLine OfText(RoleChatData chat)
    {
        var type = (ChatType)chat.ChatType;
        var isOwn = chat.RoleId == SyncUtils.GetInstance().GetRoleId();
        Action? open = isOwn ? null : () => View<UnKnowRoleDialog>().Show(chat);
        if (type == ChatType.World)
            return FindGradient(chat) is { } gradient
                ? new(() => PrefixOf(chat) + Colored(Theme.Paper, TextOf(chat)), open, gradient)
                : new(() => Colored(type, PrefixOf(chat)) + TextOf(chat), open);
        return new(() => Colored(type, (type == ChatType.Private && isOwn ? $">>[{NameOf(chat.TargetRoleId)}]" : PrefixOf(chat)) + TextOf(chat)), open);
    }

    static string PrefixOf(RoleChatData chat) => $"[{Tags.Escape(chat.ChatName)}]";

    static string TextOf(RoleChatData chat) => ChatText.Show(chat.ChatMsg, TextSprites.Current.Has);

    static string NameOf(long partner) => Tags.Escape(PrivateChatManager.GetInstance().GetRoleName(partner) ?? $"{partner}");

    static ChatLine? OfItem(RoleChatData chat, Action showItem)
    {
        var item = EncryptionUtils.GetInstance().EncryptionItemData(chat.Items[0]);
        if (ItemUtil.GetInstance().FindTemplate(item) is not { } template)
            return null;
        var gradient = FindGradient(chat);
        var prefix = gradient is null ? Colored((ChatType)chat.ChatType, PrefixOf(chat)) : PrefixOf(chat);
        return new(() => prefix + ItemUtil.GetInstance().GetRarityColorString(template, $"[{Describe(template, item)}]"), showItem, gradient);
    }

    static string Describe(ItemTemplate template, EncryptionItemData item) => template is EquipmentTemplate piece
        ? $"{piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}".TrimEnd()
        : $"{template.GetName()} x{item.ItemParam}";

    /// <summary>Returns the gradient that marks the names of players with many red stars on their equipment, or null.</summary>
    static Gradient? FindGradient(RoleChatData chat) => chat.RedStarNumber < MinStarsForGradient ? null
        : ItemUtil.GetInstance().GetRedStarNameColor(chat.RedStarNumber, Theme.Paper).colorGradient;

    static string Colored(ChatType type, string text) => Colored(ChatChannel.ColorOf(type), text);

    static string Colored(Color color, string text) => $"<color=#{color.ToHex()}>{text}</color>";
}
