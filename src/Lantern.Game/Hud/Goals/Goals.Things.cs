using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>What can be made of the things that the hero wears, carries and can buy.</summary>
public sealed partial class Goals
{
    /// <summary>With fewer free places in the bag the next night's finds come by mail.</summary>
    const int LeastRoom = 5;

    const float LeastGain = 0.05f;

    /// <summary>So many times its price he has to have for what makes hardly a difference, or where he wears nothing yet.</summary>
    const int SmallChange = 20, GoodStart = 6;

    /// <summary>What is so far below him he will soon find better by himself.</summary>
    const int OfOldTimes = 5;

    /// <summary>The better ones in the bag that he has to grow into.</summary>
    static IEnumerable<EquipmentTemplate> PiecesForLater => BagNews.GetInstance().better.Where(static piece => !PieceComparison.IsUpgrade(piece))
        .Select(static item => World.GetEquipmentTemplate(item.ItemIndex)!);

    static bool IsOfHisTime(ItemTemplate thing, LocalRoleState role) => thing is EquipmentTemplate piece && piece.level.Value > role.level.Value - OfOldTimes;

    static Goal? Pack(LocalRoleState role) => BagNews.FindPack() is { } pack ? InBag(pack, Word("打开")) : null;

    static Goal? CheckIn(LocalRoleState role) =>
        DailyLoginBonusManager.GetInstance().waiting.Value > 0 ? new("calendar", Word("签到"), Word("领取"), Open<DailyLoginBonusDialog>) : null;

    /// <summary>What a fight of many has brought comes by mail.</summary>
    static Goal? Letter(LocalRoleState role) => MailManager.GetInstance().newMails.Value is > 0 and var letters
        ? new("envelope", Word("邮件"), $"x{letters}", Open<MailPanel>)
        : null;

    /// <summary>Where forging alone makes it the better one, both steps are named.</summary>
    static Goal? Piece(LocalRoleState role) => FirstNotLeft(Piece, BagNews.GetInstance().better.Where(PieceComparison.IsUpgrade).Select(static piece =>
        InBag(piece, PieceComparison.NeedsForging(piece) ? $"{Word("佩戴")} · {Word("强化")}" : Word("佩戴")) with { ComesAgain = true }));

    /// <summary>Broken it is of no use to him.</summary>
    static Goal? Repair(LocalRoleState role) =>
        Worn.FirstOrDefault(static worn => worn.IsBroken && World.GetEquipmentTemplate(worn.ItemIndex) is { cantRepair: false }) is { } broken
            ? new("anvil-impact", World.GetEquipmentTemplate(broken.ItemIndex)!.GetName(), Word("修复"),
                () => View<RepairEquipmentDialog>().Show(broken, true))
            : null;

    /// <summary>What others have paid for his goods.</summary>
    static Goal? Earnings(LocalRoleState role) => ExchangeManager.GetInstance().vault.Value is { } vault && vault.SsValue + vault.GemValue > 0
        ? new("scales", Word("金库"), $"{(vault.SsValue > 0 ? $"<sprite=20>{vault.SsValue:N0}" : $"<sprite=23>{vault.GemValue:N0}")}", Open<ExchangeVaultDialog>)
        : null;

    static Goal InBag(EncryptionItemData item, string act)
    {
        var thing = ItemUtil.GetInstance().Find(item)!;
        var number = RoleInventoryManager.NumberOf(item);
        // Forged further it is another one: he hears of it again, though he has left it before.
        var forged = thing is EquipmentTemplate piece ? ItemUtil.GetInstance().GetForgeTitleText(piece, item) : "";
        return new(thing.sprite, forged == "" ? thing.GetName() : $"{thing.GetName()} {forged}", number > 1 ? $"{act} x{number}" : act,
            () => ItemUtil.GetInstance().ShowItemData(item));
    }

    /// <summary>Whoever goes into a fight from here had better wear it there. What makes hardly a difference has to be small change to him.</summary>
    static Goal? ShopHere(LocalRoleState role) =>
        FindSale(role, (sale, gain) => sale.Place == Here && (IsMuch(gain, role) || sale.IsTrifle(role)));

    /// <summary>Nobody leaves treasure for it, nor walks far for what makes hardly a difference, unless he wears nothing like it.</summary>
    static Goal? Shop(LocalRoleState role) => Here?.mapTreasureTemplate is not null ? null : FindSale(role, (sale, gain) =>
        IsMuch(gain, role) || sale.IsFirst && sale.IsTrifle(role));

    static bool IsMuch(float gain, LocalRoleState role) => gain >= role.attackPower.Value * LeastGain;

    /// <summary>The best for its price of all that people sell where he can go.</summary>
    static Goal? FindSale(LocalRoleState role, Func<Sale, float, bool> isWorthIt) =>
        (from sale in Sales(role)
         let piece = sale.Thing as EquipmentTemplate
         where piece is not null && piece.level.Value <= role.level.Value
         let gain = PieceComparison.GainOf(piece)
         where gain > 0 && isWorthIt(sale, gain)
         orderby gain / sale.Offer.price.Value descending
         select sale).FirstOrDefault()?.Say();

    /// <summary>What he can buy when he has grown into it, the best first.</summary>
    static IEnumerable<Gated> OpenedInShops(LocalRoleState role) =>
        from sale in Sales(role)
        let piece = sale.Thing as EquipmentTemplate
        where piece?.level.Value > role.level.Value
        let gain = PieceComparison.GainOf(piece)
        where gain > 0
        orderby gain descending
        select new Gated(piece, sale.Open, piece.level.Value);

    /// <summary>Before nothing finds room any more: some things have a box of their own, which holds any number of them.</summary>
    static Goal? Room(LocalRoleState role)
    {
        if (Bag.GetCapacity(ItemType.Item) - Bag.GetRoleInventoryItemData().Count >= LeastRoom)
            return null;
        return StorageBoxManager.GetInstance().HasStorageItem()
            ? new("chest", Word("背包"), Word("快速收纳"), StorageBoxManager.GetInstance().TryStorageItem)
            : Sales(role).FirstOrDefault(static sale => sale.Thing.storageBoxTemplates.Any(StorageBoxManager.IsOfUse))?.Say();
    }

    /// <summary>What people sell where he can go, as long as it leaves him half of his money. Who is on his way isn't sent elsewhere.</summary>
    static IEnumerable<Sale> Sales(LocalRoleState role)
    {
        var stones = Bag.GetSpriteStoneNum();
        return from place in World.GetMapNodeTemplates()
               where place.IsPeaceful && (place == Here || role.targetMapId.Value == 0) && HuntGuide.IsOpen(place, Here, role)
               from seller in place.mapModuleTemplate.npcInfos
               where seller is { npcType: NpcType.ShopNpc, shopTemplate: not null }
               from offer in seller.shopTemplate!.shopItemDetails
               where !offer.hide && offer.price.Value > 0 && offer.price.Value <= stones / 2
               select new Sale(place, seller.shopTemplate!, offer);
    }

    /// <summary>Only where nothing can go wrong, the weapon first, and nothing that he takes off with the next level.</summary>
    static Goal? Forging(LocalRoleState role)
    {
        foreach (var worn in Worn.OrderBy(static worn => World.GetEquipmentTemplate(worn.ItemIndex)?.equipmentType))
            if (World.GetEquipmentTemplate(worn.ItemIndex) is { } piece && worn.origin is { } item && ItemUtil.CanForge(piece, item)
                && ItemUtil.GetForgeRate(piece.equipmentType, worn.ItemExtraValue) >= 1
                && Bag.GetCarriedItemNum(ItemUtil.GetForgeMaterial(piece)!) >= ItemUtil.forgeNumber[(int)piece.equipmentType]
                && !PiecesForLater.Any(next => next.equipmentType == piece.equipmentType && next.level.Value == role.level.Value + 1))
                return new("anvil-impact", piece.GetName(), $"{Word("强化")} +{worn.ItemExtraValue + 1}", () => View<ForgeConfirmDialog>().Show(worn, true));
        return null;
    }

    /// <summary>The weapon first, and nothing that he will soon wear no more. Whether another enchantment suits him better he finds out by himself.</summary>
    static Goal? Enchanting(LocalRoleState role)
    {
        foreach (var worn in Worn.Where(static worn => worn is { IsBroken: false, ItemExtraValue3: 0 })
            .OrderBy(static worn => World.GetEquipmentTemplate(worn.ItemIndex)?.equipmentType))
            if (World.GetEquipmentTemplate(worn.ItemIndex) is { } piece && IsOfHisTime(piece, role)
                && World.dataTemplate.enchantTemplates.FirstOrDefault(kind => ItemUtil.IsFor(kind, piece.equipmentType)) is { } kind
                && ItemUtil.GetEnchantCost(piece, worn.IsBinding) is > 0 and var cost && Bag.GetTargetItemNum(kind.costIemTemplate, true) >= cost)
                return new(kind.sprite, piece.GetName(), Word("附魔"), () => EnchantManager.Open(worn.Id, true));
        return null;
    }

    /// <summary>A row that takes nothing but what he carries.</summary>
    static Goal? Artifact(LocalRoleState role) => ArtifactManager.GetInstance().FindReady() is { } ready
        ? new(ready.Artifact.sprite, ready.Row.GetName(), $"{Word("狩猎值")} +{ready.Row.hunterPointPerLevel}",
            () => View<ArtifactInfoDialog>().ShowUnlit(ready.Artifact))
        : null;

    sealed record Sale(MapNodeTemplate Place, ShopTemplate Shop, ShopItemDetail Offer)
    {
        public ItemTemplate Thing => Offer.itemTemplate;

        /// <summary>He wears nothing like it.</summary>
        public bool IsFirst => Thing is EquipmentTemplate piece && RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is null;

        /// <summary>Small change to him, and of his time.</summary>
        public bool IsTrifle(LocalRoleState role) => Offer.price.Value <= Bag.GetSpriteStoneNum() / (IsFirst ? GoodStart : SmallChange)
            && IsOfHisTime(Thing, role);

        public Goal Say() =>
            new(Thing.sprite, Thing.GetName(), $"{(Place == Here ? Word("购买") : Place.GetName())} {new Price(ObtainType.SpriteStone, Offer.price.Value)}",
                Open) { IsElsewhere = true };

        public void Open()
        {
            if (Place != Here)
            {
                View<WorldMapPanel>().Show(Place);
                return;
            }
            View<MapShopDialog>().Show(Shop);
            View<BuyItemDialog>().Show(Shop.index.Value, Offer);
        }
    }
}
