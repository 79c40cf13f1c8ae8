using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>What can be made of the things that the hero wears, carries and can buy.</summary>
public sealed partial class Goals
{
    static Goal? Pack(LocalRoleState role) => BagNews.FindPack() is { } pack ? InBag(pack, "打开") : null;

    static Goal? Piece(LocalRoleState role) => BagNews.FindUpgrade() is { } piece ? InBag(piece, "佩戴") : null;

    static Goal InBag(EncryptionItemData item, string act)
    {
        var thing = ItemUtil.GetInstance().Find(item)!;
        return new(thing.sprite, thing.GetName(), Word(act), () => ItemUtil.GetInstance().ShowItemData(item));
    }

    /// <summary>The best for its price of all that people sell where he can go, as long as it leaves him half of his money.</summary>
    static Goal? Shop(LocalRoleState role)
    {
        var stones = Bag.GetSpriteStoneNum();
        var best = (from place in World.GetMapNodeTemplates()
                    where place.IsPeaceful && place.GetObstacle(Here, role.unlockLevel.Value, 0, role.attackPower.Value) is null
                    from seller in place.mapModuleTemplate.npcInfos
                    where seller is { npcType: NpcType.ShopNpc, shopTemplate: not null }
                    from offer in seller.shopTemplate!.shopItemDetails
                    where !offer.hide && offer.price.Value > 0 && offer.price.Value <= stones / 2
                    let piece = offer.itemTemplate as EquipmentTemplate
                    where piece is not null && piece.level.Value <= role.level.Value
                    let worth = PieceComparison.GainOf(piece) / offer.price.Value
                    where worth > 0
                    select new { place, shop = seller.shopTemplate, offer, worth }).MaxBy(static found => found.worth);
        if (best is null)
            return null;
        var thing = best.offer.itemTemplate;
        return new(thing.sprite, thing.GetName(), $"{Word("购买")} {new Price(ObtainType.SpriteStone, best.offer.price.Value)}", () =>
        {
            if (best.place != Here)
            {
                View<WorldMapPanel>().Show(best.place);
                return;
            }
            View<MapShopDialog>().Show(best.shop);
            View<BuyItemDialog>().Show(best.shop.index.Value, best.offer);
        });
    }

    /// <summary>Only where nothing can go wrong.</summary>
    static Goal? Forging(LocalRoleState role)
    {
        foreach (var worn in Worn)
            if (World.GetEquipmentTemplate(worn.ItemIndex) is { } piece && worn.origin is { } item && ItemUtil.CanForge(piece, item)
                && ItemUtil.GetForgeRate(piece.equipmentType, worn.ItemExtraValue) >= 1
                && Bag.GetCarriedItemNum(ItemUtil.GetForgeMaterial(piece)!) >= ItemUtil.forgeNumber[(int)piece.equipmentType])
                return new("anvil-impact", piece.GetName(), $"{Word("强化")} +{worn.ItemExtraValue + 1}", () => View<ForgeConfirmDialog>().Show(worn, true));
        return null;
    }

    /// <summary>The first time: whoever has seen what comes of it goes on by himself.</summary>
    static Goal? Enchanting(LocalRoleState role)
    {
        foreach (var worn in Worn)
            if (worn is { ItemExtraValue3: 0, IsBroken: false } && World.GetEquipmentTemplate(worn.ItemIndex) is { } piece
                && World.dataTemplate.enchantTemplates.FirstOrDefault(kind => ItemUtil.IsFor(kind, piece.equipmentType)) is { } kind
                && ItemUtil.GetEnchantCost(piece, worn.IsBinding) is > 0 and var cost && Bag.GetTargetItemNum(kind.costIemTemplate, true) >= cost)
                return new(kind.sprite, piece.GetName(), Word("附魔"), () => EnchantManager.Open(worn.Id, true));
        return null;
    }

    /// <summary>A row that takes nothing but what he carries.</summary>
    static Goal? Artifact(LocalRoleState role) => ArtifactManager.GetInstance().FindReady() is { } ready
        ? new(ready.Artifact.sprite, ready.Row.GetName(), $"{Word("狩猎值")} +{ready.Row.hunterPointPerLevel}",
            () => View<ArtifactInfoDialog>().Show(ready.Artifact))
        : null;
}
