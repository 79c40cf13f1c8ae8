using Lantern.Game.Social.Chat;
using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>
/// Base class of the dialogs with actions for a player, as tiles below the player's row: first those for every player, then those of the
/// derived class. Each action closes the dialog.
/// </summary>
/// <param name="isMate">Whether both players are in the same party, so that neither an invitation nor a private chat is needed.</param>
public abstract class PlayerSheet<T>(bool isMate = false) : BaseDialog<T> where T : PlayerSheet<T>, new()
{
    PlayerRow? playerRow;
    Button btPrivate = null!;
    Button btInvite = null!;

    protected KnownPlayer Player { get; private set; } = null!;

    public void Show(KnownPlayer player)
    {
        Player = player;
        playerRow?.Show(player);
        btPrivate.Node.Active = !isMate && player.RoleId != SyncUtils.GetInstance().GetRoleId();
        btInvite.Node.Active = !isMate && TeamManager.GetInstance().Find(player.RoleId) is null;
        Show();
    }

    /// <summary>Asks before an action that can't be undone. OK can only be pressed after <paramref name="delay"/> milliseconds.</summary>
    protected static void Confirm(string question, int delay, Action ok) =>
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(ok, delay).Show();

    protected Button Act(string icon, string name, Action what) => Act(icon, Text(name), what);

    protected Button Act(string icon, Label name, Action what) => Tile(Icon(icon, 58), name, () =>
    {
        Hide();
        what();
    });

    protected WindowFrame Sheet(params Node[] acts)
    {
        playerRow = Node.Create<PlayerRow>();
        playerRow.GetComponent<StackLayout>()!.Padding(default);
        return Window("", Acts(acts)).WithHeader(playerRow).Sized(820);
    }

    /// <summary>Starts a private chat. Closes all views first, as they cover the chat.</summary>
    void StartPrivateChat()
    {
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        PrivateChatManager.GetInstance().AddChat(Player.Name, Player.RoleId);
    }

    /// <summary>Returns the tiles alone, for a dialog that doesn't begin with the player's row.</summary>
    protected GridLayout Acts(params Node[] acts) => Grid(3, 124,
    [
        Act("spyglass", "查看", () => ProfileManager.GetInstance().ShowWithActions(Player.RoleId)),
        btPrivate = Act("talk", "私聊", StartPrivateChat),
        btInvite = Act("three-friends", "邀请入队", () => TeamManager.GetInstance().SendInvite(Player.RoleId)),
        .. acts,
    ]);
}
