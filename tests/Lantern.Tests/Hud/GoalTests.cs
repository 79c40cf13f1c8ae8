/*
 * Checks what Goals names as the hero's next step, why, and when it falls silent. GoalTests runs
 * the game without a server: the constructor starts it and opens the main panel, Enter or
 * OpenDungeon puts in a hero, and Hear delivers messages as if they had come from the server.
 * After a change Run lets time pass, and the result is read from Goals.next or from HuntGuide, on
 * which hunting advice rests. GoalPlayTests plays with an account instead, clicking what is shown
 * and changing the hero through his session. Both rely on singletons, so the order of the calls
 * within a test matters.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Hud;

public sealed partial class GoalTests : HeadlessApp
{
    /// <summary>
    /// The template tables, from which the tests look up places, pieces and skills by name instead
    /// of writing down their numbers. They are shared by all cases and only read.
    /// </summary>
    static readonly ScriptObjectManager world = ScriptObjectManager.GetInstance();

    /// <summary>
    /// xUnit makes a new instance for each case, so this runs before every row of a theory, too.
    /// </summary>
    public GoalTests()
    {
        GameStart.StartGame();
        // A task that never ends: whatever waits for the server goes on waiting, and only the
        // messages of the tests arrive.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        // While the guide is running nothing is named at all, as GoalPlayTests shows.
        NewbieGuideManager.GetInstance().Skip();
        // With the music at zero the hint about the sound would come before what the other tests
        // expect.
        GameSettings.GetInstance().musicAudio.Value = 0.5f;
        Open<InGamePanel>();
    }

    /// <summary>
    /// The hint is used up by one look at the settings. Leaving the game and entering again doesn't
    /// bring it back, although the music is still at zero.
    /// </summary>
    [Fact]
    public void Whoever_plays_in_silence_is_shown_once_where_the_sound_is()
    {
        GameSettings.GetInstance().musicAudio.Value = 0;
        Enter(8, 8, 0, 200);
        Assert.Equal("打开声音", Goals.GetInstance().next.Value?.Name);
        Scene.Click("打开声音");
        Assert.True(View<SettingsDialog>().IsShown);
        Run(0.5);
        RoleInGame.GetInstance().Leave();
        Enter(8, 8, 0, 200);
        Assert.NotEqual("打开声音", Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>
    /// Each row gives level, soul, souls and power, then the name and note expected. The first two
    /// rows differ by one soul: 28 pay for the next step, so the soul is named with 6/8; 27 don't,
    /// so the level is named with 5/6. In the row with 99,999 souls, soul 16 is already 9 + 7, so
    /// that only a level helps.
    /// </summary>
    [Theory]
    // The soul rises as long as souls pay for it.
    [InlineData(5, 6, 28, 29, "黑山地牢", "魂力 6/8")]
    // A fight that is near comes before the next place, or the next step of a skill.
    [InlineData(5, 6, 27, 29, "黑山地牢", "等级 5/6")]
    [InlineData(11, 17, 0, 150, "百鬼夜行", "等级 11/12")]
    [InlineData(15, 20, 0, 150, "断头坡", "等级 15/16")]
    // The soul can't be more than seven levels ahead.
    [InlineData(9, 16, 99_999, 150, "水牢寨", "等级 9/10")]
    // Grown enough for a place, but too weak.
    [InlineData(16, 17, 0, 126, "断头坡", "狩猎值 126/128")]
    // Far too weak for it, so that something else comes first.
    [InlineData(18, 20, 0, 145, "白骨洞", "魂力 20/25")]
    // With enough power he can fight a little above his level, as soon as his soul is strong enough.
    [InlineData(39, 41, 0, 900, "霜风崖", "魂力 41/42")]
    [InlineData(70, 66, 0, 9_999, "等级 71", "0%")]
    [InlineData(71, 66, 0, 9_999, "排行", "")]
    public void It_names_what_comes_next_and_what_that_lacks(int level, int soul, int souls, int power, string name, string note)
    {
        Enter(level, soul, souls, power);
        Assert.Equal((name, note), (Goals.GetInstance().next.Value?.Name, Goals.GetInstance().next.Value?.Note));
        // The value alone isn't enough; the name has to be on the screen as well.
        Assert.Contains(name, Scene.Texts());
    }

    /// <summary>
    /// Walks through all levels with one hero after another in the same game. Each has to have a
    /// goal, and opening it has to bring up some panel other than the main one.
    /// </summary>
    [Fact]
    public void There_is_always_one_and_it_leads_somewhere()
    {
        for (var level = 1; level <= 71; level++)
        {
            // The power grows with the square, 100 at level 10, and the soul keeps up with the
            // level until its own highest.
            Enter(level, Math.Min(level, LevelTable.HighestSoulLevel), 0, level * level);
            var goal = Goals.GetInstance().next.Value;
            Assert.True(goal is not null, $"Nothing is left to do at level {level}.");
            goal.Open();
            Assert.False(PanelManager.GetInstance().FindTop() is null or InGamePanel, $"'{goal.Name}' leads nowhere.");
            // Closed again, or the next level would find this panel on top and pass without
            // opening one.
            PanelManager.GetInstance().FindTop()!.Hide();
        }
    }

    /// <summary>
    /// Both heroes could pay for soul and goods alike. At level 6 a soul of 2 lags behind and goes
    /// first; a soul of 6 has caught up and lets something else come before it.
    /// </summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(6, false)]
    public void A_soul_weaker_than_its_hero_comes_before_what_he_could_buy(int soul, bool isNamed)
    {
        Enter(6, soul, 2000, 30);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplate(MapNodeTemplate.First);
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = 2000 });
        Run(0.5);
        Assert.Equal(isNamed, Goals.GetInstance().next.Value!.Note.StartsWith("魂力"));
    }

    /// <summary>Soul stones are kept for dungeons and shops, souls for the soul, as long as it can rise.</summary>
    [Theory]
    [InlineData(15, 0, 1.9, false)]
    [InlineData(15, 0, 2, true)]
    [InlineData(15, 1, 0, true)]
    [InlineData(14, 1, 0, false)]
    public void A_known_skill_goes_on_when_there_is_enough_for_more(int soul, int timesInSouls, double timesInStones, bool isNamed)
    {
        // The limits are taken as multiples of the real price of the step after level 1, so the
        // test holds when prices change. Stones have to cover it twice: 1.9 times is too little, 2
        // times is enough. Souls have to cover it once, but only at soul 15, which is 8 + 7 and
        // can't rise further; at 14 they are kept for the soul.
        var skill = world.GetJobTemplate(14)!.skillTemplates[0].value;
        Enter(8, soul, timesInSouls * skill.GetLearnCost(1), 40);
        // Enter has learned this skill as far as the soul allows; this puts it back to level 1, so
        // that there is a step to take.
        Hear(Messages.SkillUpgrade, new RoleSkillValue { SkillIndex = skill.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = 1 });
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = (long)(timesInStones * skill.GetLearnCost(1)) });
        Run(0.5);
        Assert.Equal(isNamed, Goals.GetInstance().next.Value!.Note.StartsWith("学习"));
    }

    /// <summary>
    /// The stones would do for shopping in both rows. At level 4 the place where he stands still
    /// teaches him enough; at level 7 better monsters come first.
    /// </summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(7, true)]
    public void Whoever_learns_nothing_where_he_is_is_sent_on_before_he_is_sent_to_a_shop(int level, bool isSent)
    {
        Enter(level, level, 0, 40);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplates().First(static place => !place.IsPeaceful);
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = 2000 });
        Run(0.5);
        Assert.Equal(isSent, Goals.GetInstance().next.Value!.Note == "怪物更值得打");
    }

    /// <summary>
    /// This place asks for level 16 and power 128, as the rows of
    /// It_names_what_comes_next_and_what_that_lacks show. At level 15, 256 = 2 * 128 opens it one
    /// level early, and 255 doesn't.
    /// </summary>
    [Theory]
    [InlineData(255, false)]
    [InlineData(256, true)]
    public void Who_has_twice_the_power_that_a_place_asks_for_is_sent_there_a_level_earlier(int power, bool isSent)
    {
        Enter(15, 20, 0, power);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplates().Single(static place => place.name == "黑风寨");
        Assert.Equal(isSent, HuntGuide.GetInstance().FindBetter()?.name == "断头坡");
    }

    /// <summary>
    /// FindBetter returns null as long as he should stay. Power and soul are the same in both rows,
    /// so the level alone drives him away.
    /// </summary>
    [Theory]
    [InlineData(14, false)]
    [InlineData(16, true)]
    public void Treasure_keeps_a_hero_until_others_teach_him_twice_as_much(int level, bool isSent)
    {
        Enter(level, 20, 0, 150);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplates().Single(static place => place.name == "蛛丝崖");
        Assert.Equal(isSent, HuntGuide.GetInstance().FindBetter() is not null);
    }

    /// <summary>
    /// Each piece is left by itself: after the first the other one is named. When both have been
    /// left and nothing else remains, one of them comes back rather than an empty line.
    /// </summary>
    [Fact]
    public void A_piece_that_he_leaves_in_the_bag_hides_no_other()
    {
        Enter(8, 8, 0, 200);
        string[] pieces = ["青铜靴子", "青铜项链"];
        RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Reset(pieces.Select(static (name, id) => new EncryptionItemData
        {
            Id = id + 1, ItemIndex = world.dataTemplate.equipmentTemplates.Single(piece => piece.name == name).index.Value, ItemType = (int)ItemType.Equipment
        }));
        Run(0.5);
        var first = Goals.GetInstance().next.Value!.Name;
        Goals.GetInstance().Follow();
        Run(0.5);
        // Except leaves the piece that wasn't named first, so the test doesn't depend on which of
        // the two that was.
        Assert.Equal(pieces.Except([first]), [Goals.GetInstance().next.Value!.Name]);
        Goals.GetInstance().Follow();
        Run(0.5);
        // Nothing else is left to do.
        Assert.Contains(Goals.GetInstance().next.Value!.Name, pieces);
    }

    /// <summary>
    /// The better sword is already in the bag. At level 9 he can wear it one level later, so stones
    /// for the old one would be wasted; at level 8 forging still pays.
    /// </summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(9, false)]
    public void Nothing_is_forged_that_the_next_level_replaces(int level, bool isNamed)
    {
        Enter(level, level, 0, 200);
        var (worn, next) = (Piece("青铜剑"), Piece("黑铁剑"));
        Hear(Messages.WornEquipment, new RoleEquipmentData
        {
            EquipmentValue = { new RoleEquipmentValue { EquipmentData = new() { Id = 1, ItemIndex = worn.index.Value, ItemType = (int)ItemType.Equipment } } },
        });
        var bag = RoleInventoryManager.GetInstance();
        bag.GetRoleInventoryEquipmentData().Reset([new EncryptionItemData { Id = 2, ItemIndex = next.index.Value, ItemType = (int)ItemType.Equipment }]);
        // More stones than a step takes, so that a lack of them can't be the reason why forging
        // isn't named.
        bag.GetRoleInventoryItemData().Reset([new EncryptionItemData
        {
            Id = 3, ItemIndex = ItemUtil.GetForgeMaterial(worn)!.index.Value, ItemType = (int)ItemType.Item, ItemParam = 99
        }]);
        Run(0.5);
        Assert.Equal(isNamed, Goals.GetInstance().next.Value!.Note.StartsWith("强化"));

        EquipmentTemplate Piece(string name) => world.dataTemplate.equipmentTemplates.Single(piece => piece.name == name);
    }

    /// <summary>
    /// The gloves are worn first in the list, so the sword can't win by its place. Once it carries
    /// a skill, as in the second row, the gloves are next.
    /// </summary>
    [Theory]
    [InlineData(0, "白银剑")]
    [InlineData(11, "白银手套")]
    public void The_weapon_is_enchanted_first(int skill, string? named)
    {
        Enter(8, 8, 0, 200);
        string[] pieces = ["白银手套", "白银剑"];
        Hear(Messages.WornEquipment, new RoleEquipmentData
        {
            EquipmentValue =
            {
                pieces.Select((name, id) => new RoleEquipmentValue
                {
                    EquipmentData = new()
                    {
                        Id = id + 1, ItemIndex = world.dataTemplate.equipmentTemplates.Single(piece => piece.name == name).index.Value,
                        ItemType = (int)ItemType.Equipment, ItemExtraValue3 = name == "白银剑" ? skill : 0,
                    },
                }),
            },
        });
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Reset(world.dataTemplate.enchantTemplates.Select(static (kind, id) =>
            new EncryptionItemData { Id = id + 9, ItemIndex = kind.costIemTemplate.index.Value, ItemType = (int)ItemType.Item, ItemParam = 99 }));
        Run(0.5);
        // Becomes null when something other than enchanting is named, so a wrong goal fails as
        // well as a wrong piece.
        Assert.Equal(named, Goals.GetInstance().next.Value is { Note: "附魔" } goal ? goal.Name : null);
    }

    /// <summary>
    /// The call to set out is dropped after one look, but only for this stay. Coming back to the
    /// village makes it due again.
    /// </summary>
    [Fact]
    public void Who_comes_back_to_a_village_is_led_on_again()
    {
        Enter(8, 8, 0, 200);
        var (village, wood) = (world.GetMapNodeTemplate(MapNodeTemplate.First)!, world.GetMapNodeTemplates().First(static place => !place.IsPeaceful));
        GameUtil.GetInstance().currentMap.Value = village;
        Run(0.5);
        Assert.Equal("出发冒险", Goals.GetInstance().next.Value?.Note);
        Goals.GetInstance().Follow();
        Run(0.5);
        Assert.NotEqual("出发冒险", Goals.GetInstance().next.Value?.Note);
        // No time passes between the two changes, so that the leaving has to be noticed as the map
        // changes and not at the next look, when he would seem never to have gone.
        GameUtil.GetInstance().currentMap.Value = wood;
        GameUtil.GetInstance().currentMap.Value = village;
        Run(0.5);
        Assert.Equal("出发冒险", Goals.GetInstance().next.Value?.Note);
    }

    /// <summary>
    /// Standing in a village with tries left, he would be sent to the dungeon or out to hunt. Both
    /// have to be silent during a fight.
    /// </summary>
    [Fact]
    public void Nobody_is_called_away_from_a_fight()
    {
        OpenDungeon(8);
        Assert.Equal("黑山地牢", Goals.GetInstance().next.Value?.Name);
        // He has come from a village.
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplate(MapNodeTemplate.First);
        // An empty template is enough: what counts is that there is a place of fighting, not
        // which.
        GameUtil.GetInstance().fightPlace.Value = new MapNodeTemplate();
        Run(0.5);
        Assert.False(Goals.GetInstance().next.Value is { Name: "黑山地牢" } or { Note: "出发冒险" });
    }

    /// <summary>
    /// Here the place of fighting is the very swarm for which he lacked a level, so 等级 11/12 no
    /// longer makes sense.
    /// </summary>
    [Fact]
    public void Nobody_is_told_to_wait_for_the_fight_that_he_is_in()
    {
        Enter(11, 17, 0, 150);
        Assert.Equal("百鬼夜行", Goals.GetInstance().next.Value?.Name);
        GameUtil.GetInstance().fightPlace.Value = world.GetActiveMobsRaidTemplates().Single(static swarm => swarm.name == "百鬼夜行");
        Run(0.5);
        Assert.NotEqual("百鬼夜行", Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>
    /// Level 20 is the last at which the dungeon is worth a visit. Three looks use it up for the
    /// day, and moving the clock by a day makes it fresh again, which the second round proves.
    /// </summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void Each_day_he_is_sent_to_a_dungeon_again_until_he_has_outgrown_it(int level, bool isNamed)
    {
        for (var day = 0; day < 2; day++)
        {
            OpenDungeon(level);
            // Whoever has nothing else to do is led once more to a fight that he has only looked at.
            for (var look = 0; look < 3; look++)
            {
                Assert.Equal(isNamed, Goals.GetInstance().next.Value?.Name == "黑山地牢");
                Goals.GetInstance().Follow();
                PanelManager.GetInstance().FindTop()!.Hide();
                Run(0.5);
            }
            // Holds for both rows: at 20 because it was left three times, at 21 because it was
            // never named.
            Assert.NotEqual("黑山地牢", Goals.GetInstance().next.Value?.Name);
            Time.Advance(TimeSpan.FromDays(1));
        }
    }

    /// <summary>
    /// The banner costs 200 gems, so with 199 it isn't mentioned; whoever carries one is told to
    /// use it, even without gems.
    /// </summary>
    [Theory]
    [InlineData(199, 0, null)]
    [InlineData(200, 0, "购买")]
    [InlineData(0, 1, "召来")]
    public void While_no_boss_walks_about_he_hears_of_what_calls_one(int gems, int carried, string? act)
    {
        Enter(20, 20, 0, 400);
        var banner = world.dataTemplate.itemTemplates.Single(static item => item.name == "招年幡");
        Hear(Messages.Inventory, new RoleInventoryData { Gem = gems });
        // With nothing carried the range is empty, and so is the bag of supplies.
        RoleInventoryManager.GetInstance().GetRoleInventorySuppliesData().Reset(Enumerable.Range(1, carried).Select(id =>
            new EncryptionItemData { Id = id, ItemIndex = banner.index.Value, ItemType = (int)ItemType.Supplies, ItemParam = 1 }));
        Run(0.5);
        // The first two characters tell buying from using; null stands for a goal that isn't the
        // banner.
        Assert.Equal(act, Goals.GetInstance().next.Value is { Name: "招年幡" } goal ? goal.Note[..2] : null);

        // None is left to be bought today.
        Hear(Messages.BuyLimit, new Int32Array2Data { Values = { 18, banner.index.Value, (int)ItemType.Supplies, 0, 9000 } });
        Run(0.5);
        // The limit stops only the buying: the row with 200 gems loses its goal, and the carried
        // banner keeps its own.
        Assert.Equal(carried > 0, Goals.GetInstance().next.Value?.Name == "招年幡");
    }

    /// <summary>
    /// Repairing goes before everything else that a hero of this level could do, and following it
    /// opens the dialog for it directly.
    /// </summary>
    [Fact]
    public void A_broken_weapon_comes_first()
    {
        Enter(8, 8, 0, 200);
        Hear(Messages.WornEquipment, new RoleEquipmentData
        {
            EquipmentValue =
            {
                new RoleEquipmentValue
                {
                    EquipmentData = new()
                    {
                        Id = 1, ItemIndex = world.dataTemplate.equipmentTemplates.Single(static piece => piece.name == "青铜剑").index.Value,
                        ItemType = (int)ItemType.Equipment, IsBroken = true,
                    },
                },
            },
        });
        Run(0.5);
        Assert.Equal(("青铜剑", "修复"), (Goals.GetInstance().next.Value?.Name, Goals.GetInstance().next.Value?.Note));
        Goals.GetInstance().Follow();
        Assert.True(View<RepairEquipmentDialog>().IsShown);
    }

    /// <summary>
    /// The tries go down with each round, so that the note differs each time. Still the looks are
    /// added up for the same dungeon: it is named at 5, 4 and 3 tries, and at 2 it has been left
    /// three times.
    /// </summary>
    [Fact]
    public void What_he_has_left_three_times_is_named_no_more_that_day_though_something_about_it_changes()
    {
        OpenDungeon(8);
        for (var tries = 5; tries > 1; tries--)
        {
            Hear(Messages.Dungeons, new RoleDungeonInfo
            {
                RoleDungeonValues = { new RoleDungeonValue { DungeonIndex = DungeonGate.GetInstance().dungeons[0].DungeonIndex, LeftTimes = tries } }
            });
            Run(0.5);
            Assert.Equal(tries > 2, Goals.GetInstance().next.Value?.Name == "黑山地牢");
            Goals.GetInstance().Follow();
            PanelManager.GetInstance().FindTop()?.Hide();
            Run(0.5);
        }
    }

    /// <summary>
    /// Another try costs 30 gems, and it is little to him when he has twice that: 60 is enough, 59
    /// isn't.
    /// </summary>
    [Theory]
    [InlineData(59, false)]
    [InlineData(60, true)]
    public void Who_has_used_all_tries_hears_what_another_one_costs_while_that_is_little_to_him(int gems, bool isNamed)
    {
        // LeftTimes stays 0, so the dungeon can only be named for the purchase.
        OpenDungeon(12, new RoleDungeonValue { LeftResetTimes = 2 });
        Hear(Messages.Inventory, new RoleInventoryData { Gem = gems });
        Run(0.5);
        // Other goals may come first, so they are opened and left until the dungeon turns up or
        // only something to wait for remains. The limit of 20 steps keeps a goal that always
        // returns from hanging the test.
        for (var step = 0; step < 20 && Goals.GetInstance().next.Value is { IsPossible: true, Name: not "黑山地牢" }; step++)
        {
            Goals.GetInstance().Follow();
            PanelManager.GetInstance().FindTop()?.Hide();
            Run(0.5);
        }
        Assert.Equal(isNamed, Goals.GetInstance().next.Value is { Name: "黑山地牢", Note: "重置 <sprite=23>30" });

        // Whoever has bought one may want the next one, too.
        Goals.GetInstance().Follow();
        PanelManager.GetInstance().FindTop()?.Hide();
        var dungeon = DungeonGate.GetInstance().dungeons[0].DungeonIndex;
        // First the answer to the purchase, with a try to use; then the state after using it, with
        // one more purchase left. The offer has to return although he left it just before.
        Hear(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = dungeon, LeftTimes = 1, LeftResetTimes = 1 });
        Run(0.5);
        Hear(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = dungeon, LeftResetTimes = 1 });
        Run(0.5);
        Assert.Equal(isNamed, Goals.GetInstance().next.Value is { Name: "黑山地牢", Note: "重置 <sprite=23>30" });
    }

    /// <summary>He sees both: where the better monsters are, and who takes him there.</summary>
    [Theory]
    [InlineData(47, "雪狼窟", false)]
    [InlineData(52, "雪狼窟", true)]
    [InlineData(52, "希初村", true)]
    [InlineData(52, "贝壳滩", false)]
    public void Who_has_outgrown_the_land_is_sent_across_the_water(int level, string place, bool isSent)
    {
        Enter(level, level + 3, 0, 1600);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplates().Single(known => known.name == place);
        Run(0.5);
        // The goal names the place across the water, and the note the village of the boatman. It
        // is the same from the hunting ground and from that village itself, so reaching the
        // boatman doesn't end the advice.
        Assert.Equal(isSent, Goals.GetInstance().next.Value is { Name: "渔火湾", Note: "船家:希初村" });
    }

    /// <summary>
    /// Of 50 slots, 45 filled leave five free, which is still enough; with 46 only four are left,
    /// and the box is named.
    /// </summary>
    [Theory]
    [InlineData(45, false)]
    [InlineData(46, true)]
    public void Whose_bag_is_nearly_full_is_sent_for_a_box_that_takes_what_fills_it(int stacks, bool isNamed)
    {
        Enter(30, 30, 0, 900);
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplate(56);
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = 10_000, ItemSlot = 50 });
        // Every stack has an id of its own, so each one takes a slot although all hold the same
        // stone.
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Reset(Enumerable.Range(0, stacks).Select(static id => new EncryptionItemData
        {
            Id = id, ItemIndex = ItemUtil.RepairStone.index.Value, ItemType = (int)ItemType.Item, ItemParam = 1
        }));
        Run(0.5);
        Assert.Equal(isNamed, Goals.GetInstance().next.Value?.Name == "矿石箱");
    }

    /// <summary>In a village nothing else happens meanwhile.</summary>
    [Fact]
    public void A_box_is_named_as_soon_as_it_can_be_opened()
    {
        Enter(30, 30, 0, 900);
        Hear(Messages.FinishedMapBoxes, new MapCompleteBoxList { MapCompleteBoxValues = { new MapCompleteBoxValue { CloseLeftDuring = 20 } } });
        // The box opens after 20 seconds. At 19 it must not be named yet; two more seconds go past
        // the limit, without any new message.
        Run(19);
        Assert.NotEqual("地图宝箱", Goals.GetInstance().next.Value?.Name);
        Run(2);
        Assert.Equal("地图宝箱", Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>The first one, where he may go three times today.</summary>
    void OpenDungeon(int level) => OpenDungeon(level, new RoleDungeonValue { LeftTimes = 3 });

    /// <summary>
    /// Enters a hero with the square of his level as power, 64 at level 8, and tells him of a
    /// single dungeon, which is why tests find it at dungeons[0]. The index is written into the
    /// object passed in, so callers only fill in the tries. Without a soul given, it equals the
    /// level.
    /// </summary>
    void OpenDungeon(int level, RoleDungeonValue tries, int? soul = null, int souls = 0)
    {
        Enter(level, soul ?? level, souls, level * level);
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = 1000 });
        tries.DungeonIndex = world.GetDungeonTemplates().First(static dungeon => dungeon.name == "黑山地牢").index.Value;
        Hear(Messages.Dungeons, new RoleDungeonInfo { RoleDungeonValues = { tries } });
        Run(0.5);
    }

    /// <summary>A guardian who has spent his points, and learned the first levels of all that his soul is strong enough for.</summary>
    void Enter(int level, int soul, int souls, int power)
    {
        var job = world.GetJobTemplate(14)!;
        // Strength takes up the points of his level, with one more for every ten levels: 39 + 39 /
        // 10 = 42, as whole numbers divide without a rest. Points left over would be named as a
        // goal of their own.
        var role = new RoleStateData
        {
            Id = 1, JobId = 14, Level = level, UnlockLevel = soul, SoulExp = souls, AttackPower = power, Strength = level + level / 10, MapIndex = 56
        };
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(role));
        var skills = new RoleSkillData();
        foreach (var skill in job.skillTemplates.Select(static known => known.value))
        {
            // Counts the steps whose needed soul he has reached. If a skill asked for 5, 10 and
            // 15, soul 12 would give 2; one that he can't learn yet is listed with 0.
            var raised = skill.learnLevels.Count(needed => needed.Value <= soul);
            skills.RoleSkillValues.Add(new RoleSkillValue { SkillIndex = skill.index.Value, SkillUnlockLevel = raised, SkillLearnLevel = raised });
        }
        Hear(Messages.RoleSkills, skills);
        // Chooses at once for the new hero, whatever was named before; the short run then brings
        // it to the screen.
        Goals.GetInstance().Look();
        Run(0.1);
    }
}

public sealed class GoalPlayTests : AccountTest
{
    /// <summary>
    /// Follows the first goals of a new player by clicking what he sees. Nothing is named until the
    /// guide is skipped, and then each goal has to lead to a button that settles it.
    /// </summary>
    [Fact]
    public void A_player_who_follows_it_gets_on()
    {
        EnterWorld();
        Assert.Null(Goals.GetInstance().next.Value);
        NewbieGuideManager.GetInstance().Skip();
        foreach (var (goal, act) in new[] { ("新手行囊", "打开"), ("斗笠", "佩戴") })
        {
            WaitFor(() => Goals.GetInstance().next.Value?.Name == goal);
            Click(goal);
            Click(act);
        }
        See("属性点");

        // Who leaves it as it is has other things to do.
        Click("属性点");
        View<RoleStatePanel>().Hide();
        WaitFor(static () => Goals.GetInstance().next.Value!.Name != "属性点");
        // The level is raised in the session, so the new points reach the player from there. They
        // make the goal return, since he has more of them now than when he left it.
        Act(static session => session.Role.StateData.Level = 2);
        See("属性点");

        // As many as he has left before.
        Act(static session => session.Role.StateData.Strength += 2);
        WaitFor(static () => Goals.GetInstance().next.Value!.Name != "属性点");
        // One point more than he had left is enough to name it again.
        Act(static session => session.Role.StateData.Strength--);
        See("属性点");
    }

    /// <summary>Someone who does nothing but what the line names, by the main buttons, in his first five minutes.</summary>
    [Fact]
    public void The_first_minutes_are_full_of_things_to_do()
    {
        // The buttons that he presses in each panel, tried in this order; the one for confirming
        // comes last, so that a question raised by another button gets its answer.
        string[] acts = ["打开", "佩戴", "购买", "学习", "升级", "强化", "提升", "前往"];
        EnterWorld();
        NewbieGuideManager.GetInstance().Skip();
        var (done, idle, longest) = (new HashSet<string>(), 0.0, 0.0);
        for (var second = 0; second < 300; second += 3)
        {
            Live(3);
            idle += 3;
            // While he is busy or nothing is named, the round still counts as idle.
            if (GameUtil.GetInstance().SpecialAction() || Goals.GetInstance().next.Value is not { } goal)
                continue;
            if (!goal.IsPossible)
                continue;
            Goals.GetInstance().Follow();
            Live(0.5);
            // Points aren't spent by one of these buttons, so all of them go into strength here.
            if (View<RoleStatePanel>().IsShown && Role.PointsLeft() is var (general, special) && general + special > 0)
                View<RoleStatePanel>().OnAddState(StateType.Strength, general + special);
            foreach (var act in acts.Append("确定"))
                if (Game.Scene.Shown<Button>().LastOrDefault(button => button.Interactable && button.Node.Texts().Contains(act)) is { } button)
                {
                    button.Click();
                    Live(0.5);
                }
            PanelManager.GetInstance().ShowGround();
            // Only something new ends the idle time. The note belongs to the key, so 强化 +1 and 强化
            // +2 of one piece are two things, but the same step offered again is none.
            if (done.Add($"{goal.Name} {goal.Note}"))
                (longest, idle) = (Math.Max(longest, idle), 0);
        }
        // Five minutes have to bring level 3, twelve different things and less than two minutes
        // between new ones; the message lists what was done, to show where he got stuck.
        Assert.True(Role.level.Value >= 3 && done.Count >= 12 && longest < 120, $"Level {Role.level}, idle for {longest} s; done: {string.Join(", ", done)}");
    }

    /// <summary>
    /// Read anew each time, so that a state replaced meanwhile isn't kept; it is there only after
    /// EnterWorld.
    /// </summary>
    static LocalRoleState Role => RoleManager.GetInstance().GetCurrentLocalRoleState()!;
}
