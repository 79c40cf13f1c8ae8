using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.RoleModel;

namespace Lantern.Game.World;

/// <summary>Another hero, in what it wears.</summary>
public sealed class TeamMemberInfoDialog : BaseDialog<TeamMemberInfoDialog>
{
    readonly ItemSlot[] equipmentSlotViews = [.. Enumerable.Range(0, (int)EquipmentType.Earring + 1).Select(static _ => ItemSlot())];
    Label txName = null!;
    Label txLevel = null!;
    Label txRoleId = null!;
    HeroFigure animator = null!;

    public void Show(EncryptionTeamMemberValue member)
    {
        var state = member.encryptionRoleStateData;
        txName.Text = RichText.Escape(state.name);
        txLevel.Text = $"{Word("魂力")}:{state.unlockLevel}";
        txRoleId.Text = $"#{state.id}";
        foreach (var slot in equipmentSlotViews)
            slot.Sprite = null;
        foreach (var worn in member.encryptionRoleEquipmentData.encryptionRoleEquipmentValues)
            if (equipmentSlotViews.ElementAtOrDefault(worn.equipmentType) is { Sprite: null } slot
                && ScriptObjectManager.GetInstance().GetEquipmentTemplate(worn.encryptionItemData.ItemIndex) is { } piece)
                (slot.Sprite, slot.Color) = (Icons.Get(piece.sprite), ItemUtil.GetInstance().GetRarityColor(piece));
        Show();
        animator.SetData(state.jobId, state.skinIndex);
    }

    protected override Node Build() => Window("",
        Row(
            Layer((animator = Node.Create<HeroFigure>()).Stretch(new Insets(Theme.Gap))).Size(300, 380).On(Theme.SmallStage),
            Column(txLevel = Text("", 32, Theme.Gold).Bold(), txRoleId = Muted()).GrowX()).Spacing(Theme.Margin),
        Grid(5, 120, [.. equipmentSlotViews.Select(static slot => slot.Node)])).With(out txName, out _);
}
