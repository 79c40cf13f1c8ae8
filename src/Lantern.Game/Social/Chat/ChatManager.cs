using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>
/// Holds the lines of the chat, and the channel and draft of the player's next line. They are cleared when another account signs in, the draft also when
/// another role enters. Sending is in ChatManager.Sending.cs; <see cref="ChatNotices"/> adds the lines about events in the game.
/// </summary>
public sealed partial class ChatManager : Singleton<ChatManager>, IStartsWithGame
{
    /// <summary>
    /// All lines, then those of players, the game, the party and the guild, each with the oldest first. A line can be in several lists.
    /// </summary>
    public readonly WatchedList<ChatLine> all = new([]), players = new([]), system = new([]), team = new([]), guild = new([]);

    long accountId;

    /// <summary>Adds a line that is written by the game, not by a player. It can contain an item. Names of players in it must be escaped.</summary>
    public void AddSystemLine(Func<string> getText, ItemData? item = null)
    {
        var line = ChatLine.OfSystem(getText, item);
        system.Add(line, ChatText.MaxStoredLines);
        all.Add(line, ChatText.MaxStoredLines);
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Chat, OnChatMsg);
        UdpDataManager.GetInstance().AddListener(Messages.SignIn, OnLogin);
        GuildManager.GetInstance().guild.AddListener(guild => { if (guild is null && GuildManager.GetInstance().guild.IsKnown) LeaveGuildChannel(); });
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step != RoleEvent.Changes)
                return;
            LeaveGuildChannel();
            // Otherwise a line for the guild of the last role would now be sent to everyone, in the name of another.
            draft.Value = "";
        });
    }

    /// <summary>
    /// Changes from the guild's channel to that of the world. Called when the role has left its guild, or the player has changed the role.
    /// </summary>
    void LeaveGuildChannel()
    {
        if (channel.Value == ChatChannel.Guild)
            channel.Value = ChatChannel.World;
    }

    void OnChatMsg(RoleChatData chat)
    {
        if (chat.Items.Count > 0 && chat.RoleId == SyncUtils.GetInstance().GetRoleId())
            Toast("已分享");
        if (ChatLineFactory.Of(chat) is not { } line)
            return;
        (chat.RoleId < 0 ? system : players).Add(line, ChatText.MaxStoredLines);
        if (chat.RoleId >= 0 && FindList(chat) is { } list)
            list.Add(line, ChatText.MaxStoredLines);
        all.Add(line, ChatText.MaxStoredLines);
    }

    /// <summary>Returns the list for the line's channel, or null if it has none. Private lines are in the party's list.</summary>
    WatchedList<ChatLine>? FindList(RoleChatData chat) => (ChatType)chat.ChatType switch
    {
        ChatType.Guild => guild,
        ChatType.Team => team,
        ChatType.Private when chat.TargetRoleId > 0 => team,
        _ => null,
    };

    void OnLogin()
    {
        if (UdpDataManager.GetInstance().GetData(Messages.SignIn) is not { AccountId: not -1 } data || data.AccountId == accountId)
            return;
        accountId = data.AccountId;
        foreach (var list in (WatchedList<ChatLine>[])[all, players, system, team, guild])
            list.Reset([]);
        PrivateChatManager.GetInstance().Clear();
        (channel.Value, draft.Value) = (ChatChannel.World, "");
    }
}
