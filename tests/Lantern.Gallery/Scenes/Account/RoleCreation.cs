using Lantern.Game.Foundation.Screens;
using Lantern.Game.Net.Account;

namespace Lantern.Gallery.Scenes.Account;

public sealed class RoleCreation : AccountScene
{
    protected override void Open() => PanelManager.GetInstance().Get<RoleCreatePanel>().Show();
}
