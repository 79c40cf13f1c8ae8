using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>
/// Forges one piece, a step at a time or straight to where nothing can go wrong. It says what will change, how likely that is and
/// what a failure costs, and follows what the server makes of it.
/// </summary>
public sealed partial class ForgeConfirmDialog : BaseDialog<ForgeConfirmDialog>
{
    /// <summary>What the player chose last, by the number of the piece's template.</summary>
    readonly Dictionary<int, bool> defaultForge = [], defaultSafeForge = [];

    EncryptionItemData encryptionItemData = new();
    EquipmentTemplate equipmentTemplate = new();
    bool isInEquipmentSlot;

    /// <summary>Nothing is forged while an answer is missing.</summary>
    bool isAsking;

    int ForgeLevel => encryptionItemData.ItemExtraValue;
    int SafeLevel => ItemUtil.safeForgeLevels[(int)equipmentTemplate.equipmentType];
    bool IsRisky => ForgeLevel >= SafeLevel;
    bool IsPossible => encryptionItemData.origin is { } item && ItemUtil.CanForge(equipmentTemplate, item);
    int StonesAStep => ItemUtil.forgeNumber[(int)equipmentTemplate.equipmentType];
    int Stones => ItemUtil.GetForgeMaterial(equipmentTemplate) is { } stone ? RoleInventoryManager.GetInstance().GetCarriedItemNum(stone) : 0;

    /// <summary>Those that are wished for. The stones for one are enough to begin with.</summary>
    int Steps => GetForgeType() == ForgeType.Safe ? SafeLevel - ForgeLevel : 1;

    public void Show(EncryptionItemData item, bool isInEquipmentSlot)
    {
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is not { } template)
            return;
        (encryptionItemData, equipmentTemplate, this.isInEquipmentSlot, isAsking) = (item, template, isInEquipmentSlot, false);
        Show();
    }

    /// <summary>Also asks how the piece is by now.</summary>
    public void SetDataRefreshInfo(EncryptionItemData item, bool isInEquipmentSlot)
    {
        Show(item, isInEquipmentSlot);
        if (Node.Active)
            RefreshEquipmentInfo();
    }

    public ForgeType GetForgeType() =>
        !IsRisky ? tgSafeForgePanelToggle.IsOn ? ForgeType.Safe : ForgeType.Step
        : tgEnchantScroll.IsOn ? ForgeType.LuckyStep : ForgeType.Step;

    protected override void SetUp()
    {
        RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Bind(this, Follow);
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Bind(this, Follow);
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Bind(this, _ => Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Refresh());
        EventManager.GetInstance().events.Bind(this, _ => Refresh());
    }

    void RefreshEquipmentInfo()
    {
        var id = encryptionItemData.Id;
        isAsking = true;
        ShowCost();
        if (isInEquipmentSlot)
            MixDPUtils.GetInstance().BaseRequest(new Int64Data { Value = id }, Messages.ForgeStateWorn, (isOk, worn) => OnState(id, isOk, worn?.EquipmentData));
        else
            MixDPUtils.GetInstance().BaseRequest(new Int64Data { Value = id }, Messages.ForgeState, (isOk, item) => OnState(id, isOk, item));
    }

    /// <summary>Another piece may lie here by now.</summary>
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
            Take(EncryptionUtils.GetInstance().EncryptionItemData(item));
        isAsking = false;
        ShowCost();
        // The next step may break the piece.
        btOk.Rest(TimeToRead);
    }

    /// <summary>An answer that got lost is never made good by forging again: the piece itself says what has become of it.</summary>
    void RequestForgeInSlot()
    {
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Forge);
        var wish = new ForgeV2 { ForgeType = (int)GetForgeType(), ItemData = encryptionItemData.origin };
        isAsking = true;
        ShowCost();
        Open<WaitingDialog>();
        MixDPUtils.GetInstance().BaseRequest(wish, isInEquipmentSlot ? Messages.ForgeWorn : Messages.Forge, code =>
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

    void Follow(IReadOnlyList<EncryptionItemData> pieces)
    {
        if (pieces.FirstOrDefault(piece => piece.Id == encryptionItemData.Id) is { } now && now != encryptionItemData)
            Take(now);
    }

    /// <summary>A new level and a failure are felt.</summary>
    void Take(EncryptionItemData now)
    {
        var before = encryptionItemData;
        encryptionItemData = now;
        Refresh();
        if (now.IsBroken && !before.IsBroken)
            Fail();
        else if (now.ItemExtraValue > before.ItemExtraValue)
            Celebrate();
    }

    void Celebrate()
    {
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(equipmentTemplate));
        stars.Celebrate(ForgeLevel - SafeLevel);
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
        txBefore.Tween(0.5f, t => txBefore.Node.Pose = Pose.Rest with { Scale = new Vector2(1 + 1.5f * (1 - t)) }, name: nameof(Celebrate));
    }

    void Fail()
    {
        var (broken, isWorn) = (encryptionItemData, isInEquipmentSlot);
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("refuse"));
        if (equipmentTemplate.cantRepair)
            Toast("强化失败,装备已损坏");
        else
            Ask("强化失败,装备已损坏。现在修复吗?", () => View<RepairEquipmentDialog>().Show(broken, isWorn));
    }
}
