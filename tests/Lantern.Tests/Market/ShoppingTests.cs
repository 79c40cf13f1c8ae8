/*
 * Plays one purchase from a village shopkeeper, from walking up to him to the paid goods. The
 * server sets the balance, the client opens the map and moves the hero, and the shop is expected
 * to open by itself when he arrives. The final check compares the bag and the balance on the
 * client.
 */
using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Views;
using Lantern.Tests.Account;

namespace Lantern.Tests.Market;

/// <summary>Tests shopping in the village against a server.</summary>
public sealed class ShoppingTests : AccountTest
{
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();

    [Fact]
    public void Walking_to_the_shopkeeper_opens_the_shop_where_items_can_be_bought()
    {
        EnterWorld();
        // The hero's combat module is used below without a null check, so it must exist first.
        WaitFor(static () => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
        RunOnServer(static session => session.Role.RoleInventoryData.SpriteStones = 1000);
        WaitFor(static () => Bag.GetSpriteStoneNum() == 1000);

        MapManager.GetInstance().OpenMap(DataTemplate.Shipped.mapModuleTemplates.Single(static stage => stage.name == "希初村口"));
        var keeper = MapManager.GetInstance().currentBaseMapModule!.Template.npcInfos.Find(static npc => npc.npcType == NpcType.ShopNpc)!.position;
        var hero = PlayerRoleUtil.GetInstance().GetCombatModule()!;
        // Starts the hero 2 units beside the shopkeeper to keep the walk short. He still has to
        // move, since the arrival opens the shop.
        hero.GetMovementModule().SetPosition(keeper with { X = keeper.X - 2 });
        hero.GetAiModule().ForceMove(keeper);
        See("杂货铺");

        var charm = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "归乡符");
        // The hero may already own charms, so the result is compared with this number instead of
        // zero.
        var owned = Bag.GetTargetItemNum(charm, true);
        Click("归乡符");
        // The dialog shows the remaining balance. One charm costs 50, so 1000 becomes 950, and
        // three leave 1000 - 150 = 850.
        See("950");
        // The price already changes while the number is being typed.
        EnterText("3");
        See("850");
        Click("购买");
        WaitFor(() => (Bag.GetTargetItemNum(charm, true), Bag.GetSpriteStoneNum()) == (owned + 3, 850));
        Assert.False(BuyItemDialog.GetInstance().IsShown);
    }
}
