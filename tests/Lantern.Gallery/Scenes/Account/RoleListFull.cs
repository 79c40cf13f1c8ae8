using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class RoleListFull : AccountScene
{
    protected override void Open()
    {
        Open<RoleListPanel>();
        LoadRoles();
    }
}
