/*
 * Sums up the offline income in a window: time away, currencies and items, below a stage with the
 * hero. Show fills the texts and lists from the income message, while OnShow takes the hero and
 * the colours of the stage from the current role and map. ObtainDialog is kept quiet from OnShow
 * until OnHide.
 */
using Lantern.Game.Items;
using Lantern.Game.Look.Scenery;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>What the hero has earned while the player was away.</summary>
public sealed class OfflineIncomeDialog : BaseDialog<OfflineIncomeDialog>
{
    const float StageHeight = 330, HeroSize = 250;

    Label txOfflineDuring = null!;
    Rect stage = null!;
    HeroFigure hero = null!;
    RowList<Gain, GainRow> currencyGains = null!;
    RowList<Gain, GainRow> itemGains = null!;

    /// <summary>
    /// The filling is passed on as an action because it uses controls that exist only after Build.
    /// </summary>
    public void Show(RoleOfflineIncome income) => Show(() =>
    {
        txOfflineDuring.Text = $"{Word("离线时长")} {TimeUtils.GetInstance().GetBigTimeString2(income.OfflineDuring)}";
        // Challenge points have no bonus, so their row is made directly instead of by
        // CurrencyGain.
        currencyGains.Show([
            CurrencyGain(ObtainType.SpriteStone, income.SsValue, income.SsAdditionScale),
            CurrencyGain(ObtainType.SoulExp, income.SoulValue, income.SoulAdditionScale),
            CurrencyGain(ObtainType.Exp, income.ExpValue, income.ExpAdditionScale),
            new("stamper", Theme.Amber, $"{Word("挑战点")} x{income.ChallengeTimes:N0}")]);
        // The pattern "is var gain" always matches and only names the row, so the scale alone
        // decides whether a bonus is appended. Unlike currencies, items show no "(+0)".
        itemGains.Show(income.RewardItemValues.Select(item =>
            Gain.Of(item.ItemIndex, item.ItemType, item.ItemNum, false) is var gain && income.ItemAdditionScale > 0
                ? gain with { Text = $"{gain.Text}{Bonus(gain.Number, income.ItemAdditionScale)}" }
                : gain));
    });

    protected override void OnShow()
    {
        ObtainDialog.GetInstance().IsQuiet = true;
        // Without a role or a current map, the figure or the background simply stays as it was.
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role)
            hero.SetData(role.job.Value, role.skinIndex.Value);
        if (GameUtil.GetInstance().currentMap.Value?.mapModuleTemplate is { } template)
            stage.Background(Theme.FigureBox with
            {
                Fill = Color.Lerp(template.sky, Theme.Night, 0.55f), FillBottom = Color.Lerp(template.ground, Theme.Night, 0.6f), GlowSize = 0
            });
    }

    /// <summary>
    /// Must undo what OnShow set, or ObtainDialog would stay quiet after this window has closed.
    /// </summary>
    protected override void OnHide() => ObtainDialog.GetInstance().IsQuiet = false;

    /// <summary>Returns the row of a currency, even if the amount is 0.</summary>
    static Gain CurrencyGain(ObtainType currency, long amount, float bonusShare)
    {
        // An amount of 1200 with a share of 0.25 ends in "x1,200(+300)": the bonus is shown beside
        // the amount, not added to it.
        var (icon, color, name) = TextIcons.Of(currency);
        return new(icon, color, $"{Word(name)} x{amount:N0}{Bonus(amount, bonusShare)}");
    }

    /// <summary>Returns the text of a bonus, which is a share of the amount.</summary>
    static string Bonus(long amount, float share) => $"(+{amount * share:N0})";

    protected override Node Build()
    {
        hero = Node.Create<HeroFigure>();
        stage = Layer(
            Landscape.Light(StageHeight / 2, Theme.Amber, 0.85f),
            Icon("lantern-flame", 110, Theme.Amber).Pin(0.5f, 0, 130, 26),
            hero.Size(HeroSize, HeroSize).Pin(0.5f, 0, -30, 20),
            txOfflineDuring = Text("", 30).Bold().Centered().OneLine().Pin(0.5f, 1, 0, -18)).Height(StageHeight).Background(Theme.FigureBox);
        // There are always four currency rows, but any number of items, so only the items scroll.
        return Window("离线收益",
            stage,
            currencyGains = Rows<Gain, GainRow>(Grid(2, 80)),
            Scroll(itemGains = Rows<Gain, GainRow>(Grid(2, 80))),
            PrimaryButton("确定", Hide));
    }
}
