/*
 * Plays the first dungeon against a server and checks client and server separately, since each
 * keeps its own record of the run. EnterPrepared brings a hero to a place with an idle battle,
 * EnterDungeon starts or continues the run, and KillMonsters replaces the fighting except where
 * its duration is the subject. Between these steps the tests wait for monsters, a result or the
 * end of the run, because the two sides learn of each other's changes only through messages.
 * Afterwards CheckIdleBattle confirms that the hero is back where he came from.
 */
using Lantern.Game.Combat;
using Lantern.Game.Hud;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.World;

/// <summary>
/// Runs through the first dungeon, from the menu to the reward, with a real server. Whatever interrupts the run, client and server must agree at
/// the end.
/// </summary>
public sealed class DungeonRunTests : AccountTest
{
    /// <summary>An item that only the last turn of the dungeon drops, at the lowest difficulty always two of them.</summary>
    const string Reward = "附魔石";

    /// <summary>
    /// What happens after the run has begun, by the name that the theory shows. An entry may end
    /// inside or outside the dungeon; the test enters again if necessary. The entries are static
    /// and so receive the test on which they act.
    /// </summary>
    static readonly Dictionary<string, Action<DungeonRunTests>> interruptions = new()
    {
        ["nothing"] = static _ => { },
        ["left behind the curtain"] = static test => test.LeaveDungeon(),
        ["left, and the next turn comes too late"] = static test =>
        {
            test.WaitForMonsters();
            KillMonsters();
            // Long enough for the deaths to be noticed, but too short for the next turn to appear
            // before the hero leaves.
            test.RunBoth(0.6);
            test.LeaveDungeon();
        },
        ["left just after some have fallen"] = static test =>
        {
            test.WaitForMonsters();
            // The dungeon is left in the middle of a turn, with the rest of the monsters alive.
            KillMonsters(3);
            test.LeaveDungeon();
        },
        ["begun twice"] = static test =>
        {
            test.WaitForMonsters();
            // The same call as in EnterDungeon, made while the run is on. It must not cost a
            // second attempt.
            DungeonManager.GetInstance().Challenge(1, 0);
            test.RunBoth(3);
        },
        ["the role list"] = static test =>
        {
            test.WaitForMonsters();
            KillMonsters(2);
            // After a renaming, the game returns to the role list in the same way.
            View<SettingsDialog>().BackRoleList();
            test.WaitFor(() => test.Texts.Contains("进入游戏"));
            test.Click("进入游戏");
            // The hero exists again only when the world has been loaded; before that, there is no
            // run to look at.
            test.WaitFor(static () => PlayerRoleUtil.GetInstance().GetCombat() is not null);
        },
        ["the server is closed and opened again"] = static test =>
        {
            test.WaitForMonsters();
            KillMonsters(2);
            // Gives the first deaths time to reach the server before it closes.
            test.RunBoth(2);
            test.CloseServer();
            test.RunBoth(3);
            // These monsters fall while no server is there to hear of it, so both sides know
            // different numbers when it returns.
            KillMonsters(2);
            test.OpenServer();
            // Time for the client to notice the new server and connect to it.
            test.RunBoth(8);
        },
        ["the whole company lies down"] = static test =>
        {
            // The run began alone. It is left first, so that it can be continued with a matched
            // company.
            test.LeaveDungeon();
            MatchManager.GetInstance().StartMatch(Cave);
            test.WaitFor(static () => MatchManager.GetInstance().matchData.Value is not null);
            test.EnterDungeon();
            test.WaitForMonsters();
            Fighters(CombatTag.PlayerHero).ForEach(static hero => hero.GetCombat().Destroy());
            test.WaitFor(static () => !IsRunning);
            Assert.Contains("全员倒下。剩下的怪物还在里面等你。", test.Texts);
            // The defeat ends the stay but not the run, which the test then continues without a
            // further attempt.
            Assert.Equal(Cave, DungeonManager.GetInstance().UnfinishedDungeon);
        },
        ["the party lies down, and comes back"] = static test =>
        {
            test.WaitForMonsters();
            foreach (var hero in Fighters(CombatTag.PlayerHero))
                hero.GetCombat().Destroy();
            // Whether the run is still on isn't checked here, as the test can go on from either
            // state.
            test.RunBoth(5);
        },
    };

    public static TheoryData<string> Interruptions => [.. interruptions.Keys];

    static bool IsRunning => DungeonManager.GetInstance().IsRunning;

    [Theory, MemberData(nameof(Interruptions))]
    public void An_interrupted_dungeon_run_costs_one_attempt_and_pays_once(string interruption)
    {
        EnterPrepared(level: 10);
        // Taken before the dungeon is entered, so that the cost of the run is included in the
        // comparison at the end.
        var stones = Count(Money.SoulStones);
        EnterDungeon();
        interruptions[interruption](this);
        // Outside the dungeon, the idle battle must have resumed while the server still keeps the
        // run open. Entering again then continues that run, which the count of attempts confirms
        // below.
        if (!IsRunning)
        {
            CheckIdleBattle();
            Assert.True(CanContinueOnServer());
            EnterDungeon();
        }
        while (IsRunning && DungeonManager.GetInstance().result.Value is null)
        {
            // Also returns when there is a result, in which case KillMonsters finds nobody and
            // does nothing.
            WaitForMonsters();
            KillMonsters();
            RunBoth(1);
        }
        Assert.True(DungeonManager.GetInstance().result.Value!.IsWon);
        Assert.Contains("胜利", Texts);
        // The result is shown while the run still counts as running; the hero is taken out a
        // little later.
        WaitFor(static () => !IsRunning);
        CheckIdleBattle();
        Assert.False(CanContinueOnServer());
        Assert.Null(DungeonManager.GetInstance().UnfinishedDungeon);
        // Exactly two, as one reward consists of two. Four would mean that the run had paid twice.
        Assert.Equal(2, Count(Reward));
        RunOnServer(session => Assert.Equal(1, Attempts.Used(session, "dungeon 1")));
        // Without any earnings, the balance would be exactly stones minus the cost, so it has to
        // be higher than that.
        Assert.True(Count(Money.SoulStones) > stones - Cave.soulStoneCost.Value);
    }

    /// <summary>The last monsters die in the last second or not at all.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dungeon_run_out_of_time_is_only_won_if_all_monsters_are_dead(bool isWon)
    {
        EnterPrepared(level: 10);
        EnterDungeon();
        // Clears turns 0 and 1, so that the monsters awaited after the loop are those of the last
        // turn.
        for (var turn = 0; turn < 2; turn++)
        {
            WaitForMonsters();
            KillMonsters();
            // Without this, the next WaitForMonsters could be content with what is left of the old
            // turn.
            WaitFor(() => DungeonManager.GetInstance().GetDungeonState()!.TurnIndex == turn + 1);
        }
        WaitForMonsters();
        var secondsLeft = DungeonManager.GetInstance().Ends.SecondsLeft;
        // Puts the clock at the end of the run instead of playing through the remaining time.
        Time.Now += TimeSpan.FromSeconds(secondsLeft);
        if (isWon)
        {
            KillMonsters();
            RunBoth(1.2);
            // The server has to have accepted the victory before the game goes on and the time
            // runs out.
            WaitFor(() => !IsRunKnownToServer());
        }
        WaitFor(static () => DungeonManager.GetInstance().result.Value is not null);
        Assert.Equal(isWon, DungeonManager.GetInstance().result.Value!.IsWon);
        WaitFor(static () => !IsRunning);
        // Leaves time for a late reward or a second ending, which the checks below would reveal.
        RunBoth(5);
        CheckIdleBattle();
        Assert.False(CanContinueOnServer());
        Assert.Equal(isWon ? 2 : 0, Count(Reward));
    }

    /// <summary>Simulates the real fight with the equipment that is usual at the hero's level.</summary>
    [Theory]
    [InlineData(false, 60, 420)]
    [InlineData(true, 25, 180)]
    public void An_average_hero_clears_the_first_dungeon_in_a_few_minutes(bool isMatched, int minSeconds, int maxSeconds)
    {
        EnterPrepared(level: 8);
        Click("地牢");
        WaitFor(() => Texts.Contains("黑山地牢"));
        Click("黑山地牢");
        WaitFor(() => Texts.Contains("开始挑战"));
        if (isMatched)
        {
            MatchManager.GetInstance().StartMatch(Cave);
            // The start has to wait for the full company, or the hero would go in with fewer
            // companions.
            WaitFor(static () => MatchManager.GetInstance().matchData.Value?.TeamMemberValues.Count == PartyRules.MaxMembers);
        }
        Click("开始挑战");
        WaitFor(static () => IsRunning);
        WaitForMonsters();
        // Confirms that the measured time belongs to the intended party: the hero alone, or four
        // together.
        Assert.Equal(isMatched ? 4 : 1, Fighters(CombatTag.PlayerHero).Count);
        // WaitFor returns the seconds that have passed. Its limit of 7 minutes is 420 seconds, the
        // upper bound for the hero alone.
        Assert.InRange(WaitFor(static () => DungeonManager.GetInstance().result.Value is not null, minutes: 7), minSeconds, maxSeconds);
        Assert.True(DungeonManager.GetInstance().result.Value!.IsWon);
        WaitFor(static () => !IsRunning);
        CheckIdleBattle();
        Assert.Null(MatchManager.GetInstance().matchData.Value);
        Assert.Equal(2, Count(Reward));
    }

    [Fact]
    public void Automatic_mode_runs_dungeons_until_the_attempts_of_the_day_are_used_up()
    {
        EnterPrepared(level: 10);
        RunOnServer(static session =>
        {
            // Uses up one of the three attempts. Two remain for the two rounds of the loop, so the
            // server counts 1 + 2 = 3 at the end.
            Attempts.Use(session, "dungeon 1", 3);
            session.Give(Money.SoulStones, 10_000);
        });
        AutoDungeon.GetInstance().StartAllDungeon();
        for (var run = 0; run < 2; run++)
        {
            WaitFor(static () => IsRunning);
            WaitFor(() => Texts.Contains("停止自动"));
            // The player chooses to give up the first run but only confirms during the second one, which must go on.
            if (run == 0)
            {
                // Opened in the first round and confirmed in the second, so the confirmation
                // refers to a run that is already over.
                View<DungeonDialog>().Show(Cave);
                See("放弃地牢");
                Click("放弃地牢");
            }
            else
                Click("确定");
            // Checks often, because the party is only at its place for a moment between two runs.
            while (IsRunning)
            {
                KillMonsters();
                RunBoth(0.02);
            }
        }
        // Nobody switches the mode off; it has to stop when it finds no attempt left.
        WaitFor(static () => !AutoDungeon.GetInstance().IsAutoDungeon());
        // The second run had a higher difficulty and dropped more.
        Assert.InRange(Count(Reward), 4, 6);
        RunOnServer(static session => Assert.Equal(3, Attempts.Used(session, "dungeon 1")));
        CheckIdleBattle();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_an_automatic_dungeon_run_doesnt_start_the_next_one(bool byExitButton)
    {
        EnterPrepared(level: 10);
        AutoDungeon.GetInstance().StartAllDungeon();
        WaitFor(static () => IsRunning);
        WaitForMonsters();
        // The hero can leave by his own choice or be moved by the server. In the second case the
        // client learns of it only from the message.
        if (byExitButton)
        {
            Click("退出");
            Click("确定");
        }
        else
            RunOnServer(static session => Maps.Arrive(session, session.Data.mapNodeTemplates[MapNodeTemplate.StartVillage]!));
        // Enough time for the automatic mode to begin another run, if it were still on.
        RunBoth(6);
        Assert.False(IsRunning);
    }

    /// <summary>After the run, the dialog must no longer offer to continue it, because the next one costs an attempt.</summary>
    [Fact]
    public void An_open_dungeon_dialog_is_updated_when_the_run_ends()
    {
        EnterPrepared(level: 10);
        // The server's clock counts milliseconds. Divided by 1000 and reduced by 900, it gives a
        // start 900 seconds ago, so the record to beat is 900s.
        RunOnServer(static session =>
            DungeonRecords.AddTime(session, new DungeonState { DungeonIndex = 1, DungeonStartTime = session.Now / 1000 - 900 }));
        EnterDungeon();
        View<DungeonDialog>().Show(Cave);
        // The dialog is opened during the run, so it offers to continue and stays open until the
        // run has ended.
        See("继续挑战");
        See("历史记录:900s");
        while (IsRunning)
        {
            KillMonsters();
            RunBoth(1);
        }
        RunBoth(1);
        Assert.Contains("开始挑战", Texts);
        // The monsters die at once, so this run takes far less than 900 seconds and replaces the
        // record.
        Assert.DoesNotContain("历史记录:900s", Texts);
    }

    static DungeonTemplate Cave => DataTemplate.Shipped.dungeonTemplates.Single(static dungeon => dungeon.name == "黑山地牢");

    /// <summary>
    /// Copies the fighters into a new list, so that destroying them in a loop can't disturb the
    /// enumeration.
    /// </summary>
    static List<CombatModule> Fighters(CombatTag side) =>
        [.. CombatManager.GetInstance().GetCombatMods(side).Select(static fighter => fighter.GetCombatModule())];

    /// <summary>
    /// A small max leaves a turn unfinished. With fewer monsters than max, all of them fall, and
    /// with none nothing happens.
    /// </summary>
    static void KillMonsters(int max = 60)
    {
        foreach (var monster in Fighters(CombatTag.Mob).Take(max))
            monster.GetCombat().Destroy();
    }

    /// <summary>Enters the world with a hero of this level and usual equipment, at a place with monsters.</summary>
    void EnterPrepared(int level)
    {
        EnterWorld();
        RunOnServer(session =>
        {
            // Level, equipment and money are set on the server before the hero travels, so that he
            // arrives at the monsters prepared.
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
            session.Give(Money.SoulStones, 2_000);
        });
        GameUtil.GetInstance().ChangeMap(DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径").index.Value);
        WaitFor(static () => Fighters(CombatTag.Mob).Count > 0);
    }

    void EnterDungeon()
    {
        // Dungeon 1 is Cave and 0 its lowest difficulty. If the server still keeps a run open,
        // this continues it.
        DungeonManager.GetInstance().Challenge(1, 0);
        WaitFor(static () => IsRunning);
    }

    /// <summary>Waits until the monsters of the turn appear or the run has a result.</summary>
    void WaitForMonsters() => WaitFor(static () => Fighters(CombatTag.Mob).Count > 0 || DungeonManager.GetInstance().result.Value is not null);

    void LeaveDungeon()
    {
        // After four seconds the hero must be outside, or the interruption wouldn't test what its
        // name says.
        DungeonManager.GetInstance().Exit(true);
        RunBoth(4);
        Assert.False(IsRunning);
    }

    void CheckIdleBattle()
    {
        // All three have to hold at the same moment: no special action, a turn of the idle battle
        // and living monsters. Between two turns there may be none for a while, hence the wait.
        WaitFor(static () => !GameUtil.GetInstance().SpecialAction() && SpawnUtil.GetInstance().turnSize.Value > 0 && Fighters(CombatTag.Mob).Count > 0);
        Assert.Equal("竹林小径", GameUtil.GetInstance().currentMap.Value!.name);
    }

    bool CanContinueOnServer()
    {
        // RunOnServer hands back no value, so the answer comes out through a captured variable,
        // which is read after the call.
        var isOpen = false;
        RunOnServer(session => isOpen = Dungeons.FindRun(session) is not null);
        return isOpen;
    }

    bool IsRunKnownToServer()
    {
        var isKnown = false;
        // Index 0 stands for no run. Unlike FindRun, this looks at the stored state itself.
        RunOnServer(session => isKnown = session.Get<DungeonState>().DungeonIndex != 0);
        return isKnown;
    }

    long Count(Money money)
    {
        long number = 0;
        // Asks the server rather than the client's inventory, which may lag behind.
        RunOnServer(session => number = session.Owned(money));
        return number;
    }
}
