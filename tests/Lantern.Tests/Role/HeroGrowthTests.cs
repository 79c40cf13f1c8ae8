using Lantern.Game.Account;
using Lantern.Game.Combat;
using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Role;
using Lantern.LocalServer;
using Lantern.Tests.Account;

namespace Lantern.Tests.Role;

/// <summary>What the player makes of the hero counts in the fight as soon as the server has agreed, and only then.</summary>
public sealed class HeroGrowthTests : AccountTest
{
    static CombatMod Hero => PlayerRoleUtil.GetInstance().GetCombat()!;

    [Fact]
    public void Points_and_raised_skills_change_the_hero_who_fights()
    {
        Play(level: 30, souls: 100_000);
        Click("状态");
        var attack = Hero.GetCombatState(StateType.MeleeMaxAttack);
        View<RoleStatePanel>().OnAddState(StateType.Strength, 12);
        Click("确定");
        Game.WaitFor(() => Hero.GetCombatState(StateType.MeleeMaxAttack) > attack);
        Assert.Contains("12", Texts);
        Click("提升");
        See("魂力 31");
        View<RoleStatePanel>().Hide();

        Click("技能");
        var health = Hero.GetCombatState(StateType.MaxHp);
        Click("磐石之心");
        Click("学习");
        Click("确定");
        See("技能点 1(");
        Click("升级");
        Game.WaitFor(() => Hero.GetCombatState(StateType.MaxHp) > health);
    }

    [Fact]
    public void What_the_server_refuses_is_said_and_the_screen_stays_true()
    {
        Play(level: 30, souls: 0);
        Click("技能");
        Click("磐石之心");
        Click("学习");
        Click("确定");
        See("魂不足");
        Assert.Contains(Texts, static text => text.Contains("Lv.1 未学习"));
        Assert.False(RoleSkillManager.GetInstance().GetLocalRoleSkillValue().ContainsKey(DataTemplate.Shipped.jobTemplates[14]!.skillTemplates[5].value.index.Value));
    }

    [Fact]
    public void Thieves_take_nobody_without_an_invitation()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Click("创建角色");
        for (var i = 0; i < 5; i++)
            Game.Scene.Shown<RoleCreatePanel>().Single().Node.Find("Right")!.GetComponent<Button>()!.Click();
        See("盗贼");
        Create("小灯");
        See("夜行帖");
        Act(static session => session.Account.KnowsThieves = true);
        Create("小灯");
        See("小灯\n");
    }

    void Play(int level, long souls)
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
        Click("进入游戏");
        See("希初村");
        Act(session =>
        {
            session.Role.StateData.Level = session.Role.StateData.UnlockLevel = level;
            session.Give(Money.Souls, souls);
        });
        Game.WaitFor(() => PlayerRoleUtil.GetInstance().GetCombat() is not null && RoleManager.GetInstance().GetCurrentLocalRoleState()!.level.Value == level);
    }
}
