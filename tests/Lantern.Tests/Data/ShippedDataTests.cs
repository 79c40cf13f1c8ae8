/*
 * Walks through the shared DataTemplate, partly with queries over its lists and partly by
 * reflection over public fields. Most queries select what breaks a rule, as pairs of an owner and
 * a mistake, and Check fails with these pairs joined into one message, so an empty query passes.
 * Entries yields the top-level entries, and RecordsIn descends from an entry into its nested
 * records but stops at other entries. TextsWith and Records build on both, while ItemsIn makes a
 * similar descent and also keeps the path of field names. Fields added to the data classes are
 * therefore covered by the reflective checks without a change here.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Loading;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.Words;
using Lantern.Rules.Data.World;
using Lantern.Rules.Market;

namespace Lantern.Tests.Data;

/// <summary>Finds errors in the shipped data that the loader doesn't notice. Each test lists all errors that it finds.</summary>
public class ShippedDataTests
{
    const int StartVillageIndex = 56;

    /// <summary>
    /// Shared by all tests of the class, so a test must only read it.
    /// </summary>
    static readonly DataTemplate data = DataTemplate.Shipped;

    [Fact]
    public void Every_icon_and_sound_named_in_the_data_exists()
    {
        // An empty icon name is let through here, and the last check of this test reports it for
        // the entries that need an icon. Sounds have no such exception: a field without a sound
        // has to be null, which TextsWith skips.
        Check(TextsWith<PictureAttribute>().Where(field => field.Text != "" && !File.Exists(Path.Combine(Repository.Root, $"assets/icons/{field.Text}.svg"))));
        Check(TextsWith<SoundAttribute>().Where(field => !File.Exists(Path.Combine(Repository.Root, $"assets/sounds/{field.Text}.ogg"))));
        Check(Entries<IndexTemplate>().Where(entry => entry.sprite == "").Select(entry => (entry.name, "icon")));
    }

    [Fact]
    public void Every_text_is_translated()
    {
        // Skill books take their name from the skill.
        var names = Entries<IndexTemplate>().Where(entry => entry is not ItemTemplate { suppliesDetail.skillUnlockDetails.Length: > 0 })
            .Select(entry => (entry.name, entry is EquipmentTemplate piece ? piece.KindName : entry.name))
            .Concat(data.seriesTemplates.Select(series => (series.name, series.NamePattern)));
        // Equipment is represented by its kind and series by their pattern, since the full names
        // of such pieces are put together from these two. Looking up each full name would demand a
        // translation for every combination.
        var texts = TextsWith<ShownAttribute>().Concat(names);
        Check(texts.Where(field => field.Item2 != "" && LangTemplate.Shipped.Find(field.Item2) is null));
    }

    [Fact]
    public void Every_map_node_can_be_reached()
    {
        // Add returns false for a node that was visited before, which ends the search although
        // roads lead both ways and form cycles. What is not in the set at the end cannot be
        // reached from the start village.
        var reached = new HashSet<MapNodeTemplate>();
        var next = new Queue<MapNodeTemplate>([data.mapNodeTemplates[StartVillageIndex]!]);
        while (next.TryDequeue(out var node))
            if (reached.Add(node))
                foreach (var neighbour in Neighbours(node))
                    next.Enqueue(neighbour);
        Check(data.mapNodeTemplates.Where(node => !reached.Contains(node)).Select(node => (node.name, "no way leads there")));
    }

    [Fact]
    public void Roles_without_challenge_points_are_sent_to_places_where_they_can_earn_some()
    {
        // A negative value means that the place uses up points. Roles go back to backMapNode or,
        // without one, to the parent on the road. The pattern "is not > 0" also matches null, so
        // having no place to go back to is a mistake too.
        Check(data.mapNodeTemplates.Where(static place => place.challengeValueModify.Value < 0
                && (place.backMapNode ?? place.rodeNode.parent)?.challengeValueModify.Value is not > 0)
            .Select(static place => (place.name, "back")));
    }

    [Fact]
    public void Map_nodes_are_far_enough_apart_to_be_tapped()
    {
        // Measured in the units of mapNodePosition. Comparing the indexes below yields each pair
        // once and keeps a node from being compared with itself, and nodes on different maps may
        // overlap.
        const float fingertip = 1.2f;
        Check(from node in data.mapNodeTemplates
              from other in data.mapNodeTemplates
              where node.index.Value < other.index.Value && node.mapType == other.mapType
                  && Vector2.Distance(node.mapNodePosition, other.mapNodePosition) < fingertip
              select (node.name, $"too near to {other.name}"));
    }

    [Fact]
    public void Drop_tables_and_turns_are_not_empty()
    {
        // A group is useless if its chance is 0 or if its candidates have no weight between them,
        // even when the list itself has entries.
        Check(Records<DropInfoValue>().Where(group => group.Record.dropValue.Value <= 0 || IsEmpty(group.Record.dropInfoWeightValues))
            .Select(group => (group.Owner, "drop")));
        Check(Records<ObtainInfoValue>().Where(group => group.Record.obtainRateValue <= 0 || IsEmpty(group.Record.dropInfoWeightValues))
            .Select(group => (group.Owner, "gives")));
        // A turn needs both monsters and drops, so one that lists only monsters is reported as
        // well.
        Check(Records<TurnValue>().Where(turn => turn.Record.dropDetail.dropInfoValues.Length == 0 || turn.Record.mobInfoValues.Count == 0)
            .Select(turn => (turn.Owner, "turn")));
    }

    /// <summary>The world map lists the treasure map fragment wherever there is treasure.</summary>
    [Fact]
    public void Every_treasure_can_contain_a_map_fragment() =>
        Check(data.mapTreasureTemplates.Where(static treasure => !treasure.dropDetail.dropInfoValues.SelectMany(static group => group.dropInfoWeightValues)
                .Any(static candidate => candidate.itemTemplate.index.Value == TreasureRules.MapFragment))
            .Select(static treasure => (treasure.name, "drop")));

    /// <summary>Lists the entries that the code or the server refers to by index.</summary>
    [Theory]
    [InlineData(nameof(DataTemplate.itemTemplates), 5, 6, 7, 8, 9, 10, 11, 423, 442, 574, 577, 783, 792, 855, 879, 906,
        1132, 1141, 1277, 1316, 1594, 1865, 1881)]
    [InlineData(nameof(DataTemplate.buffTemplates), 2, 14, 84, 92, 93, 346, 369, 370, 371, 372)]
    [InlineData(nameof(DataTemplate.skillTemplates), 0, 84, 992)]
    [InlineData(nameof(DataTemplate.jobTemplates), 3, 4, 5, 6, 7, 8, 9, 11, 14)]
    [InlineData(nameof(DataTemplate.mapNodeTemplates), StartVillageIndex, 130)]
    [InlineData(nameof(DataTemplate.shopTemplates), 6, 7, 14, 15, 16, 18, 33)]
    [InlineData(nameof(DataTemplate.activeMobsRaidTemplates), 1)]
    [InlineData(nameof(DataTemplate.gachaTemplates), 2)]
    [InlineData(nameof(DataTemplate.effectTemplates), 0, 1, 2)]
    public void Entries_that_the_code_refers_to_by_index_exist(string list, params int[] indexes)
    {
        // The list is found by its field name, which nameof keeps right when the field is renamed.
        // Subset takes the larger set first, so each of the given indexes must be among the
        // existing ones.
        var existing = ((IEnumerable)typeof(DataTemplate).GetField(list)!.GetValue(data)!).Cast<DataAsset>().Select(entry => entry.index.Value).ToHashSet();
        Assert.Subset(existing, indexes.ToHashSet());
    }

    /// <summary>For these kinds, index 0 stands for "none".</summary>
    [Fact]
    public void No_map_node_dungeon_or_equipment_has_index_0() =>
        Assert.All(new DataAsset?[] { data.mapNodeTemplates[0], data.dungeonTemplates[0], data.equipmentTemplates[0] }, Assert.Null);

    [Fact]
    public void Items_follow_the_rules_of_trading_forging_and_enchanting()
    {
        // The list pattern demands these two stats in this order and allows more behind them. Code
        // that reads mainState[0] as the minimum attack relies on it.
        Check(from weapon in data.equipmentTemplates
              where weapon.equipmentType == EquipmentType.MainHands
                  && weapon.mainState is not [{ stateType: StateType.MinAttack }, { stateType: StateType.MaxAttack }, ..]
              select (weapon.name, "main: MinAttack and MaxAttack come first"));
        // The rarity decides which rule applies: above Ancient only the forge level is checked,
        // and up to Ancient only the level.
        Check(from piece in data.equipmentTemplates
              where piece.rarity > Rarity.Ancient ? piece.defaultForgeLevel.Value == 0 : piece.level.Value is < 1 or > 69
              select (piece.name, "level 1 to 69; what is rarer than Ancient has a fixed forge level"));
        // The second half compares two truth values: being a pet and having pet modules must go
        // together. A pet without modules is reported, and so is a sword with some.
        Check(from piece in data.equipmentTemplates
              where piece.subState.Count > 0 && piece.randomStateTemplate is not null || piece.equipmentType == EquipmentType.Pet != piece.petModules.Count > 0
              select (piece.name, "fixed or random stats, not both; pets have a look"));
        Check(from piece in data.equipmentTemplates
              where ItemUtil.GetEnchantSlots(piece.rarity).Slots > 0
                  && !data.enchantTemplates.Any(enchantment => ItemUtil.SuitsSlot(enchantment, piece.equipmentType))
              select (piece.name, "has slots for enchanting, but no enchantment suits it"));
        // The key is the number of stats and the value its weight. With a total weight of 0, no
        // number could be drawn.
        Check(from table in data.randomStateTemplates
              where table.stateNums.Exists(count => count.key.Value > 3) || table.stateNums.Sum(count => count.value.Value) <= 0
              select (table.name, "count: three stats at most"));
        Check(from item in data.itemTemplates.Concat(data.equipmentTemplates)
              where !item.cantTrade && item.basePrice.Value == 0
              select (item.name, "price, gems or cantTrade"));
        // The two currencies are checked separately, and each only if the item may be traded in
        // it. An item barred from trade in soul stones can have a base price below 4 if it is
        // worth 3 gems or more.
        Check(from item in data.itemTemplates.Concat(data.equipmentTemplates)
              where !item.cantTrade && (!item.soulStoneTradeBand && item.basePrice.Value < 4 || !item.gemTradeBand && item.worthGEM.Value < 3)
              select (item.name, "too cheap for the exchange, where prices move in steps of five percent"));
        Check(from item in data.itemTemplates.Concat(data.equipmentTemplates)
              where item.isAuctioned && (item.cantTrade || item.worthGEM.Value < 20)
              select (item.name, "auctioned: worth 20 gems or more"));
    }

    /// <summary>Prices in soul stones and in gems have to agree between shops, players, auctions and repairs.</summary>
    [Fact]
    public void Items_cannot_be_resold_at_a_profit()
    {
        // Items that cannot be traded are left out of the checks on this list, but the shop checks
        // below still include them.
        var traded = data.itemTemplates.Concat(data.equipmentTemplates).Where(static item => !item.cantTrade).ToList();
        // Items without a worth in gems are skipped. For the others, the conversion has to be
        // exact, otherwise buying in one currency and selling in the other would bring a gain.
        Check(traded.Where(static item => item.worthGEM.Value > 0 && item.worthGEM.Value * TradeRules.StonesPerGem != item.basePrice.Value)
            .Select(static item => (item.name, "gems and soul stones disagree")));
        Check(traded.Where(static item => SellPrice(item) > item.basePrice.Value).Select(static item => (item.name, "sells for more than it is worth")));
        Check(traded.Where(static item => item.isAuctioned && item.auctionStartPrice.Value < item.worthGEM.Value)
            .Select(static item => (item.name, "auctions have it for less than it is worth")));
        // The cost is a number of repair stones. It is compared with the piece twice: in soul
        // stones through the price of a repair stone, and, if the piece is traded for gems,
        // directly with its worth in gems.
        Check(from piece in traded.OfType<EquipmentTemplate>()
              let repair = ItemUtil.GetInstance().GetRepairCost(piece, 0, hasCopy: false)
              where repair * ItemUtil.RepairStone.basePrice.Value > piece.basePrice.Value || !piece.gemTradeBand && repair > piece.worthGEM.Value
              select (piece.name, "a new one is cheaper than a repair"));
        // Gems are converted so that both parts of the price can be added, in long so that the
        // product cannot overflow an int. An amount of 0 counts as one item. A bound item is
        // measured by what selling it brings, others by their base price. Offers that ask for
        // neither currency are skipped.
        Check(from shop in data.shopTemplates
              from offer in shop.shopItemDetails
              let asked = offer.price.Value + (long)offer.gem.Value * TradeRules.StonesPerGem
              where asked > 0 && asked < Math.Max(1, offer.num.Value) * (offer.isBinding ? SellPrice(offer.itemTemplate) : offer.itemTemplate.basePrice.Value)
              select (shop.name, $"{offer.itemTemplate.name}: less than it is worth"));
        // Random offers are priced per piece, so the amount plays no part. Those paid with another
        // item are skipped.
        Check(from shop in data.shopTemplates
              from offer in shop.shopRandomItemDetails
              where offer.costItem is null && offer.unitPrice.Value < (offer.isBinding ? SellPrice(offer.itemTemplate) : offer.itemTemplate.basePrice.Value)
              select (shop.name, $"{offer.itemTemplate.name}: less than it is worth"));

        // Soul stones for selling the item, including the price of the materials that it yields.
        static long SellPrice(ItemTemplate item) => ItemUtil.GetInstance().GetSellRewards(item, 1, isBound: false)
            .Sum(static reward => reward.Item.index.Value == (int)Money.SoulStones ? reward.Number : reward.Number * reward.Item.price.Value);
    }

    /// <summary>Leaves out items that only the code hands out or uses up. Auctions count as a source, since computer players offer items there.</summary>
    [Fact]
    public void Every_item_can_be_obtained_and_has_a_use()
    {
        // These are left out of both checks below, by name. Renaming one of the items in the data
        // means changing it here as well.
        string[] usedByCode = ["魂石", "魂", "宝石", "晶石", "空白秘籍"];
        // Each text is searched for anywhere in the path that ItemsIn builds from field names. For
        // example, "dropInfo" matches a path that runs through dropInfoValues, whatever record
        // contains it. After a field is renamed, its text here no longer matches and items are
        // reported by mistake.
        string[] sourceFields = ["dropInfo", "dropItemValues", "shopItemDetails.itemTemplate", "shopRandomItemDetails.itemTemplate", "targetItemTemplate",
            "initialProps", "gachaRewardItems", "days", "gifts", "obtainItemValues"];
        string[] useFields = ["requireItems", "requireCostItems", "costItem", "materialItems", "transferCost", "moneyItemTemplate",
            "giveUpItemTemplate", "forgeStone"];
        // Maps each item to all paths that lead to it. A lookup returns an empty sequence for an
        // item that nothing refers to, so the checks below need no test for missing keys.
        var pathsOf = Entries<DataAsset>().SelectMany(static entry => ItemsIn(entry)).ToLookup(static found => found.Item, static found => found.Path);
        // Only places that give points are considered. The set holds bare numbers from the list of
        // items, which is why the next check doesn't apply it to equipment, whose numbers belong
        // to a list of their own.
        var found = data.mapNodeTemplates.Where(static place => place.challengeValueModify.Value > 0)
            .SelectMany(static place => place.GetChallengeItems()).ToHashSet();
        var items = Entries<ItemTemplate>().Where(item => !usedByCode.Contains(item.name)).ToList();
        Check(from item in items
              where item.auctionONePrice.Value == 0 && !(item is not EquipmentTemplate && found.Contains(item.index.Value))
                  && !pathsOf[item].Any(path => sourceFields.Any(path.Contains))
              select (item.name, "nobody can get it"));
        // One use is enough. Equipment is left out, and for other items a bag, a storage box, an
        // effect when consumed or a field from useFields counts.
        Check(from item in items
              where item is not EquipmentTemplate && item.craftSortType != CraftSortType.EnchantScrollForge && item.bagState.Count == 0
                  && item.storageBoxTemplates.Count == 0 && !HasEffect(item.suppliesDetail) && !pathsOf[item].Any(path => useFields.Any(path.Contains))
              select (item.name, "good for nothing"));

        static bool HasEffect(SuppliesDetail use) =>
            use.dropItemValues.Length + use.skillUnlockDetails.Length + use.specialEffects.Length + use.buffAttackDetails.Length + use.bossSummonDetails.Length
                + use.jobSkins.Count > 0;
    }

    /// <summary>These buffs are added outside fights. In a fight, only their stats take effect.</summary>
    [Fact]
    public void Buffs_from_consumable_items_have_stats() =>
        Check(from item in data.itemTemplates
              from buff in item.suppliesDetail.buffAttackDetails
              where buff.buffTemplate.passives.Count + buff.buffTemplate.exPassives.Count == 0
              select (item.name, $"buff {buff.buffTemplate.name}: give it stats, its charges never fill"));

    /// <summary>Of the skills that equipment grants, only charges and skill replacements take effect in a fight.</summary>
    [Fact]
    public void Skills_granted_by_equipment_have_an_effect()
    {
        // Joins the skills of single pieces with those of sets, each with the name of its owner,
        // so that one check covers both and the message names the entry to change.
        var granted = data.equipmentTemplates.SelectMany(piece => piece.mobSkillDetails, (piece, skill) => (piece.name, skill.skillTemplate))
            .Concat(data.equipmentSetTemplates.SelectMany(set => set.equipmentSetValues.SelectMany(worn => worn.skillLevelDetails),
                (set, skill) => (set.name, skill.key)));
        Check(from skill in granted
              where skill.Item2.chargeDetails.Count == 0 && skill.Item2.skillStrengthenDetails.Count == 0
              select (skill.name, $"skill {skill.Item2.name}: give it a charge"));
        // Looks at the kind of the skill and not at who grants it, so it also covers equipment
        // skills that no piece has yet.
        Check(from skill in data.skillTemplates
              where skill.editSkillType is EditSkillType.EquipmentSkill or EditSkillType.EnchantSkill
                  && skill.chargeDetails.Exists(charge => charge.dispelBuffDetails.Count + charge.removeBuffs.Count > 0)
              select (skill.name, "charges of equipment take no buffs away: let a buff do it"));
    }

    /// <summary>
    /// A cooldown of 0 at level 1 marks a skill that is only triggered. Either of the two effects
    /// is enough for a report, since ?? takes the second when the first is null.
    /// </summary>
    [Fact]
    public void Skills_that_are_only_triggered_have_effects_that_are_shown() =>
        Check(from skill in data.skillTemplates
              where skill.coolTime.At(1) == 0 && (skill.gfxDetail.startEffect ?? skill.gfxDetail.useEffect) is not null
              select (skill.name, "startEffect and useEffect are only shown when a fighter uses the skill: name it effect"));

    /// <summary>
    /// For a node with unlock level 20, monsters of level 16 to 24 are accepted.
    /// </summary>
    [Fact]
    public void Monster_levels_are_close_to_the_level_of_their_map_node() =>
        Check(from node in data.mapNodeTemplates
              from mob in node.spawnDetail.turnValues.SelectMany(turn => turn.mobInfoValues)
              where Math.Abs(mob.monsterTemplate.level.Value - node.unlockLevel.Value) > 4
              select (node.name, mob.monsterTemplate.name));

    [Fact]
    public void Skills_have_valid_learn_levels_and_descriptions()
    {
        // Each skill of a job needs one learn level per skill level, so exactly four.
        Check(from job in data.jobTemplates
              from skill in job.skillTemplates
              where skill.value.learnLevels.Length != SkillLevels || skill.value.description == ""
              select (skill.value.name, "learnLevels, text"));
        // Equal neighbours are accepted, since Rises only rejects a number that is lower than the
        // one before.
        Check(from job in data.jobTemplates
              where job.shareSkills.Count == 0 || job.shareSkills.Exists(skill => !Rises(skill.learnLevels.Select(level => (long)level.Value)))
              select (job.name, "shareSkills: at least one, with rising learnLevels"));
        // && binds more tightly than ||, so the character 疊 and the ~ are searched for only in the
        // translations, and only if the description has any. A description without a translation
        // is reported by another test.
        Check(from skill in data.skillTemplates
              where skill.skillAdvancedDetails.Count > 20 || skill.description.Contains('叠') || LangTemplate.Shipped.Find(skill.description) is { } word
                  && word.values.Exists(value => value.value.Contains('~') || value.value.Contains('疊'))
              select (skill.name, "20 advance steps at most; no ~ in its text, and no 叠, which reads as 层"));
        // Range takes a start and a count: 2 and 3 give the levels 2, 3 and 4, each compared with
        // the one before.
        Check(from job in data.jobTemplates
              from skill in job.skillTemplates
              from level in Enumerable.Range(2, SkillLevels - 1)
              where TextOf(skill.value, level) == TextOf(skill.value, level - 1)
              select (skill.value.name, $"its text tells nothing of what level {level} brings"));

        static string TextOf(SkillTemplate skill, int level)
        {
            // Collects the buffs from three places: those for the owner, those for the target and
            // those of charges. Their numbers are compared too, so a level that only strengthens a
            // buff counts as a difference.
            var buffs = skill.ownerSkillBuffDetails.Concat(skill.targetSkillBuffDetails).Select(static buff => (buff.buffTemplate, buff.buffLevel))
                .Concat(skill.chargeDetails.SelectMany(static charge => charge.buffInfos).Select(static buff => (buff.buffTemplate, buffLevel: buff.level)));
            // Two steps are needed: the level of the skill gives the level of the buff, and that
            // gives the value of the stat.
            var stats = buffs.SelectMany(buff => buff.buffTemplate.passives.Select(stat => stat.value.At(buff.buffLevel.At(level))));
            return $"{skill.GetDesc(level)}{skill.GetPassiveString(level)}{skill.coolTime.GetValue(level, SkillLevels)} {string.Join(' ', stats)}";
        }
    }

    [Theory]
    [InlineData("火墙", true)]
    [InlineData("淬毒", true)] // Its buff deals the damage.
    [InlineData("清露", false)]
    [InlineData("收魂", false)]
    public void Advance_steps_raise_only_the_attack_of_skills_that_deal_damage(string name, bool dealsDamage)
    {
        var step = data.skillTemplates.First(skill => skill.name == name).FindAdvanceStep(1)!;
        // Comparing both values at once demands that a step raises the attack or adds stats, but
        // not both. A damaging skill must have no stat additions, and another one no raised
        // attack.
        Assert.Equal((dealsDamage, !dealsDamage), (step.GetValue(ReleaseSkillIncreaseType.AttackScale) > 0, step.stateAdditions.Count > 0));
    }

    [Fact]
    public void Artifacts_map_nodes_and_bosses_have_consistent_data()
    {
        // Rows are numbered from 1 without gaps, in the order of the list, so the first row has to
        // have rowIndex 1.
        Check(from artifact in data.artifactTemplates
              from row in artifact.artifactInfos.Select((info, position) => (info, position))
              where row.info.rowIndex.Value != row.position + 1
              select (artifact.name, $"row {row.info.name}"));
        // Each level of such a row is one rarity higher than the last. A row of three levels that
        // starts two below Gem just fits, and a fourth level would go beyond it.
        Check(from artifact in data.artifactTemplates
              from row in artifact.artifactInfos
              where !row.sameRarity && (int)row.defaultRarity + row.artifactValues.Count - 1 > (int)Rarity.Gem
              select (artifact.name, $"row {row.name}: more levels than rarities"));
        // Only the exact forge level counts, and by default a piece is forged up to the safe level at once.
        Check(from artifact in data.artifactTemplates
              from need in artifact.artifactInfos.SelectMany(row => row.artifactValues).SelectMany(level => level.requireItems)
              where need.key is EquipmentTemplate piece && need.value.Value < ItemUtil.safeForgeLevels[(int)piece.equipmentType]
              select (artifact.name, $"{need.key.name} {need.value}: below the safe forge level"));
        // A place that uses up points must have treasure, and the start of its road must not use
        // up points itself.
        Check(from node in data.mapNodeTemplates
              where node.challengeValueModify.Value < 0 && (node.mapTreasureTemplate is null || node.GetRoot().challengeValueModify.Value < 0)
              select (node.name, "treasure, and a road from a place without one"));
        // A boss needs at least two positions to walk between, a speed above 0 and at least one
        // node where it appears.
        Check(from boss in data.worldBossTemplates
              where boss.spawnPositions.Length < 2 || boss.mapMoveSpeed.Value <= 0 || boss.mapNodeTemplates.Count == 0
              select (boss.name, "walks, walkSpeed, at"));
        Check(from boss in data.GuildShareBossTemplates
              where !Rises(boss.shareDropList.Select(drop => drop.damage.Value))
              select (boss.name, "share: damage must rise"));
    }

    /// <summary>
    /// The number of levels that the skill tests go through, and the highest level passed to
    /// GetValue for the cooldown.
    /// </summary>
    const int SkillLevels = 4;

    /// <summary>
    /// Roads count in both directions, through the children and the parent, while journeys offered
    /// by NPCs lead only to their target. OfType drops the null parent of a node at the start of a
    /// road.
    /// </summary>
    static IEnumerable<MapNodeTemplate> Neighbours(MapNodeTemplate node) =>
        node.rodeNode.childMapNodeTemplates.Append(node.rodeNode.parent).OfType<MapNodeTemplate>()
            .Concat(node.mapModuleTemplate.npcInfos.SelectMany(npc => npc.transInfos).Select(journey => journey.target));

    /// <summary>
    /// Compares the numbers with their sorted order, so equal neighbours pass, and so does an empty
    /// list.
    /// </summary>
    static bool Rises(IEnumerable<long> numbers) => numbers.SequenceEqual(numbers.Order());

    /// <summary>
    /// Goes by the total weight, so candidates that all have weight 0 count as empty, just like a
    /// list without candidates.
    /// </summary>
    static bool IsEmpty(DropInfoWeightValue[] candidates) => candidates.Sum(candidate => candidate.weight) <= 0;

    /// <summary>
    /// Distinct merges mistakes that a query finds several times, for example in two records of one
    /// entry. The query runs once for Any and again for the message, so it must have no side
    /// effects.
    /// </summary>
    static void Check(IEnumerable<(string Owner, string Mistake)> mistakes) =>
        Assert.True(!mistakes.Any(), string.Join('\n', mistakes.Distinct().Select(mistake => $"{mistake.Owner}: {mistake.Mistake}")));

    /// <summary>
    /// Each public field of DataTemplate has to hold a list of objects, otherwise the cast fails.
    /// OfType also accepts derived types, so asking for ItemTemplate yields equipment as well.
    /// </summary>
    static IEnumerable<T> Entries<T>() where T : DataAsset =>
        typeof(DataTemplate).GetFields().SelectMany(list => (IEnumerable<object>)list.GetValue(data)!).OfType<T>();

    /// <summary>
    /// Finds records at any depth and pairs each with the name of the entry around it, since a
    /// nested record has no name to report.
    /// </summary>
    static IEnumerable<(string Owner, T Record)> Records<T>() =>
        Entries<DataAsset>().SelectMany(entry => RecordsIn(entry).OfType<T>().Select(record => (entry.name, record)));

    /// <summary>Returns the texts of all fields with the attribute, each with the name of the entry that contains it.</summary>
    static IEnumerable<(string Owner, string Text)> TextsWith<T>() where T : Attribute =>
        from entry in Entries<DataAsset>()
        from record in RecordsIn(entry)
        from field in record.GetType().GetFields()
        where field.GetCustomAttribute<T>() is not null
        let value = field.GetValue(record)
        where value is not null
        from text in value as IEnumerable<string> ?? [(string)value]
        select (entry.name, text);

    /// <summary>Returns the items that a record refers to, each with the path of the fields that lead to it.</summary>
    static IEnumerable<(ItemTemplate Item, string Path)> ItemsIn(object record, string path = "") =>
        from field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance)
        let value = field.GetValue(record)
        where value is not (null or string)
        from part in value is IEnumerable list ? list.Cast<object>() : [value]
        from found in part is ItemTemplate item ? [(item, $"{path}.{field.Name}")]
            : part is string or DataAsset || part.GetType() is { IsPrimitive: true } or { IsEnum: true } ? [] : ItemsIn(part, $"{path}.{field.Name}")
        select found;

    /// <summary>Returns the record and its nested records, but not the entries that it refers to.</summary>
    static IEnumerable<object> RecordsIn(object record) => record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance)
        .Select(field => field.GetValue(record))
        .OfType<object>()
        .SelectMany(value => value is IEnumerable list and not string ? list.Cast<object>() : [value])
        .Where(value => value is not (string or DataAsset) && value.GetType() is { IsPrimitive: false, IsEnum: false })
        .SelectMany(RecordsIn)
        .Prepend(record);
}
