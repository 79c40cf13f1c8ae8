/*
 * Plays the upgrades of a hero through the real views against a local server and checks that fight
 * values follow the server's answer. The tests, except the one that creates a thief, begin with
 * Play, which enters the world and sets level and souls on the server. They then click texts in
 * the views, and WaitFor repeats a check until the answer has reached the client. RunOnServer
 * changes or reads the server's side directly, so a test has to wait before the client knows of
 * such a change. Fight values come from Hero, either as a stat or as the damage that Damage adds
 * up.
 */
using Lantern.Game.Account;
using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Lantern.Tests.Combat;

namespace Lantern.Tests.Role;

/// <summary>Tests that upgrades of the hero take effect in fights as soon as the server has accepted them, and not before.</summary>
public sealed class HeroGrowthTests : AccountTest
{
    /// <summary>
    /// Asks for the combat object on each use, because the client can replace it, as it does when a
    /// skin is put on. It may only be read once Play has returned, which waits until the object
    /// exists.
    /// </summary>
    static CombatMod Hero => PlayerRoleUtil.GetInstance().GetCombat()!;

    [Fact]
    public void Spent_attribute_points_and_raised_skills_take_effect_at_once()
    {
        Play(level: 30, souls: 100_000);
        var damage = Damage();
        Click("状态");
        View<RoleStatePanel>().OnAddState(StateType.Strength, 20);
        Click("确定");
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.states[StateType.Strength].Value == 20);
        // Each try runs another 400 attacks. The margin of 10% keeps the remaining randomness from
        // passing as an effect of the new points.
        WaitFor(() => Damage() > 1.1 * damage);
        Click("提升");
        See("魂力 31");
        // This point is set but not confirmed, so hiding the view must raise a question. After
        // cancelling, the view is opened again and confirmed without setting the point anew, which
        // shows that the point wasn't lost.
        View<RoleStatePanel>().OnAddState(StateType.Constitution, 1);
        View<RoleStatePanel>().Hide();
        See("属性点还未生效");
        Click("取消");
        Click("状态");
        Click("确定");
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.states[StateType.Constitution].Value == 1);

        Click("技能");
        Click("Lv.1 盾击");
        // Measured before the skill is learned, so the wait below covers learning and upgrading
        // together.
        var skillDamage = Damage(skill: 0);
        Click("学习");
        Click("确定");
        See("技能点 1(");
        Click("升级");
        WaitFor(() => Damage(skill: 0) > 1.05 * skillDamage);
        SkillDetailDialog.GetInstance().Hide();

        // This skill raises a stat instead of dealing damage, so maximum health is compared.
        var health = Hero.GetCombatState(StateType.MaxHp);
        Click("Lv.1 磐石之心");
        Click("学习");
        Click("确定");
        See("技能点 1(");
        Click("升级");
        WaitFor(() => Hero.GetCombatState(StateType.MaxHp) > health);
    }

    /// <summary>Returns the damage of 400 normal attacks, or of 400 uses of one skill. With so many, the random differences nearly cancel out.</summary>
    static long Damage(int? skill = null)
    {
        // The dummy has ten million health, as its death would cut the series short and falsify
        // the sum.
        var (dummy, total) = (CombatTest.Add(CombatTag.Mob, 1, 0, (StateType.MaxHp, 10_000_000)), 0L);
        dummy.AddGetDamageListener(hit => total += hit.damageValue);
        // The pattern "is var data" matches in every case and merely gives the skill entry a name.
        for (var i = 0; i < 400; i++)
            if (skill is not { } index)
                CombatLogic.GetInstance().NormalAttack(Hero, dummy);
            else if (Hero.GetSkillMod().GetCombatSkillData()[index] is var data)
                SkillLogic.GetInstance().SkillEffect(Hero, Hero.GetPosition(), dummy, data.skillTemplate, data.skillLevel, data.AdvanceStep, false);
        // WaitFor calls this method repeatedly, so each dummy has to leave the battle again.
        CombatManager.GetInstance().ClearCombat(dummy);
        return total;
    }

    [Fact]
    public void Refused_skill_is_explained_and_stays_unlearned()
    {
        // Without souls the server has to refuse the skill. Afterwards both the view and the
        // client's skill data must still treat it as unlearned.
        Play(level: 30, souls: 0);
        Click("技能");
        Click("Lv.1 磐石之心");
        Click("学习");
        Click("确定");
        See("魂不足");
        Assert.Contains(Texts, static text => text.Contains("Lv.1 未学习"));
        Assert.False(RoleSkillManager.GetInstance().GetLocalRoleSkillValue()
            .ContainsKey(DataTemplate.Shipped.jobTemplates[14]!.skillTemplates[5].value.index.Value));
    }

    [Fact]
    public void Hero_can_be_renamed_and_a_refused_name_stays_editable()
    {
        Play(level: 1, souls: 0);
        RunOnServer(static session => session.Give(Money.Gems, 6000));
        Click("状态");
        View<RoleStatePanel>().Node.Find("Rename")!.GetComponent<Button>()!.Click();
        // The gems were given on the server only, so the client needs time before the buttons of
        // the dialog can be pressed.
        WaitFor(static () => ChangeNameDialog.GetInstance().Node.Shown<Button>().All(static button => button.Interactable));
        EnterText("灯");
        Click("确定");
        See("昵称太短");
        EnterText("小灯");
        Click("确定");
        See("昵称重复");
        Assert.Equal("小灯", Field().Text);
        // The space is dropped from the accepted name: "灯 芯" comes back as "灯芯".
        EnterText("灯 芯");
        Click("确定");
        See("灯芯\n");
        Assert.Contains("进入游戏", Texts);
        See("改名成功");
    }

    [Fact]
    public void Artifacts_and_the_monster_codex_strengthen_the_hero_at_once()
    {
        // One soul less than the 196,000 that the codex upgrade costs, so the first try fails and
        // a single further soul makes it succeed.
        Play(level: 20, souls: 195_999);
        RunOnServer(static session =>
        {
            session.Give(Item("铁锭"), 8);
            session.Give(Item("铁锭"), 6, isBound: true);
            session.Give(Item("布匹"), 5);
            MobCards.AddKills(session, MobCardKind.Idle, session.Data.monsterTemplates.First(), 6);
            MobCards.AddKills(session, MobCardKind.Boss, session.Data.worldBossTemplates.First(), 1);
        });
        Click("更多");
        Click("神器");
        Click("走马灯");
        var health = Hero.GetCombatState(StateType.MaxHp);
        HandIn("铁锭", "x6");
        See("5/5");
        HandIn("布匹", "x5");
        WaitFor(() => Hero.GetCombatState(StateType.MaxHp) == health + 20);
        // Of the 6 bound ingots 5 were used and 1 is left. With the 8 unbound ones, which stay
        // untouched, that makes 9. The cloth is used up.
        RunOnServer(static session => Assert.Equal((8, 9, 0),
            (session.Count(Item("铁锭"), withBound: false), session.Count(Item("铁锭")), session.Count(Item("布匹")))));
        Game.Scene.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("已点亮")).IsOn = true;
        Click("设为称号");
        Click("确定");
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.title.Row.Value == 1);
        ArtifactInfoDialog.GetInstance().Hide();
        See("1.41%(1/71)");
        ArtifactDialog.GetInstance().Hide();

        Click("图鉴");
        See("6/5");
        See("195,999</color>)");
        Click("升级");
        See("魂不足");
        RunOnServer(static session => session.Give(Money.Souls, 1));
        See(">196,000</color>)");
        RunBoth(TimeToAnswer);
        Click("升级");
        // Compared with the value from before the artifact: 20 of the 100 were there already, the
        // other 80 have come since.
        WaitFor(() => Hero.GetCombatState(StateType.MaxHp) == health + 100);
        See("图鉴等级 Lv.1");
        MobCardDialog.GetInstance().Hide();
        RunOnServer(static session => session.Give(Money.Souls, 7));
        RunBoth(1);
        Click("图鉴");
        // The view must show exactly 7, as the upgrade has used up all 196,000 souls and 7 were
        // given while the dialog was closed.
        See(">7</color>)");
        Game.Scene.Shown<Toggle>().Single(static tab => tab.Node.Texts().Contains("首领")).IsOn = true;
        // Checked after a single frame, because See would wait and let a wrong "0/9" pass if "1/9"
        // came later.
        Game.Frame(0);
        Assert.DoesNotContain("0/9", Texts);
        See("1/9");
    }

    [Fact]
    public void Bought_skin_costs_gems_and_strengthens_the_hero()
    {
        Play(level: 20, souls: 0);
        var gems = 0L;
        RunOnServer(session =>
        {
            session.Give(Money.Gems, 700);
            // Read after the gift, so that gems the account had before are included and the price
            // of 680 can be checked as a difference.
            gems = session.Owned(Money.Gems);
        });
        var health = Hero.GetCombatState(StateType.MaxHp);
        var before = PlayerRoleUtil.GetInstance().GetCombat();
        Click("背包");
        Click("皮肤");
        Click("玄武");
        Click("确定");
        WaitFor(static () => SkinManager.GetInstance().IsUnlock(14, 2));
        // The first round bought the skin, this second one puts it on. That replaces the combat
        // object, so the wait compares references before the health is read.
        Click("皮肤");
        Click("玄武");
        WaitFor(() => PlayerRoleUtil.GetInstance().GetCombat() != before);
        // 40 from the worn skin, and 10 for each skin of the account.
        Assert.Equal(health + 40 + 10, Hero.GetCombatState(StateType.MaxHp));
        RunOnServer(session => Assert.Equal(gems - 680, session.Owned(Money.Gems)));
    }

    /// <summary>Hands in a stack of an item through the first glowing slot that shows the item. The slot can't be used again before the answer.</summary>
    void HandIn(string item, string stack)
    {
        See("各级一览");
        // The slot starts to glow only when the client knows of the items, which can be later than
        // the opening of the dialog.
        WaitFor(() => Game.Scene.Shown<ItemSlot>().Any(Matches));
        var slot = Game.Scene.Shown<ItemSlot>().First(Matches).Node.GetComponentInParent<Button>()!;
        slot.Click();
        See($"</color> {stack}");
        InventoryItemPickDialog.GetInstance().Node.Shown<Label>().First(label => label.Text.EndsWith(stack)).Node.GetComponentInParent<Button>()!.Click();
        Click("确定");
        Assert.False(slot.Interactable);

        // Notices about finds show the item as well, but don't glow.
        bool Matches(ItemSlot slot) => slot.Sprite == Icons.Get(Item(item).sprite) && slot.Glows;
    }

    static ItemTemplate Item(string name) => DataTemplate.Shipped.itemTemplates.First(item => item.name == name);

    [Fact]
    public void Thief_can_only_be_created_with_an_invitation()
    {
        // Play isn't used here, because it would enter the world with a hero, while this test
        // stays at the creation of one.
        OpenServer();
        OpenGame();
        SignIn();
        Click("创建角色");
        for (var i = 0; i < 5; i++)
            Game.Scene.Shown<RoleCreatePanel>().Single().Node.Find("Right")!.GetComponent<Button>()!.Click();
        See("盗贼");
        Create("小灯");
        See("夜行帖");
        Assert.DoesNotContain("创建", Texts);
        RunOnServer(static session => session.Account.KnowsThieves = true);
        Game.Scene.Shown<RoleCreatePanel>().Single().Hide();
        // The invitation was granted on the server. The panel is opened anew and takes five steps
        // to the thief again.
        Click("创建角色");
        for (var i = 0; i < 5; i++)
            Game.Scene.Shown<RoleCreatePanel>().Single().Node.Find("Right")!.GetComponent<Button>()!.Click();
        Create("小灯");
        See("小灯\n");
    }

    void Play(int level, long souls)
    {
        EnterWorld();
        // The whole role comes over HTTP and could otherwise arrive after the changes below.
        WaitFor(static () => RoleInventoryManager.GetInstance().roleInventoryData.Value.Id > 0);
        RunOnServer(session =>
        {
            session.Role.StateData.Level = session.Role.StateData.UnlockLevel = level;
            session.Give(Money.Souls, souls);
        });
        // Returns only when the client has a combat object and the new level, so that tests can
        // measure a baseline at once.
        WaitFor(() => PlayerRoleUtil.GetInstance().GetCombat() is not null && RoleManager.GetInstance().GetCurrentLocalRoleState()!.level.Value == level);
    }
}
