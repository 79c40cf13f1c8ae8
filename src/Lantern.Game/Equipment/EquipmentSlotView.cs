using Lantern.Engine.Animation;
using Lantern.Game.Combat.Show;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Equipment;

/// <summary>One slot of a hero, with what he wears in it. A pet stands there itself.</summary>
public sealed class EquipmentSlotView : Component
{
    EncryptionItemData? item;
    EquipmentShowType equipmentShowType;
    long? lastId;
    Image typeIcon = null!;
    PieceSlot icon = null!;
    FigureView pet = null!;

    /// <summary>All slots, in their order.</summary>
    public static EquipmentSlotView[] All() => [.. Enumerable.Range(0, (int)EquipmentType.Earring + 1).Select(static slot =>
    {
        var view = Node.Create<EquipmentSlotView>();
        view.typeIcon.Sprite = UiResourcesManager.GetInstance().GetEquipmentTypeSprite((EquipmentType)slot);
        return view;
    })];

    /// <summary>What the player has just put on comes with a sound and a movement.</summary>
    public void SetData(EncryptionItemData item, EquipmentShowType equipmentShowType)
    {
        if (equipmentShowType == EquipmentShowType.InEquipSlot && lastId is { } last && last != item.Id)
        {
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
            icon.Tween(0.25f, share => icon.Node.Pose = Pose.Rest with { Scale = new(1.25f - 0.25f * share) }, Ease.Settle, nameof(SetData));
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

    /// <summary>Whatever else comes here from now on has just been put on, also where there is nothing yet.</summary>
    public void Remember() => lastId = item?.Id ?? 0;

    /// <summary>What the next hero wears he hasn't just put on.</summary>
    public void Forget() => lastId = null;

    void ShowPet(PetModuleTemplate? companion)
    {
        pet.Look = companion?.Look;
        icon.Node.Active = companion is null;
    }

    protected override Node Build() => Blocks.Press(
        Layer((icon = Node.Create<PieceSlot>()).Stretch(), typeIcon = Icon("", 60, Theme.Line).Pin(0.5f, 0.5f),
            pet = Layer().Stretch().Node.AddComponent<FigureView>()).Size(120, 120),
        () => { if (item is not null) View<EquipmentDialog>().Show(item, equipmentShowType); });
}
