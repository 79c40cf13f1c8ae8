/*
 * Lists the player's own boxes, lets them be claimed and explains how the amounts depend on rarity
 * and hunter value. Opening the dialog only sends requests: MapBoxManager puts the answer into its
 * own list, to which the rows are bound. Claims and finished countdowns send requests too, so a
 * row changes with that list and not with the tap.
 */
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>The player's own treasure boxes, which can be claimed here.</summary>
public sealed class MapTreasureDialog : BaseDialog<MapTreasureDialog>
{
    protected override void OnShow()
    {
        Request(Messages.FinishedMapBoxes);
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPBoxExpert);
    }

    static void Help() => Ask(static () =>
    {
        var hunterValue = RoleManager.GetInstance().GetCurrentLocalRoleState()?.attackPower.Value ?? 0;
        // The bonus is a fraction, while the entries of boxAmounts are percentages whose index is
        // the rarity. With a bonus of 0.25, an entry of 200 gets the addition "+50%", and the last
        // line shows the bonus as 25%.
        var bonus = ItemUtil.GetInstance().GetHunterValueAddition(hunterValue);
        return string.Join('\n',
        [
            Word("每打完十波怪物,就装满一个宝箱,每个地方最多放十个。宝箱越稀有,等得越久,里面的宝藏也越多:"),
            .. TreasureRules.boxAmounts.Select((share, rarity) =>
                $"- {AmountText((Rarity)rarity, TreasureRules.BoxAmount(rarity, bonus))}{Space}(<color=#479929>+{bonus * share:N0}%</color>)"),
            "",
            $"<color=#479929>{Word("狩猎值加成")}{Colon}{hunterValue}{Space}({bonus:P2})</color>",
        ]);
        static string AmountText(Rarity rarity, int share) =>
            ItemUtil.GetInstance().GetRarityColorString(rarity, $"{ItemUtil.GetInstance().GetRarityName(rarity)}{Colon}{share:N0}%");
    });

    protected override Node Build() => Window("地图宝箱",
        Scroll(Rows<OwnBox, UiTreasureBox>(128, "还没有装满的宝箱。去有宝藏的地方打怪物,宝箱会慢慢装满。").Shows(MapBoxManager.GetInstance().own))
            .NeverShrinks(),
        Row(ServiceDays.Of(VipTypes.VIPBoxExpert, SuppliesSpecialEffect.VIPBoxExpert), Spacer(), IconButton("question", Help)).Spacing(0)
            .Padding(new Insets(0, 0, -IconButtonInset, 0)));
}

sealed class UiTreasureBox : ListRow<OwnBox>
{
    ItemSlot boxIcon = null!;
    Label txLabel = null!;
    Label txPlace = null!;
    Label txCoolDownText = null!;
    Button btClaim = null!;

    protected override void Show(OwnBox own)
    {
        var box = own.Box;
        // Readiness is read once per call. When the countdown below ends, the boxes are requested
        // again, and the answer refills the list, which enables the button.
        var isReady = own.ClaimableAt.IsOver;
        boxIcon.ShowBox(box.Rarity, isReady);
        // The value is in hundredths of a percent, so 10,000 is shown as 100%.
        txLabel.Text = $"{Word("地图宝箱")}{Space}({box.Value / 100}%)";
        txLabel.Color = ItemUtil.GetInstance().GetRarityColor((Rarity)box.Rarity);
        txPlace.Text = ScriptObjectManager.GetInstance().GetMapNodeTemplate(box.MapIndex)?.GetName() ?? "";
        btClaim.Interactable = isReady;
        txCoolDownText.Node.Active = !isReady;
        if (!isReady)
            TimeUtils.GetInstance().AddTimeCountdown(txCoolDownText, own.ClaimableAt, static () => Request(Messages.FinishedMapBoxes));
    }

    /// <summary>
    /// The button reads Item when tapped, so it claims the box that the row holds at that time.
    /// </summary>
    protected override Node Build() => Row(
        boxIcon = ItemSlot(104),
        Column(txLabel = Text("", 30).Bold().OneLine(), txPlace = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX(),
        txCoolDownText = Text("", Theme.BodyText, Theme.MutedPaper).Right(),
        btClaim = Button("领取", () => Request(Messages.BoxClaim, Item.Box.BoxId)).Width(170)).Padding(new Insets(12, 0, Theme.Gap, 0)).Background(Theme.Card);
}
