using Proto;

namespace Lantern.Game.Social.Chat;

public sealed partial class ChatManager
{
    const float PauseSeconds = 3, PauseStep = 0.5f;

    public readonly Watched<ChatChannel> channel = new(ChatChannel.World);

    /// <summary>The player has said to whom his next line goes, and is about to write it.</summary>
    public event Action? Begun;

    /// <summary>What the player has written and not sent yet.</summary>
    public readonly Watched<string> draft = new("");

    /// <summary>Seconds until the next line can be written.</summary>
    public readonly Watched<float> pause = new(0);

    /// <summary>What was shown last, to whom, and until when a second tap means the same.</summary>
    (long Thing, ChatChannel Place, Deadline End) shown;

    long PartnerId => channel.Value.Partner?.roleId ?? 0;

    public void WriteTo(ChatChannel channel)
    {
        this.channel.Value = channel;
        App.Current.Notify(Begun);
    }

    /// <summary>It shows when the server passes it on.</summary>
    public void Send()
    {
        if (draft.Value == "" || pause.Value > 0)
            return;
        Request(Messages.Chat, new RoleChatData { ChatMsg = ChatText.Tidy(draft.Value), ChatType = (int)channel.Value.Type, TargetRoleId = PartnerId });
        draft.Value = "";
        ValueAnimationSupport.GetInstance().Value2Value(PauseSeconds, 0, PauseStep, PauseSeconds, left => pause.Value = left, "ChatCooldown");
    }

    /// <summary>Shows others a thing of the role's own. The request says where it lies.</summary>
    public void Share(Request<IntArrayData> place, EncryptionItemData item)
    {
        if (IsNew(item.Id))
            Request(place, new IntArrayData { Int32Values = { item.ItemType, (int)channel.Value.Type }, Int64Values = { item.Id, PartnerId } });
    }

    /// <summary>The same for what lies in a storage box.</summary>
    public void ShareStored(long itemId)
    {
        if (IsNew(itemId))
            Request(Messages.StoredItemSharing, new IntArrayData { Int32Values = { (int)channel.Value.Type }, Int64Values = { itemId, PartnerId } });
    }

    /// <summary>The popup stays open, and the line shows when the server has passed it on: nobody wants it there twice.</summary>
    bool IsNew(long thing)
    {
        if (shown.Thing == thing && shown.Place == channel.Value && !shown.End.IsOver)
            return false;
        shown = (thing, channel.Value, Deadline.In((long)TimeToAnswer));
        return true;
    }
}
