/*
 * Draws one cell of the crafting list from a recipe and opens the craft dialog for that recipe
 * when pressed.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>An item that can be crafted. It is dimmed while materials are missing.</summary>
sealed class UiCraftBoxItem : ListRow<CombineTargetDetail>
{
    public const float Height = 224;

    Button button = null!;
    ItemSlot itemIcon = null!;
    Label txName = null!;
    Label txLevel = null!;

    protected override void Show(CombineTargetDetail recipe)
    {
        // Set on every call, so that a cell hidden for EmptyCell appears again when it gets a real
        // recipe. EmptyCell returns before its template is read.
        button.Node.Active = recipe != CraftOrder.EmptyCell;
        if (recipe == CraftOrder.EmptyCell)
            return;
        var item = recipe.targetItemTemplate;
        itemIcon.ShowIcon(item);
        itemIcon.Count.Text = item is EquipmentTemplate ? "" : $"x{recipe.craftNum}";
        txName.Text = item.GetName();
        txName.Color = itemIcon.Color;
        txLevel.Text = LevelOf(item);
        // One insufficient material is enough to dim the icon to half opacity. A recipe without
        // materials counts as complete.
        var hasAll = recipe.materialItems.TrueForAll(static material => !new Material(material.itemTemplate, material.requireNum.Value).IsInsufficient);
        itemIcon.Node.Pose = Pose.Rest with { Tint = Color.White.WithAlpha(hasAll ? 1 : 0.5f) };
    }

    /// <summary>
    /// Equipment uses its own level text. An item that unlocks skills shows the level of its first
    /// entry, and other items show none.
    /// </summary>
    static string LevelOf(ItemTemplate item) => item switch
    {
        EquipmentTemplate piece => PieceTexts.Level(piece),
        { suppliesDetail.skillUnlockDetails: [var book, ..] } => $"Lv.{book.skillLevel}",
        _ => "",
    };

    protected override Node Build() => Layer((button = Pressable(
        Layer(Column(itemIcon = ItemSlot(120), txName = Text("", 20).Centered().Width(192), txLevel = Muted("", 20).Centered()).Spacing(4)
            .Aligned(Align.Start, Align.Center).Stretch()),
        () => View<CraftDialog>().ShowCraftDetail(Item))).Stretch());
}
