namespace Lantern.Game.World;

/// <summary>An opponent and its remaining health, from 0 to 1.</summary>
public sealed record OtherFoe(MonsterTemplate Monster, string Name, float HealthShare);

/// <summary>The opponents that <see cref="FoePanel"/> doesn't show, in a list below the time of the fight. The list can be collapsed.</summary>
public sealed class OtherFoes : Component
{
    const float Width = 300, RowHeight = 52;

    RowList<OtherFoe, FoeRow> rows = null!;
    Image foldIcon = null!;

    public void Show(IEnumerable<OtherFoe> foes)
    {
        var all = foes.ToList();
        Node.Active = all.Count > 0;
        rows.Show(all);
    }

    /// <summary>Expands the list. Called at the beginning of each fight.</summary>
    public void Unfold() => SetFolded(false);

    void SetFolded(bool isFolded)
    {
        rows.Node.Active = !isFolded;
        foldIcon.Sprite = Icons.Get(isFolded ? "chevron-down" : "chevron-up");
    }

    protected override Node Build() => Column(
        rows = Rows<OtherFoe, FoeRow>(Column().Spacing(4)),
        Pressable(Row(foldIcon = Icon("chevron-up", 28, Theme.Paper)).Aligned(Align.Center, Align.Center).Height(RowHeight)
            .Background(Theme.Glass with { Radius = Theme.SmallRadius }), () => SetFolded(rows.Node.Active))).Spacing(4).Width(Width);

    sealed class FoeRow : ListRow<OtherFoe>
    {
        ItemSlot face = null!;
        Label txName = null!;
        Slider healthBar = null!;

        protected override void Show(OtherFoe foe)
        {
            face.Show(Icons.Get(foe.Monster.sprite),
                foe.HealthShare > 0 ? ItemUtil.GetInstance().GetRarityColor(foe.Monster.rarity) : Theme.Line);
            (txName.Text, txName.Color) = (foe.Name, foe.HealthShare > 0 ? Theme.Paper : Theme.MutedPaper);
            healthBar.Value = foe.HealthShare;
        }

        protected override Node Build() => Row(
            face = ItemSlot(40), Column((txName = Text("", 22)).Bold().OneLine(14), healthBar = Bar(Theme.Cinnabar, 10)).Spacing(2).GrowX())
            .Spacing(Theme.SmallGap).Padding(new Insets(8, 0)).Height(RowHeight).Background(Theme.Glass with { Radius = Theme.SmallRadius });
    }
}
