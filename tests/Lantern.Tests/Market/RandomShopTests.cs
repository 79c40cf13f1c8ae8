using Lantern.Game.Market;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.Market;

public sealed class RandomShopTests : HeadlessApp
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-1, 0)]
    public void A_piece_of_equipment_can_be_bought_though_the_server_doesnt_count_it(int said, int left)
    {
        GameStart.StartGame();
        var piece = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.index.Value > 0);
        Hear(Messages.RandomShopProducts, new RoleRandomShop
        {
            ShopIndex = 33, RoleRandomShopProducts = { new RoleRandomShopProduct { ItemIndex = piece.index.Value, ItemLeftNum = said } }
        });
        Assert.Equal(left, RandomShopManager.GetInstance().offers[0].Stock!.Value.Left);
    }
}
