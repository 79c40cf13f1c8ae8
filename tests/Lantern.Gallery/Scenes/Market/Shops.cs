/*
 * Opens shops with the goods from the shipped data, so no server messages are sent here.
 * VillageShop shows the shop that the Shop property names; derived scenes override the name, call
 * Choose after the base method to lay the purchase dialog on top, or do both. GemShop has its own
 * dialog.
 */
using Lantern.Gallery.Scenes.Equipment;
using Lantern.Game.Market;

namespace Lantern.Gallery.Scenes.Market;

/// <summary>The general store of the first village.</summary>
public class VillageShop : GearScene
{
    protected virtual string Shop => "杂货铺";

    protected override void OpenDialog() => MapShopDialog.GetInstance().Show(Shipped.Data.shopTemplates.Named(Shop));

    /// <summary>
    /// Compares untranslated template names and throws if the shop doesn't sell the item.
    /// </summary>
    protected void Choose(string name)
    {
        var shop = Shipped.Data.shopTemplates.Named(Shop);
        BuyItemDialog.GetInstance().Show(shop.index.Value, shop.shopItemDetails.First(offer => offer.itemTemplate.name == name));
    }
}

/// <summary>The shop of the smith, who also crafts equipment.</summary>
public sealed class VillageSmith : VillageShop
{
    protected override string Shop => "铁匠铺";
}

public sealed class MasterShop : VillageShop
{
    protected override string Shop => "战士演武场";
}

public sealed class ShopPurchase : VillageShop
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        Choose("回春丹");
    }
}

public sealed class ShopPiece : VillageShop
{
    protected override string Shop => "铁匠铺";

    protected override void OpenDialog()
    {
        base.OpenDialog();
        Choose("黑铁弓");
    }
}

public sealed class GemShop : GearScene
{
    protected override void OpenDialog() => Open<GemShopDialog>();
}

public sealed class ShopLesson : VillageShop
{
    protected override string Shop => "战士演武场";

    protected override void OpenDialog()
    {
        base.OpenDialog();
        // Needs at least four offers; the fourth is found again by its name.
        Choose(Shipped.Data.shopTemplates.Named(Shop).shopItemDetails[3].itemTemplate.name);
    }
}
