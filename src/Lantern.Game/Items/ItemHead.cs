using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Head of the windows about an item: icon, name and kind.</summary>
sealed class ItemHead : Component
{
    ItemSlot slot = null!;
    Label txName = null!;
    Label txKind = null!;
    Label txTraits = null!;

    /// <summary>
    /// Shows an item. <paramref name="number"/> is how many there are. A single item only has a number with <paramref name="isCounted"/>.
    /// </summary>
    public void Show(ItemTemplate template, long number = 1, string traits = "", bool isCounted = false)
    {
        var (color, piece) = (ItemUtil.GetInstance().GetRarityColor(template), template as EquipmentTemplate);
        slot.ShowIcon(template);
        txName.Color = color;
        txName.Text = isCounted || number > 1 ? $"{template.GetName()} x{number:N0}" : template.GetName();
        txKind.Text = piece is not null ? $"{KindOf(piece)} · {PieceComparison.PowerText(piece, new())}" : KindOf(template);
        txTraits.Text = piece is not null && PieceComparison.IsUnsuitable(piece) ? $"<color=#f33>[{Word("职业不符")}]</color> {traits}" : traits;
        txTraits.Node.Active = txTraits.Text != "";
    }

    public static string KindOf(ItemTemplate template) => template is EquipmentTemplate piece
        ? $"{EnumUtil.GetInstance().Enum2Name(piece.equipmentType)} · {PieceTexts.Level(piece)}"
        // Currencies have the type of materials, but aren't in the bag.
        : Enum.IsDefined((Money)template.index.Value) ? Word("道具") : EnumUtil.GetInstance().Enum2Name(template.itemType);

    protected override Node Build() => Row(
        slot = ItemSlot(144),
        Column(txName = Text("", 38).Bold(), txKind = Muted().OneLine(), txTraits = Text("", Theme.SmallText)).Spacing(6).GrowX()).Spacing(Theme.Margin);
}
