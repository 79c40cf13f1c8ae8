using Proto;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>For a list of items, the dialog requests how many of each are on sale, and shows the numbers when the answer arrives.</summary>
public sealed partial class TextChooseDialog
{
    ItemTemplate[] listedItems = [];
    List<Choice> choicesAtRequest = [];
    ProductNumbers? numbersRequest;

    public TextChooseDialog AddItems(IEnumerable<ItemTemplate> itemTemplates)
    {
        listedItems = [.. itemTemplates];
        Fill(listedItems.Select(static item => ChoiceOf(item)));
        choicesAtRequest = choices;
        numbersRequest = new ProductNumbers { Version = TimeUtils.GetInstance().TrickTime() };
        foreach (var template in listedItems)
            numbersRequest.ProductNumberValues.Add(new ProductNumberValue { ItemIndex = template.index.Value, ItemType = (int)template.itemType });
        Request(Messages.ProductNumbers, numbersRequest);
        return this;
    }

    /// <summary>
    /// Shows the numbers from an answer of the server, which can have the items in another order or lack some. Does nothing if the dialog has
    /// been filled again since the request.
    /// </summary>
    public TextChooseDialog RefreshItems(ProductNumbers productNumbers)
    {
        if (choicesAtRequest != choices || numbersRequest?.Version != productNumbers.Version)
            return this;
        for (var index = 0; index < listedItems.Length; index++)
            if (FindStock(productNumbers, listedItems[index]) is { } stock)
                choices[index] = ChoiceOf(listedItems[index], $"({stock.Number})",
                    stock.MinPriceIndex < 0 ? $"{stock.MinPriceIndex * TradeRules.StepPercent}%" : "");
        rows.Show(choices);
        return this;
    }

    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.ProductNumbers, answer => RefreshItems(answer));

    static ProductNumberValue? FindStock(ProductNumbers productNumbers, ItemTemplate template)
    {
        foreach (var stock in productNumbers.ProductNumberValues)
            if (stock.ItemIndex == template.index.Value && stock.ItemType == (int)template.itemType)
                return stock;
        return null;
    }
}
