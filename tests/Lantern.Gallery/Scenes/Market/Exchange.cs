/*
 * Stages the market and the auction house by answering their dialogs with made-up server messages.
 * ExchangeScene opens the market and sends it the page from Offers; scenes such as ExchangeOwn
 * call that first and then put another dialog with its own message on top, while the two
 * FastBuying scenes skip it. Sell and ItemNamed build the offers. Click presses controls by their
 * text after a delay, so scenes that use it unfold over time and need a picture late enough to
 * show the result. Auctions works alike, with lots instead of offers.
 */
using Lantern.Gallery.Scenes.Equipment;
using Lantern.Game.Market;
using Lantern.Rules.Market;
using Proto;

namespace Lantern.Gallery.Scenes.Market;

/// <summary>The market with a page of offers.</summary>
public class ExchangeScene : GearScene
{
    /// <summary>
    /// The same id that HeroScene gives its hero. Sell uses 1 as the seller by default, so an offer
    /// is the player's own just where this id is passed.
    /// </summary>
    protected const long OwnId = 1000021;

    /// <summary>
    /// Compares the exact type, so the scenes derived from this one return false. A type test with
    /// "is" would be true for them too.
    /// </summary>
    public override bool IsAlsoBroad => GetType() == typeof(ExchangeScene);

    /// <summary>
    /// Sell picks a name by the item's id modulo six: id 1 gets the second name, id 6 the first. An
    /// offer that others can't buy yet gets an empty name instead.
    /// </summary>
    protected static readonly string[] sellers = ["柳影", "老张", "白露", "墨言", "阿辰", "小满"];

    protected override void OpenDialog()
    {
        Receive(Messages.NewAuctions, new Int32Array2Data { Values = { 0, 2, 0, 0 } });
        Open<ExchangeDialog>();
        Receive(Messages.ExchangeSearch, new ExGoodsListData { ExGoodsValues = { Offers() } });
    }

    /// <summary>
    /// Covers the variants of a row: both currencies, price steps from -3 to 2, one offer not yet
    /// open to buyers (item 1), one of the player's own (item 6) and one that has ended (item 9).
    /// Sell derives the offer's id as 100 plus the item's id, so item ids must differ within a
    /// list.
    /// </summary>
    protected static IEnumerable<ExGoodsValue> Offers()
    {
        yield return Sell(Piece("赤霄剑", 1, 7, 7), 1, 1180, -2, buyableIn: 492);
        yield return Sell(Piece("流沙剑", 2, 3, 3), 0, 48_200, -2);
        yield return Sell(Piece("玄龟盾", 3, 6, 6), 0, 126_000, 1);
        yield return Sell(Piece("赤金皮帽", 4), 0, 9_400, -3);
        yield return Sell(Piece("千灯长袍", 5), 1, 320, 0);
        yield return Sell(Piece("赤金靴子", 6, 2, 2), 0, 7_850, -1, OwnId, endsIn: 20_460);
        yield return Sell(Piece("龙纹戒", 7, 5, 5), 1, 640, 2);
        yield return Sell(Piece("白银项链", 8), 0, 3_120, -1);
        yield return Sell(Piece("夜行披风", 9, 1, 1), 0, 18_700, 0, endsIn: -1);
    }

    /// <param name="currency">0 for soul stones, 1 for gems.</param>
    /// <param name="priceStep">Difference between the price and the item's worth, in steps of 5%.</param>
    /// <param name="buyableIn">Seconds until other players can buy the item.</param>
    /// <param name="endsIn">Seconds until the offer ends; negative if it has ended.</param>
    protected static ExGoodsValue Sell(ItemData item, int currency, long price, int priceStep, long seller = 1, long buyableIn = 0, long endsIn = 9000) => new()
    {
        Id = 100 + item.Id, ItemData = item, TradeType = currency, Price = price, PriceIndex = priceStep, RoleId = seller,
        RoleName = buyableIn > 0 ? "" : sellers[item.Id % sellers.Length], PublicOverTime = buyableIn, ExpireLeftTime = endsIn,
    };

    protected static ItemData ItemNamed(string name, long id, int number)
    {
        var item = Shipped.Data.itemTemplates.Named(name);
        return new ItemData { Id = id, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = number };
    }

    /// <summary>Clicks the button or tab with a text after some seconds, and then calls <paramref name="then"/>.</summary>
    protected static void Click(Func<string> text, float seconds, Action? then = null) => Later(seconds, () =>
    {
        // The search runs when the delay is over, not when the click is planned, so it sees
        // controls that earlier clicks have brought up. If no control has the text, nothing is
        // pressed and no error appears, but the callback still runs.
        var control = Find(View<ExchangeDialog>().Node)!;
        (control as Button)?.Click();
        (control as Toggle)?.Click();
        then?.Invoke();

        // Searches depth first, a node before its children, and stops at the first match. Where a
        // text occurs twice, the control that comes first in the tree is pressed. A matching label
        // without a control above it doesn't count, and the search goes on.
        Control? Find(Node node) => node.GetComponent<Label>()?.Text == text() ? node.GetComponentInParent<Control>()
            : node.Children.Select(Find).FirstOrDefault(static found => found is not null);
    });
}

/// <summary>The market after a tap on a kind of items.</summary>
public class ExchangeKind : ExchangeScene
{
    public override float PictureSeconds => 1.2f;

    protected override void OpenDialog()
    {
        base.OpenDialog();
        Click(static () => Word("主手"), 0.1f, () =>
        {
            // Built inside the callback, so the answer arrives after the click, as it would from a
            // server.
            var answer = new ProductNumbers { Version = TimeUtils.GetInstance().TrickTime() };
            // Spreads the numbers without randomness: the indexes 0, 1 and 2 get 0, 7 and 3
            // offers, with lowest price steps of -2, -1 and 0. Every eleventh item has no offers,
            // so empty entries show up too.
            foreach (var (index, item) in Shipped.Data.equipmentTemplates.Index())
                answer.ProductNumberValues.Add(new ProductNumberValue
                {
                    ItemIndex = item.index.Value, Number = index * 7 % 11, MinPriceIndex = index % 3 - 2
                });
            Receive(Messages.ProductNumbers, answer);
        });
    }
}

/// <summary>The market with tabs for all jobs.</summary>
public class ExchangeSkillBooks : ExchangeScene
{
    public override float PictureSeconds => 1.2f;

    /// <summary>
    /// Untranslated texts of the two controls to click; Word translates them at the time of the
    /// click.
    /// </summary>
    protected virtual (string Type, string Category) Choice => ("补给", "技能书");

    protected override void OpenDialog()
    {
        base.OpenDialog();
        // The type must be clicked before the category. The gap of 0.4 seconds gives the dialog
        // time to react to the first click, and the picture at 1.2 seconds leaves time after the
        // second.
        Click(() => Word(Choice.Type), 0.1f);
        Click(() => Word(Choice.Category), 0.5f);
    }
}

public sealed class ExchangeForgeMaterials : ExchangeSkillBooks
{
    protected override (string Type, string Category) Choice => ("材料", "强化材料");
}

/// <summary>The market after taps on a kind of items and on one of the items.</summary>
public sealed class ExchangeItem : ExchangeKind
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        // Must come after the click at 0.1 seconds in the base class, whose answer brings the
        // product numbers, and before the picture at 1.2 seconds. The offers are sent from the
        // callback, once the item has been clicked.
        Click(Shipped.Data.equipmentTemplates.Named("白银弓").GetName, 0.8f, static () => Receive(Messages.ExchangeSearch, new ExGoodsListData
        {
            ExGoodsValues =
            {
                Sell(Piece("白银弓", 1), 0, 2_120, -3), Sell(Piece("白银弓", 2, 3, 3), 0, 2_368, -1), Sell(Piece("白银弓", 3, 3, 3), 0, 2_490, 0, OwnId, endsIn: 12_011),
                Sell(Piece("白银弓", 4, 5, 5), 0, 2_680, 0), Sell(Piece("白银弓", 5, 6, 7), 0, 3_315, 0),
            },
        }));
    }
}

public sealed class ExchangePurchase : ExchangeScene
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        // This offer is made for the dialog alone and isn't on the page behind it.
        ExchangeBuyItemDialog.GetInstance().Show(Goods.Of(Sell(ItemNamed("赤金原石", 3, 40), 0, 285, -1)));
    }
}

public sealed class FastBuying : ExchangeScene
{
    protected override void OpenDialog()
    {
        // The base method isn't called, so the market stays closed behind this dialog. The prices
        // fit the 5% steps around a worth of 400: two steps down are 360, two up are 440.
        FastBuyItemDialog.GetInstance().Show(Shipped.Data.itemTemplates.Named("附魔石"));
        Receive(Messages.FastBuy, new ExGoodsListData { ExGoodsValues = { Sell(ItemNamed("附魔石", 1, 12), 0, 360, -2), Sell(ItemNamed("附魔石", 2, 99), 0, 400, 0),
            Sell(ItemNamed("附魔石", 3, 5), 0, 440, 2) } });
    }
}

public sealed class FastBuyingSoldOut : ExchangeScene
{
    protected override void OpenDialog()
    {
        FastBuyItemDialog.GetInstance().Show(Shipped.Data.itemTemplates.Named("铜钥匙"));
        // An empty list is the answer when nobody offers the item.
        Receive(Messages.FastBuy, new ExGoodsListData());
    }
}

public class ExchangeSelling : ExchangeScene
{
    protected virtual ItemData Sold => ItemNamed("重铸石", 5, 46);

    protected override void OpenDialog()
    {
        base.OpenDialog();
        // Sold builds a new item on each read, so it is read once and the dialog, the price and
        // the other offers share the same item.
        var sold = Sold;
        Receive(Messages.TradeSlots, new Int32Array2Data { Values = { 2, 5 } });
        NewExchangePutDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(sold));
        Receive(Messages.ProductPrice, new ExProductInfo
        {
            ItemIndex = sold.ItemIndex, ItemType = sold.ItemType, FinalPrice = 600, CurrentGemPrice = 9, LowestPriceIndex = -10, HighestPriceIndex = 20,
            TradeLimitDuringSecond = LockedSeconds,
        });
        // Competing offers around the final price of 600, one 5% step apart: 630 at step 1, 600 at
        // step 0 and 570 at step -1. Each needs its own clone, since a changed id would otherwise
        // change the item being sold as well.
        var otherOffers = Enumerable.Range(1, 3).Select(index =>
        {
            var item = sold.Clone();
            item.Id = index;
            return Sell(item, 0, 660 - 30 * index, 2 - index);
        });
        Receive(Messages.SameGoods, new ExGoodsListData { ExGoodsValues = { otherOffers } });
    }

    /// <summary>
    /// Seconds for which the item can't be traded yet; zero means no lock.
    /// </summary>
    protected virtual int LockedSeconds => 0;
}

/// <summary>A piece that can't be sold yet, because the player has only just bought one.</summary>
public sealed class ExchangeSellingPiece : ExchangeSelling
{
    protected override ItemData Sold => Piece("流沙剑", 5, 3, 3);
    protected override int LockedSeconds => 417;
}

public sealed class ExchangeOwn : ExchangeScene
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        Open<ExchangeOwnerDialog>();
        Receive(Messages.OwnGoods, new ExGoodsListData
        {
            ExGoodsValues = { Sell(Piece("赤金靴子", 6, 2, 2), 0, 7_850, 0, OwnId, endsIn: 20_460), Sell(ItemNamed("附魔石", 2, 99), 0, 380, -1, OwnId, endsIn: 60_000),
                Sell(Piece("赤霄剑", 1, 7, 7), 1, 410, 0, OwnId, buyableIn: 492) },
        });
    }
}

public sealed class ExchangeDisplay : ExchangeScene
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        Open<ExchangePublicDialog>();
        // Each offer has a waiting time, so Sell leaves the sellers' names empty, even for the
        // last one, which is the player's own.
        Receive(Messages.PublicGoods,
            new ExGoodsListData { ExGoodsValues = { Sell(Piece("赤霄剑", 1, 7, 7), 1, 410, 0, buyableIn: 92), Sell(Piece("龙纹戒", 7, 5, 5), 1, 640, -2, buyableIn: 240),
                Sell(Piece("千灯法杖", 2), 0, 48_000, 0, OwnId, buyableIn: 580) } });
    }
}

public sealed class ExchangeEnded : ExchangeScene
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        Open<ExchangeOldItemsDialog>();
        Receive(Messages.OldGoods, new ExGoodsListData
        {
            ExGoodsValues =
            {
                Sell(Piece("流沙剑", 1), 0, 46_800, 0, OwnId), Sell(Piece("龙纹戒", 2), 1, 640, 0, OwnId), Sell(ItemNamed("赤金原石", 3, 40), 0, 285, 0, OwnId),
                Sell(ItemNamed("桂花糕", 4, 12), 0, -1, 0, OwnId), Sell(Piece("白银项链", 5), 0, -1, 0, OwnId),
            },
        });
    }
}

public sealed class ExchangeVault : ExchangeScene
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        Open<ExchangeVaultDialog>();
        Receive(Messages.ExchangeVault, new ExVaultData
        {
            SsValue = 55_290,
            ExProductSaleRecordValues =
            {
                Record(Piece("流沙剑", 1, 3, 3), 1, 46_800, 0), Record(ItemNamed("赤金原石", 3, 40), 40, 285, 0), Record(Piece("龙纹戒", 2), 1, 640, 1),
                Record(ItemNamed("附魔石", 4, 1), 12, 6, 1),
            },
        });

        // The number sold is separate from the count inside the item: the last record sells 12,
        // though its item holds 1. Currencies are numbered as in Sell.
        static ExProductSaleRecordValue Record(ItemData item, int number, long price, int currency) =>
            new() { ItemData = item, SaleNumber = number, Price = price, TradeType = currency, TradeTimeTick = 1_798_700_000 };
    }
}

/// <summary>The auction house with a page of lots.</summary>
public class Auctions : GearScene
{
    protected override void OpenDialog()
    {
        Receive(Messages.NewAuctions, new Int32Array2Data { Values = { 0, 2, 0, 0 } });
        Open<AuctionPanel>();
        Receive(Messages.Auctions, new ExAuctionGoodsData
        {
            ExAuctionShelfDatas =
            {
                Lot("年兽面具", 1, 168, 3, 1000021), Lot("轩辕剑", 2, 680, 2), Lot("凤翅冠", 3, 2285, 1), Lot("玄铁甲", 4, 4360, 2),
                Lot("寒霜剑", 5, 7391, 1), Lot("潮音法杖", 6, 13200, 0), Lot("镇山锤", 8, 21310, 0),
            },
        });
    }

    /// <summary>Returns a lot whose price has risen by <paramref name="bids"/> steps.</summary>
    static ExAuctionShelfData Lot(string name, long id, long secondsLeft, int bids, long bidder = 0)
    {
        var piece = Shipped.Data.equipmentTemplates.Named(name);
        // Passed to NextBid as both of its first arguments, so the bids are counted up from the
        // start price. The template must therefore have an auction start price.
        var start = piece.auctionStartPrice.Value;
        return new()
        {
            Id = id, ItemIndex = piece.index.Value, ItemNum = 1, LeftTimeSecond = secondsLeft,
            StartPrice = start, BiddingPrice = TradeRules.NextBid(start, start, bids),
            OnePrice = piece.auctionONePrice.Value, BiddingRoleId = bidder,
        };
    }
}

public sealed class AuctionBidding : Auctions
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        // The second lot exists just because the base method has opened the panel and sent the
        // lots; before that, the index would be out of range.
        View<AuctionBiddingDialog>().Show(View<AuctionPanel>().lots[1]);
    }
}
