using Lantern.Game.Items;

namespace Lantern.Game.World;

/// <summary>All that a fight has brought, for as long as the player likes to look.</summary>
public sealed class HaulDialog : BaseDialog<HaulDialog>
{
    WindowFrame window = null!;
    RowList<Gain, GainRow> gains = null!;

    public void Show(IndexTemplate fight) => Show(() =>
    {
        window.Title.Text = fight.GetName();
        gains.Show(Haul.GetInstance().Gains);
    });

    protected override void OnShow() => Haul.GetInstance().unseen.Value = null;

    protected override Node Build() => window = Window("", Scroll(gains = Rows<Gain, GainRow>(Grid(2, 80))), PrimaryButton("确定", Hide));
}
