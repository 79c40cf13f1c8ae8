/*
 * Runs the client's stage fights without a server: the tests feed it server messages through
 * Receive, let time pass with Run, and then look at the managers, the fighters and the shown
 * texts. The table of fights gives each kind the same three delegates, so that the general
 * theories run over all of them and other tests pick one by its name. Between a begin and a check
 * of the stage there must be enough time for the curtain to close and the fighters to appear. The
 * helpers at the end build the messages from the shipped templates, with a new object for each
 * use, so tests can change them freely.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.World;

/// <summary>
/// Tests all fights that replace the idle battle on the stage, including interruptions. The idle battle must continue afterwards. To cover a new
/// fight, add a line to <see cref="fights"/>: how it begins and ends, and whether it is running.
/// </summary>
public sealed class StageFightTests : HeroOnStageTest
{
    /// <summary>
    /// The keys are also the test arguments, and several tests name a key literally, so a renamed
    /// key must be changed there too. Some fights end by a message of the server, others by the
    /// Exit method of their manager.
    /// </summary>
    static readonly Dictionary<string, (Action Begin, Action End, Func<bool> IsRunning)> fights = new()
    {
        ["dungeon"] = (() => Receive(Messages.Dungeon, FirstTurn()), () => Receive(Messages.DungeonEnd, new Int32Data()),
            () => DungeonManager.GetInstance().IsRunning),
        ["world boss"] = (
            static () => WorldBossManager.GetInstance().StartChallengeWorldBoss(new() { Index = First(DataTemplate.Shipped.worldBossTemplates) }),
            static () => Receive(Messages.WorldBossFightEnd, new Int32Data()), static () => WorldBossManager.GetInstance().IsRunning),
        ["summoned boss"] = (
            static () =>
                SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(new() { Id = 5, Index = First(DataTemplate.Shipped.worldBossTemplates) }),
            static () => Receive(Messages.SummonedBossFightEnd, new Int32Data()), static () => SummonWorldBossManager.GetInstance().IsRunning),
        ["guild's hunt"] = (
            static () => Receive(Messages.GuildHunterBoss, new GuildBossValue { Version = 3, Index = First(DataTemplate.Shipped.guildHunterBossTemplates) }),
            static () => Receive(Messages.GuildHunterBossEnd), static () => GuildHunterBossManager.GetInstance().IsRunning),
        ["boss that a guild wears down"] = (
            static () =>
                Receive(Messages.GuildShareBoss,
                    new GuildBossValue { Version = 3, LeftTime = 9, Index = First(DataTemplate.Shipped.guildHunterBossTemplates) }),
            static () => Receive(Messages.GuildShareBossEnd), static () => GuildShareBossManager.GetInstance().IsRunning),
        ["guild's shared boss"] = (
            static () =>
                Receive(Messages.GuildShareBossV2,
                    new RoleGuildShareBossValue { Version = 3, BossIndex = First(DataTemplate.Shipped.GuildShareBossTemplates) }),
            static () => Receive(Messages.GuildShareBossV2End), static () => GuildShareBossManagerV2.GetInstance().IsRunning),
        ["guild dungeon"] = (EnterGuildDungeon, static () => Receive(Messages.GuildDungeonEnd), static () => GuildDungeonManager.GetInstance().IsRunning),
        ["raid"] = (EnterRaid, static () => Receive(Messages.RaidBossEnd), static () => RaidBossManager.GetInstance().IsRunning),
        ["another world"] = (EnterAnotherWorld, static () => Receive(Messages.AnotherWorldBattleEnd), static () => AnotherWorldBossManager.GetInstance().IsRunning),
        ["mobs raid"] = (
            static () => Receive(Messages.MobsRaidState, new RoleMobsRaidState
            {
                ActiveMobsRaidValue = new()
                {
                    // By the device's clock, the battle would be over already.
                    Version = 4, ActiveMobsRaidData = new() { Status = 2, ActiveIndex = First(DataTemplate.Shipped.activeMobsRaidTemplates), StatusEndTime = 1 }
                },
                MobsRaidMobValues = { new MobsRaidMobValue { MobIndex = First(DataTemplate.Shipped.monsterTemplates), MobVersion = 1 } },
            }),
            static () => Receive(Messages.MobsRaidEnd), static () => ActiveMobsRaidManager.GetInstance().IsRunning),
        ["robbery"] = (
            static () => Receive(Messages.BoxBattle, new BoxBattleInfo
            {
                Version = 6, LeftDuring = 180, RobberyType = 25, MineTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival }
            }),
            static () => MapBoxBattleManager.GetInstance().Exit(true), static () => MapBoxBattleManager.GetInstance().IsRunning),
        ["job arena"] = (
            static () => Receive(Messages.JobArenaBattle, new ArenaSameJobBattleInfo
            {
                Version = 6, BattleLeftDuring = 180, OwnTeamMemberValues = { Hero }, TargetTeamMemberValues = { Rival }
            }),
            static () => ArenaJobManager.GetInstance().Exit(true), static () => ArenaJobManager.GetInstance().IsRunning),
        ["team arena"] = (
            static () => Receive(Messages.TeamArenaBattle,
                new TeamArenaBattleInfo { Version = 6, LeftDuring = 180, MinTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival } }),
            static () => TeamArenaBattleManager.GetInstance().Exit(true), static () => TeamArenaBattleManager.GetInstance().IsRunning),
        ["ranked duel"] = (
            static () => Receive(Messages.Pk, new PkData { PkId = 6, OwnTeamMemberValues = { Hero }, EnemyTeamMemberValues = { Rival } }),
            static () => PkManager.GetInstance().Exit(true), static () => PkManager.GetInstance().IsRunning),
        ["duel with a friend"] = (StartFriendDuel, static () => FriendPkManager.GetInstance().Exit(true), static () => FriendPkManager.GetInstance().IsRunning),
        ["rival party"] = (StartRivalFight, static () => Receive(Messages.MapBattleEnd), static () => MapBattleManager.GetInstance().IsRunning),
    };

    /// <summary>
    /// One case for each key, so a new entry in the table runs through all theories that use this
    /// property.
    /// </summary>
    public static TheoryData<string> Fights => [.. fights.Keys];

    /// <summary>
    /// Takes the first member of the team as the own hero, who must already be on the stage. It is
    /// read anew at each use.
    /// </summary>
    static CombatModule OwnHero => TeamManager.GetInstance().members[0].combatModule!;

    /// <summary>
    /// Counts the monsters that are on the stage now, not those of the turn that are still waiting.
    /// </summary>
    static int MobCount => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count;

    /// <summary>
    /// The views and the question are opened before the fight begins, because the test also checks
    /// which of them the beginning closes.
    /// </summary>
    [Theory, MemberData(nameof(Fights))]
    public void A_fight_replaces_the_idle_battle_which_continues_afterwards(string name)
    {
        var (begin, end, isRunning) = fights[name];
        Assert.True(IsIdle);
        Open<RaidBossListDialog>();
        Open<SettingsDialog>();
        Ask("确定", static () => { });
        begin();
        Assert.True(isRunning());
        // A skin change must not interrupt the fight.
        Receive(Messages.SkinChange, new IntArrayData { Int64Values = { OwnId }, Int32Values = { 14, 0 } });
        // The open question must survive the beginning of each fight. The next check leaves
        // questions out to see whether a normal view is still open beneath it.
        Assert.True(PanelManager.GetInstance().FindTop() is ConfirmDialog);
        // A rival party attacks without an action of the player, so open views stay open. The other fights close them.
        Assert.Equal(name == "rival party", PanelManager.GetInstance().FindTop(includeQuestions: false) is not null);
        // Leaves time for the change of the stage. Before that, the fight is running already, but
        // the fighters of the idle battle may still be there.
        Run(4);
        Assert.True(isRunning() && GameUtil.GetInstance().SpecialAction());
        // A turn size of 0 means that the idle battle has stopped. IsIdle looks for the opposite.
        Assert.Equal(0, SpawnUtil.GetInstance().turnSize.Value);
        // Exactly one hero with the player's id: neither missing nor left over a second time from
        // the idle battle.
        Assert.Equal([OwnId], CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Select(static hero => hero.GetCombatModule().GetCombatRoleId()));
        end();
        CheckIdleBattle(isRunning);
    }

    /// <summary>Some servers don't send the owner of a summoned boss.</summary>
    [Fact]
    public void After_summoning_a_boss_the_view_of_that_boss_opens()
    {
        var boss = DataTemplate.Shipped.worldBossTemplates[First(DataTemplate.Shipped.worldBossTemplates)]!;
        SummonWorldBossManager.GetInstance().Summon(boss, BossAccess.All);
        // Select numbers the bosses: id 0 has 40 seconds left, id 1 has 1800. 1800 seconds are
        // 30:00, so the text below proves that the view shows the second boss and not just the
        // first in the list.
        Receive(Messages.SummonedBosses, new SummonWorldBossData
        {
            SummonWorldBossValues = { new[] { 40, 1800 }.Select((left, id) => new SummonWorldBossValue { Id = id, Index = boss.index.Value, LifeTime = left }) }
        });
        Run(0.1);
        Assert.Contains("剩余时间:30:00", Scene.Texts());
    }

    [Fact]
    public void Dungeon_monsters_above_the_stage_limit_appear_after_the_others_are_dead()
    {
        var turn = FirstTurn();
        // Adds as many monsters as the stage can hold to those of the first turn, so the turn
        // exceeds the limit by the first turn's own number.
        turn.MobDamages.Add(new MobDamage { MobIndex = First(DataTemplate.Shipped.monsterTemplates), MobLeftNum = Waves.MaxMobs });
        var all = Waves.CountLeft(turn.MobDamages);
        Receive(Messages.Dungeon, turn);
        Run(4);
        Assert.Equal(Waves.MaxMobs, MobCount);
        // The list is fetched again for each monster, because destroying one changes it.
        while (MobCount > 0)
            CombatManager.GetInstance().GetCombatMods(CombatTag.Mob)[0].Destroy();
        // The rest only comes after a delay, so an immediate count would find an empty stage.
        Run(2.1);
        Assert.Equal(all - Waves.MaxMobs, MobCount);
    }

    [Fact]
    public void The_mobs_raid_lobby_shows_the_players_progress_in_the_current_battle()
    {
        var battle = new ActiveMobsRaidInfo { ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 2, StateOverSecond = 100 }, IsInBattle = true };
        Receive(Messages.MobsRaid, battle);
        // The progress comes in a message of its own and is found by the player's id. Only the
        // part before the slash is checked, because the total depends on the template.
        Receive(Messages.MobsRaidTempRank, new RoleTempRank { RoleTempRankValues = { new RoleTempRankValue { RoleId = OwnId, RankValue = 64 } } });
        Open<ActiveMobsRaidDialog>();
        Run(0.1);
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("进度:64/"));

        // The player doesn't take part in the next battle.
        Receive(Messages.MobsRaid, new ActiveMobsRaidInfo(battle) { IsInBattle = false });
        Run(0.1);
        // No new ranking has arrived, so the 64 is still the last known value. The 0 must come
        // from the player not being in the battle.
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("进度:0/"));
    }

    /// <summary>
    /// Status 2 with a boss at 0 is a victory. The same status with 3 health left isn't one, and
    /// neither is a dead boss with status 3.
    /// </summary>
    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(2, 3, false)]
    [InlineData(3, 0, false)]
    public void A_mobs_raid_is_won_when_all_bosses_are_dead(int status, long bossHp, bool isWon)
    {
        fights["mobs raid"].Begin();
        Run(4);
        var battle = new RoleMobsRaidState(ActiveMobsRaidManager.GetInstance().state.Value!);
        // The boss is first announced alive with 5 health. The second message then changes the
        // status and the health, so the client sees a transition and not just a final state.
        battle.ActiveMobsRaidValue.BossDamages.Add(new BossDamage { Index = First(DataTemplate.Shipped.monsterTemplates), BossHP = 5, Version = 2 });
        Receive(Messages.MobsRaidState, battle);
        (battle.ActiveMobsRaidValue.ActiveMobsRaidData.Status, battle.ActiveMobsRaidValue.BossDamages[0].BossHP) = (status, bossHp);
        Receive(Messages.MobsRaidState, battle);
        Assert.Equal(isWon, ActiveMobsRaidManager.GetInstance().isWon.Value);
        Run(10);
        // Neither result ends the battle by itself: ten seconds later it is still running, because
        // the message that ends it hasn't come.
        Assert.True(ActiveMobsRaidManager.GetInstance().IsRunning);
    }

    [Fact]
    public void A_new_mobs_raid_battle_doesnt_show_the_ranks_of_the_last_one()
    {
        // The ranking arrives before the battle begins, as if it were left from an earlier one.
        // Its name must not be among the texts of the new battle.
        Receive(Messages.MobsRaidTempRank, new RoleTempRank { RoleTempRankValues = { new RoleTempRankValue { RoleName = "老英雄" } } });
        fights["mobs raid"].Begin();
        Run(4);
        Assert.DoesNotContain("老英雄", Scene.Texts());
    }

    [Fact]
    public void Mobs_raid_monsters_disappear_for_a_boss_and_return_after_it()
    {
        fights["mobs raid"].Begin();
        Run(4);
        Assert.Equal(1, MobCount);
        var battle = new RoleMobsRaidState(ActiveMobsRaidManager.GetInstance().state.Value!);
        var boss = new BossDamage { Index = First(DataTemplate.Shipped.monsterTemplates), BossHP = 5, Version = 2 };
        battle.ActiveMobsRaidValue.BossDamages.Add(boss);
        // Sends a clone, because the list of bosses is cleared below and the message already sent
        // must keep its boss.
        Receive(Messages.MobsRaidState, battle.Clone());
        // Checked without letting time pass: the monsters leave as soon as the boss is announced.
        // Their return takes a while, so three seconds pass before the last check.
        Assert.Equal(0, MobCount);
        battle.ActiveMobsRaidValue.BossDamages.Clear();
        Receive(Messages.MobsRaidState, battle);
        Run(3);
        Assert.Equal(1, MobCount);
    }

    [Fact]
    public void A_fight_with_incomplete_hero_data_is_ended()
    {
        // The empty team member is meant to cause an error, which must not count as a failure of
        // this test.
        ExpectsErrors = true;
        Receive(Messages.RaidBossBattle, new RaidBossBattleFullValue
        {
            BattleValue = new() { RaidBossIndex = First(DataTemplate.Shipped.raidBossTemplates) }, TeamMemberValues = { new TeamMemberValue() }
        });
        // The fight does begin with the broken data. It is ended within the next two seconds, so
        // the player isn't stuck in it.
        Assert.True(GameUtil.GetInstance().SpecialAction());
        Run(2);
        Assert.False(GameUtil.GetInstance().SpecialAction());
    }

    /// <summary>Some servers don't send a time limit.</summary>
    [Theory]
    [InlineData("guild's hunt")]
    [InlineData("guild's shared boss")]
    [InlineData("raid")]
    [InlineData("another world")]
    public void A_fight_without_a_time_limit_doesnt_end_at_once(string name)
    {
        // The messages of these fights leave the time field unset, and an unset number reads as 0.
        // The client must not take this for a time that has run out.
        fights[name].Begin();
        Run(4);
        Assert.DoesNotContain(Scene.Texts(), static text => text is "时间到" or "战败" or "已结束" or "00:00" or "00:00:00");
    }

    /// <summary>Some servers only send the damage of the whole guild.</summary>
    [Fact]
    public void The_result_of_a_shared_guild_boss_fight_shows_the_players_own_damage()
    {
        var boss = new RoleGuildShareBossValue { Version = 3, BossIndex = First(DataTemplate.Shipped.GuildShareBossTemplates), LeftTime = 90 };
        Receive(Messages.GuildShareBossV2, boss);
        // Gives the hero 20 seconds to hit the boss, so that there is damage of his own to show.
        Run(20);
        // A copy with no time and no boss left marks the end. The amount of damage varies, so only
        // the label in front of it is checked.
        Receive(Messages.GuildShareBossV2, new RoleGuildShareBossValue(boss) { LeftTime = 0, BossIndex = 0 });
        Run(0.1);
        Assert.Contains(Scene.Texts(), static text => text.StartsWith("伤害:"));
    }

    /// <summary>Some servers only send the next level.</summary>
    [Fact]
    public void Clearing_a_guild_dungeon_level_shows_the_victory()
    {
        EnterGuildDungeon();
        Run(4);
        // The level was unset, which is 0. The step to 1 is the only sign that the level before
        // has been cleared.
        Receive(Messages.GuildDungeonRoom, new GuildDungeonData(GuildDungeonManager.GetInstance().state.Value!) { LevelIndex = 1 });
        Run(3);
        Assert.Contains("胜利", Scene.Texts());
        // The text alone could belong to a band that is still folded. A vertical scale of 1 means
        // that it is fully open.
        Assert.Equal(1, View<GuildDungeonStateDialog>().Node.GetComponentInChildren<ResultBand>()!.Node.Scale.Y);
    }

    [Fact]
    public void Fights_that_begin_automatically_dont_close_open_views()
    {
        Open<SettingsDialog>();
        // The dungeon counts as begun automatically only because this is switched on. The boss
        // fight is announced by the server instead of being started by the player.
        AutoDungeon.GetInstance().isOn.Value = true;
        fights["dungeon"].Begin();
        Run(2);
        fights["dungeon"].End();
        Receive(Messages.WorldBossStart, new WorldBossValue { Index = First(DataTemplate.Shipped.worldBossTemplates) });
        Assert.True(fights["world boss"].IsRunning() && View<SettingsDialog>().IsShown);

        // Confirming to leave one boss fight must not leave the next one.
        Run(4);
        Scene.Click("退出");
        fights["world boss"].End();
        Receive(Messages.WorldBossStart, new WorldBossValue { Index = First(DataTemplate.Shipped.worldBossTemplates) });
        Run(4);
        Scene.Click("确定");
        Assert.True(fights["world boss"].IsRunning());
        // With a new question, the same two clicks do leave the fight. This shows that only the
        // outdated question was without effect.
        Scene.Click("退出");
        Scene.Click("确定");
        Assert.False(fights["world boss"].IsRunning());
    }

    [Fact]
    public void A_tap_on_a_view_that_a_fight_has_just_closed_opens_nothing()
    {
        Open<InGamePanel>();
        Run(0.1);
        // Proves that the button works while no fight begins, so that the missing view below is
        // due to the fight.
        this.Tap("技能");
        Assert.NotNull(PanelManager.GetInstance().FindTop());
        Run(1);
        fights["raid"].Begin();
        Run(0.3);
        // 0.3 seconds after the beginning, the closing view is still on the screen, and the button
        // can still be found and tapped.
        this.Tap("技能");
        Assert.Null(PanelManager.GetInstance().FindTop());
        // Another button works at the same moment, so taps as a whole aren't blocked.
        this.Tap("状态");
        Assert.NotNull(PanelManager.GetInstance().FindTop());
    }

    /// <summary>The party leader may have started the next fight in the meantime.</summary>
    [Theory]
    [InlineData("raid")]
    [InlineData("another world")]
    public void Confirming_to_leave_a_fight_doesnt_leave_the_next_one(string name)
    {
        var (begin, end, _) = fights[name];
        begin();
        Run(4);
        Scene.Click("退出");
        end();
        // The end of the fight alone doesn't complete the return. The server confirms it with the
        // place of the hero, here a copy of the current one, before the next fight begins.
        Receive(Messages.MapChange, new RoleMapData(SpawnUtil.GetInstance().GetRoleMapData()!));
        begin();
        Run(4);
        // Leaving sends a request, so the number of sent messages tells whether a click had an
        // effect: none for the outdated question, exactly one for the new one.
        var sent = Tcp.SentCount;
        Scene.Click("确定");
        Assert.Equal(sent, Tcp.SentCount);
        Scene.Click("退出");
        Scene.Click("确定");
        Assert.Equal(sent + 1, Tcp.SentCount);
    }

    /// <summary>Automatic mode requests the next dungeon at each turn of the idle battle. An answer may arrive after the dungeon has begun.</summary>
    [Fact]
    public void A_late_answer_after_an_automatic_dungeon_start_shows_no_error()
    {
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = OwnId, UnlockLevel = 60 }));
        Receive(Messages.Inventory, new RoleInventoryData { SpriteStones = 100_000 });
        var next = FirstTurn().DungeonIndex;
        AutoDungeon.GetInstance().StartAllDungeon();
        // The first pass is the normal order: list, then details. In the second, the dungeon
        // begins between the two answers, so the details arrive late.
        for (var answer = 0; answer < 2; answer++)
        {
            AutoDungeon.GetInstance().CheckNextDungeon();
            Receive(Messages.Dungeons, new RoleDungeonInfo { RoleDungeonValues = { new RoleDungeonValue { DungeonIndex = next, LeftTimes = 1 } } });
            if (answer == 1)
                fights["dungeon"].Begin();
            Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = next });
        }
        // Shows that the automatic mode really tried to start a dungeon. Without this, the missing
        // error text would prove nothing.
        Assert.Contains(Log, static line => line.StartsWith("自动挑战地牢"));
        Assert.True(fights["dungeon"].IsRunning());
        Assert.DoesNotContain("无法操作", Scene.Texts());
    }

    [Fact]
    public void A_fight_message_without_fighters_doesnt_replace_the_running_fight()
    {
        // An unfinished battle would normally lead to a question whether to continue it. Without
        // fighters there is nothing to continue, so no question may appear.
        Receive(Messages.UnfinishedJobArenaBattle, new ArenaSameJobBattleInfo());
        Assert.False(View<ConfirmDialog>().IsShown);
        fights["dungeon"].Begin();
        Run(2);
        // Both messages would begin a fight if they had fighters. Empty ones must leave the
        // dungeon running.
        Receive(Messages.Pk, new PkData());
        Receive(Messages.MapBattle, new MapBattleStatus());
        Assert.True(fights["dungeon"].IsRunning());
    }

    /// <summary>The battle type decides which stats of the heroes apply.</summary>
    [Theory]
    [InlineData("world boss", BattleType.WorldBoss)]
    [InlineData("boss that a guild wears down", BattleType.WorldBoss)]
    [InlineData("guild's hunt", BattleType.Dungeon)]
    [InlineData("guild's shared boss", BattleType.Dungeon)]
    [InlineData("mobs raid", BattleType.Dungeon)]
    [InlineData("raid", BattleType.PVE)]
    [InlineData("ranked duel", BattleType.PVP)]
    public void Each_fight_has_the_right_battle_type(string name, BattleType kind)
    {
        fights[name].Begin();
        // Checked without letting time pass, so the type must be set as soon as the fight begins
        // and not only when its stage appears.
        Assert.Equal(kind, CombatLogic.GetInstance().GetCurrentBattleType());
    }

    [Fact]
    public void Heroes_also_fight_in_a_dungeon_entered_from_a_village()
    {
        Receive(Messages.MapChange, new RoleMapData { MapIndex = 56 });
        Run(2);
        // In this place the hero doesn't fight. The dungeon must lift that state, or he would
        // stand idle among the monsters.
        Assert.True(OwnHero.GetAiModule().IsNoBattle());
        fights["dungeon"].Begin();
        Run(2);
        Assert.False(OwnHero.GetAiModule().IsNoBattle());
    }

    /// <summary>A map change can be a late answer or the next step of a journey.</summary>
    [Fact]
    public void A_raid_keeps_its_stage_when_a_map_change_arrives()
    {
        var (begin, end, isRunning) = fights["raid"];
        begin();
        // EnterRaid sends 1000 health and then 900, without the boss in the second message. The
        // 900 shows that the update has been merged into the running battle.
        Assert.Equal(900, RaidBossManager.GetInstance().state.Value!.BattleValue.CurrentHp);
        Run(3);
        var (stage, mobs) = (MapManager.GetInstance().currentBaseMapModule, MobCount);
        Receive(Messages.MapChange, new RoleMapData { MapIndex = 56 });
        Run(3);
        Assert.True(isRunning());
        // Compares the object itself, because a stage that was built again would look equal but
        // would have lost the fight.
        Assert.Same(stage, MapManager.GetInstance().currentBaseMapModule);
        Assert.Equal(mobs, MobCount);
        end();
        // The change isn't dropped, only kept from the stage: after the fight, the role is in the
        // place that was sent meanwhile.
        Assert.Equal(56, RoleManager.GetInstance().GetCurrentLocalRoleState()!.mapId.Value);
    }

    /// <summary>For each message of the server, the client removes only one monster, so that they die one after the other.</summary>
    [Fact]
    public void Guild_dungeon_monsters_that_die_together_are_all_removed()
    {
        EnterGuildDungeon();
        var monster = First(DataTemplate.Shipped.monsterTemplates);
        // The property creates a new object at each read, so the two lists of monsters are
        // independent.
        var (full, empty) = (GuildDungeon, GuildDungeon);
        // Both monsters have the same index, and only the version tells them apart.
        foreach (var version in (int[])[1, 2])
            full.GuildDungeonRoomInfos[0].BossDamages.Add(new BossDamage { Index = monster, BossHP = 5, Version = version });
        (full.RoomBossVersion, empty.RoomBossVersion) = (1, 2);
        Run(1);
        Receive(Messages.GuildDungeonRoom, full);
        Run(4);
        Assert.Equal(2, MobCount);
        // A list with an old version is ignored.
        Receive(Messages.GuildDungeonRoom, new GuildDungeonData(empty) { RoomBossVersion = 1 });
        Run(0.1);
        Assert.Equal(2, MobCount);
        // Sent twice on purpose: the first message takes the count from 2 to 1, the second from 1
        // to 0.
        Receive(Messages.GuildDungeonRoom, empty);
        Receive(Messages.GuildDungeonRoom, empty);
        Run(1);
        Assert.Equal(0, MobCount);
    }

    /// <summary>The fighters have no buffs of their own whose begin or end would refresh their stats.</summary>
    [Fact]
    public void Buffs_of_a_guild_dungeon_room_begin_and_end_at_once_on_both_sides()
    {
        var (plain, blessed) = (GuildDungeon, GuildDungeon);
        // Single throws if the name is missing or occurs twice, so a change of the data can't
        // silently select another buff.
        var template = DataTemplate.Shipped.buffTemplates.Single(static buff => buff.name == "铁壁");
        var wall = new BuffValue { BuffIndex = template.index.Value, BuffLevel = 1, BuffStack = 1 };
        blessed.GuildDungeonRoomInfos[0].GuildDungeonBuffInfo = new() { PlayerBuffs = { wall }, BossBuffs = { wall } };
        blessed.GuildDungeonRoomInfos[0].BossDamages.Add(new BossDamage { Index = First(DataTemplate.Shipped.monsterTemplates), BossHP = 5, Version = 1 });
        Receive(Messages.GuildDungeon, blessed);
        Receive(Messages.GuildDungeonRoom, blessed);
        // Goes in small steps, so that the check comes right after the monster has appeared.
        while (MobCount == 0)
            Run(0.1);
        Assert.Equal([10, 10], DamageReductions());
        // Higher than the unset 0 of the first message, so the two lists of buffs differ in their
        // version too.
        plain.BuffVersion = 1;
        Receive(Messages.GuildDungeonRoom, plain);
        // No time passes after the message, so the stats must already be without the buff.
        Assert.Equal([0, 0], DamageReductions());

        // Gives the hero's value first and then the monster's. Single also requires that each side
        // has exactly one fighter.
        static IEnumerable<int> DamageReductions() => new[] { CombatTag.PlayerHero, CombatTag.Mob }
            .Select(static side => CombatManager.GetInstance().GetCombatMods(side).Single().GetCombatState(StateType.DamageReducePercent));
    }

    /// <summary>The server answers so fast that the button for the old room is already where the new room's button was.</summary>
    [Fact]
    public void Impatient_taps_on_a_guild_dungeon_room_change_the_room_only_once()
    {
        Receive(Messages.GuildDungeon, GuildDungeon);
        Receive(Messages.GuildDungeonRoom, InRoom(0));
        Run(3);
        var sent = Tcp.SentCount;
        this.Tap(RoomButton());
        // The first tap sends one request. Its answer, received next, moves the hero to the other
        // room and puts a new button under the finger.
        Assert.Equal(sent + 1, Tcp.SentCount);
        Receive(Messages.GuildDungeonRoom, InRoom(1));
        // The pauses add up: the taps come 0.15, 0.4 and 0.8 seconds after the answer, and none
        // may send anything. After another 0.5 seconds, at 1.3, a tap counts again.
        foreach (var pause in (ReadOnlySpan<double>)[0.15, 0.25, 0.4])
        {
            Run(pause);
            sent = Tcp.SentCount;
            this.Tap(RoomButton());
            Assert.Equal(sent, Tcp.SentCount);
        }
        Run(0.5);
        sent = Tcp.SentCount;
        this.Tap(RoomButton());
        Assert.Equal(sent + 1, Tcp.SentCount);

        static GuildDungeonData InRoom(int room)
        {
            // The initializer adds to the copied list, so the new room becomes the second one. The
            // hero is then taken out of the first room and put into the requested one, so that he
            // is in just one.
            var dungeon = new GuildDungeonData(GuildDungeon) { GuildDungeonRoomInfos = { new GuildDungeonRoomInfo { Index = 1 } } };
            dungeon.GuildDungeonRoomInfos[0].RoomRoleIds.Clear();
            dungeon.GuildDungeonRoomInfos[room].RoomRoleIds.Add(OwnId);
            return dungeon;
        }

        static Button RoomButton() => View<GuildDungeonStateDialog>().Node.Shown<Button>().First();
    }

    /// <summary>In a guild dungeon, the next level follows at once.</summary>
    [Fact]
    public void Health_bar_is_full_for_a_new_opponent()
    {
        var panel = Node.Create<FoePanel>();
        Scene.Add(panel);
        // The bar falls from 60 to 1 of 100 for the first opponent. The new name with 100 of 100
        // must bring it to 1, which is full, within a second.
        panel.Show("", Theme.Azure, "山贼", 60, 100);
        panel.Show("", Theme.Azure, "山贼", 1, 100);
        panel.Show("", Theme.Azure, "石狮", 100, 100);
        Run(1);
        Assert.Equal(1, panel.Node.GetComponentInChildren<Slider>()!.Value);
    }

    [Fact]
    public void Impatient_taps_that_begin_or_stop_a_guild_dungeon_level_dont_undo_it()
    {
        var waiting = new GuildDungeonData(GuildDungeon) { LevelStatus = 0, ManagerRoleIds = { OwnId } };
        Receive(Messages.GuildDungeon, waiting);
        Receive(Messages.GuildDungeonRoom, waiting);
        Run(3);
        // The point is kept because the button changes with the status. Later taps go to the same
        // spot, whatever is there by then, like those of an impatient player.
        var corner = Scene.Button("开始挑战").TapPoint();
        Tap(corner.X, corner.Y);
        Receive(Messages.GuildDungeonRoom, new GuildDungeonData(waiting) { LevelStatus = 1 });
        Run(0.3);
        // 0.3 seconds after the level has begun, a tap on the same spot must not stop it. After
        // 0.8 seconds, stopping works.
        var sent = Tcp.SentCount;
        Tap(corner.X, corner.Y);
        Assert.Equal(sent, Tcp.SentCount);
        Run(0.5);
        sent = Tcp.SentCount;
        this.Tap("停止挑战");
        Assert.Equal(sent + 1, Tcp.SentCount);

        // The curtain closes, and the button for the beginning is back before it opens.
        Receive(Messages.GuildDungeonRoom, waiting);
        // The taps come 0.3 and 0.7 seconds after the level was stopped. Neither may begin it
        // again.
        foreach (var pause in (ReadOnlySpan<double>)[0.3, 0.4])
        {
            Run(pause);
            sent = Tcp.SentCount;
            Tap(corner.X, corner.Y);
            Assert.Equal(sent, Tcp.SentCount);
        }
    }

    [Fact]
    public void A_member_who_joins_before_a_guild_dungeon_level_begins_doesnt_fight_yet()
    {
        var waiting = GuildDungeon;
        // The level hasn't begun, although a monster is already in the room. The newcomer would
        // have a target if he were allowed to fight.
        waiting.LevelStatus = 0;
        waiting.GuildDungeonRoomInfos[0].RoomRoleIds.Add(OtherId);
        waiting.GuildDungeonRoomInfos[0].BossDamages.Add(new BossDamage { Index = First(DataTemplate.Shipped.monsterTemplates), BossHP = 5, Version = 1 });
        Receive(Messages.GuildDungeon, waiting);
        Receive(Messages.GuildDungeonRoom, waiting);
        Run(5);
        Receive(Messages.Team, new TeamData { Version = 99, TeamMemberValues = { Hero, Rival } });
        var newcomer = TeamManager.GetInstance().Find(OtherId)!.combatModule!.GetMovementModule();
        var position = newcomer.GetPosition();
        Run(2);
        // The position must be exactly the same after two seconds, since a fighter would have
        // walked towards the monster.
        Assert.Equal(position, newcomer.GetPosition());
    }

    [Fact]
    public void A_member_who_joins_during_the_fight_of_a_temporary_team_appears_after_it()
    {
        var (begin, end, _) = fights["another world"];
        begin();
        Run(4);
        Receive(Messages.Team, new TeamData { Version = 99, TeamMemberValues = { Hero, Rival } });
        Run(1);
        // The new member is already in the team, but this fight has its own list of fighters, so
        // only the hero is on the stage.
        Assert.Single(CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero));
        end();
        Receive(Messages.MapChange, new RoleMapData(SpawnUtil.GetInstance().GetRoleMapData()!));
        Run(4);
        Assert.Equal(2, CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero).Count);
    }

    /// <summary>Some servers don't count the turns, or send a difficulty that the game doesn't know.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(9)]
    public void The_next_dungeon_turn_begins_without_a_counter_or_with_an_unknown_difficulty(int difficulty)
    {
        var turn = FirstTurn();
        Receive(Messages.Dungeon, turn);
        Run(4);
        // The initializer adds the 40 to the copied monsters of the first turn. The count is
        // therefore at least 40, and the upper bound is the same 60 as in the idle battle.
        Receive(Messages.Dungeon, new DungeonState(turn)
            { TurnIndex = 1, Difficulty = difficulty, MobDamages = { new MobDamage { MobIndex = turn.MobDamages[0].MobIndex, MobLeftNum = 40 } } });
        Run(4);
        Assert.InRange(MobCount, 40, 60);
    }

    /// <summary>Some servers only send the end time.</summary>
    [Fact]
    public void A_won_dungeon_shows_its_duration()
    {
        var dungeon = DataTemplate.Shipped.dungeonTemplates[FirstTurn().DungeonIndex]!;
        // The start must be derived as the end minus the duration of the dungeon. If that is 600
        // seconds, the end is 600 from now and the start is now, so the 40 seconds below give
        // "40s".
        Receive(Messages.Dungeon, new DungeonState
        {
            DungeonIndex = dungeon.index.Value, TurnIndex = dungeon.spawnDetail.turnValues.Count - 1,
            DungeonEndTime = Time.Now.ToUnixTimeSeconds() + dungeon.during.Value,
        });
        Run(40);
        Receive(Messages.DungeonEnd, new Int32Data());
        Assert.Contains($"{dungeon.GetName()} · 40s", Scene.Texts());
    }

    [Fact]
    public void A_dungeon_ends_early_if_the_server_moves_its_end_time()
    {
        fights["dungeon"].Begin();
        Run(4);
        // A copy of the running state in which only the end time differs. It is set to now, so the
        // dungeon is over within about a second and counts as lost.
        Receive(Messages.Dungeon, new DungeonState(DungeonManager.GetInstance().state.Value!) { DungeonEndTime = Time.Now.ToUnixTimeSeconds() });
        Run(1.1);
        Assert.False(DungeonManager.GetInstance().result.Value!.IsWon);
    }

    [Fact]
    public void Items_from_dismantling_during_a_fight_without_kills_arent_shown_as_loot()
    {
        Open<InGamePanel>();
        var turn = FirstTurn();
        // Without monsters there are no kills, so whatever is obtained in this fight can't be
        // loot.
        turn.MobDamages.Clear();
        Receive(Messages.Dungeon, turn);
        Run(4);
        Open<SettingsDialog>();
        // Repeats the check for six seconds, because the mark must hold at each step and not only
        // for the first item.
        for (var i = 0; i < 12; i++)
        {
            ObtainDialog.GetInstance().MarkNextAsFromPlayer();
            Run(0.5);
            Assert.False(ObtainDialog.GetInstance().IsFromFight);
        }
    }

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_that_ends_before_the_curtain_closes_never_appears(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        // Too short for the curtain to close, so the fight ends before its stage is built. The
        // three seconds below would be enough for it to appear if it were still pending.
        Run(0.1);
        end();
        Run(3);
        CheckIdleBattle(isRunning);
    }

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_that_is_begun_twice_runs_once(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        Run(0.1);
        // The second begin falls into the change of the stage, the third comes when the fight is
        // fully there. The second end finds nothing left to end and must do no harm.
        begin();
        Run(4);
        begin();
        Run(4);
        Assert.True(isRunning());
        end();
        end();
        CheckIdleBattle(isRunning);
    }

    [Theory, MemberData(nameof(Fights))]
    public void Only_one_fight_runs_at_a_time(string name)
    {
        // The duel also meets itself here, which is a second begin of the same fight. In the other
        // cases, one of the two must give way, and the check accepts either.
        fights["ranked duel"].Begin();
        Run(2);
        fights[name].Begin();
        Run(2);
        Assert.Single(fights.Values, static fight => fight.IsRunning());
    }

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_ends_when_the_role_leaves_the_game(string name)
    {
        var (begin, end, isRunning) = fights[name];
        begin();
        Run(2);
        RoleInGame.GetInstance().Leave();
        Run(2);
        // A late answer to an earlier request must not begin the fight again.
        begin();
        Assert.False(isRunning());
        Assert.Equal(0, MobCount);
        // The fight was never begun again, so this end has nothing to act on. It must not leave a
        // special action behind.
        end();
        Assert.False(GameUtil.GetInstance().SpecialAction());
    }

    /// <summary>The server also rewards players who have left before the boss dies.</summary>
    [Fact]
    public void Boss_rewards_arent_shown_over_the_role_list()
    {
        // Enters and leaves at once, so the reward finds a client that knows a role but is no
        // longer in the game.
        RoleInGame.GetInstance().Enter(LocalRoleState.Of(new RoleStateData { Id = OwnId }), static _ => { });
        RoleInGame.GetInstance().Leave();
        Receive(Messages.BossReward, new BossRewardData());
        Assert.False(View<BossRewardDialog>().IsShown);
    }

    /// <summary>Checks that the idle battle continues, even before the server has confirmed the return.</summary>
    void CheckIdleBattle(Func<bool> isRunning)
    {
        Assert.False(isRunning());
        Assert.True(IsIdle);
        // Long enough for monsters to appear again. The range allows for kills and new arrivals,
        // but not for an empty stage or for monsters left over from the fight in addition to a
        // full one.
        Run(8);
        Assert.InRange(MobCount, 1, 60);
    }

    /// <summary>
    /// Needs both: no fight has taken over, and the idle battle has a turn with monsters. During a
    /// change of the stage, one of them alone isn't enough.
    /// </summary>
    static bool IsIdle => !GameUtil.GetInstance().SpecialAction() && SpawnUtil.GetInstance().turnSize.Value > 0;

    /// <summary>
    /// The first turn of the first dungeon with a positive index, with an end an hour away, so that
    /// it doesn't run out during a test. The turn index stays unset, which is 0 and matches the
    /// monsters of turn 0.
    /// </summary>
    static DungeonState FirstTurn()
    {
        var dungeon = DataTemplate.Shipped.dungeonTemplates.First(static dungeon => dungeon is { index.Value: > 0 });
        return new()
        {
            DungeonIndex = dungeon.index.Value,
            DungeonEndTime = DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds(),
            MobDamages = { dungeon.spawnDetail.turnValues[0].mobInfoValues.Select(static mob =>
                new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = mob.spawnNum.Value }) },
        };
    }

    /// <summary>
    /// Skips templates with an index of 0 or less, since 0 is also what an unset field of a message
    /// reads as. Throws if no template is left.
    /// </summary>
    static int First<T>(TemplateList<T> templates) where T : IndexTemplate, new() => templates.First(static template => template.index.Value > 0).index.Value;

    /// <summary>
    /// Creates a new object at each read. The single room holds only the hero, has no monsters, and
    /// the level is already running.
    /// </summary>
    static GuildDungeonData GuildDungeon => new()
    {
        Index = First(DataTemplate.Shipped.guildDungeonTemplates), EndTime = 1, LevelStatus = 1,
        GuildDungeonRoomInfos = { new GuildDungeonRoomInfo { RoomRoleIds = { OwnId } } }
    };

    static void EnterGuildDungeon()
    {
        // The first message enters the dungeon, the second delivers the state of the room. Tests
        // with a room of their own send the same pair.
        Receive(Messages.GuildDungeon, GuildDungeon);
        Receive(Messages.GuildDungeonRoom, GuildDungeon);
    }

    /// <summary>Only the first message contains the index of the raid boss.</summary>
    static void EnterRaid()
    {
        var battle = new RaidBossBattleValue { RaidBossIndex = First(DataTemplate.Shipped.raidBossTemplates), CurrentHp = 1000, MaxHp = 1000 };
        // Carries no team, unlike the test with incomplete hero data, whose empty member ends the
        // fight.
        Receive(Messages.RaidBossBattle, new RaidBossBattleFullValue { BattleValue = battle });
        Receive(Messages.RaidBossUpdate, new RaidBossBattleValue { CurrentHp = 900, MaxHp = 1000 });
    }

    /// <summary>Only the first message contains the index of the world.</summary>
    static void EnterAnotherWorld()
    {
        var battle = new MPBInfo
        {
            BattleId = 8, FilterType = 1, FilterParams = { First(DataTemplate.Shipped.anotherWorldMonsterTemplates) }, TeamMemberValues = { Hero },
            BossDamages = { new BossDamage { Index = First(DataTemplate.Shipped.monsterTemplates), BossHP = 5, Version = 1 } },
        };
        Receive(Messages.AnotherWorldBattle, battle);
        // The same battle is sent again without its world, so the client must keep the index from
        // the first message.
        battle.FilterParams.Clear();
        Receive(Messages.AnotherWorldBattle, battle);
    }

    static void StartFriendDuel()
    {
        // The first message only names the two ids. The data of the fighters follow one by one, so
        // the duel is complete after the third message.
        Receive(Messages.FriendPk, new FriendPkData { OwnTeam = { OwnId }, FriendTeam = { OtherId } });
        Receive(Messages.Fighter, Hero);
        Receive(Messages.Fighter, Rival);
    }

    static void StartRivalFight()
    {
        // The rival is the challenger and the hero the target, so the attack comes without an
        // action of the player. Both teams are only ids until the two messages below bring the
        // fighters.
        Receive(Messages.MapBattle, new MapBattleStatus
        {
            Version = 7, ChallengerRoleId = 2, TargetRoleId = OwnId, ChallengerTeamMembers = { new MapBattleTeamMemberValue { RoleId = 2 } },
            EnemiesTeamMembers = { new MapBattleTeamMemberValue { RoleId = OwnId } }
        });
        Receive(Messages.MapBattleFighter, Rival);
        Receive(Messages.MapBattleFighter, Hero);
    }
}
