using Lantern.Game.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class RoleListFull : AccountScene
{
    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        Open<RoleListPanel>();
        LoadRoles();
    }
}
