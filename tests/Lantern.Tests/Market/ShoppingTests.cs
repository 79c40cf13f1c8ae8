using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Views;
using Lantern.Tests.Account;

namespace Lantern.Tests.Market;

/// <summary>A player in the village, with some money.</summary>
public sealed class ShoppingTests : AccountTest
{
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();

    [Fact]
    public void The_hero_walks_to_the_keeper_and_buys_in_one_step()
    {
        EnterWorld();
        WaitFor(static () => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
        Act(static session => session.Role.RoleInventoryData.SpriteStones = 1000);
        WaitFor(static () => Bag.GetSpriteStoneNum() == 1000);

        MapManager.GetInstance().OpenMap(DataTemplate.Shipped.mapModuleTemplates.Single(static place => place.name == "希初村口"));
        var keeper = MapManager.GetInstance().currentBaseMapModule!.Template.npcInfos.Find(static npc => npc.npcType == NpcType.ShopNpc)!.position;
        var hero = PlayerRoleUtil.GetInstance().GetCombatModule()!;
        hero.GetMovementModule().SetPosition(keeper with { X = keeper.X - 2 });
        hero.GetAiModule().ForceMove(keeper);
        See("杂货铺");

        var charm = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "归乡符");
        var held = Bag.GetTargetItemNum(charm, true);
        Click("归乡符");
        See("950");
        // He reads the price of what he types while the caret is still in the field.
        Write("3");
        See("850");
        Click("购买");
        WaitFor(() => (Bag.GetTargetItemNum(charm, true), Bag.GetSpriteStoneNum()) == (held + 3, 850));
        Assert.False(BuyItemDialog.GetInstance().IsShown);
    }
}
