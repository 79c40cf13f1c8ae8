/*
 * Builds small fights from heroes, mobs and server messages, and compares the texts on the screen
 * with the state behind them. Combat state is changed directly or through Hit and Receive. Where a
 * display refreshes at intervals, frames are run before it is read; where it follows a watched
 * value, it is read at once. Texts are collected from the scene on each access, so a check sees
 * the current state.
 */
using Lantern.Game.Combat;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.World;
using Lantern.Tests.Combat;
using Proto;

namespace Lantern.Tests.Hud;

/// <summary>Tests what the interface shows about a fight: buffs, boss bar, party, wave timer and damage meter.</summary>
public sealed class FightDisplayTests : CombatTest
{
    readonly CombatMod hero;

    /// <summary>
    /// The base constructor has already run at this point, so the app and the fight exist when the
    /// hero is added.
    /// </summary>
    public FightDisplayTests() => hero = Add(CombatTag.PlayerHero, 0, 0);

    IEnumerable<string> Texts => Scene.Texts();

    /// <summary>Template indices of buffs that change no stats.</summary>
    static readonly int[] buffIndices = [84, 92, 2, 14];

    [Fact]
    public void Each_tap_on_the_buff_bar_shows_the_next_selection_of_buffs()
    {
        PlayerRoleUtil.GetInstance().SetPlayerCombatModule(hero.GetCombatModule());
        // Three stacks appear as "3", and 59.6 s as "60". The 1000 s of the next buff are 16.7
        // minutes and appear as "17m".
        hero.GetBuffMod().AddBuff(null, Buff(0), 1, 3, 59.6f);
        hero.GetBuffMod().AddBuff(null, Buff(1), 1, 1, 1000);
        ServerBuffManager.GetInstance();
        Receive(Messages.GlobalBuffs, new BuffData
        {
            BuffValues = { new BuffValue { BuffIndex = Buff(2).index.Value, BuffOverTime = App.Clock.UtcNow.ToUnixTimeSeconds() + 7205 },
                new BuffValue { BuffIndex = Buff(3).index.Value, BuffOverTime = 1 } },
        });
        View<InGamePanel>().Show();
        Assert.Equal(["3", "60", "17m", "120m"], Buffs());

        Scene.Click("3");
        // The hero's own buffs remain and the one from the server drops out. Further taps lead to
        // the server's buffs alone, and then back to all of them.
        Assert.Equal(["3", "60", "17m"], Buffs());
        Scene.Click("3");
        Frame();
        Assert.Contains("1m", Texts);
        Assert.Contains(Buff(1).GetName(), Texts);

        // Buffs that end while the list is open don't change the size of the window, not even the last one.
        var window = BuffListDialog.GetInstance().Node.GetComponentInChildren<WindowRoot>()!.Frame;
        // The size is taken while both buffs are listed, so that it can be compared after each one
        // ends.
        var size = window.Size;
        foreach (var ended in (int[])[0, 1])
        {
            hero.GetBuffMod().RemoveBuff(Buff(ended));
            // The open list needs time to notice that a buff has gone.
            Run(2.2);
            Assert.DoesNotContain(Buff(ended).GetName(), Texts);
            Assert.Equal(size, window.Size);
        }
        // Both buffs are added again, so that the bar shows "120m" alone because of the selection
        // and not because the others have ended.
        hero.GetBuffMod().AddBuff(null, Buff(0), 1, 3, 59.6f);
        hero.GetBuffMod().AddBuff(null, Buff(1), 1, 1, 1000);
        BuffListDialog.GetInstance().Hide();
        Assert.Equal(["120m"], Buffs());
        Scene.Click("120m");
        Frame();
        Assert.Contains("2h", Texts);
        Assert.Contains(Buff(3).GetName(), Texts);
        BuffListDialog.GetInstance().Hide();
        Assert.Equal(4, Buffs().Count());

        hero.GetBuffMod().RemoveBuff(Buff(0));
        hero.GetBuffMod().RemoveBuff(Buff(1));
        // Steps the hero's buffs by hand for 20 * 0.02 = 0.4 s, without running frames of the app.
        for (var step = 0; step < 20; step++)
            hero.GetBuffMod().OnFixedStep(0.02f);
        Assert.Equal(["120m"], Buffs());

        static BuffTemplate Buff(int index) => ScriptObjectManager.GetInstance().GetBuffTemplate(buffIndices[index])!;
        // Keeps only stack counts and times, which are digits with an optional "m" at the end.
        IEnumerable<string> Buffs() => Scene.Shown<BuffBar>().Single().Node.Texts().Where(static text => text.TrimEnd('m').All(char.IsDigit));
    }

    [Fact]
    public void Boss_bar_shows_the_boss_with_the_lowest_HP_until_none_is_left()
    {
        // The third mob has a maximum of 0 HP, for which no percentage could be computed. Adding
        // it must not open the bar.
        var (first, second, empty) = (Boss(400), Boss(250), Add(CombatTag.Mob, 3, 0, (StateType.MaxHp, 0)));
        AddToBar(empty, "虚");
        Assert.False(CommonBossStateDialog.GetInstance().IsShown);
        AddToBar(first, "甲");
        AddToBar(second, "乙");
        // The second boss has fewer HP than the first, 250 against 400. 25% means that both have a
        // maximum of 1000. Spaces are removed, so the check doesn't depend on the layout of the
        // text.
        Assert.Contains("250(25.00%)", Texts.Select(static text => text.Replace(" ", "")));
        // This takes all 250 HP of the second boss, so the bar has to change to the first.
        Hit(first, second, 250);
        Run(0.6);
        Assert.Contains(Texts, static text => text.Contains("甲"));
        // The boss leaves the stage without dying.
        first.ClearDestroy();
        Run(0.6);
        Assert.False(CommonBossStateDialog.GetInstance().IsShown);

        static CombatMod Boss(int hp)
        {
            var boss = Add(CombatTag.Mob, 2, 0);
            // Only the current HP are lowered. The maximum stays, which gives the percentage its
            // meaning.
            boss.GetTempCombatState().hp = hp;
            return boss;
        }

        static void AddToBar(CombatMod boss, string name) =>
            CommonBossStateDialog.GetInstance().AddBossCombat(new MonsterTemplate { name = name, level = 9, combatModuleTemplate = new() { icon = "oni" } },
                boss.GetCombatModule());
    }

    [Fact]
    public void Party_list_shows_HP_and_the_seconds_until_dead_heroes_revive()
    {
        GameStart.StartGame();
        Receive(Messages.JoinGame, new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = 57, MobDamages = { new MobDamage { MobIndex = 1, MobLeftNum = 0 } } },
            TeamData = new TeamData { TeamMemberValues = { Member(7, "青松", level: 12), Member(8, "小满", level: 3) } },
        });
        View<InGamePanel>().Show();
        Run(0.3);
        var member = TeamManager.GetInstance().members[0].combatModule!.GetCombat();
        var maxHp = member.GetCombatState(StateType.MaxHp);
        Assert.Contains($"{maxHp}/{maxHp}", Texts);
        member.GetTempCombatState().hp -= 10;
        Run(0.3);
        Assert.Contains($"{maxHp - 10}/{maxHp}", Texts);
        // Removing the fighter counts as its death, and the list then shows a countdown instead of
        // HP.
        member.Destroy();
        Run(0.3);
        Assert.Contains("3s", Texts);
        Run(6);
        // Matches any countdown of one digit, such as "3s". None may be left once 6 s have passed.
        Assert.DoesNotContain(Texts, static text => text.Length == 2 && text[1] == 's');
        // The hero is back with full HP, not with the 10 missing that it had before.
        Assert.Contains($"{maxHp}/{maxHp}", Texts);
    }

    [Fact]
    public void Wave_timer_stops_with_the_last_monster_and_is_hidden_without_a_fight()
    {
        var spawner = SpawnUtil.GetInstance();
        spawner.SetAutoUpload(true);
        View<InGamePanel>().Show();
        spawner.RefreshSpawn(new RoleMapData
        {
            MapIndex = 57,
            MobDamages = { new MobDamage { MobIndex = ScriptObjectManager.GetInstance().GetMonsterTemplates().First().index.Value, MobLeftNum = 1 } }
        });
        Run(3.5);
        // The timer reads at most 1.6 s although 3.5 s have passed, so it doesn't start counting
        // with the refresh.
        Assert.InRange(Seconds(), 1, 1.6f);
        // This is the only monster of the wave, so the timer must stop at once and still show the
        // same time a second later.
        Fight.GetCombatMods(CombatTag.Mob)[0].Destroy();
        var finalSeconds = Seconds();
        Run(1);
        Assert.Equal(finalSeconds, Seconds());
        // A map without mob entries has no fight, so the timer disappears instead of keeping its
        // last value.
        spawner.RefreshSpawn(new RoleMapData { MapIndex = 56 });
        Assert.DoesNotContain(Texts, IsTime);

        // Single fails unless exactly one time is shown, so reading the timer also checks that it
        // is visible.
        float Seconds() => float.Parse(Texts.Single(IsTime).TrimEnd('s'), System.Globalization.CultureInfo.InvariantCulture);
        // The decimal point tells the wave timer from whole seconds such as "3s".
        static bool IsTime(string text) => text.EndsWith('s') && text.Contains('.');
    }

    [Fact]
    public void Button_of_the_damage_meter_appears_when_a_fight_begins_in_a_village()
    {
        GameUtil.GetInstance().currentMap.Value = DataTemplate.Shipped.mapNodeTemplates.First(static place => place.IsPeaceful);
        View<InGamePanel>().Show();
        Open<StageFrame>();
        var before = IconButtonCount();
        GameUtil.GetInstance().fightLocation.Value = DataTemplate.Shipped.dungeonTemplates.First();
        // No frame is run in between: the button has to appear as soon as the fight location is
        // set.
        Assert.Equal(before + 1, IconButtonCount());

        // Counts shown buttons without any text, which are those with just an icon.
        static int IconButtonCount() => View<StageFrame>().Node.Shown<Button>().Count(static button => !button.Node.Texts().Any());
    }

    [Fact]
    public void Buffs_stay_in_place_when_one_opponent_replaces_another()
    {
        Open<StageFrame>();
        var blockCount = StageEdge.GetInstance().topBlockCount;
        blockCount.Value = 1;
        // Gives the bar a second to reach its place, so that the height below isn't taken during a
        // movement.
        Run(1);
        var height = Height();
        blockCount.Value = 0;
        // The count drops to 0 and returns within one frame, as when a new opponent follows at
        // once. Even the beginning of a movement would change the height after the next frame.
        blockCount.Value = 1;
        Frame();
        Assert.Equal(height, Height());

        // M32 is the vertical translation of the world matrix.
        static float Height() => View<StageFrame>().Node.GetComponentInChildren<BuffBar>()!.Node.World.M32;
    }

    [Fact]
    public void Damage_meter_shows_each_heros_share_and_opens_its_skill_details()
    {
        var (friend, foe) = (Add(CombatTag.PlayerHero, 1, 0), Add(CombatTag.Mob, 2, 0));
        // The ids must match those given to Info and Member below, which link a fighter to its
        // entry in the party.
        foreach (var (fighter, name, id) in new[] { (hero, "青松", 1L), (friend, "小满", 2L) })
        {
            fighter.GetCombatModule().SetCombatName(name);
            fighter.GetCombatModule().SetCombatRoleId(id);
            DamageManager.GetInstance().Add(fighter.GetCombatModule());
        }
        Hit(hero, foe, 300);
        Hit(friend, foe, 600);
        TemporaryTeamManager.GetInstance().members.Reset([Info(hero, 1), Info(friend, 2)]);
        View<InGamePanel>().Show();
        Frame();
        // The meter stays closed until it is toggled. The shares are then 300 / 900 and 600 / 900,
        // shown as 33% and 66% without rounding up.
        Assert.DoesNotContain("33%", Texts);
        DamageMeter.GetInstance().Toggle();
        Assert.Contains("33%", Texts);
        // The friend dies, and its actor is reused for another hero.
        friend.GetCombatModule().SetCombatName("阿蛮");
        Scene.Click("66%");
        // The title keeps the friend's name although the combat module has been renamed above.
        Assert.Contains("小满(66%)", Texts);
        Assert.Contains("普通攻击", Texts);
        Assert.Contains("600(1.00)", Texts);

        // In the next turn, the friend hasn't dealt any damage yet.
        GameStart.StartGame();
        Receive(Messages.Team, new TeamData { TeamMemberValues = { Member(2, "小满", level: 3) } });
        // Clearing starts a new turn in which only the hero has dealt damage. Its share becomes
        // 100%, while the open details still show the friend's 600 from the turn before.
        DamageManager.GetInstance().ClearDamage();
        Hit(hero, foe, 50);
        Run(1.2);
        Assert.Contains("100%", Texts);
        Assert.Contains("600(1.00)", Texts);
        View<DamageDetailDialog>().Hide();
        Scene.Click("0%");
        // Opening the details anew at 0% also falls back to the last turn, so this isn't just a
        // window that wasn't refreshed.
        Assert.Contains("600(1.00)", Texts);
        Hit(friend, foe, 150);
        Run(1.2);
        // The first damage of the new turn replaces the old figures: 150, not 750.
        Assert.Contains(Texts, static text => text.StartsWith("150("));
        // The friend is taken out of both the temporary team and the party, since either could
        // keep its entry alive.
        TemporaryTeamManager.GetInstance().members.Reset([Info(hero, 1)]);
        Receive(Messages.Team, new TeamData { Version = 1 });

        // A hero that has left the party disappears from the meter.
        DamageManager.GetInstance().ClearDamage(friend.GetCombatModule());
        // The details belonged to the friend and close with its entry. The hero's 50 are then all
        // the damage there is.
        Assert.False(DamageDetailDialog.GetInstance().IsShown);
        Assert.Contains("100%", Texts);
    }

    static TeamMemberValue Member(long id, string name, int level) =>
        new() { StateData = new RoleStateData { Id = id, Name = name, JobId = 14, Level = level, UnlockLevel = 5 } };

    /// <summary>
    /// Wraps an existing fighter as a party member, so that the meter finds the same combat module
    /// that dealt the damage.
    /// </summary>
    static TeamMemberInfo Info(CombatMod hero, long id) => new(new() { encryptionRoleStateData = new() { id = id } }, hero.GetCombatModule());
}
