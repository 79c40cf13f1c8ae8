/*
 * Builds one page from the shipped store items: passes in a grid of two columns, gem packs in a
 * grid of three. The tiles take their price text and their purchase call from the static methods
 * of the dialog. The days left of a pass arrive separately: OnShow requests them, VipManager
 * stores the answers, and each pass tile watches its own service.
 */
using Lantern.Game.Items;
using Lantern.Game.Platform;

namespace Lantern.Game.Market;

/// <summary>
/// Sells gems for real money, and also passes, each of which is valid for some days. With the local server nothing is charged, and a note says so.
/// </summary>
public sealed class GemStoreDialog : BaseDialog<GemStoreDialog>
{
    /// <summary>
    /// The services whose days left are requested at each opening. The tiles themselves come from
    /// the store items, not from this list.
    /// </summary>
    static readonly int[] passes = [VipTypes.VIPPass3, VipTypes.VIPPass4, VipTypes.VIPPass5, VipTypes.VIPPass6];

    Label txNote = null!;

    public IReadOnlyList<GemStoreItem> GetGemStoreItems() => [.. DataTemplate.Shipped.gemStoreItems];

    /// <summary>
    /// Rounds to two decimals and drops trailing zeros: 4.989 gives "USD 4.99$" and 5 gives "USD
    /// 5$". The invariant culture keeps the point as decimal separator in every language.
    /// </summary>
    internal static string PriceOf(GemStoreItem item) => FormattableString.Invariant($"USD {Math.Round((decimal)item.price.Value, 2):0.##}$"); // Not translated.

    internal static void Buy(GemStoreItem item)
    {
        // The QooApp store is used only if its flag is set and the device doesn't run iOS.
        // Otherwise PayUtilsV5 handles the purchase.
        if (GameManager.GetInstance().qooApp && App.Current.Device.Platform != Engine.Device.Platform.Ios)
            QooAppUtils.GetInstance().OnPurchase(item.productId);
        else
            PayUtilsV5.GetInstance().OnPurchase(item.productId);
    }

    protected override void OnShow()
    {
        foreach (var pass in passes)
            VipManager.GetInstance().RequestVipLeftTimes(pass);
    }

    protected override void Refresh()
    {
        var pay = PayUtilsV5.GetInstance();
        // The note appears without a store and with the local one, and stays hidden when a real
        // store is connected to the game.
        txNote.Node.Active = !pay.HasStore || pay.Service is LocalStore;
        txNote.Text = Word(pay.HasStore ? "这里是你自己的服务器:什么都不收钱,每天可以拿一样。" : "此设备没有商店");
    }

    protected override Node Build()
    {
        var items = GetGemStoreItems();
        var (passTiles, gemPacks) = (Rows<GemStoreItem, GemStoreDiyItemView>(Grid(2, 364)), Rows<GemStoreItem, GemStoreItemView>(Grid(3, 210)));
        // The two filters are independent: an item with both a service and gems would get a tile
        // in each grid, and one with neither gets none.
        passTiles.Show(items.Where(static item => item.vipType.Value > 0));
        gemPacks.Show(items.Where(static item => item.gems.Value > 0));
        return Page("充值", txNote = Muted().Centered(), Scroll(Column(passTiles, gemPacks).Spacing(Theme.Margin)));
    }
}

/// <summary>Tile of a pass, with its contents, its price and the days left. A tap on the title lists the contents in a dialog.</summary>
sealed class GemStoreDiyItemView : ListRow<GemStoreItem>
{
    Label txTitle = null!;
    Label txLeftDays = null!;
    Label txPrice = null!;
    RowList<ObtainItemValue, UiObtainItem> contents = null!;
    /// <summary>
    /// Null until the first Show, which binds ShowDays to it. Later calls find it set and add no
    /// second binding.
    /// </summary>
    Watched<int>? daysLeft;

    protected override void Show(GemStoreItem item)
    {
        txTitle.Text = Word(item.title);
        txPrice.Text = GemStoreDialog.PriceOf(item);
        contents.Show(item.obtainItemValues);
        if (daysLeft is null)
            (daysLeft = VipManager.GetInstance().Watch(item.vipType.Value)).Bind(this, ShowDays);
    }

    void ShowDays(int days)
    {
        // The value is 0 until the server has answered, so the line stays hidden for a pass that
        // is unknown or has run out.
        txLeftDays.Node.Active = days > 0;
        txLeftDays.Text = $"{Word("剩余天数")}{Colon}{days}";
    }

    /// <summary>
    /// The callbacks read Item when tapped, not when the tile is built, so they use the item shown
    /// at that time.
    /// </summary>
    protected override Node Build() => Column(
        Pressable(Row(Icon("lamp", 48), txTitle = Text("", 32, Theme.Gold).Bold().OneLine().GrowX()),
            () => View<BoxInfoDialog>().Show(Item.obtainItemValues)),
        txLeftDays = Text("", Theme.SmallText, Theme.Jade).OneLine(),
        contents = Rows<ObtainItemValue, UiObtainItem>(Column().Spacing(4)),
        Spacer(),
        PrimaryButton(txPrice = Text(""), () => GemStoreDialog.Buy(Item)).PausesAfterTap()).Spacing(Theme.SmallGap).Padding(Theme.Gap).Background(Theme.Card);
}

/// <summary>
/// Row for one item that a pass contains. A tap shows the details of the item.
/// </summary>
sealed class UiObtainItem : ListRow<ObtainItemValue>
{
    Image itemIcon = null!;
    Label txNumber = null!;

    protected override void Show(ObtainItemValue value)
    {
        itemIcon.Sprite = Icons.Get(value.itemTemplate.sprite);
        // A sprite colour with zero alpha counts as not set, and the colour of the item's rarity
        // replaces it.
        itemIcon.Color = value.itemTemplate.spriteColor is { A: > 0 } color ? color : ItemUtil.GetInstance().GetRarityColor(value.itemTemplate);
        txNumber.Text = $"{value.itemTemplate.GetName()} x{value.number:N0}{(value.daily ? $"{Space}({Word("每日")})" : "")}";
    }

    protected override Node Build() => Pressable(Row(itemIcon = Icon("", 36), txNumber = Text("", 26).OneLine(14).GrowX()).Spacing(Theme.SmallGap),
        () => ItemUtil.GetInstance().ShowItemTemplate(Item.itemTemplate)).Node;
}

/// <summary>
/// Tile of a gem pack. The whole tile is the purchase button, and it pauses after a tap.
/// </summary>
sealed class GemStoreItemView : ListRow<GemStoreItem>
{
    Label txGems = null!;
    Label txPrice = null!;

    protected override void Show(GemStoreItem item)
    {
        txGems.Text = $"x{item.gems.Value:N0}";
        txPrice.Text = GemStoreDialog.PriceOf(item);
    }

    protected override Node Build() => Button(
        Column(Icon(TextIcons.Gem, 72, Theme.Gem), txGems = Text("", 32, Theme.Gem).Bold().Centered(), txPrice = Text("", 26).Bold().Centered()).Spacing(4)
            .Aligned(Align.Center, Align.Center),
        () => GemStoreDialog.Buy(Item)).PausesAfterTap().Height(210);
}
