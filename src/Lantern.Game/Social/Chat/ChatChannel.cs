namespace Lantern.Game.Social.Chat;

/// <summary>A partner in a private chat.</summary>
public sealed record PrivateChatData(string roleName, long roleId)
{
    /// <summary>The name with the last three digits of the role id, as two players can have similar names.</summary>
    public string Title => $"{roleName}(*{roleId % 1000:000})";
}

/// <summary>A channel in which the player can write. Only a private one has a partner.</summary>
public sealed record ChatChannel(ChatType Type, PrivateChatData? Partner = null)
{
    public static readonly ChatChannel World = new(ChatType.World), Team = new(ChatType.Team), Guild = new(ChatType.Guild);

    public Color Color => ColorOf(Type);

    public string Icon => Type switch
    {
        ChatType.Team => "three-friends",
        ChatType.Private => "talk",
        ChatType.Guild => "flying-flag",
        _ => "public-speaker",
    };

    public string Name => Type switch
    {
        ChatType.Team => Word("队伍"),
        ChatType.Private => Partner!.roleName,
        ChatType.Guild => Word("公会"),
        _ => Word("全部"),
    };

    public static Color ColorOf(ChatType type) => type switch
    {
        ChatType.World or ChatType.Team => Color.FromHex("#A8CEFF"),
        ChatType.Private => Color.FromHex("#FF66FF"),
        ChatType.Guild => Color.FromHex("#33FF33"),
        _ => Color.FromHex("#ABCEFF"),
    };
}
