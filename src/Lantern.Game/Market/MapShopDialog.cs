using Lantern.Game.Equipment;

namespace Lantern.Game.Market;

/// <summary>Window of a single shop, such as that of an NPC, an arena or the guild.</summary>
public sealed class MapShopDialog : BaseDialog<MapShopDialog>
{
    ItemSlot titleIcon = null!;
    Label txTitle = null!;
    ShopView shopView = null!;
    Button btCraft = null!;

    public void Show(ShopTemplate shopTemplate) => Show(() =>
    {
        titleIcon.Show(Icons.Get(shopTemplate.sprite), Theme.Gold);
        txTitle.Text = shopTemplate.GetName();
        shopView.Show(shopTemplate);
        btCraft.Node.Active = shopTemplate.hasAnvil;
    });

    void Craft()
    {
        Hide();
        Open<CraftPanel>();
        // Other dialogs can still be open from before the hero came to the smith.
        PanelManager.GetInstance().CloseViewsInFrontOf(View<CraftPanel>());
    }

    protected override Node Build() =>
        Window("", shopView = Node.Create<ShopView>(), btCraft = Button("打造", Craft)).With(out txTitle, out _).WithIcon(out titleIcon);
}
