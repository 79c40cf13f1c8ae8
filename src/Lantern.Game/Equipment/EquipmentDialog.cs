using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>All about one piece: what it gives, and whatever can be done with it in the place where it lies.</summary>
public sealed partial class EquipmentDialog : BaseDialog<EquipmentDialog>
{
    EncryptionItemData encryptionItemData = new();
    EquipmentShowType equipmentShowType;
    EquipmentTemplate equipmentTemplate = new();

    /// <summary>What can be done with a piece that isn't the role's own.</summary>
    IEnumerable<ButtonInfo> offered = [];

    bool IsOwn => equipmentShowType is EquipmentShowType.InEquipSlot or EquipmentShowType.InInventorySlot;

    /// <summary>Who reads about a piece before he has it wants to know more.</summary>
    bool IsOffered => equipmentShowType is EquipmentShowType.ShowEquipmentTemplate or EquipmentShowType.Exchange;

    /// <summary>Nothing comes back when there is nothing to show.</summary>
    public EquipmentDialog? Show(EncryptionItemData? localItemData, EquipmentShowType equipmentShowType, params IEnumerable<ButtonInfo> offered)
    {
        if (localItemData is null)
            return null;
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(localItemData.ItemIndex) is not { } template)
        {
            Hide();
            return null;
        }
        (encryptionItemData, this.equipmentShowType, equipmentTemplate, this.offered) = (localItemData, equipmentShowType, template, offered);
        Show();
        return this;
    }

    /// <summary>A piece as such, as it comes or forged so far.</summary>
    public void Show(EquipmentTemplate equipmentTemplate, int forgeLevel = 0) => Show(
        new EncryptionItemData { ItemIndex = equipmentTemplate.index.Value, ItemParam = -1, ItemExtraValue = forgeLevel, ItemExtraValue2 = forgeLevel },
        EquipmentShowType.ShowEquipmentTemplate);

    /// <summary>What follows when the player chooses this piece.</summary>
    public void SetConfirmListener(Action action)
    {
        offered = [new("确定", Closing(action))];
        RefreshActions();
    }

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, Follow);
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Bind(this, Follow);
    }

    protected override void OnShow() => setDetail.Node.Active = false;

    /// <summary>What the server makes of the piece shows at once, and the moment in which it turns out what it can do is one.</summary>
    void Follow(IReadOnlyList<EncryptionItemData> pieces)
    {
        if (!IsOwn || pieces.FirstOrDefault(piece => piece.Id == encryptionItemData.Id) is not { } now || now == encryptionItemData)
            return;
        var isFoundOut = encryptionItemData.ItemParam < 0 && now.ItemParam >= 0;
        encryptionItemData = now;
        equipmentTemplate = ScriptObjectManager.GetInstance().GetEquipmentTemplate(now.ItemIndex) ?? equipmentTemplate;
        Refresh();
        if (!isFoundOut)
            return;
        details.VerticalPosition = 1;
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(equipmentTemplate));
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
    }

    protected override void Refresh()
    {
        ShowHead();
        states.Show(PieceTexts.States(equipmentTemplate, encryptionItemData, withSpeed: IsOffered));
        ShowDescription();
        comparison.Show(equipmentTemplate, encryptionItemData);
        ShowWeaponScale();
        ShowSkills();
        RefreshSetsInfo();
        ShowRepair();
        RefreshActions();
    }

    /// <summary>What the pieces give together stands at the end.</summary>
    void ShowOrHideSets()
    {
        setDetail.Node.Active = !setDetail.Node.Active;
        ResizeTransforms();
        if (setDetail.Node.Active)
            details.VerticalPosition = 0;
    }

    void RefreshSetsInfo()
    {
        sets.Node.Active = equipmentTemplate.equipmentSetTemplates.Count > 0;
        var worn = equipmentShowType == EquipmentShowType.InEquipSlot
            ? RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Select(static piece => piece.ItemIndex).ToHashSet()
            : [];
        txSetsDetail.Text = PieceTexts.Sets(equipmentTemplate, worn);
    }
}
