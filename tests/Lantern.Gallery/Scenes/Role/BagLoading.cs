using Lantern.Game.Items;
using Lantern.Rules.Data.Items;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>The bag before the server has sent what the role has.</summary>
public sealed class BagLoading : HeroScene
{
    protected override void OpenView()
    {
        RoleInventoryManager.GetInstance().roleInventoryData.Forget(new());
        View<InventoryPanel>().Show(ItemType.Special);
    }
}
