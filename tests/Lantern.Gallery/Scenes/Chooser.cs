using Lantern.Gallery.Scenes.Account;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Gallery.Scenes;

/// <summary>The dialog for choosing from a list, with more rows than fit, each with the number of items on sale and some with a discount.</summary>
public sealed class Chooser : GameScene
{
    protected override void Open()
    {
        var items = Shipped.Data.equipmentTemplates.Take(24).ToList<ItemTemplate>();
        var stock = new ProductNumbers { Version = TimeUtils.GetInstance().TrickTime() };
        foreach (var item in items)
            stock.ProductNumberValues.Add(new ProductNumberValue
            {
                ItemIndex = item.index.Value, Number = item.index.Value * 7 % 30, MinPriceIndex = -(item.index.Value % 3)
            });
        TextChooseDialog.GetInstance().AddItems(items).RefreshItems(stock).Show();
    }
}
