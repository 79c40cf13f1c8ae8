using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>An item that something costs, and how many of it are needed.</summary>
public sealed record Material(ItemTemplate Item, long Need, bool IncludesBound = true)
{
    /// <summary>Red, for the number that the role has if it is insufficient.</summary>
    public const string MissingColor = "f33";

    /// <summary>The item that represents soul stones. They are counted as money.</summary>
    public static ItemTemplate SoulStones => ScriptObjectManager.GetInstance().GetItemTemplate((int)Money.SoulStones)!;

    /// <summary>How many of the item the role has. Unless the caller sets this number, it includes storage boxes.</summary>
    public long Owned { get; init; } = Item == SoulStones
        ? RoleInventoryManager.GetInstance().GetSpriteStoneNum()
        : RoleInventoryManager.GetInstance().GetTargetItemNum(Item, IncludesBound);

    /// <summary>Text before the name of the item.</summary>
    public string Label { get; init; } = "";

    public bool IsInsufficient => Owned < Need;

    /// <summary>Returns how many are needed, and in brackets how many the role has.</summary>
    public string WithOwned() => $"x{Need:N0}(<color=#{(IsInsufficient ? MissingColor : "9e0")}>{Owned:N0}</color>)";
}

/// <summary>A material, with how many the role has and how many are needed. A tap shows where to get more.</summary>
public sealed class UiCraftItem : ListRow<Material>
{
    ItemSlot icon = null!;
    Label txName = null!;
    Label txNumber = null!;

    protected override void Show(Material material)
    {
        icon.ShowIcon(material.Item);
        txName.Text = material.Label + material.Item.GetRarityName();
        txNumber.Text = $"{material.Owned:N0}/{material.Need:N0}";
        txNumber.Color = material.IsInsufficient ? Color.FromHex(Material.MissingColor) : Theme.Jade;
    }

    protected override Node Build() => Pressable(
        Row(icon = ItemSlot(80), txName = Text("", 30).OneLine().GrowX(), txNumber = Text("", 30).Bold().Right()),
        () => ItemUtil.GetInstance().ShowSources(Item.Item));
}
