using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>Shows a chat line, with actions for the player who wrote it. The line can be reported.</summary>
public sealed class UnKnowRoleDialog : PlayerDialog<UnKnowRoleDialog>
{
    readonly Watched<bool> isBlocked = new(false);
    RoleChatData chat = new();
    Label txInfo = null!;
    Label txChat = null!;

    public void Show(RoleChatData chat)
    {
        this.chat = chat;
        isBlocked.Value = false;
        Request(Messages.BlackStatus, chat.RoleId);
        Show(new KnownPlayer(chat.RoleId, chat.ChatName, Job: 0, Skin: 0, Level: 0));
    }

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.BlackStatus, RefreshBlackStatus);

    protected override void Refresh()
    {
        var name = Tags.Escape(chat.ChatName);
        txInfo.Text = $"{Word("目标")}{Colon}{name}";
        txChat.Text = $"<color=#A8CEFF>[{name}]</color>:{ChatText.Show(chat.ChatMsg, TextSprites.Current.Has)}";
    }

    /// <summary>Marks the role as blocked. The server only sends the role's id if the role is blocked.</summary>
    void RefreshBlackStatus(Int64Data blocked) => isBlocked.Value |= blocked.Value == chat.RoleId;

    void Report()
    {
        var chatId = chat.ChatId;
        Confirm("确定要举报吗?", 3000, () => Request(Messages.ChatReport, chatId));
    }

    /// <summary>Asks, then blocks or unblocks the role. One request does both, so it isn't sent if the role turns out to be blocked already.</summary>
    void Block()
    {
        var (role, wasBlocked) = (chat.RoleId, isBlocked.Value);
        Confirm(wasBlocked ? "确定要取消屏蔽吗?" : "确定要屏蔽吗?", wasBlocked ? 0 : 3000, () =>
        {
            if (isBlocked.Value == wasBlocked || chat.RoleId != role)
                Request(Messages.Block, role);
        });
    }

    protected override Node Build() => Window("", txChat = Text(), ActionTiles(
        ActionTile("silenced", Text().Shows(isBlocked, static isBlocked => isBlocked ? "已屏蔽" : "屏蔽"), Block).Destructive(),
        ActionTile("hazard-sign", "举报", Report).Destructive())).WithWidth(820).With(out txInfo, out _);
}
