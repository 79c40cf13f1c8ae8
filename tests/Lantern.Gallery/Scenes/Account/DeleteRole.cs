/*
 * Shows the deletion dialog for one role id, without loading a role list.
 */
using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class DeleteRole : GameScene
{
    protected override void Open() => DeleteRoleDialog.GetInstance().Show(1000021);
}
