/*
 * Checks in what order Goals recommends gear, skills, dungeons, bosses and hunting places to a
 * hero. A case puts him into the world with Enter or OpenDungeon, refines him with Wear, Carry,
 * CarryStones or a message through Hear, and then reads Goals.next. The hero comes first because
 * the later calls replace parts of what Enter has set in shared singletons, and Run gives the game
 * time to notice. LookAndLeave plays someone who opens what is named and does nothing about it,
 * which Goals counts before it turns to something else.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.Hud;

/// <summary>Whether a good friend would say so.</summary>
public sealed partial class GoalTests
{
    /// <summary>Whatever is named first makes him stronger at once, or says that it takes two steps.</summary>
    [Theory]
    [InlineData(0, "青铜剑", "佩戴")]
    [InlineData(5, "新兵长枪", "强化 +6")]
    [InlineData(6, "青铜剑", "佩戴 · 强化")]
    public void The_worn_weapon_is_forged_as_long_as_that_is_the_cheaper_way(int forged, string name, string note)
    {
        Enter(5, 5, 0, 40);
        Wear(("新兵长枪", forged));
        Carry("青铜剑");
        // With eighteen stones of each kind, forging is open to both pieces. At +5 the spear's own
        // next step is still named; at +6 the carried sword wins, but with a note of two steps,
        // because wearing it alone doesn't make him stronger yet.
        CarryStones(18);
        Assert.Equal((name, note), (Goals.GetInstance().next.Value?.Name, Goals.GetInstance().next.Value?.Note));
    }

    /// <summary>
    /// Leaving counts for forging the sword as a whole, not for each step: +1, +2 and +3 are named
    /// and left in turn, so in the fourth round, with the sword at +3, enchanting is named instead
    /// of +4.
    /// </summary>
    [Fact]
    public void Who_leaves_a_sword_unforged_may_still_enchant_it()
    {
        Enter(8, 8, 0, 200);
        CarryStones(99);
        for (var forged = 0; forged < 4; forged++)
        {
            Wear(("白银剑", forged));
            Assert.Equal(forged < 3 ? $"强化 +{forged + 1}" : "附魔", Goals.GetInstance().next.Value?.Note);
            LookAndLeave();
        }
    }

    /// <summary>The next new skill comes with soul power 12, which costs 172 souls.</summary>
    [Theory]
    [InlineData(171, "黑山地牢")]
    [InlineData(172, "以静制动")]
    public void What_souls_pay_for_comes_before_a_fight_that_costs_a_try(int souls, string name)
    {
        // Soul 11 at level 8 is below the limit of seven levels ahead, 15, so only the price
        // stands between him and soul 12.
        OpenDungeon(8, new RoleDungeonValue { LeftTimes = 3 }, soul: 11, souls);
        Assert.Equal(name, Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>Though he has to walk for it.</summary>
    [Theory]
    [InlineData("青铜剑", "黑铁剑")]
    [InlineData("白银剑", "黑山地牢")]
    public void A_much_better_weapon_is_bought_before_such_a_fight(string worn, string name)
    {
        GameUtil.GetInstance().currentMap.Value = world.GetMapNodeTemplates().Single(static place => place.name == "狼啸谷");
        OpenDungeon(10);
        // The shield is the same in both rows, so that the sword alone decides between the shop
        // and the dungeon. The 1000 stones to buy with come from OpenDungeon.
        Wear((worn, 0), ("黑铁盾牌", 0));
        Assert.Equal(name, Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>
    /// Leaving is remembered for each skill by itself: after one look another skill is named, and
    /// it is still one to learn.
    /// </summary>
    [Fact]
    public void A_new_skill_that_he_leaves_hides_no_other()
    {
        Enter(12, 12, 0, 200);
        // Enter has taught him all that his soul allows; the empty list makes every skill new
        // again, and the stones below pay for learning.
        Hear(Messages.RoleSkills, new RoleSkillData());
        Hear(Messages.Inventory, new RoleInventoryData { SpriteStones = 2000 });
        Run(0.5);
        var first = Goals.GetInstance().next.Value!.Name;
        LookAndLeave();
        Assert.NotEqual(first, Goals.GetInstance().next.Value!.Name);
        Assert.StartsWith("学习", Goals.GetInstance().next.Value!.Note);
    }

    /// <summary>A tap tells what it will be.</summary>
    [Fact]
    public void What_has_to_be_waited_for_does_not_look_like_something_to_do()
    {
        // The skill needs soul 12, and the soul may be seven levels ahead at most, so at soul 11
        // he waits for level 12 - 7 = 5. That is why the note counts levels and not soul.
        Enter(4, 11, 0, 40);
        Assert.Equal(("以静制动", "等级 4/5"), (Goals.GetInstance().next.Value?.Name, Goals.GetInstance().next.Value?.Note));
        Assert.DoesNotContain(Scene.Shown<QuietRow>().Single().Node.Shown<Image>(), static image => image.Sprite == Icons.Get("chevron-right"));
        Scene.Click("以静制动");
        Assert.True(View<SkillDetailDialog>().IsShown);
    }

    /// <summary>Both are as good for a party of four: it goes where more comes in while the player sleeps.</summary>
    [Theory]
    [InlineData(4, "老槐树")]
    [InlineData(8, "狼啸谷")]
    public void Of_places_that_are_as_good_he_is_sent_to_the_better_bed(int level, string place)
    {
        Enter(level, level + 4, 0, 60);
        // Enter gives the player the id 1, so he leads this party, and the others are of his level
        // and job.
        Hear(Messages.Team, new TeamData
        {
            Version = 1, LeaderId = 1, TeamMemberValues =
            {
                Enumerable.Range(1, PartyRules.MostMembers).Select(id => new TeamMemberValue
                    { StateData = new RoleStateData { Id = id, JobId = 14, Level = level }, SkillData = new(), RoleEquipmentData = new() }),
            },
        });
        Assert.Equal(place, HuntGuide.GetInstance().FindHunt(world.GetMapNodeTemplate(MapNodeTemplate.First)!).name);
    }

    /// <summary>
    /// A look during which a fight begins isn't a look without a deed. Three rounds would be enough
    /// to silence the dungeon for the day if they counted as left, so the last check would fail.
    /// </summary>
    [Fact]
    public void Who_has_used_his_tries_has_not_left_them()
    {
        var isFighting = false;
        GameUtil.GetInstance().AddSpecialAction(() => isFighting);
        for (var tries = 3; tries > 0; tries--)
        {
            OpenDungeon(8, new RoleDungeonValue { LeftTimes = tries });
            Assert.Equal($"剩余次数:{tries}", Goals.GetInstance().next.Value?.Note);
            Goals.GetInstance().Follow();
            // The fight has to begin before the panels close, or closing them would look like
            // leaving.
            isFighting = true;
            PanelManager.GetInstance().ShowGround();
            Run(0.5);
            isFighting = false;
        }
        // All tries are used and one may be bought; then he has a try again, as after buying it.
        OpenDungeon(8, new RoleDungeonValue { LeftResetTimes = 1 });
        OpenDungeon(8, new RoleDungeonValue { LeftTimes = 1 });
        Assert.Equal("黑山地牢", Goals.GetInstance().next.Value?.Name);
    }

    [Fact]
    public void Nobody_is_called_away_from_where_he_is_going_to()
    {
        OpenDungeon(8);
        Assert.Equal("黑山地牢", Goals.GetInstance().next.Value?.Name);
        // Any journey under way will do; Look then chooses anew at once, without waiting for Run.
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 56;
        Goals.GetInstance().Look();
        Assert.NotEqual("黑山地牢", Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>It is offered to him there. If he leaves it each time, he isn't sent back for ever.</summary>
    [Fact]
    public void Who_has_come_for_a_boss_is_not_sent_away_from_it()
    {
        var boss = world.GetWorldBossTemplates().First(static boss => boss.name == "年兽");
        var village = world.GetMapNodeTemplate(MapNodeTemplate.First)!;
        Enter(20, 20, 0, 300);
        // Asked after Enter, because the hunting place depends on the hero's level and power.
        var wood = HuntGuide.GetInstance().FindHunt(village);
        GameUtil.GetInstance().currentMap.Value = wood;
        Hear(Messages.WorldBosses, new WorldBossData { WorldBossValues = { new WorldBossValue { Index = boss.index.Value, CurrentHp = 1, MaxHp = 1 } } });
        Run(0.5);
        for (var journeys = 0; journeys < 3; journeys++)
        {
            Assert.Equal("年兽", Goals.GetInstance().next.Value?.Name);
            Goals.GetInstance().Follow();
            BossWay.GetInstance().SetOut(boss, village);
            Run(0.5);
            // The arrival is played by hand: the journey ends and the map changes before Goals
            // gets time to look.
            RoleManager.GetInstance().GetCurrentLocalRoleState()!.targetMapId = 0;
            GameUtil.GetInstance().currentMap.Value = village;
            Run(0.5);
            // In the village neither the boss, which would send him straight back, nor the call to
            // set out may appear. Three such journeys use up the boss, as the last check shows.
            Assert.False(Goals.GetInstance().next.Value is { Name: "年兽" } or { Note: "出发冒险" });
            GameUtil.GetInstance().currentMap.Value = wood;
            Run(0.5);
        }
        Assert.NotEqual("年兽", Goals.GetInstance().next.Value?.Name);
    }

    /// <summary>
    /// Opens what is named, closes all panels and waits until that is noticed. Three of these for
    /// the same thing silence it for the day.
    /// </summary>
    void LookAndLeave()
    {
        Goals.GetInstance().Follow();
        PanelManager.GetInstance().ShowGround();
        Run(0.5);
    }

    /// <summary>
    /// Replaces what he wears; the ids count from 1, and Carry and CarryStones start at 20 and 30
    /// to keep clear of them.
    /// </summary>
    void Wear(params (string Name, int Forged)[] pieces)
    {
        Hear(Messages.WornEquipment, new RoleEquipmentData
        {
            EquipmentValue =
            {
                pieces.Select((piece, id) => new RoleEquipmentValue
                {
                    EquipmentData = new()
                    {
                        Id = id + 1, ItemIndex = IndexOf(piece.Name), ItemType = (int)ItemType.Equipment, ItemExtraValue = piece.Forged,
                        ItemExtraValue2 = piece.Forged,
                    },
                }),
            },
        });
        Run(0.5);
    }

    void Carry(string piece) => RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData()
        .Reset([new EncryptionItemData { Id = 20, ItemIndex = IndexOf(piece), ItemType = (int)ItemType.Equipment }]);

    /// <summary>For pieces of every level, and as many of all that enchanting takes.</summary>
    void CarryStones(int number)
    {
        // Pieces without a forging material drop out through OfType, and Distinct keeps a stone
        // that several pieces share from being carried twice.
        var stones = world.dataTemplate.equipmentTemplates.Select(ItemUtil.GetForgeMaterial).OfType<ItemTemplate>()
            .Concat(world.dataTemplate.enchantTemplates.Select(static kind => kind.costIemTemplate)).Distinct();
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Reset(stones.Select((stone, id) =>
            new EncryptionItemData { Id = id + 30, ItemIndex = stone.index.Value, ItemType = (int)ItemType.Item, ItemParam = number }));
        Run(0.5);
    }

    /// <summary>
    /// Single throws if a name is unknown or used twice, so a changed template table fails here and
    /// not in a later check.
    /// </summary>
    static int IndexOf(string piece) => world.dataTemplate.equipmentTemplates.Single(template => template.name == piece).index.Value;
}
