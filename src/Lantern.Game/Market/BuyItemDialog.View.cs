/*
 * Builds the purchase window and fills it from the current offer. Refresh shows what depends on
 * the offer alone, while ShowPrice follows the chosen number and the player's money, and ShowLimit
 * follows the server's answer and its countdown. They read the state that the dialog's other
 * methods set, so offer and buyNumber must be up to date before they run.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Market;

public sealed partial class BuyItemDialog
{
    const int SoulHunterBoxIndex = 1881;

    /// <summary>Shown until the server has sent how many can still be bought.</summary>
    const string Unknown = "--";

    ItemHead head = null!;
    ItemDetails details = null!;
    WeaponScale weaponScale = null!;
    Label txLimitInfo = null!;
    Label guildLevelRequire = null!;
    CountField count = null!;
    Image priceImage = null!;
    Image moneyLeftIcon = null!;
    Label txPrice = null!;
    Label txMoneyLeft = null!;
    Button btBuy = null!;

    protected override void Refresh()
    {
        var (detail, item) = (shopItemDetail, shopItemDetail.itemTemplate);
        // The tag of an item that can't be traded at all takes precedence over the note that
        // buying binds it.
        var binding = item.cantTrade ? ItemUtil.BindingTag(item, false) : detail.isBinding ? $"<color=#ccc>[{Word("购买后绑定")}]</color>" : "";
        // What the random shop has left is sold singly.
        head.Show(item, detail.num.Value, binding, isCounted: offer.Stock is null);
        details.Show(item, DropNote(item));
        weaponScale.Show(item);
        // Equipment is bought one piece at a time, so there is no number to choose.
        count.Node.Active = !IsPiece;
        txLimitInfo.Node.Active = detail.IsLimited || offer.Stock is not null;
        // Keeps the placeholder until RefreshLimitInfo replaces it through CountDown; before that,
        // purchasesLeft isn't the server's number.
        if (txLimitInfo.Text != Unknown)
            ShowLimit();
        guildLevelRequire.Node.Active = IsGuildTooLow;
        guildLevelRequire.Text = Word($"要求 Lv.{detail.GuildLevelRequire} 公会");
    }

    /// <summary>
    /// Returns a note on the drop chance of the soul hunter box (猎魂宝箱), which rises with the hunter value, the role's total strength. Empty for other items.
    /// </summary>
    static string DropNote(ItemTemplate item)
    {
        if (item.index.Value != SoulHunterBoxIndex)
            return "";
        var bonus = ItemUtil.GetInstance().GetHunterValueAddition(RoleManager.GetInstance().GetCurrentRoleAttackPower());
        // A bonus of 0 gives 12.5%, 0.5 gives 18.75%, and 1 or more stays at 25%.
        var chance = Math.Clamp(0.125f + 0.125f * bonus, 0, 0.25f);
        return $"- {Word("获得")}{Space}<color=#479929>[{Word("独立掉落")} {chance:P2}{Space}({Word("受狩猎值影响")})]</color>";
    }

    void ShowLimit()
    {
        // The reset time is left out once the countdown has reached 0, or if there is none.
        var reset = secondsUntilReset > 0 ? $"{Space}({Word("重置")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(secondsUntilReset)})" : "";
        txLimitInfo.Text = $"[{Word("剩余")}{Colon}{purchasesLeft}{reset}]";
    }

    void ShowPrice()
    {
        var price = UnitPrice.Of(shopItemDetail.Cost);
        // Can be negative: owning 500 with a total of 600 leaves -100, which is shown in red
        // below.
        var moneyLeft = price.Owned - price.Total(buyNumber);
        priceImage.Sprite = moneyLeftIcon.Sprite = Icons.Get(price.Icon);
        priceImage.Color = moneyLeftIcon.Color = txPrice.Color = price.Color;
        txPrice.Text = $"{price.Total(buyNumber):N0}";
        txMoneyLeft.Text = $"{moneyLeft:N0}";
        txMoneyLeft.Color = moneyLeft < 0 ? Theme.Cinnabar : Theme.MutedPaper;
        // Offers of the random shop may be free.
        btBuy.Interactable = (price.PerItem > 0 || offer.Stock is not null) && buyNumber > 0 && price.CanPay(buyNumber) && !IsGuildTooLow;
    }

    /// <summary>
    /// The guide event is a lambda because the button outlives a single offer, and only some offers
    /// are recommended.
    /// </summary>
    protected override Node Build() => Window("购买",
        head = Node.Create<ItemHead>(),
        details = Node.Create<ItemDetails>(),
        weaponScale = Node.Create<WeaponScale>(),
        count = CountField(ChooseNumber, hasMaxButton: false),
        Card(
            txLimitInfo = Muted(),
            guildLevelRequire = Text("", Theme.BodyText, Theme.Cinnabar),
            Labeled("价格", priceImage = Icon("", 36), txPrice = Text("", 34).Bold()),
            Labeled("购买后剩余", moneyLeftIcon = Icon("", 30), txMoneyLeft = Muted())),
        btBuy = PrimaryButton("购买", Buy).Guides(() => offer.IsRecommended ? GuideEvent.BuyPiece : 0, 3));
}
