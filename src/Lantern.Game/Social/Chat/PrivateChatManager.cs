namespace Lantern.Game.Social.Chat;

/// <summary>Holds the partners of the player's private chats.</summary>
public sealed class PrivateChatManager : Singleton<PrivateChatManager>
{
    /// <summary>The partners, in the order in which they were added.</summary>
    public readonly WatchedList<PrivateChatData> partners = new([]);

    /// <summary>Names by role id. Removed partners stay here, because there are still lines to them.</summary>
    readonly Dictionary<long, string> roleNames = [];

    /// <summary>Directs the player's next lines to that role alone, and adds it to the partners.</summary>
    public void AddChat(string roleName, long roleId)
    {
        var partner = GetPrivateChatData(roleId);
        if (partner is null)
        {
            roleNames[roleId] = roleName;
            partners.Add(partner = new PrivateChatData(roleName, roleId));
        }
        ChatManager.GetInstance().WriteTo(new ChatChannel(ChatType.Private, partner));
    }

    public void RemoveChat(PrivateChatData partner)
    {
        partners.Remove(partner);
        var channel = ChatManager.GetInstance().channel;
        if (channel.Value.Partner == partner)
            channel.Value = ChatChannel.World;
    }

    public PrivateChatData? GetPrivateChatData(long roleId) => partners.FirstOrDefault(partner => partner.roleId == roleId);

    public string? GetRoleName(long roleId) => roleNames.GetValueOrDefault(roleId);

    internal void Clear()
    {
        partners.Reset([]);
        roleNames.Clear();
    }
}
