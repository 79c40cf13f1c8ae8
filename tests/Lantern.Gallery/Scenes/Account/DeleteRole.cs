using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class DeleteRole : AccountScene
{
    protected override void Open() => DeleteRoleDialog.GetInstance().Show(1000021);
}
