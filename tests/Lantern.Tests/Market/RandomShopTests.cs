/*
 * Tests the random shop's dialogs without a server. OfferPiece starts the game, opens the shop,
 * sets the balance to 5 and delivers a product message as if a server had sent it. The tests then
 * show the first offer or change the balance, and check what the dialogs make of it.
 */
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.Market;

public sealed class RandomShopTests : HeadlessApp
{
    /// <summary>
    /// The balance is 5, so a price of 5 can just be paid. A stock of 0 means that it isn't
    /// counted, while -1 blocks the purchase.
    /// </summary>
    [Theory]
    [InlineData(0, 5, true)]
    [InlineData(-1, 5, false)]
    [InlineData(1, 0, true)]
    public void Equipment_can_be_bought_even_if_it_is_free_or_its_stock_is_not_counted(int stock, int price, bool canBeBought)
    {
        OfferPiece(stock, price);
        View<BuyItemDialog>().Show(RandomShopManager.GetInstance().offers[0]);
        Assert.Equal(canBeBought, View<BuyItemDialog>().Node.Shown<Button>().Single(static button => button.Node.Texts().Contains("购买")).Interactable);
    }

    /// <summary>The hero keeps earning money while the dialog is open.</summary>
    [Fact]
    public void Price_is_red_only_while_the_player_cannot_pay_it()
    {
        OfferPiece(stock: 1, price: 70);
        Frame();
        // The label is kept across the change below, so the test proves that the visible label
        // changes its color without the dialog being reopened.
        var price = View<RandomShopDialog>().Node.Shown<Label>().Single(static label => label.Text == "70");
        Assert.Equal(Theme.Cinnabar, price.Color);
        // With 5 the price of 70 was out of reach, and with 80 it can be paid.
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { SpriteStones = 80 };
        Run(0.1);
        Assert.Equal(Theme.Jade, price.Color);
    }

    /// <summary>A fight can bring guild coins while the dialog is open.</summary>
    [Fact]
    public void Buy_dialog_follows_the_number_of_coins()
    {
        OfferPiece(stock: 1, price: 70, GuildDonation.CoinItem);
        View<BuyItemDialog>().Show(RandomShopManager.GetInstance().offers[0]);
        // The dialog shows what would be left: 0 - 70 = -70 without coins, and 99 - 70 = 29 after
        // the message below.
        Assert.Contains("-70", View<BuyItemDialog>().Node.Texts());
        Receive(Messages.ItemAdded, new ItemData { Id = 1, ItemIndex = GuildDonation.CoinItem, ItemType = (int)ItemType.Item, ItemParam = 99 });
        Run(0.1);
        Assert.Contains("29", View<BuyItemDialog>().Node.Texts());
    }

    /// <summary>
    /// Must run before a test reads offers[0], because the message sent here fills the list. The
    /// currency is an item index, so guild coins fit as well as money.
    /// </summary>
    static void OfferPiece(int stock, int price, int currency = (int)Money.SoulStones)
    {
        GameStart.StartGame();
        Open<RandomShopDialog>();
        RoleInventoryManager.GetInstance().roleInventoryData.Value = new RoleInventoryData { SpriteStones = 5 };
        var piece = DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.index.Value > 0);
        Receive(Messages.RandomShopProducts, new RoleRandomShop
        {
            ShopIndex = 33,
            RoleRandomShopProducts =
            {
                new RoleRandomShopProduct
                {
                    ItemIndex = piece.index.Value, ItemLeftNum = stock, CostItemIndex = currency, CostItemUnitPrice = price
                },
            },
        });
    }
}
