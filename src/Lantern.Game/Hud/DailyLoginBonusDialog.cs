/*
 * Requests the calendar on each opening and lets the reply drive the view: DailyLoginBonusManager
 * puts it into its watched list, which the rows and the claim button follow. Claiming only sends a
 * request, and nothing here marks a day as claimed, so the look changes when the list does. Each
 * row turns the status of its day into a background, colours and a check mark.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Hud;

/// <summary>Calendar with the sign-in gifts of four weeks. Claimed days have a bright background, claimable ones a bright border.</summary>
public sealed class DailyLoginBonusDialog : BaseDialog<DailyLoginBonusDialog>
{
    const int DaysPerWeek = 7;
    /// <summary>
    /// The rows repeat this height as a literal in their own layout, so both must change together.
    /// </summary>
    const float DayHeight = 164;

    protected override void OnShow() => Request(Messages.DailyBonus);

    protected override Node Build()
    {
        var calendar = DailyLoginBonusManager.GetInstance();
        var claim = PrimaryButton("领取", static () => Request(Messages.DailyBonusClaim));
        // An empty calendar has no claimable day, so it disables the button too.
        calendar.days.Bind(claim, days => claim.Interactable = days.Any(static day => day.Status == DailyBonusStatus.Claimable));
        return Window("签到",
            Scroll(Rows<BonusDay, UiDailyValueItem>(Grid(DaysPerWeek, DayHeight)).Shows(calendar.days))
                .Height(4 * DayHeight + 3 * Theme.SmallGap).Awaits(calendar.days),
            claim);
    }
}

sealed class UiDailyValueItem : ListRow<BonusDay>
{
    static readonly PanelStyle upcoming = Theme.Card with { Fill = Theme.Night, Border = Theme.Line, Radius = Theme.SmallRadius };
    /// <summary>
    /// Copies the style above. Static fields are initialized in the order of their declaration, so
    /// this one must stay below it.
    /// </summary>
    static readonly PanelStyle claimable = upcoming with
    {
        Fill = Color.Lerp(Theme.Night, Theme.Gold, 0.3f), Border = Color.FromHex("#FFE3AC"), BorderWidth = 4, Glow = Theme.Gold.WithAlpha(0.5f), GlowSize = 20
    };
    static readonly PanelStyle claimed = new() { Fill = Color.FromHex("#EDB269"), FillBottom = Color.FromHex("#8A4A32"), Radius = Theme.SmallRadius };

    Label txDay = null!;
    Image icon = null!;
    Label txNumber = null!;
    Image claimedMark = null!;

    protected override void Show(BonusDay day)
    {
        var isClaimed = day.Status == DailyBonusStatus.Claimed;
        this.Background(day.Status switch { DailyBonusStatus.Claimed => claimed, DailyBonusStatus.Claimable => claimable, _ => upcoming });
        // The number is part of the text that is looked up, so each day has its own entry, such as
        // "DAY3".
        txDay.Text = Word($"DAY{day.Number}");
        txDay.Color = day.Status switch { DailyBonusStatus.Claimed => Theme.Ink, DailyBonusStatus.Claimable => Theme.Gold, _ => Theme.MutedPaper };
        var color = day.Gift is null ? Theme.MutedPaper : ItemUtil.GetInstance().GetRarityColor(day.Gift);
        icon.Node.Active = day.Gift is not null;
        if (day.Gift is not null)
            icon.Sprite = Icons.Get(day.Gift.sprite);
        // The first match wins: dark ink on a claimed day, then the item's own colour unless it is
        // fully transparent, then the rarity colour, lightened by 30 percent.
        icon.Color = isClaimed ? Theme.Ink.WithAlpha(0.8f) : day.Gift is { spriteColor: { A: > 0 } ownColor } ? ownColor : Color.Lerp(color, Color.White, 0.3f);
        txNumber.Text = $"{day.GiftCount:N0}";
        txNumber.Color = isClaimed ? Theme.Ink.WithAlpha(0.8f) : color;
        claimedMark.Node.Active = isClaimed;
    }

    protected override Node Build() => Pressable(Layer(
        Column((txDay = Text("", 20)).Bold().Centered().OneLine(12), icon = Icon("", 64), (txNumber = Text("", 26)).Bold().Centered().OneLine(14)) // Not translated.
            .Spacing(4).Aligned(Align.Center, Align.Center).Stretch(),
        claimedMark = Icon("check-mark", 40, Theme.Paper).Pin(1, 1, -4, -30)).Height(164),
        () => { if (Item.Gift is { } gift) ItemUtil.GetInstance().ShowItemTemplate(gift); }).Node;
}
