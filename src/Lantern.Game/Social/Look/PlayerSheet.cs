using Lantern.Game.World;

namespace Lantern.Game.Social;

/// <summary>
/// What one can do with a player, as tiles below his row: first what is possible with everybody, then what the list adds from which he
/// was chosen. Whatever is done closes the sheet.
/// </summary>
public abstract class PlayerSheet<T> : BaseDialog<T> where T : PlayerSheet<T>, new()
{
    PlayerRow who = null!;
    Button btInvite = null!;

    protected KnownPlayer Player { get; private set; } = null!;

    public void Show(KnownPlayer player)
    {
        Player = player;
        who.Show(player);
        btInvite.Node.Active = TeamManager.GetInstance().Find(player.RoleId) is null;
        Show();
    }

    protected Button Act(string icon, string name, Action what) => Tile(Icon(icon, 58), Text(name), () =>
    {
        Hide();
        what();
    });

    protected Node Sheet(params Node[] acts)
    {
        who = Node.Create<PlayerRow>();
        who.GetComponent<StackLayout>()!.Padding(default);
        return Window("", Grid(3, 124,
        [
            Act("spyglass", "查看", () => ProfileManager.GetInstance().Look(Player.RoleId)),
            btInvite = Act("three-friends", "邀请入队", () => TeamManager.GetInstance().SendInvite(Player.RoleId)),
            .. acts,
        ])).Headed(who).Sized(820);
    }
}
