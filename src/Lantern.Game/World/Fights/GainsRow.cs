using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;

namespace Lantern.Game.World;

/// <summary>The gains of a fight, below its <see cref="ResultBand"/>. The row is updated while more gains arrive.</summary>
public sealed class GainsRow : Component
{
    const int MaxGains = 9;

    RowList<Gain, GainView> gains = null!;

    protected override void Wake() => FightGains.GetInstance().changeCount.Bind(this, _ => gains.Show(FightGains.GetInstance().Gains.Take(MaxGains)));

    protected override Node Build() => gains = Rows<Gain, GainView>(Row().Spacing(Theme.SmallGap));

    sealed class GainView : ListRow<Gain>
    {
        ItemSlot slot = null!;

        protected override void Show(Gain gain)
        {
            slot.Show(gain);
            slot.Count.Text = gain.Number > 1 ? UiUtils.OptNumber(gain.Number) : "";
        }

        protected override Node Build() => slot = ItemSlot(96);
    }
}
