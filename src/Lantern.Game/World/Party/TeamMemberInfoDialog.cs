using Lantern.Game.Equipment;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Another hero, in what it wears, with its companion beside it.</summary>
public sealed class TeamMemberInfoDialog : BaseDialog<TeamMemberInfoDialog>
{
    readonly EquipmentSlotView[] equipmentSlotViews = EquipmentSlotView.All();
    Label txName = null!;
    Label txLevel = null!;
    Label txRoleId = null!;
    HeroFigure animator = null!;
    Image imgPet = null!;

    public void Show(EncryptionTeamMemberValue member) => Show(() =>
    {
        var state = member.encryptionRoleStateData;
        txName.Text = RichText.Escape(state.name);
        txLevel.Text = $"{Word("魂力")}:{state.unlockLevel}";
        txRoleId.Text = $"#{state.id}";
        foreach (var slot in equipmentSlotViews)
            slot.Clear();
        foreach (var worn in member.encryptionRoleEquipmentData.encryptionRoleEquipmentValues)
            equipmentSlotViews.ElementAtOrDefault(worn.equipmentType)?.SetData(worn.encryptionItemData, EquipmentShowType.OthersEquipment);
        var pet = ScriptObjectManager.GetInstance().GetEquipmentTemplate(member.GetPetIndex())?.petModules.FirstOrDefault();
        imgPet.Sprite = pet is null ? null : Icons.Get(pet.icon);
        imgPet.Color = pet?.color ?? Color.Clear;
        animator.SetData(state.jobId, state.skinIndex);
    });

    protected override Node Build() => Window("",
        Row(
            Layer((animator = Node.Create<HeroFigure>()).Stretch(new Insets(Theme.Gap)), imgPet = Icon("", 84).Pin(1, 0, -Theme.Gap, Theme.Gap)).Size(300, 380).On(Theme.SmallStage),
            Column(txLevel = Text("", 32, Theme.Gold).Bold(), txRoleId = Muted()).GrowX()).Spacing(Theme.Margin),
        Grid(5, 120, [.. equipmentSlotViews.Select(static slot => slot.Node)])).With(out txName, out _);
}
