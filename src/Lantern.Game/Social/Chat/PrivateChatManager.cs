namespace Lantern.Game.Social.Chat;

/// <summary>With whom the player talks alone.</summary>
public sealed class PrivateChatManager : Singleton<PrivateChatManager>
{
    /// <summary>In the order in which they were added.</summary>
    public readonly WatchedList<PrivateChatData> partners = new([]);

    /// <summary>Also of partners that are gone: lines to them are still there.</summary>
    readonly Dictionary<long, string> roleNames = [];

    /// <summary>The player's next line goes to that role alone.</summary>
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
