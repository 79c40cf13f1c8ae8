using Lantern.Game.Social.Chat;
using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>
/// Base class of the dialogs with actions for a player, as tiles below the player's row: first the common ones, such as a private chat, then those of
/// the derived class. Each action closes the dialog.
/// </summary>
/// <param name="isMember">Whether both players are in the same party, so that neither an invitation nor a private chat is needed.</param>
public abstract class PlayerDialog<T>(bool isMember = false) : BaseDialog<T> where T : PlayerDialog<T>, new()
{
    PlayerRow? playerRow;
    Button btPrivate = null!;
    Button btInvite = null!;

    protected KnownPlayer Player { get; private set; } = null!;

    public void Show(KnownPlayer player)
    {
        Player = player;
        playerRow?.Show(player);
        btPrivate.Node.Active = !isMember && player.RoleId != SyncUtils.GetInstance().GetRoleId();
        btInvite.Node.Active = !isMember && TeamManager.GetInstance().Find(player.RoleId) is null;
        Show();
    }

    /// <summary>Asks before an action. OK can only be pressed after <paramref name="delayMilliseconds"/> milliseconds.</summary>
    protected static void Confirm(string question, int delayMilliseconds, Action action) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(action, delayMilliseconds).Show();

    protected Button ActionTile(string icon, string name, Action action) => ActionTile(icon, Text(name), action);

    protected Button ActionTile(string icon, Label name, Action action) => Tile(Icon(icon, 58), name, () =>
    {
        Hide();
        action();
    });

    protected WindowRoot ActionWindow(params Node[] tiles)
    {
        playerRow = Node.Create<PlayerRow>();
        playerRow.GetComponent<StackLayout>()!.Padding(default);
        return Window("", ActionTiles(tiles)).WithHeader(playerRow).WithWidth(820);
    }

    /// <summary>Starts a private chat. Closes all views first, as they cover the chat.</summary>
    void StartPrivateChat()
    {
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        PrivateChatManager.GetInstance().AddChat(Player.Name, Player.RoleId);
    }

    /// <summary>Returns the tiles alone, for a dialog that doesn't begin with the player's row.</summary>
    protected GridLayout ActionTiles(params Node[] tiles) => ButtonGrid(3, 124,
    [
        ActionTile("spyglass", "查看", () => ProfileManager.GetInstance().ShowWithActions(Player.RoleId)),
        btPrivate = ActionTile("talk", "私聊", StartPrivateChat),
        btInvite = ActionTile("three-friends", "邀请入队", () => TeamManager.GetInstance().SendInvite(Player.RoleId)),
        .. tiles,
    ]);
}
