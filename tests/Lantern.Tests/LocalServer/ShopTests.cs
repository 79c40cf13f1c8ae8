/*
 * Buys items from shops through server requests and checks the status, the refusal text and what
 * the player owns afterwards. Play gives the hero a known amount of money, and Named, PriceOf and
 * RequestFor look up items, prices and indexes in the shipped game data, so expected balances
 * follow that data. The daily limit is tested by moving the manual clock.
 */
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the shops: prices, refusals and purchase limits.</summary>
public sealed class ShopTests : ServerTest
{
    /// <summary>
    /// Purchases that should succeed must cost no more than this, and the expected balance is
    /// calculated from it.
    /// </summary>
    const int Stones = 15_000;

    /// <summary>
    /// Status 200 means bought. A count of zero or less, a second bow or a missing requirement
    /// gives 400, and the sword gives 404. The optional last value is the text that the player must
    /// be shown.
    /// </summary>
    [Theory]
    [InlineData("杂货铺", "归乡符", 3, 200)]
    [InlineData("杂货铺", "竹弓", 1, 200)]
    [InlineData("杂货铺", "归乡符", 0, 400)]
    [InlineData("杂货铺", "归乡符", -5, 400)]
    [InlineData("杂货铺", "竹弓", 2, 400)]
    [InlineData("杂货铺", "赤霄剑", 1, 404)]
    [InlineData("守护者武馆", "玄龟震秘籍", 1, 400, "魂石不足")]
    [InlineData("公会商店", "附魔石", 1, 400, "材料不足")]
    [InlineData("公会商店", "历练香", 1, 400, "公会等级不足")]
    public async Task A_purchase_is_paid_and_delivered_or_changes_nothing(string shop, string name, int times, int status, string? refusal = null)
    {
        using var player = await Play();
        var item = Named(name);
        var owned = 0;
        // A new hero may own some of the item already, so the delivery is checked as a difference.
        player.RunOnServer(session => owned = session.Count(item));
        var before = await player.Fetch(Messages.WholeRole);
        Assert.Equal(status, (await player.Request(Messages.ShopPurchase, RequestFor(shop, item, times))).Status);
        if (refusal is not null)
            Assert.Equal(refusal, player.ReceiveNextText());
        // Messages are compared by value, so a refused purchase that changed anything in the role
        // fails here.
        if (status != 200)
            Assert.Equal(before, await player.Fetch(Messages.WholeRole));
        else
            player.RunOnServer(session =>
                Assert.Equal((owned + times, Stones - times * PriceOf(shop, item)), (session.Count(item), session.Role.RoleInventoryData.SpriteStones)));
    }

    /// <summary>The player buys the item at noon. The limit is reset at midnight.</summary>
    [Fact]
    public async Task Daily_purchase_limits_are_reset_at_midnight()
    {
        using var player = await Play();
        var item = Named("续战符");
        // Before the first purchase one is left and no countdown runs. Afterwards none is left and
        // 12 * 3600 = 43200 seconds remain from noon to midnight.
        Assert.Equal((1, 0), RequestLimit());
        Assert.Equal(200, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", item, 1))).Status);
        Assert.Equal((0, 12 * 3600), RequestLimit());
        Assert.Equal(400, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", item, 1))).Status);
        Time.Advance(TimeSpan.FromHours(12));
        Assert.Equal(200, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", item, 1))).Status);

        // The clock was years ahead and is corrected now.
        Time.Now -= TimeSpan.FromDays(9999);
        player.RunOnServer(static session => session.Give(Money.SoulStones, Stones));
        // The last purchase now lies in the future. If the server waited for that day to pass, it
        // would refuse for years.
        Assert.Equal(200, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", item, 1))).Status);

        (int Left, int Seconds) RequestLimit()
        {
            // Without a count, the request holds only the shop, the item and its type. The answer
            // has the remaining purchases at position 3 and the seconds at 4.
            player.SendTcp(Messages.BuyLimit, RequestFor("杂货铺", item));
            var answer = player.ReceiveNext(Messages.BuyLimit).Values;
            return (answer[3], answer[4]);
        }
    }

    [Fact]
    public async Task An_item_that_is_only_useful_once_is_sold_only_once()
    {
        using var player = await Play();
        var bag = Named("粗布囊");
        Assert.Equal(200, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", bag, 1))).Status);
        Assert.Equal(400, (await player.Request(Messages.ShopPurchase, RequestFor("杂货铺", bag, 1))).Status);
        Assert.Equal("已拥有", player.ReceiveNextText());
    }

    /// <summary>
    /// Items are searched before equipment, so an item wins if both share the name. An unknown name
    /// throws.
    /// </summary>
    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.Concat(DataTemplate.Shipped.equipmentTemplates)
        .First(item => item.name == name);

    /// <summary>
    /// Price of a single piece. Throws if the shop doesn't offer the item, so call it only for
    /// purchases that should succeed.
    /// </summary>
    static int PriceOf(string shop, ItemTemplate item) =>
        DataTemplate.Shipped.shopTemplates.First(entry => entry.name == shop).shopItemDetails.First(offer => offer.itemTemplate == item).price.Value;

    /// <summary>
    /// The server reads the values by position: shop, item, item type, count. An omitted count adds
    /// no element.
    /// </summary>
    static Int32Array2Data RequestFor(string shop, ItemTemplate item, params int[] times) =>
        new() { Values = { DataTemplate.Shipped.shopTemplates.First(entry => entry.name == shop).index.Value, item.index.Value, (int)item.itemType, times } };

    /// <summary>
    /// Hides the method of the base class for calls without arguments. Without "base." it would
    /// call itself forever.
    /// </summary>
    async Task<Player> Play()
    {
        var player = await base.Play();
        player.RunOnServer(static session => session.Role.RoleInventoryData.SpriteStones = Stones);
        return player;
    }
}
