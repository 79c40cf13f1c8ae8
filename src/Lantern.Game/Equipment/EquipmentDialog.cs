using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>Shows a piece of equipment with its stats. The buttons depend on where the piece is, such as in the bag or in the warehouse.</summary>
public sealed partial class EquipmentDialog : BaseDialog<EquipmentDialog>
{
    EncryptionItemData encryptionItemData = new();
    EquipmentShowType equipmentShowType;
    EquipmentTemplate equipmentTemplate = new();

    /// <summary>Actions that the caller has passed, for example to buy or to choose the piece.</summary>
    IEnumerable<ButtonInfo> passedActions = [];

    /// <summary>Text above the description of a kind of piece. Usually empty.</summary>
    string note = "";

    bool IsOwn => equipmentShowType is EquipmentShowType.InEquipSlot or EquipmentShowType.InInventorySlot;

    /// <summary>Whether the piece is shown to a player who may want to get it. The dialog then also shows its description and attack speed.</summary>
    bool IsPreview => equipmentShowType is EquipmentShowType.ShowEquipmentTemplate or EquipmentShowType.Exchange;

    /// <summary>Shows a piece. Returns null if <paramref name="localItemData"/> is null or the game data doesn't contain the piece.</summary>
    public EquipmentDialog? Show(EncryptionItemData? localItemData, EquipmentShowType equipmentShowType, params IEnumerable<ButtonInfo> passedActions)
    {
        if (localItemData is null)
            return null;
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(localItemData.ItemIndex) is not { } template)
        {
            Hide();
            return null;
        }
        (encryptionItemData, this.equipmentShowType, equipmentTemplate, this.passedActions) = (localItemData, equipmentShowType, template, passedActions);
        note = "";
        Show();
        return this;
    }

    /// <summary>Shows a kind of piece instead of a particular one, optionally with a forge level and a note.</summary>
    public void Show(EquipmentTemplate equipmentTemplate, int forgeLevel = 0, string note = "")
    {
        Show(new EncryptionItemData { ItemIndex = equipmentTemplate.index.Value, ItemParam = -1, ItemExtraValue = forgeLevel, ItemExtraValue2 = forgeLevel },
            EquipmentShowType.ShowEquipmentTemplate);
        this.note = note;
        ShowDescription();
    }

    /// <summary>Shows a button that chooses this piece: it closes the dialog and runs the action.</summary>
    public void SetConfirmListener(Action action)
    {
        passedActions = [new("确定", CloseThen(action))];
        RefreshActions();
    }

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, OnPiecesChanged);
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Bind(this, OnPiecesChanged);
    }

    protected override void OnShow() => setDetail.Node.Active = false;

    /// <summary>Shows changes of the piece at once, with an effect if it has just been identified.</summary>
    void OnPiecesChanged(IReadOnlyList<EncryptionItemData> pieces)
    {
        if (!IsOwn || pieces.FirstOrDefault(piece => piece.Id == encryptionItemData.Id) is not { } currentPiece || currentPiece == encryptionItemData)
            return;
        var isNewlyIdentified = encryptionItemData.ItemParam < 0 && currentPiece.ItemParam >= 0;
        encryptionItemData = currentPiece;
        equipmentTemplate = ScriptObjectManager.GetInstance().GetEquipmentTemplate(currentPiece.ItemIndex) ?? equipmentTemplate;
        Refresh();
        if (!isNewlyIdentified)
            return;
        details.VerticalPosition = 1;
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(equipmentTemplate));
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
    }

    protected override void Refresh()
    {
        ShowHead();
        states.Show(PieceTexts.Stats(equipmentTemplate, encryptionItemData, withSpeed: IsPreview));
        ShowDescription();
        comparison.Show(equipmentTemplate, encryptionItemData);
        weaponScale.Show(equipmentTemplate);
        ShowSkills();
        RefreshSetsInfo();
        ShowExperience();
        RefreshActions();
    }

    /// <summary>Shows the set bonuses and scrolls down to them, or hides them.</summary>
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
        var wornIndexes = equipmentShowType == EquipmentShowType.InEquipSlot
            ? RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Select(static piece => piece.ItemIndex).ToHashSet()
            : [];
        txSetsDetail.Text = PieceTexts.SetBonuses(equipmentTemplate, wornIndexes);
    }
}
