using Proto;

namespace Lantern.Game.Social.Chat;

public sealed partial class ChatManager
{
    const float PauseSeconds = 3, PauseStep = 0.5f;

    public readonly Watched<ChatChannel> channel = new(ChatChannel.World);

    /// <summary>Raised when the player has chosen a channel and is about to type.</summary>
    public event Action? ChannelChosen;

    /// <summary>What the player has written and not sent yet.</summary>
    public readonly Watched<string> draft = new("");

    /// <summary>Seconds until the next line can be sent.</summary>
    public readonly Watched<float> pauseSecondsLeft = new(0);

    /// <summary>The item shared last, its channel, and the time until which it isn't shared there again.</summary>
    (long ItemId, ChatChannel Channel, Deadline End) lastShare;

    long PartnerId => channel.Value.Partner?.roleId ?? 0;

    public void WriteTo(ChatChannel channel)
    {
        this.channel.Value = channel;
        App.Current.Notify(ChannelChosen);
    }

    /// <summary>Sends the draft. The line appears in the chat when the server sends it back.</summary>
    public void Send()
    {
        if (draft.Value == "" || pauseSecondsLeft.Value > 0)
            return;
        Request(Messages.Chat, new RoleChatData { ChatMsg = ChatText.Tidy(draft.Value), ChatType = (int)channel.Value.Type, TargetRoleId = PartnerId });
        draft.Value = "";
        ValueAnimationSupport.GetInstance().Value2Value(PauseSeconds, 0, PauseStep, PauseSeconds, secondsLeft => pauseSecondsLeft.Value = secondsLeft, "ChatCooldown");
    }

    /// <summary>Shares an item of the role in the current channel. The request depends on whether the item is carried or worn.</summary>
    public void Share(Request<IntArrayData> request, EncryptionItemData item)
    {
        if (TryRememberShare(item.Id))
            Request(request, new IntArrayData { Int32Values = { item.ItemType, (int)channel.Value.Type }, Int64Values = { item.Id, PartnerId } });
    }

    /// <summary>Shares an item in a storage box in the current channel.</summary>
    public void ShareStored(long itemId)
    {
        if (TryRememberShare(itemId))
            Request(Messages.StoredItemSharing, new IntArrayData { Int32Values = { (int)channel.Value.Type }, Int64Values = { itemId, PartnerId } });
    }

    /// <summary>Returns false if the item has just been shared in the same channel. Its popup stays open, so the player may tap twice.</summary>
    bool TryRememberShare(long itemId)
    {
        if (lastShare.ItemId == itemId && lastShare.Channel == channel.Value && !lastShare.End.IsOver)
            return false;
        lastShare = (itemId, channel.Value, Deadline.In((long)TimeToAnswer));
        return true;
    }
}
