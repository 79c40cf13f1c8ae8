using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Role;

/// <summary>One title at one level: what it gives, and the things that it takes.</summary>
sealed class UiArtifactRow : ListRow<ArtifactItem>
{
    Label txName = null!;
    Label txGains = null!;
    Button btSetTitle = null!;
    Button btLevels = null!;
    RowList<ArtifactNeed, UIArtifactMaterialItem> materials = null!;

    /// <summary>The table of all levels only shows; things are handed in and titles put on in the artifact's own list.</summary>
    bool IsTable => Node.GetComponentInParent<ArtifactRowInfoDialog>() is not null;

    protected override void Show(ArtifactItem item)
    {
        var isDone = item.Type == ArtifactProgressType.OnComplete;
        txName.Text = $"{ArtifactTexts.Name(item.Row, item.Level)}  <size=24>Lv.{item.Level}/{item.Row.artifactValues.Count}</size>";
        txGains.Text = ArtifactTexts.Gains(item.Row, item.Level);
        btSetTitle.Node.Active = isDone && !IsTable;
        btLevels.Node.Active = !isDone && !IsTable;
        materials.Show(item.Value.requireItems.Select(need => new ArtifactNeed(item, need, IsTable)));
    }

    void AskForTitle() => Ask(() => $"{Word("确定设置角色称号:")}[{ArtifactTexts.Name(Item.Row, Item.Level)}]?",
        () => Request(Messages.RoleTitle, new Int32Array2Data { Values = { Item.Artifact.index.Value, Item.Row.rowIndex.Value } }));

    protected override Node Build() => Column(
        Row(
            Column(txName = Text("", 32).Bold(), txGains = Text("", Theme.SmallText)).Spacing(4).GrowX(),
            btSetTitle = Button("设为称号", AskForTitle).Width(230), btLevels = Link("各级一览", () => View<ArtifactRowInfoDialog>().Show(Item.Artifact, Item.Row))),
        materials = Rows<ArtifactNeed, UIArtifactMaterialItem>(Row())).Spacing(12).Padding(Theme.Gap).On(Theme.Card);
}

/// <summary>One thing that a level takes.</summary>
sealed record ArtifactNeed(ArtifactItem Of, KeyValue<ItemTemplate, IntValue> Need, bool IsTable);

/// <summary>A press hands in as much of it as the role has and the level still lacks, or tells what it is.</summary>
sealed class UIArtifactMaterialItem : ListRow<ArtifactNeed>
{
    ItemSlot icon = null!;
    Label txNumber = null!;

    protected override void Show(ArtifactNeed item)
    {
        var (of, need, _) = item;
        var handedIn = of.GetHandedIn(need);
        var isDone = handedIn >= need.value.Value;
        var isReady = !item.IsTable && of.CanHandIn(need);
        icon.Sprite = Icons.Get(need.key.sprite);
        icon.Color = ItemUtil.GetInstance().GetRarityColor(need.key);
        icon.Glows = isReady;
        txNumber.Text = need.key.itemType == ItemType.Equipment ? $"+{need.value}" : item.IsTable ? $"{need.value}" : $"{handedIn}/{need.value}";
        txNumber.Color = isDone ? Theme.Jade : isReady ? Theme.Gold : Theme.MutedPaper;
    }

    void Press()
    {
        if (Item.IsTable || !Item.Of.CanHandIn(Item.Need))
            ItemUtil.GetInstance().ShowItemTemplate(Item.Need.key);
        else if (Item.Need.key is EquipmentTemplate piece)
            Choose(piece, Item.Need.value.Value);
        else
            HandIn(Item.Need);
    }

    /// <summary>No two pieces are alike: the player says which one goes.</summary>
    void Choose(EquipmentTemplate template, int forgeLevel) => View<InventoryItemPickDialog>().PickEquipment(
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Where(piece => piece.ItemIndex == template.index.Value
            && piece is { IsLocked: false, IsBroken: false } && ItemUtil.GetInstance().IsForgedTo(template, piece.ItemExtraValue, piece.ForgeExp, forgeLevel)),
        piece => Request(Messages.ArtifactHandIn, Wish(template, piece.Id)), Word("交出后无法取回:"));

    void HandIn(KeyValue<ItemTemplate, IntValue> need)
    {
        var left = need.value.Value - Item.Of.GetHandedIn(need);
        var held = Math.Min(left, RoleInventoryManager.GetInstance().GetTargetItemNum(need.key, true));
        Ask(() => $"{Word("交出后无法取回:")}\n{need.key.GetRarityName()} x{held}", () => Send(need.key, left));
    }

    /// <summary>Stack by stack, and what is missing then from the storage boxes.</summary>
    void Send(ItemTemplate item, int left)
    {
        foreach (var stack in RoleInventoryManager.GetInstance().GetList(item.itemType).Where(stack => stack.ItemIndex == item.index.Value && !stack.IsLocked))
        {
            if (left <= 0)
                return;
            Request(Messages.ArtifactHandIn, Wish(item, stack.Id));
            left -= stack.ItemParam;
        }
        if (left > 0 && StorageBoxManager.GetInstance().GetRoleStorageItemNumber(item.index.Value, (int)item.itemType, true) > 0)
            Request(Messages.ArtifactHandInFromStorage, Wish(item, -1));
    }

    ArtifactSubmitMaterial Wish(ItemTemplate item, long id) => new()
    {
        ArtifactIndex = Item.Of.Artifact.index.Value, ArtifactRowIndex = Item.Of.Row.rowIndex.Value, ItemIndex = item.index.Value,
        ItemType = (int)item.itemType, ItemId = id,
    };

    protected override Node Build() =>
        Blocks.Press(Column(icon = ItemSlot(104), txNumber = Text("", 22).Bold().Centered()).Spacing(4).Width(132).Aligned(Align.Start, Align.Center), Press);
}
