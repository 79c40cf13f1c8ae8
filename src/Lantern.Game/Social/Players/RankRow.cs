using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>An entry of a ranking. Rank 0 means that the player has none.</summary>
public sealed record RankEntry(long Rank, long RoleId, string Name, int Job, int Skin, string Value)
{
    /// <summary>The untranslated name of the value, shown before it. It may be empty.</summary>
    public string ValueName { get; init; } = "";

    /// <summary>The colour of name and value, or null for the usual ones.</summary>
    public Color? Color { get; init; }

    /// <summary>The items that this rank earns, with the texts of their numbers.</summary>
    public IReadOnlyList<(ItemTemplate Item, string Number)> Rewards { get; private init; } = [];

    /// <summary>The largest number of rewards in the ranking. Each row leaves space for them, so that the values are aligned.</summary>
    public int MaxRewards { get; private init; }

    /// <summary>Adds the rewards for this rank. Each drop group is represented by its first item.</summary>
    /// <param name="showsOne">Whether the number is also shown for a single item.</param>
    public RankEntry WithRewards(List<KillMobRankDrop>? rewards, bool showsOne = false) => this with
    {
        Rewards = [.. from @group in rewards?.Find(reward => reward.Includes((int)Rank))?.dropDetail.dropInfoValues ?? []
            where @group.dropInfoWeightValues.Length > 0
            let drop = @group.dropInfoWeightValues[0]
            let number = drop.baseNum + drop.extraNum
            select (drop.itemTemplate, number > 1 || showsOne ? $"x{number}" : "")],
        MaxRewards = rewards is [_, ..] ? rewards.Max(static reward => reward.dropDetail.dropInfoValues.Length) : 0,
    };

    public static RankEntry Of(RankArtifactValue entry) =>
        new(entry.Rank, entry.RoleId, entry.RoleName, entry.RoleJobIndex, entry.RoleSkinIndex, $"{entry.Total:N0}");

    /// <summary>Returns the player's own entry, with rank 0 if <paramref name="entry"/> is null.</summary>
    public static RankEntry Own(RankArtifactValue? entry)
    {
        if (entry is not null)
            return Of(entry);
        var role = RoleManager.GetInstance().GetCurrentLocalRoleState() ?? new();
        return new(0, role.id.Value, role.name, role.job.Value, role.skinIndex.Value, "");
    }
}

/// <summary>Row of a player in a ranking. The first three ranks are coloured, the player's own row has a golden frame. A tap shows the profile.</summary>
public sealed class RankRow : ListRow<RankEntry>
{
    public const float Height = 96;

    const float RewardSize = 76;

    static readonly PanelStyle ownStyle = Theme.Button with { Border = Theme.Gold, BorderWidth = 3 };

    Label txRank = null!;
    ItemSlot heroIcon = null!;
    Label txName = null!;
    Label txValue = null!;
    RowList<(ItemTemplate Item, string Number), RewardSlot> rewards = null!;

    /// <summary>Returns gold, silver and bronze for the first three ranks, and grey for all others.</summary>
    public static Color ColorOf(long rank) => rank switch
    {
        1 => Color.FromHex("#F2C14E"),
        2 => Color.FromHex("#C3CAD6"),
        3 => Color.FromHex("#D08A52"),
        _ => Theme.MutedPaper,
    };

    protected override void Show(RankEntry entry)
    {
        txRank.Text = entry.Rank > 0 ? $"{entry.Rank}" : "--";
        txRank.Color = ColorOf(entry.Rank);
        heroIcon.Sprite = Icons.OfHero(entry.Job, entry.Skin);
        (txName.Color, txValue.Color) = (entry.Color ?? Theme.Paper, entry.Color ?? Theme.Gold);
        txName.Text = entry.Name;
        txValue.Text = entry.ValueName == "" ? entry.Value : $"{Word(entry.ValueName)}{Colon}{entry.Value}";
        rewards.Show(entry.Rewards);
        rewards.Node.Active = entry.MaxRewards > 0;
        rewards.Width(entry.MaxRewards * (RewardSize + Theme.SmallGap) - Theme.SmallGap);
        this.Background(entry.RoleId == SyncUtils.GetInstance().GetRoleId() ? ownStyle : Theme.Button);
    }

    protected override Node Build()
    {
        (heroIcon = ItemSlot(76)).Color = Theme.Gold;
        return Button(Row(
            (txRank = Text("", 34)).Bold().Centered().OneLine().Width(90), heroIcon, txName = Text("", 30).Verbatim().Bold().OneLine().GrowX(),
            (txValue = Text("", 30, Theme.Gold)).Bold().Right().OneLine(),
            rewards = Rows<(ItemTemplate Item, string Number), RewardSlot>(Row().Spacing(Theme.SmallGap).Aligned(Align.End, Align.Center)))
                .Padding(new Insets(8, 0, Theme.Margin, 0)).Height(Height),
            () =>
            {
                if (Item.Rank > 0)
                    ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId);
            });
    }

    sealed class RewardSlot : ListRow<(ItemTemplate Item, string Number)>
    {
        ItemSlot slot = null!;

        protected override void Show((ItemTemplate Item, string Number) gain)
        {
            slot.Show(gain.Item);
            slot.Count.Text = gain.Number;
        }

        protected override Node Build() => slot = ItemSlot(RewardSize);
    }
}
