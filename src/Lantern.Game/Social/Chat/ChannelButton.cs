/*
 * Shows the channel held by ChatManager and opens a popup to pick another. Choose doesn't change
 * the button itself: it passes the channel to WriteTo, and the button is redrawn through the
 * binding made in Wake. Private partners are listed from PrivateChatManager, and a pressed
 * PartnerRow closes the popup and passes its partner to AddChat.
 */
namespace Lantern.Game.Social.Chat;

/// <summary>Shows the chat channel that the player writes in. A tap opens a menu with the channels and the private chat partners.</summary>
sealed class ChannelButton : Component
{
    Image imgChatIcon = null!;
    Label txChatTypeText = null!;
    Popup menu = null!;

    protected override void Wake()
    {
        txChatTypeText.HasEllipsis = true;
        ChatManager.GetInstance().channel.Bind(this, Show);
    }

    /// <summary>
    /// The menu isn't part of the tree that Build returns, so it has to be closed along with the
    /// button.
    /// </summary>
    protected override void OnDisable() => menu.Close();

    /// <summary>
    /// For the same reason, the menu's node needs its own destruction, or it would outlive the
    /// button.
    /// </summary>
    protected override void OnDestroy() => menu.Node.Destroy();

    void Show(ChatChannel channel)
    {
        (imgChatIcon.Sprite, imgChatIcon.Color) = (Icons.Get(channel.Icon), channel.Color);
        txChatTypeText.Text = channel.Name;
    }

    void Choose(ChatChannel channel)
    {
        menu.Close();
        ChatManager.GetInstance().WriteTo(channel);
    }

    Button ChannelOption(ChatChannel channel, string name) => Button(
        Row(Icon(channel.Icon, 40, channel.Color), Text(name, Theme.ButtonText, channel.Color).Bold().GrowX())
            .Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize),
        () => Choose(channel));

    protected override Node Build()
    {
        var partners = Scroll(Rows<PrivateChatData, PartnerRow>(Column().Spacing(Theme.SmallGap)).Shows(PrivateChatManager.GetInstance().partners));
        // Limits the height of the partner list, so that a long one scrolls instead of stretching
        // the menu.
        partners.Node.Rect!.MaxHeight = 600;
        menu = Popup.Of(Column(ChannelOption(ChatChannel.World, "全部"), ChannelOption(ChatChannel.Team, "队伍"), ChannelOption(ChatChannel.Guild, "公会"), partners)
            .Spacing(Theme.SmallGap).Padding(12).Width(520).Background(Theme.Toast));
        return Button(
            Row(imgChatIcon = Icon("", 36), txChatTypeText = Text("", 26).Verbatim().Bold().OneLine().GrowX(), Icon("chevron-down", 24, Theme.MutedPaper))
                .Spacing(Theme.SmallGap).Padding(new Insets(14, 0)).Height(72), () => menu.OpenAbove(this)).Width(200);
    }
}

/// <summary>Row of a private chat partner. The cross removes the partner; the lines of the chat stay.</summary>
sealed class PartnerRow : ListRow<PrivateChatData>
{
    Label txRoleName = null!;

    static PrivateChatManager PrivateChats => PrivateChatManager.GetInstance();

    protected override void Show(PrivateChatData partner) => txRoleName.Text = partner.Title;

    void Choose()
    {
        // The row has no reference to the ChannelButton, so it finds the menu through its parents.
        // It therefore works only inside a Popup; elsewhere the result would be null and the press
        // would fail.
        Node.GetComponentInParent<Popup>()!.Close();
        PrivateChats.AddChat(Item.roleName, Item.roleId);
    }

    /// <summary>
    /// The cross is a button within the row's button. It calls only RemoveChat, so unlike a press
    /// on the row, it doesn't close the menu itself.
    /// </summary>
    protected override Node Build()
    {
        var color = ChatChannel.ColorOf(ChatType.Private);
        return Button(
            Row(
                Icon("talk", 40, color), txRoleName = Text("", Theme.ButtonText, color).Verbatim().Bold().OneLine().GrowX(),
                IconButton("cross", () => PrivateChats.RemoveChat(Item))).Padding(new Insets(Theme.Margin, 0, 0, 0)).Height(Theme.TouchSize),
            Choose);
    }
}
