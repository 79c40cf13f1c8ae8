using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>
/// All that is said in the game, and where the player's own words go. It belongs to the account: another one begins without it.
/// How a line is sent stands in ChatManager.Sending.cs, what the game itself says in ChatNotices.
/// </summary>
public sealed partial class ChatManager : Singleton<ChatManager>, IStartsWithGame
{
    /// <summary>The oldest first. A line may stand in several lists.</summary>
    public readonly WatchedList<ChatLine> all = new([]), players = new([]), system = new([]), team = new([]), guild = new([]);

    long accountId;

    /// <summary>The game itself says something, maybe about a thing. Names of players have to be escaped.</summary>
    public void Tell(Func<string> words, ItemData? item = null)
    {
        var line = ChatLine.OfSystem(words, item);
        system.Add(line, ChatText.MostKept);
        all.Add(line, ChatText.MostKept);
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Chat, OnChatMsg);
        UdpDataManager.GetInstance().AddListener(Messages.SignIn, OnLogin);
        GuildManager.GetInstance().guild.AddListener(guild => { if (guild is null && GuildManager.GetInstance().guild.IsKnown) LeaveGuild(); });
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Changes) LeaveGuild(); });
    }

    /// <summary>Whoever has left his guild, or plays another hero by now, would write to nobody.</summary>
    void LeaveGuild()
    {
        if (channel.Value == ChatChannel.Guild)
            channel.Value = ChatChannel.World;
    }

    void OnChatMsg(RoleChatData said)
    {
        if (said.Items.Count > 0 && said.RoleId == SyncUtils.GetInstance().GetRoleId())
            Toast("已分享");
        if (SaidLine.Of(said) is not { } line)
            return;
        (said.RoleId < 0 ? system : players).Add(line, ChatText.MostKept);
        if (said.RoleId >= 0 && ListOf(said) is { } list)
            list.Add(line, ChatText.MostKept);
        all.Add(line, ChatText.MostKept);
    }

    /// <summary>What is said to one player alone is found with what is said in the party.</summary>
    WatchedList<ChatLine>? ListOf(RoleChatData said) => (ChatType)said.ChatType switch
    {
        ChatType.Guild => guild,
        ChatType.Team => team,
        ChatType.Private when said.TargetRoleId > 0 => team,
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
