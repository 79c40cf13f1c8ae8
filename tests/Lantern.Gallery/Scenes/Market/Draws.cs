/*
 * Drives the prize-draw dialogs with made-up server messages so that their states can be pictured.
 * Draws.Open sends the gems, opens the draw dialog, sends its state and then calls Play, which the
 * derived scenes override to send prizes or show one more dialog. Prizes builds the reward lists
 * that several of them send. GemStore stands apart: it derives from GameScene directly and sets a
 * payment service before it opens its store.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Market;
using Proto;

namespace Lantern.Gallery.Scenes.Market;

/// <summary>The prize draws: an S prize is guaranteed within seventeen draws, and three prizes are in the storage.</summary>
public class Draws : GameScene
{
    protected static readonly Random random = new(7);

    protected override void Open()
    {
        Receive(Messages.Inventory, new RoleInventoryData { Gem = 7_260 });
        Open<GachaDialog>();
        Receive(Messages.Gacha, new Int32Array2Data { Values = { GachaManager.ActiveGacha, 63, 3 } });
        Play();
    }

    /// <summary>
    /// Runs at the end of Open, so overrides can rely on the open GachaDialog and the state it has
    /// received.
    /// </summary>
    protected virtual void Play() { }

    protected static GachaRewardList Prizes(int count)
    {
        var gacha = Shipped.Data.gachaTemplates[GachaManager.ActiveGacha]!;
        var prizes = new GachaRewardList { GachaIndex = GachaManager.ActiveGacha };
        for (var i = 0; i < count; i++)
        {
            // Index 5 is an S prize, 2 and 8 are A and the rest are B, so ten draws give one S,
            // two A and seven B. A single draw never reaches index 5 and gets its S through the
            // count.
            var tier = gacha.Prizes(i == 5 || count == 1 ? DrawTier.S : i % 6 == 2 ? DrawTier.A : DrawTier.B);
            // Wraps around when the tier is shorter than the index: with four prizes, index 5
            // takes the second. An empty tier would throw.
            var prize = tier[i % tier.Count];
            prizes.GachaRewardItemValues.Add(new GachaRewardItemValue
            {
                RewardId = i + 1, ItemIndex = prize.itemTemplate.index.Value, ItemType = (int)prize.itemTemplate.itemType, ItemNumber = prize.number.Value,
                IsBound = i == 3
            });
        }
        return prizes;
    }
}

public sealed class DrawsOpening : Draws
{
    public override float PictureSeconds => 1.6f;

    /// <summary>
    /// Sends the same ten prizes as DrawsOpened; the two scenes differ just in the moment of the
    /// picture.
    /// </summary>
    protected override void Play() => Receive(Messages.GachaTenDraws, Prizes(10));
}

public sealed class DrawsOpened : Draws
{
    public override float PictureSeconds => 5;

    protected override void Play() => Receive(Messages.GachaTenDraws, Prizes(10));
}

public sealed class SingleDraw : Draws
{
    public override float PictureSeconds => 3;

    protected override void Play() => Receive(Messages.GachaDraw, Prizes(1));
}

public sealed class DrawPrizes : Draws
{
    protected override void Play() => View<GachaRewardShowDialog>().Show(Shipped.Data.gachaTemplates[GachaManager.ActiveGacha]!);
}

public sealed class DrawStorage : Draws
{
    protected override void Play()
    {
        Open<GachaStorageDialog>();
        Receive(Messages.GachaStorage, Prizes(8));
    }
}

public sealed class DrawStorageItem : Draws
{
    protected override void Play() => View<GachaObtainItemDialog>()
        .Show(new GachaRewardItemValue
        {
            RewardId = 1, ItemIndex = Shipped.Data.itemTemplates.Named("乾坤袋").index.Value,
            ItemType = (int)Shipped.Data.itemTemplates.Named("乾坤袋").itemType, ItemNumber = 3
        });
}

public sealed class CrystalShop : Draws
{
    protected override void Play()
    {
        Open<GachaShopDialog>();
        Receive(Messages.GachaShop, new Int32Array2Data { Values = { GachaManager.ActiveGacha, 37 } });
    }
}

public sealed class CrystalShopItem : Draws
{
    protected override void Play()
    {
        Receive(Messages.GachaShop, new Int32Array2Data { Values = { GachaManager.ActiveGacha, 37 } });
        // Takes the second exchange item, so the active gacha must have at least two.
        View<GachaShopBuyDialog>().Show(Shipped.Data.gachaTemplates[GachaManager.ActiveGacha]!.gachaExchangeItems[1]);
    }
}

/// <summary>The store of the local server, with one pass that is running.</summary>
public sealed class GemStore : GameScene
{
    protected override void Open()
    {
        PayUtilsV5.GetInstance().Service = new Game.Platform.LocalStore();
        Open<GemStoreDialog>();
        Receive(Messages.Vip, new Int32Array2Data { Values = { Rules.Data.Shops.VipTypes.VIPPass3, 23 } });
    }
}
