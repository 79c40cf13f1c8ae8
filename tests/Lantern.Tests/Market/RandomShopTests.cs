using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.Market;

public sealed class RandomShopTests : HeadlessApp
{
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void A_piece_of_equipment_can_be_bought_though_the_server_doesnt_count_it(int left, bool canBeBought)
    {
        GameStart.StartGame();
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { SpriteStones = 5 };
        var piece = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.index.Value > 0);
        Hear(Messages.RandomShopProducts, new RoleRandomShop
        {
            ShopIndex = 33,
            RoleRandomShopProducts =
            {
                new RoleRandomShopProduct { ItemIndex = piece.index.Value, ItemLeftNum = left, CostItemIndex = (int)Money.SoulStones, CostItemUnitPrice = 5 }
            },
        });
        View<BuyItemDialog>().Show(RandomShopManager.GetInstance().offers[0]);
        Assert.Equal(canBeBought, View<BuyItemDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("购买")).Interactable);
    }
}
