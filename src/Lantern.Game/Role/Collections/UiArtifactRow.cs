using Lantern.Game.Equipment;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Role;

/// <summary>
/// A row of an artifact at one level: its bonus, and the items to hand in for it. The player can set a completed row as the role's honorary title.
/// </summary>
sealed class UiArtifactRow : ListRow<ArtifactItem>
{
    Label txName = null!;
    Label txGains = null!;
    Button btSetTitle = null!;
    Button btLevels = null!;
    RowList<ArtifactNeed, UIArtifactMaterialItem> materials = null!;

    /// <summary>Whether the row is part of the overview of all levels, where nothing can be handed in.</summary>
    bool IsOverview => Node.GetComponentInParent<ArtifactRowInfoDialog>() is not null;

    protected override void Show(ArtifactItem item)
    {
        var isDone = item.Type == ArtifactProgressType.OnComplete;
        txName.Text = $"{ArtifactTexts.Name(item.Row, item.Level)}  <size=24>Lv.{item.Level}/{item.Row.artifactValues.Count}</size>";
        txGains.Text = ArtifactTexts.Bonus(item.Row, item.Level);
        btSetTitle.Node.Active = isDone && !IsOverview;
        btLevels.Node.Active = !isDone && !IsOverview;
        materials.Show(item.Value.requireItems.Select(need => new ArtifactNeed(item, need, IsOverview)));
    }

    void AskToSetTitle()
    {
        var title = Item;
        Ask(() => $"确定设置角色称号:[{ArtifactTexts.Name(title.Row, title.Level)}]?",
            () => Request(Messages.RoleTitle, new Int32Array2Data { Values = { title.Artifact.index.Value, title.Row.rowIndex.Value } }));
    }

    protected override Node Build() => Column(
        Row(
            Column(txName = Text("", 32).Bold(), txGains = Text("", Theme.SmallText)).Spacing(4).GrowX(),
            btSetTitle = Button("设为称号", AskToSetTitle).Width(230), btLevels = Link("各级一览", () => View<ArtifactRowInfoDialog>().Show(Item.Artifact, Item.Row))),
        materials = Rows<ArtifactNeed, UIArtifactMaterialItem>(Row())).Spacing(12).Padding(Theme.Gap).Background(Theme.Card);
}

sealed record ArtifactNeed(ArtifactItem Level, KeyValue<ItemTemplate, IntValue> Need, bool IsOverview);

/// <summary>
/// An item that a level needs, with how many of it or, for equipment, the forge level. A press lets the player choose what to hand in, or describes the item.
/// </summary>
sealed class UIArtifactMaterialItem : ListRow<ArtifactNeed>
{
    ItemSlot icon = null!;
    Label txNumber = null!;
    Button slot = null!;

    protected override void Show(ArtifactNeed item)
    {
        var (level, need, _) = item;
        var handedIn = level.GetHandedIn(need);
        var isDone = handedIn >= need.value.Value;
        var isReady = !item.IsOverview && level.CanHandIn(need);
        icon.ShowIcon(need.key);
        icon.Glows = isReady;
        txNumber.Text = need.key.itemType == ItemType.Equipment ? $"+{need.value}" : item.IsOverview ? $"{need.value}" : $"{handedIn}/{need.value}";
        txNumber.Color = isDone ? Theme.Jade : isReady ? Theme.Gold : Theme.MutedPaper;
    }

    void Press()
    {
        var (level, need, isOverview) = Item;
        if (!isOverview && level.GetHandedIn(need) < need.value.Value)
            View<InventoryItemPickDialog>().PickItem(need.key, need.value.Value, item => HandIn(level, need, item), () => HandInFromStorage(level, need));
        else if (need.key is EquipmentTemplate piece)
            View<EquipmentDialog>().Show(piece, need.value.Value);
        else
            ItemUtil.GetInstance().ShowItemTemplate(need.key);
    }

    void HandIn(ArtifactItem level, KeyValue<ItemTemplate, IntValue> need, EncryptionItemData item) =>
        AskToHandIn(level, need, RoleInventoryManager.NumberOf(item), Messages.ArtifactHandIn, item.Id);

    void HandInFromStorage(ArtifactItem level, KeyValue<ItemTemplate, IntValue> need) => AskToHandIn(level, need,
        StorageBoxManager.GetInstance().GetRoleStorageItemNumber(need.key.index.Value, (int)need.key.itemType, true), Messages.ArtifactHandInFromStorage, -1);

    /// <summary>Asks for confirmation before handing in items. The server accepts at most as many as are missing.</summary>
    void AskToHandIn(ArtifactItem level, KeyValue<ItemTemplate, IntValue> need, int owned, IRequest<ArtifactSubmitMaterial> message, long id) =>
        Ask(() => $"{Word("交出后无法取回:")}\n{need.key.GetRarityName()} x{Math.Min(owned, need.value.Value - level.GetHandedIn(need))}", () =>
        {
            View<InventoryItemPickDialog>().Hide();
            Request(message, new ArtifactSubmitMaterial
            {
                ArtifactIndex = level.Artifact.index.Value, ArtifactRowIndex = level.Row.rowIndex.Value, ItemIndex = need.key.index.Value,
                ItemType = (int)need.key.itemType, ItemId = id,
            });
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
            // A second request could already count for the next level, and take more items than the player has confirmed.
            slot.WaitForAnswer();
        });

    protected override Node Build()
    {
        slot = Pressable(Column(icon = ItemSlot(104), txNumber = Text("", 22).Bold().Centered().OneLine(14)).Spacing(4).Width(104), Press);
        ArtifactManager.GetInstance().rowMessageCount.Bind(slot, _ => slot.StopWaitingForAnswer());
        return slot;
    }
}
