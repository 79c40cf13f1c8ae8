using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>What the last fight has brought, the best first: a row of its own, until the player has looked at it or the next one begins.</summary>
sealed class LastHaul : Component
{
    const int Most = 6;
    public const float RowHeight = 64;

    bool hasRoom = true;

    /// <summary>It can wait for some.</summary>
    public bool HasRoom
    {
        set
        {
            if (hasRoom == value)
                return;
            hasRoom = value;
            Node.Active = hasRoom && Haul.unseen.Value is not null;
        }
    }

    static Haul Haul => Haul.GetInstance();

    static void Look()
    {
        if (Haul.unseen.Value is { } fight)
            View<HaulDialog>().Show(fight);
    }

    protected override Node Build()
    {
        var best = Rows<Gain, GainIcon>(Row().Spacing(Theme.SmallGap));
        var icon = Icon("", 40, Theme.Gold);
        Haul.unseen.Bind(best, fight =>
        {
            // Arenas and some bosses have no sign of their own.
            icon.Sprite = Icons.Get(fight is { sprite: not "" } ? fight.sprite : "crossed-swords");
            best.Show(fight is null ? [] : Haul.Gains.Take(Most));
        });
        var name = Text("", 28).OneLine().Shows(Haul.unseen, static fight => fight?.GetName() ?? "");
        return Press(Row(icon, Muted("获得", Theme.SmallText).OneLine(), name.GrowX(), best, Icon("chevron-right", 28, Theme.MutedPaper))
            .Padding(new Insets(Theme.Gap, 0)).Height(RowHeight).On(Theme.Card), Look).ShownWhile(Haul.unseen, fight => hasRoom && fight is not null);
    }

    sealed class GainIcon : ListRow<Gain>
    {
        Image icon = null!;

        protected override void Show(Gain gain) => (icon.Sprite, icon.Color) = (Icons.Get(gain.Icon), gain.Color);

        protected override Node Build() => icon = Icon("", 44);
    }
}
