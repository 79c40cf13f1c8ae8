using Proto;

namespace Lantern.Game.Social.Chat;

/// <summary>What one can do with somebody who has said something, and about it.</summary>
public sealed class UnKnowRoleDialog : BaseDialog<UnKnowRoleDialog>
{
    RoleChatData said = new();
    Label txChat = null!;

    public void Show(RoleChatData said)
    {
        this.said = said;
        txChat.Text = $"<color=#{ChatChannel.ColorOf(ChatType.World).ToHex()}>[{RichText.Escape(said.ChatName)}]</color>:{ChatText.Show(said.ChatMsg, TextSprites.Current.Has)}";
        Show();
    }

    void Report()
    {
        var line = said.ChatId;
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent("确定要举报吗?").AddOkButton(() => Request(Messages.ChatReport, line), 3000).Show();
    }

    Button Act(string icon, string name, Action what) => Tile(icon, name, () =>
    {
        Hide();
        what();
    });

    protected override Node Build() => Window("",
        txChat = Text(),
        Grid(3, 124,
            Act("talk", "私聊", () => PrivateChatManager.GetInstance().AddChat(said.ChatName, said.RoleId)),
            Act("public-speaker", "举报", Report))).Sized(820);
}
