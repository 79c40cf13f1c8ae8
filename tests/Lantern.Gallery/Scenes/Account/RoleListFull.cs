/*
 * Opens the role list panel first and then delivers three roles for four slots.
 */
using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class RoleListFull : GameScene
{
    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        Open<RoleListPanel>();
        LoadRoles();
    }
}
