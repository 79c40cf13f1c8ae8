using Lantern.Game.Social.Chat;
using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>
/// What one can do with a player, as tiles below his row: first what is possible with everybody, then what the list adds from which he
/// was chosen. Whatever is done closes the sheet.
/// </summary>
/// <param name="isMate">He is in a party with the player: nobody has to call him, or to write to him.</param>
public abstract class PlayerSheet<T>(bool isMate = false) : BaseDialog<T> where T : PlayerSheet<T>, new()
{
    PlayerRow? who;
    Button btPrivate = null!;
    Button btInvite = null!;

    protected KnownPlayer Player { get; private set; } = null!;

    public void Show(KnownPlayer player)
    {
        Player = player;
        who?.Show(player);
        btPrivate.Node.Active = !isMate && player.RoleId != SyncUtils.GetInstance().GetRoleId();
        btInvite.Node.Active = !isMate && TeamManager.GetInstance().Find(player.RoleId) is null;
        Show();
    }

    /// <summary>What is done in haste here can't be undone: OK can be pressed after so many milliseconds.</summary>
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
        who = Node.Create<PlayerRow>();
        who.GetComponent<StackLayout>()!.Padding(default);
        return Window("", Acts(acts)).Headed(who).Sized(820);
    }

    /// <summary>The chat lies below all that the player has opened.</summary>
    void Talk()
    {
        PanelManager.GetInstance().ShowGround(andQuestions: false);
        PrivateChatManager.GetInstance().AddChat(Player.Name, Player.RoleId);
    }

    /// <summary>The tiles alone, for a sheet that begins with something else.</summary>
    protected GridLayout Acts(params Node[] acts) => Grid(3, 124,
    [
        Act("spyglass", "查看", () => ProfileManager.GetInstance().Look(Player.RoleId)),
        btPrivate = Act("talk", "私聊", Talk),
        btInvite = Act("three-friends", "邀请入队", () => TeamManager.GetInstance().SendInvite(Player.RoleId)),
        .. acts,
    ]);
}
