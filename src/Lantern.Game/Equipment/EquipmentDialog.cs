using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>All about one piece: what it gives, and whatever can be done with it in the place where it lies.</summary>
public sealed partial class EquipmentDialog : BaseDialog<EquipmentDialog>
{
    EncryptionItemData _encryptionItemData = new();
    EquipmentShowType _equipmentShowType;
    EquipmentTemplate _equipmentTemplate = new();

    /// <summary>What can be done with a piece that isn't the role's own.</summary>
    IEnumerable<ButtonInfo> offered = [];

    bool IsOwn => _equipmentShowType is EquipmentShowType.InEquipSlot or EquipmentShowType.InInventorySlot;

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
        (_encryptionItemData, _equipmentShowType, _equipmentTemplate, this.offered) = (localItemData, equipmentShowType, template, offered);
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

    protected override void OnShow()
    {
        setDetail.Node.Active = false;
        details.VerticalPosition = 1;
        Refresh();
    }

    /// <summary>What the server makes of the piece shows at once, and the moment in which it turns out what it can do is one.</summary>
    void Follow(IReadOnlyList<EncryptionItemData> pieces)
    {
        if (!IsOwn || pieces.FirstOrDefault(piece => piece.Id == _encryptionItemData.Id) is not { } now || now == _encryptionItemData)
            return;
        var isFoundOut = _encryptionItemData.ItemParam < 0 && now.ItemParam >= 0;
        _encryptionItemData = now;
        _equipmentTemplate = ScriptObjectManager.GetInstance().GetEquipmentTemplate(now.ItemIndex) ?? _equipmentTemplate;
        Refresh();
        if (!isFoundOut)
            return;
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(_equipmentTemplate));
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
    }

    void Refresh()
    {
        ShowHead();
        states.Show(PieceTexts.States(_equipmentTemplate, _encryptionItemData));
        comparison.Show(_equipmentTemplate, _encryptionItemData);
        ShowWeaponScale();
        ShowSkills();
        RefreshSetsInfo();
        ShowRepair();
        RefreshActions();
    }

    void RefreshSetsInfo()
    {
        sets.Node.Active = _equipmentTemplate.equipmentSetTemplates.Count > 0;
        var worn = _equipmentShowType == EquipmentShowType.InEquipSlot ? RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Select(static piece => piece.ItemIndex).ToHashSet() : [];
        txSetsDetail.Text = PieceTexts.Sets(_equipmentTemplate, worn);
    }
}
