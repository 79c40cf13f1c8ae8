using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>Shows a chat line, with actions for the player who wrote it. The line can be reported.</summary>
public sealed class UnKnowRoleDialog : PlayerSheet<UnKnowRoleDialog>
{
    readonly Watched<bool> isBlocked = new(false);
    RoleChatData said = new();
    Label txInfo = null!;
    Label txChat = null!;

    public void Show(RoleChatData said)
    {
        this.said = said;
        isBlocked.Value = false;
        txInfo.Text = Tags.Escape(said.ChatName);
        txChat.Text = ChatText.Show(said.ChatMsg, TextSprites.Current.Has);
        Request(Messages.BlackStatus, said.RoleId);
        Show(new KnownPlayer(said.RoleId, said.ChatName, Job: 0, Skin: 0, Level: 0));
    }

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.BlackStatus, RefreshBlackStatus);

    /// <summary>Marks the role as blocked. The server only sends the role's id if the role is blocked.</summary>
    void RefreshBlackStatus(Int64Data blocked) => isBlocked.Value |= blocked.Value == said.RoleId;

    void Report()
    {
        var line = said.ChatId;
        Confirm("确定要举报吗?", 3000, () => Request(Messages.ChatReport, line));
    }

    void Block()
    {
        var role = said.RoleId;
        Confirm(isBlocked.Value ? "确定要取消屏蔽吗?" : "确定要屏蔽吗?", isBlocked.Value ? 0 : 3000, () => Request(Messages.Block, role));
    }

    protected override Node Build() => Window("", txChat = Text(), Acts(
        Act("silenced", Text().Shows(isBlocked, static isBlocked => isBlocked ? "已屏蔽" : "屏蔽"), Block).Destructive(),
        Act("hazard-sign", "举报", Report).Destructive())).Sized(820).With(out txInfo, out _);
}
