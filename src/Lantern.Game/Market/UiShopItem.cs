using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>An item that a shop sells.</summary>
public sealed record ShopOffer(int ShopIndex, ShopItemDetail Detail)
{
    /// <summary>Only for offers of the random shop: how many are left, and the callback that buys the given number of them. Null for other offers.</summary>
    public (int Left, Action<int> Buy)? Stock { get; init; }

    /// <summary>Whether the newbie guide recommends the offer: boots that make the hero stronger at once and that the player can pay.</summary>
    public bool IsRecommended => Detail.itemTemplate is EquipmentTemplate { equipmentType: EquipmentType.Boots } piece && PieceComparison.IsUpgrade(piece)
        && UnitPrice.Of(Detail.Cost).CanPay(1);
}

/// <summary>Row of one offer, with its price in red if the player can't pay it. A tap opens the dialog for buying it.</summary>
public sealed class UiShopItem : ListRow<ShopOffer>
{
    ItemSlot slot = null!;
    ItemSlot skillIcon = null!;
    Label txName = null!;
    Label txDetails = null!;
    Image priceImage = null!;
    Label txPrice = null!;

    protected override void Show(ShopOffer offer)
    {
        var (item, price) = (offer.Detail.itemTemplate, UnitPrice.Of(offer.Detail.Cost));
        slot.ShowIcon(item);
        txName.Color = slot.Color;
        ShowCountOrSkill(offer);
        txName.Text = item is EquipmentTemplate piece ? $"{item.GetName()} {PieceComparison.Arrow(piece, new())}" : item.GetName();
        txDetails.Text = offer.Stock is { } stock ? $"{Word("剩余")}{Colon}{stock.Left}" : Kind(offer.Detail);
        priceImage.Sprite = Icons.Get(price.Icon);
        priceImage.Color = price.Color;
        txPrice.Text = $"{price.PerItem:N0}";
        txPrice.Color = price.CanPay(1) ? price.Color : Theme.Cinnabar;
    }

    /// <summary>Shows how many items one purchase brings; for a book, the skill that it teaches, with its level in red if the hero has learned it.</summary>
    void ShowCountOrSkill(ShopOffer offer)
    {
        var item = offer.Detail.itemTemplate;
        var book = offer.Stock is null ? item.suppliesDetail.skillUnlockDetails.FirstOrDefault() : null;
        skillIcon.Node.Active = book is not null;
        if (book is null)
        {
            var isCounted = offer.Stock is null && item is not EquipmentTemplate && (item.maxStack.Value > 1 || !GemShopDialog.Has(offer.ShopIndex));
            slot.Count.Text = isCounted ? $"x{offer.Detail.num}" : "";
            return;
        }
        skillIcon.Show(Icons.Get(book.skillTemplate.sprite), ItemUtil.GetInstance().GetRarityColor(book.skillTemplate.rarity));
        slot.Count.Text = IsLearned(book) ? $"<color=#f33>L{book.skillLevel}</color>" : $"L{book.skillLevel}";
    }

    static bool IsLearned(SkillUnlockDetail book) => !RoleSkillManager.GetInstance().IsNotLearn(book.skillTemplate.index.Value, book.skillLevel);

    static string Kind(ShopItemDetail detail)
    {
        var kind = detail.isNew ? $"<color=#E7C27D>{Word("新")}</color> · {ItemHead.KindOf(detail.itemTemplate)}" : ItemHead.KindOf(detail.itemTemplate);
        if (detail.itemTemplate is EquipmentTemplate piece && PieceComparison.IsUnsuitable(piece))
            return $"{kind} · {Word("职业不符")}";
        return detail.itemTemplate.suppliesDetail.skillUnlockDetails is [var book, ..] && IsLearned(book) ? $"{kind} · {Word("已学习")}" : kind;
    }

    protected override Node Build()
    {
        slot = ItemSlot(96);
        (skillIcon = ItemSlot(48)).Pin(0, 1, 4, -4).Node.SetParent(slot);
        return Button(Row(
            slot,
            Column(txName = Text("", 30).Bold().OneLine(), txDetails = Muted("", Theme.SmallText).OneLine()).Spacing(4).GrowX(),
            Row(priceImage = Icon("", 32), txPrice = Text("", 30).Bold().OneLine()).Spacing(8)).Padding(new Insets(12, 8, Theme.Margin, 8)),
            () => View<BuyItemDialog>().Show(Item)).Guides(() => Item.IsRecommended ? GuideEvent.BuyPiece : 0, 2);
    }
}
