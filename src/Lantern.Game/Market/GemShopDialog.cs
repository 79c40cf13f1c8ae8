namespace Lantern.Game.Market;

/// <summary>The shops that sell items for gems, one on each tab. The dialog keeps the chosen tab when it closes.</summary>
public sealed class GemShopDialog : BaseDialog<GemShopDialog>
{
    /// <summary>Index of the shop template and name of each tab.</summary>
    static readonly (int Shop, string Name)[] shops = [(6, "道具"), (7, "补给"), (14, "强化材料"), (15, "宠物"), (16, "材料"), (18, "召唤")];

    Toggle[] tabs = null!;
    ShopView shopView = null!;

    public static bool Has(int shopIndex) => Array.Exists(shops, tab => tab.Shop == shopIndex);

    /// <summary>Returns the offer that sells an item for gems, or null if there is none.</summary>
    public static ShopOffer? Find(ItemTemplate item) => (
        from tab in shops
        from offer in ScriptObjectManager.GetInstance().GetShopTemplate(tab.Shop)?.shopItemDetails ?? []
        where offer.itemTemplate == item && !offer.hide
        select new ShopOffer(tab.Shop, offer)).FirstOrDefault();

    public void Show(int tabIndex)
    {
        Show();
        tabs[tabIndex].IsOn = true;
    }

    void ShowShop(int tabIndex)
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(shops[tabIndex].Shop) is { } shop)
            shopView.Show(shop);
        shopView.Node.ScrollUp();
    }

    protected override Node Build()
    {
        shopView = Node.Create<ShopView>();
        tabs = [.. shops.Select((shop, index) => Tab(shop.Name, isOn => { if (isOn) ShowShop(index); }).GrowX())];
        var view = Page("宝石商铺", Tabs(tabs).Spacing(Theme.SmallGap), shopView, Button("充值", Open<GemStoreDialog>));
        tabs[0].IsOn = true;
        return view;
    }
}
