using Lantern.Engine.Animation;
using Lantern.Game.Combat.Show;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Equipment;

/// <summary>An equipment slot of a hero with the worn piece. A pet is shown as a figure.</summary>
public sealed class EquipmentSlotView : Component
{
    EncryptionItemData? item;
    EquipmentShowType equipmentShowType;
    long? rememberedId;
    Image typeIcon = null!;
    ItemDataSlot icon = null!;
    FigureView pet = null!;

    /// <summary>Creates all slots, in the order of <see cref="EquipmentType"/>.</summary>
    public static EquipmentSlotView[] CreateAll() => [.. Enumerable.Range(0, (int)EquipmentType.Earring + 1).Select(static slot =>
    {
        var view = Node.Create<EquipmentSlotView>();
        view.typeIcon.Sprite = UiResourcesManager.GetInstance().GetEquipmentTypeSprite((EquipmentType)slot);
        return view;
    })];

    /// <summary>Shows a worn piece. If the player has just put it on, it comes with a sound and an animation.</summary>
    public void SetData(EncryptionItemData item, EquipmentShowType equipmentShowType)
    {
        if (equipmentShowType == EquipmentShowType.InEquipSlot && rememberedId is { } previousId && previousId != item.Id)
        {
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
            icon.Tween(0.25f, t => icon.Node.Pose = Pose.Rest with { Scale = new(1.25f - 0.25f * t) }, Ease.Overshoot, nameof(SetData));
        }
        (this.item, this.equipmentShowType) = (item, equipmentShowType);
        icon.Show(item);
        typeIcon.Node.Active = false;
        ShowPet(ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex)?.petModules.FirstOrDefault());
    }

    public void Clear()
    {
        item = null;
        icon.Show(null);
        typeIcon.Node.Active = true;
        ShowPet(null);
    }

    /// <summary>Remembers the piece in the slot, or that the slot is empty. Any other piece that appears later counts as just put on.</summary>
    public void Remember() => rememberedId = item?.Id ?? 0;

    /// <summary>Forgets the remembered piece, so that the next hero's equipment doesn't count as just put on.</summary>
    public void Forget() => rememberedId = null;

    void ShowPet(PetModuleTemplate? template)
    {
        pet.Look = template?.Look;
        icon.Node.Active = template is null;
    }

    protected override Node Build() => Blocks.Pressable(
        Layer((icon = Node.Create<ItemDataSlot>()).Stretch(), typeIcon = Icon("", 60, Theme.Line).Pin(0.5f, 0.5f),
            pet = Layer().Stretch().Node.AddComponent<FigureView>()).Size(120, 120),
        () => { if (item is not null) View<EquipmentDialog>().Show(item, equipmentShowType); });
}
