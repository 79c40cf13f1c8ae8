using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>Creates chat lines from the messages of the server. Tags that players have typed are shown as plain text.</summary>
static class ChatLineFactory
{
    const int FewestShiningStars = 46;

    /// <summary>Returns null if the line shares an item that isn't in the game's data.</summary>
    public static ChatLine? Of(RoleChatData said)
    {
        Action? show = said.Items is [var item, ..] ? () => ChatLine.Show(item) : null;
        if (said.RoleId < 0 && (show is null || said.ChatMsg != ""))
            return new(() => ChatLine.SystemHead(LanguageManager.GetInstance().GetTransWords(said.ChatName))
                + ChatText.ReplaceEmojis(said.ChatMsg, TextSprites.Current.Has), show);
        if (show is null)
            return OfWords(said);
        return TextOf(said) is not "" and var text ? new(() => ChatLine.SystemHead(Tags.Escape(said.ChatName)) + text, show) : OfThing(said, show);
    }

    /// <summary>Creates a line without an item. Its text is only composed when the line is shown, as many lines are removed before that.</summary>
    static ChatLine OfWords(RoleChatData said)
    {
        var type = (ChatType)said.ChatType;
        var isOwn = said.RoleId == SyncUtils.GetInstance().GetRoleId();
        Action? open = isOwn ? null : () => View<UnKnowRoleDialog>().Show(said);
        if (type == ChatType.World)
            return ShineOf(said) is { } shine
                ? new(() => HeadOf(said) + Colored(Theme.Paper, TextOf(said)), open, shine)
                : new(() => Colored(type, HeadOf(said)) + TextOf(said), open);
        return new(() => Colored(type, (type == ChatType.Private && isOwn ? $">>[{NameOf(said.TargetRoleId)}]" : HeadOf(said)) + TextOf(said)), open);
    }

    static string HeadOf(RoleChatData said) => $"[{Tags.Escape(said.ChatName)}]";

    static string TextOf(RoleChatData said) => ChatText.Show(said.ChatMsg, TextSprites.Current.Has);

    static string NameOf(long partner) => Tags.Escape(PrivateChatManager.GetInstance().GetRoleName(partner) ?? $"{partner}");

    static ChatLine? OfThing(RoleChatData said, Action show)
    {
        var item = EncryptionUtils.GetInstance().EncryptionItemData(said.Items[0]);
        if (ItemUtil.GetInstance().Find(item) is not { } template)
            return null;
        var shine = ShineOf(said);
        var head = shine is null ? Colored((ChatType)said.ChatType, HeadOf(said)) : HeadOf(said);
        return new(() => head + ItemUtil.GetInstance().GetRarityColorString(template, $"[{Describe(template, item)}]"), show, shine);
    }

    static string Describe(ItemTemplate template, EncryptionItemData item) => template is EquipmentTemplate piece
        ? $"{piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}".TrimEnd()
        : $"{template.GetName()} x{item.ItemParam}";

    /// <summary>Returns the gradient that marks the names of players with many red stars, or null.</summary>
    static Gradient? ShineOf(RoleChatData said) => said.RedStarNumber < FewestShiningStars ? null
        : ItemUtil.GetInstance().GetRedStarNameColor(said.RedStarNumber, Theme.Paper).colorGradient;

    static string Colored(ChatType type, string text) => Colored(ChatChannel.ColorOf(type), text);

    static string Colored(Color color, string text) => $"<color=#{color.ToHex()}>{text}</color>";
}
