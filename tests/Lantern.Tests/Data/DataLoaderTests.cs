/*
 * Runs the data loader on small text files and checks the objects that it builds. Each test writes
 * its files with Write into a temporary folder, calls DataLoader.Load on that folder once, and
 * compares references, calculated values or the error message. The folder belongs to one test,
 * since xUnit creates a new instance of the class for each, and Dispose removes it afterwards. The
 * files have to be written before Load is called.
 */
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Loading;

namespace Lantern.Tests.Data;

public sealed class DataLoaderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lantern-data").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Entries_refer_to_each_other_by_name_in_any_order()
    {
        // An entry starts at the left margin, its fields are indented, and deeper lines such as
        // drop belong to the field above them. Raw strings strip the common indentation, so the
        // indentation inside them has to stay consistent.
        Write("monsters", """
            # Monsters of the first road
            小鬼
              stat MaxHp 120, Defence 3
              look imp #402020 1.5
            """);
        Write("stages", "竹林");
        // The nodes name items and equipment whose files are written later. The second node takes
        // over the turn of the first through like, which is why the assertions on turns below look
        // at road and not at gate.
        Write("map-nodes", """
            山门
              stage 竹林
              turn 小鬼 3, 小鬼
                drop 30% 竹叶 1-3 weight 4, 铁剑 bound
                drop 1 竹叶
            山路
              like 山门
              road 山门
              position 10 -20.5
            """);
        Write("items", "423 竹叶\n  type Item");
        // The part of the file name before the dot is the kind, so one kind can be spread over
        // several files.
        Write("equipment.swords", "铁剑\n  main MinAttack 3, MaxAttack 5");
        Write("skills", """
            剑气
              text 造成{damage.scale}%伤害,防御+{stat.Defence}
              damage Range scale 100+10+50
              cooldown 8-0.5
              stat Defence 2+1
            """);

        var data = DataLoader.Load(folder);

        var gate = data.mapNodeTemplates.First();
        var road = data.mapNodeTemplates.Last();
        var turn = Assert.Single(road.spawnDetail.turnValues);
        // A monster without a number counts once, so the turn has 3 and 1.
        Assert.Equal([3, 1], turn.mobInfoValues.Select(mob => mob.spawnNum.Value));
        Assert.Same(data.monsterTemplates.Single(), turn.mobInfoValues[1].monsterTemplate);
        Assert.Equal(1.5f, turn.mobInfoValues[0].monsterTemplate.combatModuleTemplate.size);

        var drops = turn.dropDetail.dropInfoValues;
        Assert.Equal([0.3f, 1], drops.Select(group => group.dropValue.Value));
        var bambooLeaf = drops[0].dropInfoWeightValues[0];
        Assert.Same(data.itemTemplates[423], bambooLeaf.itemTemplate);
        // The amount 1-3 is stored as a base of 1 and up to 2 extra. The weight of 4 is kept as
        // written.
        Assert.Equal((4, 1, 2, false), (bambooLeaf.weight, bambooLeaf.baseNum, bambooLeaf.extraNum, bambooLeaf.isBound));
        var sword = drops[0].dropInfoWeightValues[1];
        Assert.Same(data.equipmentTemplates.Single(), sword.itemTemplate);
        Assert.True(sword.isBound);

        Assert.Same(gate, road.GetRoot());
        Assert.Equal((1, -20.5f), (road.rodeNode.weight, road.mapNodePosition.Y));
        Assert.Same(road, Assert.Single(gate.rodeNode.childMapNodeTemplates));

        var skill = data.skillTemplates.Single();
        // 100+10+50 means 100 at level 1, 10 more per level, and another 50 at level 4: 100 + 3 *
        // 10 + 50 = 180. Without a third number, 2+1 simply rises to 5.
        Assert.Equal("damage.scale:100,110,120,180\nstat.Defence:2,3,4,5", skill.descriptionValues);
        // Three steps of 0.5 below the 8 of level 1 give 6.5 at level 4.
        Assert.Equal(6.5f, skill.coolTime.GetValue(4, 4));
        Assert.Equal(StateType.Defence, skill.passives[0].key);
        // The skill has no number in its file, so the loader assigns one from this range. Looking
        // up a number that no entry has gives null and does not throw.
        Assert.InRange(skill.index.Value, 10_000, 99_999);
        Assert.Same(skill, data.skillTemplates[skill.index.Value]);
        Assert.All([-1, 0, int.MaxValue], index => Assert.Null(data.skillTemplates[index]));
    }

    [Fact]
    public void Equipment_templates_are_created_for_each_series()
    {
        // Each equipment pattern is combined with each series: the numbers are added, so 100 and 2
        // give 102, and the name of the series takes the place of the star.
        Write("series", "1 青铜\n  level 5\n  stone 原石\n  materials 10\n  next 流沙\n  nextCost 原石 3\n2 流沙\n  level 25\n  rarity Legend");
        Write("equipment", "100 *剑\n  slot MainHands\n120 *铠甲\n  slot Armor\n  armor Plate\n  main Dodge 2, Defence 50");
        Write("equipment-sets", "沙\n  series 流沙\n  worn 2 Critical 4");
        Write("items", "原石\n铁锭\n  craft MaterialBar");
        Write("shops", "铁匠铺\n  series 青铜\n  sells 铁锭 soulStones 7");

        var data = DataLoader.Load(folder);

        Assert.Equal([(101, "青铜剑"), (102, "流沙剑"), (121, "青铜铠甲"), (122, "流沙铠甲")], data.equipmentTemplates.Select(piece => (piece.index.Value, piece.name)));
        var (sword, armor) = (data.equipmentTemplates[101]!, data.equipmentTemplates[122]!);
        // The sword states no main stats, so both values are calculated.
        Assert.Equal([(StateType.MinAttack, 8), (StateType.MaxAttack, 13)], sword.mainState.Select(state => (state.stateType, state.fixedValue.Value)));
        // Defence is kept as written and MaxHp is calculated. Dodge comes last although the file
        // names it first.
        Assert.Equal([(StateType.Defence, 50), (StateType.MaxHp, 172), (StateType.Dodge, 2)],
            armor.mainState.Select(state => (state.stateType, state.fixedValue.Value)));
        // The series asks for 10 materials and names only its stone. 铁锭 is the one item here with
        // craft MaterialBar.
        Assert.Equal([(10, "铁锭"), (5, "原石")],
            data.combineTargetDetails[101]!.materialItems.Select(material => (material.requireNum.Value, material.itemTemplate.name)));
        Assert.Same(data.equipmentTemplates[102], Assert.Single(sword.equipmentTransferCostList).targetEquipmentTemplate);
        Assert.Same(data.equipmentSetTemplates.Single(), Assert.Single(armor.equipmentSetTemplates));
        Assert.Equal(2, data.equipmentSetTemplates.Single().equipmentTemplateLists.Count);
        // The offer written in the shop comes first, followed by the two bronze pieces, each at
        // three times the sword's price.
        Assert.Equal([7, 3 * sword.price.Value, 3 * sword.price.Value], data.shopTemplates.Single().shopItemDetails.Select(offer => offer.price.Value));
    }

    [Fact]
    public void Rewards_and_map_requirements_are_calculated_from_levels()
    {
        Write("monsters", "狼\n  level 20\n头狼\n  level 20\n  rarity SuperRare\n  hp 0.5");
        Write("stages", "谷");
        Write("items", "皮");
        // The land is linked to the node only by their common area. Its drop of 5% is added behind
        // the drop that the turn lists itself.
        Write("lands", "林\n  area MonsterForest\n  drop 5% 皮");
        Write("treasures", "宝\n  level 20");
        Write("map-nodes", "狼谷\n  stage 谷\n  area MonsterForest\n  unlockLevel 20\n  treasure 宝\n  turn 狼 3, 头狼\n    drop 1 皮");

        var place = DataLoader.Load(folder).mapNodeTemplates.Single();

        var turn = Assert.Single(place.spawnDetail.turnValues);
        // Both monsters have level 20, so the higher reward of the second one comes from its other
        // fields.
        Assert.Equal([(18, 7), (27, 10)], turn.mobInfoValues.Select(mob => (mob.dropDetail.exp.Value, mob.dropDetail.baseSpriteStone.Value)));
        Assert.Equal([1, 0.05f], turn.dropDetail.dropInfoValues.Select(group => group.dropValue.Value));
        // None of these three values is written in the files.
        Assert.Equal((200, 30, -3), (place.attackPower.Value, place.challengeValue.Value, place.challengeValueModify.Value));
    }

    [Fact]
    public void All_errors_in_data_files_are_reported_together()
    {
        Write("items", "5 铁\n  rarity Shiny\n  weight 3\n5 铜\n铁\n两 个");
        Write("map-nodes", "山门\n  turn 小鬼 many\n  road 山门");
        Write("itmes", "木");

        var mistakes = Assert.Throws<InvalidDataException>(() => DataLoader.Load(folder)).Message;

        Assert.All(
            [
                "items.txt:2: 铁, rarity: 'Shiny' is no Rarity",
                "items.txt:3: 铁, weight: there is no such field",
                "items.txt:4: '铜' and '铁' have the same number 5",
                "items.txt:5: there are two entries '铁'",
                "items.txt:6: '两 个': a name is one word",
                "map-nodes.txt:1: 山门 lacks 'stage'",
                "map-nodes.txt:2: 山门, turn: there is no MonsterTemplate '小鬼'",
                "itmes:0: there is no such kind",
            ],
            mistake => Assert.Contains(mistake, mistakes));
    }

    void Write(string name, string content) => File.WriteAllText(Path.Combine(folder, $"{name}.txt"), content);
}
