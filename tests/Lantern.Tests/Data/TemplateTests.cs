/*
 * Checks what templates compute from their data: monster stats, descriptions, names, notices and
 * reward lists. Most inputs are built in memory, and the results are compared with literal values.
 * Tests that work with texts or shipped data first start a HeadlessApp, while those for monsters
 * and raid rewards run without one.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.Data;

public class TemplateTests
{
    /// <summary>
    /// The first two rows differ only in hpRarity, which raises HP from 60 to 600 and leaves the
    /// other stats alone. The third row has another rarity but the same hpRarity, and its HP stays
    /// 600.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Normal, DamageElementType.Melee, 0, 60, 8, 75, 0)]
    [InlineData(Rarity.Normal, DamageElementType.Melee, 4, 600, 8, 75, 0)]
    [InlineData(Rarity.Epic, DamageElementType.Magic, 4, 600, 14, 128, 550)]
    public void Default_monster_stats_depend_on_rarity(Rarity rarity, DamageElementType element, int hpRarity, int hp, int attack, int speed, int distance)
    {
        var state = new MonsterTemplate { rarity = rarity, attackDamageElementType = element }.GetDefaultState(1, hpRarity);
        Assert.Equal(
            [hp, 80, attack, 1, 75, speed, 5, distance],
            new[] { StateType.MaxHp, StateType.Accuracy, StateType.MaxAttack, StateType.Defence, StateType.AttackSpeed, StateType.MoveSpeed, StateType.HitRate,
                StateType.AttackDistance }
                .Select(stat => state[stat].Value));
    }

    [Fact]
    public void Boss_HP_is_calculated_apart_from_the_other_stats()
    {
        var monster = new MonsterTemplate { hpStrength = 2, states = { Pair(StateType.HitRate, (IntValue)90) } };
        Assert.Equal(9, monster.GetDefaultBossState(1).Count);
        Assert.Equal(20000, monster.GetDefaultBossHp(1));
        Assert.Equal(20, monster.GetDefaultBossState(15)[StateType.Defence].Value);
        // The 90 given in states does not show here: the result is 5, as in the default stats
        // above.
        Assert.Equal(5, monster.GetMonsterState()[StateType.HitRate].Value);
        // Callers share one object, so a change to it would be seen by the others.
        Assert.Same(monster.GetMonsterState(), monster.GetMonsterState());
        // The second argument is hpRarity: 0 and 4 are accepted above, 6 is out of range.
        Assert.Throws<ArgumentOutOfRangeException>(() => monster.GetDefaultState(1, 6));
    }

    /// <summary>
    /// Levels count from 1, and one outside the list takes the nearest end: 0 gives 10, 2 gives 20,
    /// 9 gives 30. A placeholder without values, like {b}, stays, and so does a text with more than
    /// one ~. Line breaks at the end are dropped, but a space at the start is kept.
    /// </summary>
    [Theory]
    [InlineData("伤害{a}%~a:10,20,30", 0, "伤害10%")]
    [InlineData("伤害{a}%~a:10,20,30", 2, "伤害20%")]
    [InlineData("伤害{a}%{b}~a:10,20,30\n\nc", 9, "伤害30%{b}")]
    [InlineData("没有数字\n\r\n", 1, "没有数字")]
    [InlineData(" 甲~乙~丙", 1, " 甲~乙~丙")]
    [InlineData(null, 1, "")]
    public void Descriptions_show_the_values_of_the_given_level(string? description, int level, string shown)
    {
        using var game = new HeadlessApp();
        Assert.Equal(shown, DescriptionUtil.GetInstance().GetDesc(description, level));
    }

    /// <summary>
    /// An index too large for an int stays as it is. A notice with nested brackets, or one that
    /// starts with [系统], is left unchanged even where it holds a valid index.
    /// </summary>
    [Theory]
    [InlineData("得到[eq:#]和[eq:99999999999][铁剑]", "得到$和[eq:99999999999][铁剑]")]
    [InlineData("得到[[eq:#]和[eq:-1]]", "得到[[eq:#]和[eq:-1]]")]
    [InlineData("[系统]得到[eq:#]", "[系统]得到[eq:#]")]
    public void Equipment_indexes_in_notices_are_replaced_by_names(string notice, string shown)
    {
        using var game = new HeadlessApp();
        var sword = DataTemplate.Shipped.equipmentTemplates.First();
        // In the rows, # stands for the index and $ for the name of the first shipped equipment,
        // so they need no change when the data does.
        string Fill(string text) => text.Replace("#", $"{sword.index}").Replace("$", sword.name);
        Assert.Equal(Fill(shown), DescriptionUtil.GetInstance().TransferNotice(Fill(notice)));
    }

    [Fact]
    public void New_coefficient_table_contains_all_equipment_stats()
    {
        using var game = new HeadlessApp();
        var table = new StateCoefficientTemplate();
        table.FillDefault();
        // The second call checks that filling a full table adds no duplicates.
        table.FillDefault();
        // Range takes a start and a count, so these are 6 to 29 and 37 to 44. The order matters
        // too.
        int[] equipmentStats = [0, 1, 3, 4, .. Enumerable.Range(6, 24), 31, 32, 33, 34, .. Enumerable.Range(37, 8), 48, 49, 50, 54, 64, 65, 66, 73, 74, 75, 76];
        Assert.Equal(equipmentStats, table.stateCoefficientValues.Select(value => (int)value.stateType));
    }

    [Fact]
    public void Box_description_lists_its_possible_contents()
    {
        using var game = new HeadlessApp();
        ItemTemplate iron = new() { name = "铁" }, copper = new() { name = "铜", rarity = Rarity.Rare };
        var box = new ItemTemplate
        {
            name = "箱子",
            description = "沉甸甸 的",
            suppliesDetail = new()
            {
                showRate = true,
                dropItemValues =
                [
                    new()
                    {
                        // This is the chance of the whole group. Within it the weights are shares:
                        // iron has 1 of 4, so 25%, and copper 3 of 4, so 75%.
                        obtainRateValue = 0.25f,
                        dropInfoWeightValues = [new() { itemTemplate = iron }, new() { itemTemplate = copper, weight = 3, isBound = true }]
                    },
                    new() { obtainRateValue = 1, dropInfoWeightValues = [new() { itemTemplate = iron, baseNum = 2, extraNum = 3 }] },
                    new() { obtainRateValue = 1 },
                ],
            },
        };
        // A group with rate 1 shows no chance, and its amount runs from baseNum to baseNum +
        // extraNum, here 2 to 5. The third group has no items and adds no line. The raw text takes
        // its line endings from the source file, so \r is removed.
        Assert.Equal(
            """
            -概率 获得1种  25.00%
             [<color=#A7A08EFF>铁</color> x1] 25.00%
             [<color=#00AAFFFF>铜[绑定]</color> x1] 75.00%
            -获得 [<color=#A7A08EFF>铁</color> 2-5]

            沉甸甸 的
            """.Replace("\r", "").Replace("沉甸甸 的", "沉甸甸\u00A0的"),
            box.GetDescString());
        Assert.Equal("", iron.GetDescString());
    }

    [Fact]
    public void Skill_book_shows_the_name_and_state_of_its_skill()
    {
        using var game = new HeadlessApp();
        var book = new ItemTemplate { name = "书", itemType = ItemType.Supplies };
        book.suppliesDetail.skillUnlockDetails = [new() { skillTemplate = new SkillTemplate { name = "护盾" }, skillLevel = 3 }];
        Assert.Equal("护盾 Lv.3", book.GetName());
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        Assert.Equal("Shield Lv.3", book.GetName());
        Assert.Equal("Unlocks on use [Shield Lv.3]", book.GetDescString());
        // The role now has a skill list, but an empty one, so the skill counts as one of another
        // class.
        Receive(Messages.RoleSkills, new RoleSkillData());
        Assert.Equal("Unlocks on use [Shield Lv.3]\n<color=#f33>[Wrong class]</color>", book.GetDescString());
        // learned is the same object as the manager's entry, so raising its level below reaches
        // the description. The book gives level 3, so a role at level 2 can still use it and one
        // at level 3 cannot.
        var learned = RoleSkillManager.GetInstance().GetLocalRoleSkillValue()[0] = LocalRoleSkillValue.Of(new RoleSkillValue { SkillUnlockLevel = 2 });
        Assert.EndsWith("\n<color=#59C134>[Not learned]</color>", book.GetDescString());
        learned.SkillUnlockLevel = 3;
        Assert.EndsWith("\n<color=#f33>[Already learned]</color>", book.GetDescString());
    }

    /// <summary>
    /// The exclamation mark depends on the language too: half-width in CN, full-width in CN_F, a
    /// pair in ES.
    /// </summary>
    [Theory]
    [InlineData("火墙", LanguageType.ES, "¡Muro de fuego!")]
    [InlineData("火墙", LanguageType.CN, "火墙!")]
    [InlineData("火墙", LanguageType.CN_F, "火牆！")]
    [InlineData("爪击M", LanguageType.CN, "爪击!")]
    public void Skill_shout_is_the_translated_skill_name_without_the_monster_suffix(string name, LanguageType language, string shout)
    {
        using var game = new HeadlessApp();
        LanguageManager.GetInstance().SetLanguageType(language);
        Assert.Equal(shout, new SkillTemplate { name = name }.GetRandomDialog(new RandomSource(1)));
    }

    [Fact]
    public void Advance_step_description_lists_its_improvements()
    {
        using var game = new HeadlessApp();
        // These nested initializers add to collections that the templates create themselves, so
        // those must not be null.
        var skill = new SkillTemplate
        {
            skillAdvancedDetails =
            {
                new(),
                new()
                {
                    releaseSkillIncrease = { Pair(ReleaseSkillIncreaseType.Cost, (FloatValue)(-2)),
                        Pair(ReleaseSkillIncreaseType.AttackScale, (FloatValue)0.1f) },
                    stateAdditions = { Pair(StateType.Critical, (IntValue)5), Pair(StateType.AttackSpeed, (IntValue)(-20)) },
                    strengthenSkillTemplate = new SkillTemplate { name = "大火弹", description = "更大" },
                },
            },
        };
        const string start = "<size=36><b><color=#14CC14>[", end = "]</color></b></size>\n";
        // Each value has its own format: Cost -2 stays as it is, AttackScale 0.1 becomes +10%,
        // Critical 5 becomes +5% and AttackSpeed -20 becomes -0.20.
        Assert.Equal(
            $"{start}消耗 -2{end}{start}基础攻击力 +10%{end}{start}激活:大火弹{end}更大\n<color=#ccc>[被动属性]</color>\n"
            + "暴击 <b><size=36><color=#14CC14>+5%</color></size></b>,攻击速度 <b><size=36><color=#14CC14>-0.20</color></size></b>",
            skill.GetAdvanceDesc(2, true));
        Assert.DoesNotContain("更大", skill.GetAdvanceDesc(2, false));
        // Steps count from 1. Step 1 exists but improves nothing, while -1, 0 and 3 lie outside
        // the two entries.
        Assert.All([-1, 0, 1, 3], level => Assert.Equal("", skill.GetAdvanceDesc(level, true)));
    }

    [Fact]
    public void Raid_reward_list_contains_each_item_of_its_boxes_once()
    {
        ItemTemplate a = new(), b = new(), box = new();
        box.suppliesDetail.dropItemValues = [new() { dropInfoWeightValues = [new() { itemTemplate = a }, new() { itemTemplate = b }] }];
        var raid = new RaidBossTemplate { joinReward = Drop(box), everyTierReward = Drop(a), rankRewards = { new() { dropDetail = Drop(b) } } };
        // The box gives way to its contents a and b. Both come again, as tier and rank rewards,
        // but are not repeated.
        Assert.Equal([a, b], raid.GetRewardsList());
    }

    static DropDetail Drop(ItemTemplate item) => new() { dropInfoValues = [new() { dropInfoWeightValues = [new() { itemTemplate = item }] }] };

    /// <summary>
    /// V is inferred from the value, so callers cast plain numbers to IntValue or FloatValue.
    /// </summary>
    static KeyValue<K, V> Pair<K, V>(K key, V value) => new() { key = key, value = value };
}
