using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>
/// Forges a piece of equipment, by one level or directly to the safe level, up to which forging can't fail. Shows the changes, the chance of success and the
/// cost of a failure.
/// </summary>
public sealed partial class ForgeConfirmDialog : BaseDialog<ForgeConfirmDialog>
{
    /// <summary>The player's latest choices by equipment index: whether to use luck scrolls, and whether to forge directly to the safe level.</summary>
    readonly Dictionary<int, bool> usesLuckScroll = [], forgesToSafeLevel = [];

    EncryptionItemData encryptionItemData = new();
    EquipmentTemplate equipmentTemplate = new();
    bool isInEquipmentSlot;

    /// <summary>Whether an answer of the server is pending. Nothing can be forged until it arrives.</summary>
    bool isAnswerPending;

    int ForgeLevel => encryptionItemData.ItemExtraValue;
    int SafeLevel => ItemUtil.safeForgeLevels[(int)equipmentTemplate.equipmentType];
    bool IsRisky => ForgeLevel >= SafeLevel;
    bool CanForge => encryptionItemData.origin is { } item && ItemUtil.CanForge(equipmentTemplate, item);
    int StonesPerLevel => ItemUtil.forgeNumber[(int)equipmentTemplate.equipmentType];
    int OwnedStones => ItemUtil.FindForgeStone(equipmentTemplate) is { } stone ? RoleInventoryManager.GetInstance().GetCarriedItemNum(stone) : 0;

    /// <summary>Number of levels to forge at once. If the stones only suffice for some of them, the server forges these.</summary>
    int LevelsToForge => GetForgeType() == ForgeType.Safe ? SafeLevel - ForgeLevel : 1;

    public void Show(EncryptionItemData item, bool isInEquipmentSlot)
    {
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is not { } template)
            return;
        (encryptionItemData, equipmentTemplate, this.isInEquipmentSlot, isAnswerPending) = (item, template, isInEquipmentSlot, false);
        Show();
    }

    /// <summary>Shows a piece and requests its current state.</summary>
    public void SetDataRefreshInfo(EncryptionItemData item, bool isInEquipmentSlot)
    {
        Show(item, isInEquipmentSlot);
        if (Node.Active)
            RefreshEquipmentInfo();
    }

    public ForgeType GetForgeType() =>
        !IsRisky ? tgSafeForgePanelToggle.IsOn ? ForgeType.Safe : ForgeType.Step
        : tgLuckScroll.IsOn ? ForgeType.StepWithLuckScroll : ForgeType.Step;

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, OnPiecesChanged);
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Bind(this, OnPiecesChanged);
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Bind(this, _ => Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Refresh());
        EventManager.GetInstance().events.Bind(this, _ => Refresh());
    }

    void RefreshEquipmentInfo()
    {
        var id = encryptionItemData.Id;
        isAnswerPending = true;
        ShowCost();
        if (isInEquipmentSlot)
            MixDPUtils.GetInstance().BaseRequest(new Int64Data { Value = id }, Messages.ForgeStateWorn, (isOk, worn) => OnState(id, isOk, worn?.EquipmentData));
        else
            MixDPUtils.GetInstance().BaseRequest(new Int64Data { Value = id }, Messages.ForgeState, (isOk, item) => OnState(id, isOk, item));
    }

    /// <summary>Handles the state of a piece. Ignores it if the dialog has been closed since the request, or shows another piece.</summary>
    void OnState(long id, bool isOk, ItemData? item)
    {
        if (id != encryptionItemData.Id || !Node.Active)
            return;
        if (!isOk)
        {
            SyncUtils.GetInstance().BadNetWork(RefreshEquipmentInfo, Hide);
            return;
        }
        if (item is not null)
            UpdatePiece(EncryptionUtils.GetInstance().EncryptionItemData(item));
        isAnswerPending = false;
        ShowCost();
        // Leave time to read the result, because forging again may break the piece.
        btOk.WaitForAnswer(TimeToRead);
    }

    /// <summary>Forges the piece. If the answer gets lost, the player can only request the state of the piece, so that it isn't forged twice.</summary>
    void RequestForgeInSlot()
    {
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Forge);
        var request = new ForgeV2 { ForgeType = (int)GetForgeType(), ItemData = encryptionItemData.origin };
        isAnswerPending = true;
        ShowCost();
        Open<WaitingDialog>();
        MixDPUtils.GetInstance().BaseRequest(request, isInEquipmentSlot ? Messages.ForgeWorn : Messages.Forge, code =>
        {
            View<WaitingDialog>().Hide();
            if (!Node.Active)
                return;
            if (SyncUtils.IsAnswered(code))
                RefreshEquipmentInfo();
            else
                SyncUtils.GetInstance().BadNetWork(RefreshEquipmentInfo, Hide);
        });
    }

    void OnPiecesChanged(IReadOnlyList<EncryptionItemData> pieces)
    {
        if (pieces.FirstOrDefault(piece => piece.Id == encryptionItemData.Id) is { } newState && newState != encryptionItemData)
            UpdatePiece(newState);
    }

    /// <summary>Updates the piece, with an effect for a new level or a failure.</summary>
    void UpdatePiece(EncryptionItemData newState)
    {
        var oldState = encryptionItemData;
        encryptionItemData = newState;
        Refresh();
        if (newState.IsBroken && !oldState.IsBroken)
            Fail();
        else if (newState.ItemExtraValue > oldState.ItemExtraValue)
            Celebrate();
    }

    void Celebrate()
    {
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(equipmentTemplate));
        stars.Celebrate(ForgeLevel - SafeLevel);
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
        txCurrentLevel.Tween(0.5f, t => txCurrentLevel.Node.Pose = Pose.Rest with { Scale = new Vector2(1 + 1.5f * (1 - t)) }, key: nameof(Celebrate));
    }

    void Fail()
    {
        var (brokenPiece, isWorn) = (encryptionItemData, isInEquipmentSlot);
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("refuse"));
        if (equipmentTemplate.cantRepair)
            Toast("强化失败,装备已损坏");
        else
            Ask("强化失败,装备已损坏。现在修复吗?", () => View<RepairEquipmentDialog>().Show(brokenPiece, isWorn));
    }
}
