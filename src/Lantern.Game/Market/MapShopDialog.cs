namespace Lantern.Game.Market;

/// <summary>A shop whose keeper the hero has met.</summary>
public sealed class MapShopDialog : BaseDialog<MapShopDialog>
{
    WindowFrame window = null!;
    ShopCounter counter = null!;

    public void Show(ShopTemplate shopTemplate)
    {
        window.Title.Text = shopTemplate.GetName();
        counter.Show(shopTemplate);
        Show();
    }

    protected override Node Build() => window = Window("", counter = Node.Create<ShopCounter>());
}
