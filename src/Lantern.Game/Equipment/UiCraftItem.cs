using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>Something that has to be paid in items.</summary>
public sealed record Material(ItemTemplate Item, long Need, bool IsUsingBound = true)
{
    /// <summary>They are counted as money.</summary>
    public static ItemTemplate SoulStones => ScriptObjectManager.GetInstance().GetItemTemplate((int)Money.SoulStones)!;

    /// <summary>With what lies in storage boxes, unless it was counted in another way.</summary>
    public long Held { get; init; } = Item == SoulStones
        ? RoleInventoryManager.GetInstance().GetSpriteStoneNum()
        : RoleInventoryManager.GetInstance().GetTargetItemNum(Item, IsUsingBound);

    public bool IsShort => Held < Need;

    /// <summary>How many it takes, with what the role has.</summary>
    public string WithHeld() => $"x{Need:N0}(<color=#{(IsShort ? "f33" : "9e0")}>{Held:N0}</color>)";
}

/// <summary>One material, with how many the role has and how many it takes. A tap tells where there is more.</summary>
public sealed class UiCraftItem : ListRow<Material>
{
    ItemSlot icon = null!;
    Label txName = null!;
    Label txNumber = null!;

    protected override void Show(Material material)
    {
        icon.Depict(material.Item);
        txName.Text = material.Item.GetRarityName();
        txNumber.Text = $"{material.Held:N0}/{material.Need:N0}";
        txNumber.Color = material.IsShort ? Theme.Cinnabar : Theme.Jade;
    }

    protected override Node Build() => Press(
        Row(icon = ItemSlot(80), txName = Text("", 30).OneLine().GrowX(), txNumber = Text("", 30).Bold().Right()),
        () => ItemUtil.GetInstance().ShowSources(Item.Item));
}
