using Lantern.Gallery.Scenes.Role;
using Lantern.Game.Equipment;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Gallery.Scenes.Equipment;

/// <summary>Base class of scenes with equipment, for a hero who wears four pieces.</summary>
public abstract class GearScene : HeroScene
{
    protected static RoleEquipmentManager Worn => RoleEquipmentManager.GetInstance();

    protected sealed override void OpenView()
    {
        Receive(Messages.WornEquipment, new RoleEquipmentData
        {
            EquipmentValue =
            {
                Wear(Piece("落月弓", 8, forged: 9, highest: 11, enchanted: 4120, randomStats: 900_000_000 + (20 << 14))),
                Wear(Piece("玄龟盾", 7, forged: 5, highest: 5, enchanted: 620)),
                Wear(Piece("踏云靴", 6, forged: 4, highest: 4)),
                Wear(Piece("小狐", 5)),
            },
        });
        OpenDialog();
    }

    protected abstract void OpenDialog();

    /// <param name="forged">Current forge level.</param>
    /// <param name="highest">Highest forge level reached.</param>
    /// <param name="enchanted">Enchanting experience; 0 = not enchanted.</param>
    /// <param name="randomStats">-1 = not identified yet, 1 = without random stats, above 1 = with two of them.</param>
    protected static ItemData Piece(string name, long id, int forged = 0, int highest = 0, long enchanted = 0, int randomStats = 1)
    {
        var template = Shipped.Data.equipmentTemplates.Named(name);
        if (randomStats > 1 && template.randomStateTemplate is { randomSubStates: [var first, var second, ..] })
            randomStats = (int)first.stateType << 14 | (int)second.stateType << 7 | 5 << 27 | 7 << 24;
        var skill = Shipped.Data.skillTemplates.Named("连锋").index.Value * 10 + 3;
        return new ItemData
        {
            Id = id, ItemIndex = template.index.Value, ItemParam = randomStats, ItemExtraValue = forged, ItemExtraValue2 = highest, IsBinding = enchanted > 0,
            EnchantExp = enchanted, ItemExtraValue3 = enchanted > 0 ? skill : 0, ForgeExp = highest > forged ? 42_000 : 0,
        };
    }

    static RoleEquipmentValue Wear(ItemData piece) => new() { EquipmentData = piece };
}

/// <summary>The details of the worn bow.</summary>
public sealed class WornPiece : GearScene
{
    protected override void OpenDialog() => EquipmentDialog.GetInstance().Show(Worn.Find(EquipmentType.MainHands), EquipmentShowType.InEquipSlot);
}

/// <summary>The details of a piece that hasn't been identified yet.</summary>
public sealed class FoundPiece : GearScene
{
    protected override void OpenDialog() =>
        EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(Piece("流沙剑", 20, randomStats: -1)), EquipmentShowType.InInventorySlot);
}

/// <summary>The moment in which a piece has been identified.</summary>
public sealed class IdentifiedPiece : GearScene
{
    public override float PictureSeconds => 0.3f;

    protected override void OpenDialog()
    {
        Receive(Messages.ItemAdded, Piece("赤帝弓", 20, randomStats: -1));
        EquipmentDialog.GetInstance().Show(Game.Items.RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData()[0], EquipmentShowType.InInventorySlot);
        Receive(Messages.ItemUpdated, Piece("赤帝弓", 20, randomStats: 2));
    }
}

/// <summary>The choice between the bow's enchantment and a new one.</summary>
public class Enchanting : GearScene
{
    protected override void OpenDialog()
    {
        var stone = Shipped.Data.itemTemplates.Named("附魔石");
        Receive(Messages.CarriedItems,
            new RoleInventoryItemData { ItemData = { new ItemData { Id = 30, ItemIndex = stone.index.Value, ItemType = 1, ItemParam = 46 } } });
        var bow = Piece("落月弓", 8, forged: 9, highest: 11, enchanted: 4120, randomStats: 2);
        EnchantManager.Open(8, isWorn: true);
        Receive(Messages.EnchantWorn, new EquipmentEnchantData
        {
            EquipmentData = bow, EquipmentId = 8, EnchantExp = 4120, NewItemExtraValue = Shipped.Data.skillTemplates.Named("追影").index.Value * 10 + 4
        });
    }
}

/// <summary>The enchantments that the bow can get.</summary>
public sealed class EnchantingChances : Enchanting
{
    protected override void OpenDialog()
    {
        base.OpenDialog();
        EnchantDialog.GetInstance().OpenAllState();
    }
}

/// <summary>Turning a bronze sword into an iron one.</summary>
public sealed class Transforming : GearScene
{
    protected override void OpenDialog()
    {
        var ore = Shipped.Data.itemTemplates.Named("黑铁原石");
        Receive(Messages.CarriedItems,
            new RoleInventoryItemData { ItemData = { new ItemData { Id = 30, ItemIndex = ore.index.Value, ItemType = 1, ItemParam = 46 } } });
        EquipmentTransferDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(Piece("青铜剑", 20, forged: 4, highest: 4)));
    }
}

/// <summary>A carried sword in comparison with the worn weapon: better in some stats, worse in others.</summary>
public sealed class ComparedPiece : GearScene
{
    protected override void OpenDialog() =>
        EquipmentDialog.GetInstance().Show(EncryptionUtils.GetInstance().EncryptionItemData(Piece("赤霄剑", 20, forged: 2, highest: 2)),
            EquipmentShowType.InInventorySlot);
}
