using Lantern.Game.Foundation.Widgets;
using Lantern.Game.RoleModel;

namespace Lantern.Game.Equipment;

/// <summary>One slot of a hero, with what he wears in it.</summary>
public sealed class EquipmentSlotView : Component
{
    EncryptionItemData? item;
    EquipmentShowType _equipmentShowType;
    Image typeIcon = null!;
    PieceSlot icon = null!;

    /// <summary>All slots, in their order.</summary>
    public static EquipmentSlotView[] All() => [.. Enumerable.Range(0, (int)EquipmentType.Earring + 1).Select(static slot =>
    {
        var view = Node.Create<EquipmentSlotView>();
        view.typeIcon.Sprite = UiResourcesManager.GetInstance().GetEquipmentTypeSprite((EquipmentType)slot);
        return view;
    })];

    public void SetData(EncryptionItemData item, EquipmentShowType equipmentShowType)
    {
        (this.item, _equipmentShowType) = (item, equipmentShowType);
        icon.Show(item);
        typeIcon.Node.Active = false;
    }

    public void Clear()
    {
        item = null;
        icon.Show(null);
        typeIcon.Node.Active = true;
    }

    protected override Node Build() => Blocks.Press(
        Layer((icon = Node.Create<PieceSlot>()).Stretch(), typeIcon = Icon("", 60, Theme.Line).Pin(0.5f, 0.5f)).Size(120, 120),
        () => { if (item is not null) EquipmentDialog.GetInstance().Show(item, _equipmentShowType); });
}
