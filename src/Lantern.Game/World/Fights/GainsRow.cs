using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;

namespace Lantern.Game.World;

/// <summary>The gains of a fight, below its <see cref="ResultBand"/>. The row is updated while more gains arrive.</summary>
public sealed class GainsRow : Component
{
    const int MaxGains = 9;

    /// <summary>The smallest number that doesn't fit into a slot, and is shortened.</summary>
    const int MinLongNumber = 100_000;

    RowList<Gain, GainView> gains = null!;

    protected override void Wake() => FightGains.GetInstance().changeCount.Bind(this, _ => gains.Show(FightGains.GetInstance().Gains.Take(MaxGains)));

    protected override Node Build() => gains = Rows<Gain, GainView>(Row().Spacing(Theme.SmallGap));

    sealed class GainView : ListRow<Gain>
    {
        ItemSlot slot = null!;

        protected override void Show(Gain gain)
        {
            slot.Show(gain);
            slot.Count.Text = gain.Number switch
            {
                < 2 => "",
                < MinLongNumber => $"{gain.Number:N0}",
                _ => UiUtils.OptNumber(gain.Number),
            };
        }

        protected override Node Build() => slot = ItemSlot(96);
    }
}
