using Lantern.Game.Equipment;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Gallery.Scenes.Equipment;

/// <summary>Base class of scenes in which equipment is improved, repaired or crafted. The bag contains stones, scrolls and other materials.</summary>
public abstract class SmithyScene : GearScene
{
    protected sealed override void OpenDialog()
    {
        Receive(Messages.CarriedItems,
            new RoleInventoryItemData { ItemData = { Stack("四阶幸运卷", 30, 4), Stack("赤金原石", 31, 46), Stack("青铜原石", 32, 38), Stack("修复石", 33, 260),
                Stack("重铸石", 34, 12), Stack("铁锭", 35, 90), Stack("熟皮", 36, 40), Stack("灵木", 37, 3) } });
        OpenSmithy();
    }

    protected abstract void OpenSmithy();

    protected static EncryptionItemData ToRecord(ItemData piece) => EncryptionUtils.GetInstance().EncryptionItemData(piece);

    static ItemData Stack(string name, long id, int number) =>
        new() { Id = id, ItemIndex = Shipped.Data.itemTemplates.Named(name).index.Value, ItemType = 1, ItemParam = number };
}

/// <summary>Forging a bow to the next star, a level at which forging can fail and break it.</summary>
public sealed class ForgingAStar : SmithyScene
{
    protected override void OpenSmithy() => ForgeConfirmDialog.GetInstance().Show(Worn.Find(EquipmentType.MainHands)!, true);
}

/// <summary>Forging a sword at a low level, which can't fail.</summary>
public sealed class ForgingSafely : SmithyScene
{
    protected override void OpenSmithy() => ForgeConfirmDialog.GetInstance().Show(ToRecord(Piece("青铜剑", 20, forged: 1, highest: 1)), false);
}

/// <summary>Repairing a bow that has broken while it was forged.</summary>
public sealed class Repairing : SmithyScene
{
    protected override void OpenSmithy()
    {
        var bow = Piece("落月弓", 9, forged: 9, highest: 15, enchanted: 4120);
        bow.IsBroken = true;
        Receive(Messages.CarriedEquipment, new RoleInventoryItemData { ItemData = { Piece("落月弓", 21) } });
        RepairEquipmentDialog.GetInstance().Show(ToRecord(bow), true);
    }
}

/// <summary>Two pieces that exchange their forging experience.</summary>
public sealed class ForgeExperience : SmithyScene
{
    protected override void OpenSmithy()
    {
        var old = Piece("千灯剑", 21, forged: 2, highest: 2);
        old.IsBinding = true;
        ForgeTransDialog.GetInstance().Show(Worn.Find(EquipmentType.MainHands)!, true);
        ForgeTransDialog.GetInstance().Choose(ToRecord(old));
    }
}

/// <summary>The result of a reforge that would improve one stat and reduce the other.</summary>
public sealed class Reforging : SmithyScene
{
    protected override void OpenSmithy()
    {
        ReforgeManager.Open(22, isWorn: false);
        Receive(Messages.Reforge, new EquipmentResetData { EquipmentData = Piece("龙纹戒", 22, randomStats: 4 + 9), EquipmentId = 22, Param = 9 * 4 });
    }
}

/// <summary>The possible results of a reforge.</summary>
public sealed class ReforgingChances : SmithyScene
{
    protected override void OpenSmithy()
    {
        var hat = Piece("千灯皮帽", 22, randomStats: 2);
        ReforgeManager.Open(22, isWorn: false);
        Receive(Messages.Reforge, new EquipmentResetData { EquipmentData = hat, EquipmentId = 22, Param = hat.ItemParam });
        ReforgeDialog.GetInstance().ToggleChances();
    }
}

public sealed class CraftingList : SmithyScene
{
    protected override void OpenSmithy() => Open<CraftPanel>();
}

/// <summary>The recipe of a hammer, with all materials in the bag.</summary>
public sealed class CraftingAPiece : SmithyScene
{
    protected override void OpenSmithy() =>
        CraftDialog.GetInstance().ShowCraftDetail(CombineManager.GetInstance().GetCombineTargetDetail(Shipped.Data.equipmentTemplates.Named("镇山锤"))!);
}

/// <summary>The moment in which a bow has been forged successfully.</summary>
public sealed class ForgedAStar : SmithyScene
{
    public override float PictureSeconds => 0.3f;

    protected override void OpenSmithy()
    {
        var bow = Worn.Find(EquipmentType.MainHands)!.origin!;
        ForgeConfirmDialog.GetInstance().Show(ToRecord(bow), true);
        Later(0.1f, () =>
        {
            var better = bow.Clone();
            better.ItemExtraValue++;
            Receive(Messages.EquipmentUpdated, new RoleEquipmentValue { EquipmentData = better });
        });
    }
}
