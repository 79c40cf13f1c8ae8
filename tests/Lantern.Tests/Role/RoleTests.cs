/*
 * Delivers single server messages to a started client without a server and checks the texts, rows
 * and notification dots that result. The constructor starts the game for each test. The tests then
 * set up roles with List and Role, send messages with FromServer, and let some time run where a
 * view has to react. Tests about dots read the flags of NotifyManager instead of the scene.
 */
using Lantern.Game.Account;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Tests.Combat;
using Proto;

namespace Lantern.Tests.Role;

/// <summary>Tests what the client shows after messages about roles.</summary>
public sealed class RoleTests : HeadlessApp
{
    static RoleManager Roles => RoleManager.GetInstance();

    public RoleTests()
    {
        // A task that never completes, so the client keeps waiting for its server and shows just
        // what the test sends.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
    }

    [Fact]
    public void Role_update_does_not_change_the_map_of_the_role()
    {
        Roles.RefreshRoleList(List(Role(1)));
        LocalRoleState? updated = null;
        Roles.AddRoleStateChangedListener(role => updated = role);
        // Role uses map 56 by default. The update brings level 9 and map 3, of which only the
        // level may be taken over.
        FromServer(Messages.RoleState, Role(1, level: 9, map: 3));
        Assert.Equal((9, 56), (updated!.level.Value, updated.mapId.Value));
    }

    [Theory]
    [InlineData(25, "+25")]
    [InlineData(-1250, "-1,250")]
    [InlineData(0, "+0")]
    public void Experience_changes_are_shown(long change, string text)
    {
        Roles.RefreshRoleList(List(Role(1)));
        // The third value is the change that has to appear, with its sign and with separators.
        // Zero counts as a gain.
        FromServer(Messages.ExpGain, new Int64Array2Data { Values = { 1, 5000, change } });
        Run(0.2);
        Assert.Contains(text, Scene.Texts());
    }

    [Fact]
    public void Level_up_is_shown_while_the_offline_income_dialog_is_open()
    {
        Roles.RefreshRoleList(List(Role(1)));
        View<OfflineIncomeDialog>().Show(new RoleOfflineIncome());
        FromServer(Messages.LevelUp, new IntArrayData { Int32Values = { 2 }, Int64Values = { 1 } });
        Run(0.2);
        Assert.Contains("等级提升", Scene.Texts());
    }

    [Fact]
    public void Role_list_shows_the_gems_and_starts_with_the_latest_pinned_role()
    {
        // The gems arrive before the panel is open, so it has to show a value that was stored
        // earlier.
        FromServer(Messages.Gems, 1260);
        Open<RoleListPanel>();
        Assert.Contains("1,260", Scene.Texts());
        Roles.RefreshRoleList(List(Role(1, level: 11), Role(2, level: 12, pinnedAt: 5), Role(3, level: 13), Role(4, level: 14, pinnedAt: 9)));
        Run(0.1);
        // Pinned roles come first, the latest pin (9) before the earlier one (5). The others keep
        // the order of the list. The role without data gets no row.
        Assert.Equal(["Lv.14", "Lv.12", "Lv.11", "Lv.13"], Scene.Shown<UIRoleItem>().Select(static row => row.Node.Texts().Last()));
    }

    /// <summary>
    /// At level 1, soul level 7 can be raised but 8 can't, however many souls there are. At level
    /// 60 the same holds for soul level 55. The third case has too few souls, but sprite stones
    /// make up for them.
    /// </summary>
    [Theory]
    [InlineData(1, 7, 1_000_000, true)]
    [InlineData(1, 7, 10, false)]
    [InlineData(1, 7, 10, true, 1_000_000)]
    [InlineData(1, 8, 1_000_000, false)]
    [InlineData(50, 54, 1_000_000_000, true)]
    [InlineData(60, 55, 1_000_000_000, false)]
    public void Dot_is_shown_if_the_soul_level_can_be_raised(int level, int soulLevel, long souls, bool isShown, long stones = 0)
    {
        // Souls are part of the role's own data, while the stones come with the inventory, which
        // arrives as a separate message.
        var role = Role(1, level, soulLevel: soulLevel);
        role.SoulExp = souls;
        Roles.SetCurrentLocalRoleState(LocalRoleState.Of(role));
        FromServer(Messages.RoleSkills, new RoleSkillData());
        FromServer(Messages.Inventory, new RoleInventoryData { SpriteStones = stones });
        Assert.Equal(isShown, NotifyManager.GetInstance().canRaiseSoulLevel.Value);
    }

    /// <summary>Skill points that can't be spent on anything don't count.</summary>
    [Theory]
    [InlineData(30, 0, true)]
    [InlineData(30, 1, false)]
    [InlineData(31, 0, false)]
    public void Dot_is_shown_if_a_skill_can_be_raised(int level, int learnedLevel, bool isShown)
    {
        Roles.SetCurrentLocalRoleState(LocalRoleState.Of(Role(1, level, soulLevel: level)));
        // Gives each skill of job 14 the same learned level, so no single skill differs from the
        // others and decides the result.
        FromServer(Messages.RoleSkills, new RoleSkillData
        {
            RoleSkillValues =
            {
                ScriptObjectManager.GetInstance().GetJobTemplate(14)!.skillTemplates.Select(skill => new RoleSkillValue
                {
                    SkillIndex = skill.value.index.Value, SkillUnlockLevel = 1, SkillLearnLevel = learnedLevel
                }),
            },
        });
        Assert.Equal(isShown, NotifyManager.GetInstance().newSkillPoint.Value);
    }

    [Fact]
    public void Dot_is_shown_as_soon_as_new_money_pays_for_a_skill()
    {
        Roles.SetCurrentLocalRoleState(LocalRoleState.Of(Role(1, soulLevel: 3)));
        FromServer(Messages.RoleSkills, new RoleSkillData());
        Assert.False(NotifyManager.GetInstance().newSkillPoint.Value);
        // No new skill message follows, so the arrival of the stones alone has to update the dot.
        FromServer(Messages.Inventory, new RoleInventoryData { SpriteStones = 40 });
        Assert.True(NotifyManager.GetInstance().newSkillPoint.Value);
    }

    /// <summary>
    /// At level 18 the dot goes out between 18 and 19 spent points. At level 31 it stays off even
    /// though nothing is spent.
    /// </summary>
    [Theory]
    [InlineData(18, 18, true)]
    [InlineData(18, 19, false)]
    [InlineData(31, 0, false)]
    public void Dot_is_shown_if_attribute_points_are_left(int level, int spent, bool isShown)
    {
        var role = Role(1, level);
        role.Strength = spent;
        Roles.SetCurrentLocalRoleState(LocalRoleState.Of(role));
        FromServer(Messages.RoleSkills, new RoleSkillData());
        Assert.Equal(isShown, NotifyManager.GetInstance().hasAttributePoints.Value);
    }

    [Fact]
    public void Skill_description_names_each_stat_once()
    {
        View<SkillIntroDialog>().Show(DataTemplate.Shipped.skillTemplates.First(static skill => skill.name == "轻灵"), 4);
        Frame();
        var text = Scene.Texts().Single(static text => text.StartsWith("闪避+"));
        // Splitting by a name gives two parts exactly if the name occurs once.
        Assert.Equal((2, 2), (text.Split("闪避").Length, text.Split("暴击伤害").Length));
    }

    [Fact]
    public void Skill_introduction_shows_the_cooldown_without_the_heros_rapid_casting()
    {
        // The hero gets rapid casting of 25, which would shorten the cooldowns if the view took
        // them from the hero's stats instead of the skill.
        PlayerRoleUtil.GetInstance().SetPlayerCombatModule(CombatTest.Add(CombatTag.PlayerHero, 0, 0, (StateType.RapidCasting, 25)).GetCombatModule());
        View<SkillIntroDialog>().Show(DataTemplate.Shipped.skillTemplates.First(static skill => skill.name == "玄龟震"), 1);
        Frame();
        var lines = Scene.Texts().SelectMany(static text => text.Split('\n'));
        Assert.Equal(["冷却时间:14.00s", "冷却时间:13.00s"], lines.Where(static line => line.StartsWith("冷却时间")));
    }

    static void FromServer<T>(IServerMessage<T> message, T payload) where T : Google.Protobuf.IMessage<T> => Receive(message, payload);

    /// <summary>Creates a role list that also contains a role without data.</summary>
    static RoleList List(params RoleStateData[] roles) =>
        new() { RoleSlot = 4, Roles = { new RoleData(), roles.Select(static state => new RoleData { StateData = state }) } };

    /// <summary>
    /// Soul level is sent as UnlockLevel. A pin time of 0 stands for a role that isn't pinned.
    /// </summary>
    static RoleStateData Role(long id, int level = 1, int map = 56, int soulLevel = 1, long pinnedAt = 0) =>
        new() { Id = id, Name = $"role {id}", JobId = 14, Level = level, UnlockLevel = soulLevel, MapIndex = map, PinToTopTime = pinnedAt };
}
