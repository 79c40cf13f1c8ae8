namespace Lantern.Game.World;

/// <summary>One of several foes, with what is left of its life, from 0 to 1.</summary>
public sealed record OtherFoe(MonsterTemplate Monster, string Name, float Life);

/// <summary>Where several foes fight at once: all but the one that <see cref="FoePanel"/> shows, side by side below it. They can be folded away.</summary>
public sealed class OtherFoes : Component
{
    const float Top = FoePanel.Top + 106, RowHeight = 52;
    const int Columns = 2;

    RowList<OtherFoe, FoeRow> rows = null!;
    Image sign = null!;

    public void Show(IEnumerable<OtherFoe> foes)
    {
        var all = foes.ToList();
        Node.Active = all.Count > 0;
        rows.Show(all);
    }

    /// <summary>Each fight begins with all of them in sight.</summary>
    public void Unfold() => Fold(false);

    public OtherFoes OnStage() => this.Width(FoePanel.Width).Pin(0.5f, 1, 0, -Top);

    void Fold(bool isFolded)
    {
        rows.Node.Active = !isFolded;
        sign.Sprite = Icons.Get(isFolded ? "chevron-down" : "chevron-up");
    }

    protected override Node Build()
    {
        rows = Rows<OtherFoe, FoeRow>(Grid(Columns, RowHeight));
        return Row(
            rows.GrowX(), Press(Row(sign = Icon("chevron-up", 28, Theme.Paper)).Aligned(Align.Center, Align.Center).Size(Theme.TouchSize, RowHeight),
                () => Fold(rows.Node.Active)))
            .Spacing(0).Aligned(Align.End, Align.Start);
    }

    sealed class FoeRow : ListRow<OtherFoe>
    {
        ItemSlot face = null!;
        Label txName = null!;
        Slider life = null!;

        protected override void Show(OtherFoe foe)
        {
            face.Show(Icons.Get(foe.Monster.combatModuleTemplate.icon), foe.Life > 0 ? ItemUtil.GetInstance().GetRarityColor(foe.Monster.rarity) : Theme.Line);
            (txName.Text, txName.Color) = (foe.Name, foe.Life > 0 ? Theme.Paper : Theme.MutedPaper);
            life.Value = foe.Life;
        }

        protected override Node Build() => Row(
            face = ItemSlot(40), Column((txName = Text("", 22)).Bold().OneLine(14), life = Bar(Theme.Cinnabar, 10)).Spacing(2).GrowX())
            .Spacing(Theme.SmallGap).Padding(new Insets(8, 0)).On(Theme.Glass with { Radius = Theme.SmallRadius });
    }
}
