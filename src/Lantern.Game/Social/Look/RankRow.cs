using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>An entry of a ranking. Rank 0 means that the player has none.</summary>
public sealed record Ranked(long Rank, long RoleId, string Name, int Job, int Skin, string Value)
{
    /// <summary>The items that this rank earns, with their numbers.</summary>
    public IReadOnlyList<(ItemTemplate Item, int Number)> Rewards { get; init; } = [];

    /// <summary>Returns the rewards for a rank. Each drop group is represented by its first item.</summary>
    public static IReadOnlyList<(ItemTemplate Item, int Number)> RewardsOf(List<KillMobRankDrop>? rewards, int rank) =>
        [.. from @group in rewards?.Find(reward => reward.Includes(rank))?.dropDetail.dropInfoValues ?? []
            where @group.dropInfoWeightValues.Length > 0
            let drop = @group.dropInfoWeightValues[0]
            select (drop.itemTemplate, drop.baseNum + drop.extraNum)];

    public static Ranked Of(RankArtifactValue place) =>
        new(place.Rank, place.RoleId, place.RoleName, place.RoleJobIndex, place.RoleSkinIndex, $"{place.Total:N0}");

    /// <summary>Returns the player's own entry, with rank 0 if <paramref name="place"/> is null.</summary>
    public static Ranked Own(RankArtifactValue? place)
    {
        if (place is not null)
            return Of(place);
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState() ?? new();
        return new(0, role.id.Value, role.name, role.job.Value, role.skinIndex.Value, "");
    }
}

/// <summary>Row of any ranking. The first three ranks are coloured, and the player's own row has a golden frame. A tap shows the player's profile.</summary>
public sealed class RankRow : ListRow<Ranked>
{
    public const float Height = 96;

    static readonly PanelStyle own = Theme.Button with { Border = Theme.Gold, BorderWidth = 3 };

    Label txRank = null!;
    ItemSlot face = null!;
    Label txName = null!;
    Label txValue = null!;
    RowList<(ItemTemplate Item, int Number), GainSlot> gains = null!;

    /// <summary>Returns gold, silver and bronze for the first three ranks, and grey for all others.</summary>
    public static Color ColorOf(long rank) => rank switch
    {
        1 => Color.FromHex("#F2C14E"),
        2 => Color.FromHex("#C3CAD6"),
        3 => Color.FromHex("#D08A52"),
        _ => Theme.MutedPaper,
    };

    protected override void Show(Ranked place)
    {
        txRank.Text = place.Rank > 0 ? $"{place.Rank}" : "--";
        txRank.Color = ColorOf(place.Rank);
        face.Sprite = Icons.OfHero(place.Job, place.Skin);
        txName.Text = place.Name;
        txValue.Text = place.Value;
        gains.Show(place.Rewards);
        gains.Node.Active = place.Rewards.Count > 0;
        this.On(place.RoleId == SyncUtils.GetInstance().GetRoleId() ? own : Theme.Button);
    }

    protected override Node Build()
    {
        (face = ItemSlot(76)).Color = Theme.Gold;
        return Button(Row(
            (txRank = Text("", 34)).Bold().Centered().OneLine().Width(90), face, txName = Text("", 30).Plain().Bold().OneLine().GrowX(),
            (txValue = Text("", 30, Theme.Gold)).Bold().Right().OneLine(),
            gains = Rows<(ItemTemplate Item, int Number), GainSlot>(Row().Spacing(Theme.SmallGap))).Padding(new Insets(8, 0, Theme.Margin, 0)).Height(Height),
            () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId));
    }

    sealed class GainSlot : ListRow<(ItemTemplate Item, int Number)>
    {
        ItemSlot slot = null!;

        protected override void Show((ItemTemplate Item, int Number) gain)
        {
            slot.Show(gain.Item);
            slot.Count.Text = gain.Number > 1 ? $"x{gain.Number}" : "";
        }

        protected override Node Build() => slot = ItemSlot(76);
    }
}
