/*
 * Shows a codex entry as a framed figure with its level, name and defeat progress. Build creates
 * the widgets, and Show fills them from the card and from the record that MobCardManager returns
 * for its kind and monster index. Two separate conditions decide the look: a nonzero status
 * reveals the figure, while the defeat count reveals the name.
 */
using Lantern.Game.Combat.Show;

namespace Lantern.Game.Role;

/// <summary>A monster or boss in the codex, whether the hero has defeated it or not.</summary>
sealed record MobCard(MobCardKind Kind, FighterTemplate Monster, Rarity Rarity)
{
    /// <summary>How often the hero has to defeat the monster until its name is shown.</summary>
    public int DefeatsForName => Kind switch { MobCardKind.Idle => 99, MobCardKind.Dungeon => 66, _ => 9 };
}

sealed class UiMobCardItemView : ListRow<MobCard>
{
    static readonly PanelStyle unknown = Theme.EmptySlot with { Fill = Theme.CardColor, FillBottom = Theme.Night };

    Rect frame = null!;
    FigureView figure = null!;
    Label txLevel = null!;
    Label txName = null!;
    Label txProgress = null!;
    Slider slider = null!;

    protected override void Show(MobCard card)
    {
        var data = MobCardManager.GetInstance().GetCard(card.Kind, card.Monster.index.Value);
        var isNamed = data.MobCounter >= card.DefeatsForName;
        var isDefeated = data.Status != 0;
        figure.Look = card.Monster.combatModuleTemplate;
        figure.Color = isDefeated ? Color.White : Color.Black;
        // The status is tested first, so a card with status 0 keeps the unknown frame even if its
        // count has reached the name threshold.
        frame.Background(!isDefeated ? unknown
            : isNamed ? Theme.FigureBox with { Border = ItemUtil.GetInstance().GetRarityColor(card.Rarity) } : Theme.FigureBox);
        txLevel.Text = $"{card.Monster.level}";
        // A boss name gets no rarity color; only its frame border can show the rarity.
        txName.Text = !isNamed
            ? "???"
            : card.Kind == MobCardKind.Boss ? card.Monster.GetName()
            : ItemUtil.GetInstance().GetRarityColorString(card.Rarity, card.Monster.GetName());
        txProgress.Text = isNamed ? $"{data.MobCounter:N0}" : $"{data.MobCounter}/{card.DefeatsForName}";
        // Without the cast, integer division would keep the bar at 0 below the threshold. 33 of 66
        // defeats give 0.5; 132 would give 2 and is capped at 1.
        slider.Value = Math.Min(1, (float)data.MobCounter / card.DefeatsForName);
    }

    protected override Node Build()
    {
        figure = Node.WithRect("Figure").AddComponent<FigureView>();
        (figure.IsAnimated, figure.FitsHeight) = (false, true);
        txLevel = Text("", 22).Bold().Outlined(3).Pin(0, 1, 12, -8);
        frame = Layer(figure.Stretch(new Insets(12, 14)), txLevel).GrowY();
        return Column(frame, txName = Text("", 24).Bold().Centered().OneLine(16), slider = Bar(Theme.Gold, 8),
            txProgress = Muted("", 20).Centered()).Spacing(4);
    }
}
