/*
 * Draws a shop's offers together with the role's holdings of the currencies they cost. Show stores
 * the shop, and Refresh rebuilds both lists from it. Build binds Refresh to the inventory, so a
 * purchase or a new item updates the lists without another call of Show.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>Lists the offers of a shop that suit the role, and above them how much the role has of each currency in the prices.</summary>
sealed class ShopView : Component
{
    /// <summary>
    /// Starts as an empty template, so that Refresh has something to read before the first Show.
    /// </summary>
    ShopTemplate shopTemplate = new();
    Label txGreeting = null!;
    RowList<UnitPrice, CurrencyView> currencies = null!;
    RowList<ShopOffer, UiShopItem> offerRows = null!;

    public void Show(ShopTemplate shopTemplate)
    {
        this.shopTemplate = shopTemplate;
        Refresh();
    }

    void Refresh()
    {
        txGreeting.Text = shopTemplate.GetGlobalDesc();
        // Hides the label when the shop has no greeting, so that it leaves no blank line.
        txGreeting.Node.Active = txGreeting.Text != "";
        // The callback tells the template whether the role carries a given item, by comparing
        // indexes within the list of that item's type. FindAll then drops the skill books of other
        // jobs.
        var suitableOffers = shopTemplate.GetShopItemDetails(static item =>
            RoleInventoryManager.GetInstance().GetList(item.itemType).Any(carried => carried.ItemIndex == item.index.Value)).FindAll(IsForRole);
        // Uses the filtered offers, so a currency that only unsuitable offers cost isn't listed.
        currencies.Show(suitableOffers.Select(static entry => UnitPrice.Of(entry.Cost)).DistinctBy(static price => price.Icon));
        offerRows.Show(suitableOffers.Select(entry => new ShopOffer(shopTemplate.index.Value, entry)));
    }

    /// <summary>Returns false for the skill books of other jobs.</summary>
    static bool IsForRole(ShopItemDetail detail) =>
        detail.itemTemplate.suppliesDetail.skillUnlockDetails is not [var book, ..]
        || ScriptObjectManager.GetInstance().GetJobTemplate(RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value
            ?? -1)?.skillTemplates.Exists(jobSkill => jobSkill.value == book.skillTemplate) == true;

    protected override Node Build()
    {
        var view = Column(
            Column(txGreeting = Muted("", Theme.SmallText).Centered(), currencies = Rows<UnitPrice, CurrencyView>(Row())).Spacing(12),
            Scroll(offerRows = Rows<ShopOffer, UiShopItem>(112, "现在没有你能买的东西。"))).GrowY();
        // The bindings come after the view is built, because Refresh writes to the labels and rows
        // created above.
        var inventory = RoleInventoryManager.GetInstance();
        inventory.roleInventoryData.Bind(offerRows, _ => Refresh());
        // Each item type has its own list, and the carried-item check in Refresh can read any of
        // them.
        foreach (var type in Enum.GetValues<ItemType>())
            inventory.GetList(type).Bind(offerRows, _ => Refresh());
        return view;
    }
}

/// <summary>Shows how much the role has of one currency, or of an item that serves as one.</summary>
sealed class CurrencyView : ListRow<UnitPrice>
{
    Image icon = null!;
    Label txOwned = null!;

    protected override void Show(UnitPrice money)
    {
        icon.Sprite = Icons.Get(money.Icon);
        icon.Color = txOwned.Color = money.Color;
        txOwned.Text = $"{money.Owned:N0}";
    }

    protected override Node Build() => Row(icon = Icon("", 36), txOwned = Text().Bold().OneLine().Right().GrowX()).Spacing(12).Padding(new Insets(18, 0))
        .Height(56).Background(Theme.Pill).GrowX();
}
