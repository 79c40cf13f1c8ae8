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
        if (GetPrivateChatData(roleId) is null)
            partners.Add(new PrivateChatData(roleName, roleId));
        roleNames.TryAdd(roleId, roleName);
        HearName(roleName, roleId);
        ChatManager.GetInstance().WriteTo(new ChatChannel(ChatType.Private, GetPrivateChatData(roleId)));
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

    /// <summary>A partner may have taken another one.</summary>
    internal void HearName(string roleName, long roleId)
    {
        if (!roleNames.TryGetValue(roleId, out var oldName) || oldName == roleName)
            return;
        roleNames[roleId] = roleName;
        if (GetPrivateChatData(roleId) is not { } partner)
            return;
        var renamed = partner with { roleName = roleName };
        partners.Reset(partners.Select(known => known == partner ? renamed : known));
        var channel = ChatManager.GetInstance().channel;
        if (channel.Value.Partner == partner)
            channel.Value = channel.Value with { Partner = renamed };
    }

    internal void Clear()
    {
        partners.Reset([]);
        roleNames.Clear();
    }
}
