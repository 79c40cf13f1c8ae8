/*
 * Shows what a gacha can yield, one card per tier. Build creates the cards and TierCard registers
 * the list and chance label of each in the two dictionaries, which Show then fills from the given
 * template. A tap on a prize describes the item, with a note on what giving it up would return.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Market;

/// <summary>Lists all prizes of a gacha by tier, with the chance of each tier.</summary>
public sealed class GachaRewardShowDialog : BaseDialog<GachaRewardShowDialog>
{
    const int Columns = 5;

    readonly Dictionary<DrawTier, RowList<EditorGachaRewardItem, PrizeCell>> tiers = [];
    readonly Dictionary<DrawTier, Label> chances = [];
    /// <summary>
    /// Kept for the cells, which need the gacha at the time of a tap to look up the give-up note.
    /// </summary>
    GachaTemplate? currentGacha;

    public void Show(GachaTemplate gacha)
    {
        currentGacha = gacha;
        Show(() =>
        {
            // Covers just the tiers that TierCard has registered, so a new tier needs only its
            // card in Build.
            foreach (var (tier, prizes) in tiers)
            {
                prizes.Show(gacha.Prizes(tier));
                chances[tier].Text = $"{gacha.Chance(tier):P1}";
            }
        });
    }

    Node TierCard(DrawTier tier)
    {
        var letter = Text("", 36, tier.Color()).Bold();
        letter.Text = $"{tier}";
        tiers[tier] = Rows<EditorGachaRewardItem, PrizeCell>(Grid(Columns, 176));
        return Card(Row(Icon(tier.Icon(), 52, tier.Color()), letter.GrowX(), chances[tier] = Text("", 30).Bold()), tiers[tier]);
    }

    protected override Node Build() => Window("奖品", Scroll(Column(TierCard(DrawTier.S), TierCard(DrawTier.A), TierCard(DrawTier.B))));

    sealed class PrizeCell : ListRow<EditorGachaRewardItem>
    {
        ItemSlot slot = null!;
        Label txName = null!;

        protected override void Show(EditorGachaRewardItem prize)
        {
            var item = prize.itemTemplate;
            slot.ShowIcon(item);
            slot.Count.Text = $"{prize.number}";
            slot.IsBound = prize.isBound;
            txName.Text = item.GetName();
        }

        /// <summary>
        /// The tap handler reads Item when it runs, so it describes the prize that the cell holds
        /// then.
        /// </summary>
        protected override Node Build()
        {
            (slot = ItemSlot(110)).Tapped = () => ItemUtil.GetInstance().ShowItemTemplate(
                Item.itemTemplate, GachaManager.GiveUpNote(View<GachaRewardShowDialog>().currentGacha, Item.itemTemplate, Item.isBound));
            return Column(slot, txName = Text("", 20).Centered()).Spacing(4).Aligned(Align.Start, Align.Center);
        }
    }
}
