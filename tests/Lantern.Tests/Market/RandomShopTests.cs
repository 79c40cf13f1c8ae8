using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.Market;

public sealed class RandomShopTests : HeadlessApp
{
    [Theory]
    [InlineData(0, 5, true)]
    [InlineData(-1, 5, false)]
    [InlineData(1, 0, true)]
    public void A_piece_of_equipment_can_be_bought_though_the_server_doesnt_count_it_or_gives_it_away(int left, int price, bool canBeBought)
    {
        OfferPiece(left, price);
        View<BuyItemDialog>().Show(RandomShopManager.GetInstance().offers[0]);
        Assert.Equal(canBeBought, View<BuyItemDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("购买")).Interactable);
    }

    /// <summary>The hero goes on earning while the player looks.</summary>
    [Fact]
    public void A_price_is_red_only_as_long_as_it_cant_be_paid()
    {
        OfferPiece(left: 1, price: 70);
        Frame();
        var price = View<RandomShopDialog>().Node.Shown<Label>().Single(static label => label.Text == "70");
        Assert.Equal(Theme.Cinnabar, price.Color);
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { SpriteStones = 80 };
        Run(0.1);
        Assert.Equal(Theme.Jade, price.Color);
    }

    static void OfferPiece(int left, int price)
    {
        GameStart.StartGame();
        Open<RandomShopDialog>();
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { SpriteStones = 5 };
        var piece = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.index.Value > 0);
        Hear(Messages.RandomShopProducts, new RoleRandomShop
        {
            ShopIndex = 33,
            RoleRandomShopProducts =
            {
                new RoleRandomShopProduct
                {
                    ItemIndex = piece.index.Value, ItemLeftNum = left, CostItemIndex = (int)Money.SoulStones, CostItemUnitPrice = price
                },
            },
        });
    }
}
