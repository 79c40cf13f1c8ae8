using Lantern.Game.Items;
using Lantern.Rules.Data.Items;

namespace Lantern.Gallery.Scenes.Role;

/// <summary>The server hasn't said yet what the role has.</summary>
public sealed class Waiting : HeroScene
{
    protected override void OpenView()
    {
        RoleInventoryManager.GetInstance().roleInventoryData.Forget(new());
        View<InventoryPanel>().Show(ItemType.Special);
    }
}
