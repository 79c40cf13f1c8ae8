/*
 * Shows where items come from and what others offer, each scene opening one dialog with data made
 * on the spot. Scenes based on HeroScene fill BoxInfoDialog, and those based on GearScene work
 * with pieces or offers. OfferOfOther splits its work in two, so a derived scene can change either
 * the item or the kind of offer.
 */
using Lantern.Gallery.Scenes.Equipment;
using Lantern.Gallery.Scenes.Role;
using Lantern.Game.Items;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Gallery.Scenes.Items;

public sealed class DropsOfBoss : HeroScene
{
    /// <summary>
    /// Picks the boss with the most entries in this drop list, so the dialog has to cope with the
    /// longest one.
    /// </summary>
    protected override void OpenView() =>
        BoxInfoDialog.GetInstance().Show(Shipped.Data.worldBossTemplates.MaxBy(static boss => boss.dropDetail.hunterValueDrops.Count)!);
}

public sealed class DropsOfGuildDungeon : HeroScene
{
    protected override void OpenView() => BoxInfoDialog.GetInstance().Show(Shipped.Data.guildDungeonTemplates.First());
}

/// <summary>The skills of another player.</summary>
public sealed class SkillsOfOther : HeroScene
{
    /// <summary>
    /// The index drives the variety: learned levels repeat 0 to 4, only level 4 is also advanced to
    /// 2, and each third skill is disabled. Index 14 is all of these at once: level 4, advanced and
    /// disabled.
    /// </summary>
    protected override void OpenView() => BoxInfoDialog.GetInstance().Show(new RoleSkillData
    {
        RoleSkillValues =
        {
            Shipped.Data.jobTemplates.Named(Job).skillTemplates.Select(static (skill, index) => new RoleSkillValue
                {
                    SkillIndex = skill.value.index.Value, SkillLearnLevel = index % 5, SkillAdvanceLevel = index % 5 == 4 ? 2 : 0,
                    SkillDisable = index % 3 == 2
                }),
        },
    });
}

/// <summary>The choice of one of several pieces of equipment.</summary>
public sealed class PickPiece : GearScene
{
    /// <summary>
    /// The callback does nothing, so a choice has no result here.
    /// </summary>
    protected override void OpenDialog() => InventoryItemPickDialog.GetInstance().PickEquipment(
        EncryptionUtils.GetInstance().ItemData2Locals([Piece("赤霄剑", 101, forged: 8, highest: 8, enchanted: 8200), Piece("玄龟盾", 103, forged: 6, highest: 7),
            Piece("落月弓", 105, enchanted: 620)]), static _ => { }, "选中的装备会消失,只留下它的附魔。");
}

/// <summary>The details of an item that another player has put on sale.</summary>
public class OfferOfOther : GearScene
{
    protected virtual string ItemName => "龙鳞";

    protected override void OpenDialog()
    {
        // Items are searched before equipment, so an item wins if both share the name. A name in
        // neither list throws.
        var item = Shipped.Data.itemTemplates.Concat(Shipped.Data.equipmentTemplates).First(item => item.name == ItemName);
        ShowOffer(item.itemType == ItemType.Equipment
            ? Piece(ItemName, 1, forged: 7, highest: 9, enchanted: 4200)
            : new ItemData { Id = 1, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemParam = 5 });
    }

    protected virtual void ShowOffer(ItemData item) =>
        ItemUtil.GetInstance().ShowExchangeItemData(new ExPutOnTheShelfData { Id = 5, ItemData = item, Price = 12_000, RoleId = 77 });
}

public sealed class OfferedPiece : OfferOfOther
{
    protected override string ItemName => "赤霄剑";
}

public sealed class OwnOffer : OfferOfOther
{
    /// <summary>
    /// Uses the offer type priced in gems instead of the one with Price, and marks it as sold.
    /// </summary>
    protected override void ShowOffer(ItemData item) =>
        ItemUtil.GetInstance().ShowExchangeItemData(new ExGemPutOnTheShelfData { Id = 5, ItemData = item, Gem = 120, RoleId = 1000021, IsSold = true });
}

