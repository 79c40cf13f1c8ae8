/*
 * Feeds turns of monsters to the spawner and checks what stands on the stage as game time passes.
 * Begin and Turn build the message that a server would send, Run lets time go by, and Mobs reads
 * the living monsters anew at each use. The spawner is a singleton, so a test sets its wave size
 * or upload switch on the same object that received the turn. Delays are checked from both sides,
 * 0.1 seconds before and after the expected moment.
 */
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Tests.Combat;
using Proto;

namespace Lantern.Tests.World;

/// <summary>Tests which monsters of a turn are on the stage, and when.</summary>
public sealed class WaveTests : CombatTest
{
    static readonly int imp = MonsterNamed("山林小鬼"), snake = MonsterNamed("竹叶蛇");

    static SpawnUtil Spawn => SpawnUtil.GetInstance();
    static ReadOnlyList<CombatMod> Mobs => Fight.GetCombatMods(CombatTag.Mob);

    [Theory]
    [InlineData(0, 2, 0.5)]
    [InlineData(2, 2, 0.5)]
    [InlineData(7, 7, 1)]
    public void A_turn_appears_after_its_delay_in_waves_of_the_size_set_by_the_player(int delay, double firstDelay, double nextDelay)
    {
        // The next regular report of kills is sent during the delay and must not change it.
        Run(4);
        // A delay of 0 gives the same times as 2: the first wave after 2 seconds, the next 0.5
        // seconds after the last kill. A delay of 7 is kept, with 1 second between waves.
        Begin(delay, (imp, 3), (snake, 3));
        Spawn.SetMaxSpawnMobNum(4);
        Run(firstDelay - 0.1);
        Assert.Empty(Mobs);
        Run(0.2);
        // The limit of 4 takes all three of the first kind and one of the second, which leaves two
        // for the next wave.
        Assert.Equal([3, 1], CountsPerKind());
        KillAll();
        Run(nextDelay - 0.1);
        Assert.Empty(Mobs);
        Run(0.2);
        Assert.Equal([2], CountsPerKind());
        KillAll();
        Run(20);
        Assert.Empty(Mobs);
    }

    [Fact]
    public void Monsters_removed_for_another_battle_return_after_it()
    {
        Begin(2, (imp, 3));
        Run(2.1);
        Mobs[0].Destroy();
        Spawn.SetAutoUpload(false);
        Spawn.ClearGroundMob();
        Run(10);
        Assert.Empty(Mobs);
        Assert.Equal(0, Spawn.turnSize.Value);
        Spawn.SetAutoUpload(true);
        Run(6);
        // Only the monster destroyed before the clearing counts as killed, so 3 - 1 = 2 return.
        Assert.Equal(2, Mobs.Count);
    }

    [Fact]
    public void A_repeated_turn_revives_no_monsters_and_huge_turns_are_limited()
    {
        Begin(2, (imp, 3));
        Run(2.1);
        KillAll();
        // The same turn number with full counts must not undo the three kills.
        Begin(2, (imp, 3));
        Run(10);
        Assert.Empty(Mobs);
        // The new number makes this a new turn. Its first kind has no data, and the second must be
        // cut to a number the stage can hold.
        Begin(2, turn: 2, (999_999, 3), (imp, int.MaxValue));
        Run(2.1);
        Assert.InRange(Mobs.Count, 20, 100);
    }

    [Fact]
    public void Monsters_missing_in_the_data_dont_block_a_turn()
    {
        Begin(2, (999_999, 3), (imp, 1));
        Run(2.1);
        KillAll();
        Assert.Equal(0, Waves.CountLeft(Spawn.GetRoleMapData()!.MobDamages));
    }

    /// <summary>Some servers leave out monsters of which none are left.</summary>
    [Fact]
    public void A_repeated_turn_without_its_dead_monsters_continues_with_the_others()
    {
        Begin(2, (imp, 1), (snake, 2));
        Run(2.1);
        Mobs[0].Destroy();
        Begin(2, (snake, 2));
        Run(2.1);
        Assert.Equal(2, Mobs.Count);
    }

    /// <summary>Some servers don't number their turns.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public void The_next_turn_begins_even_if_its_number_is_the_same(int number)
    {
        for (var turn = 0; turn < 2; turn++)
        {
            // Without isNext, an equal number would mean a repeated turn, whose killed monsters
            // stay dead.
            Spawn.RefreshSpawn(Turn(2, number, (imp, 3)), isNext: true);
            Run(2.1);
            Assert.Equal(3, Mobs.Count);
            KillAll();
        }
    }

    [Fact]
    public void Each_hero_keeps_its_own_wave_size()
    {
        Enter(1);
        Spawn.SetMaxSpawnMobNum(1);
        Enter(2);
        Assert.Equal(0, Spawn.maxWaveSize.Value);
        Enter(1);
        Assert.Equal(1, Spawn.maxWaveSize.Value);

        static void Enter(long role)
        {
            RoleInGame.GetInstance().GoBack();
            RoleInGame.GetInstance().Enter(LocalRoleState.Of(new RoleStateData { Id = role, JobId = 14 }), static _ => { });
            Begin(2, (imp, 3));
        }
    }

    static int MonsterNamed(string name) => DataTemplate.Shipped.monsterTemplates.Single(monster => monster.name == name).index.Value;

    /// <summary>
    /// Groups come in the order in which their first monster stands in the list, so the expected
    /// counts also check the order of the kinds.
    /// </summary>
    static IEnumerable<int> CountsPerKind() => Mobs.GroupBy(static mob => mob.GetCombatModule().GetCombatName()).Select(static kind => kind.Count());

    static void Begin(int delay, params (int Monster, int Number)[] kinds) => Begin(delay, 1, kinds);

    static void Begin(int delay, int turn, params (int Monster, int Number)[] kinds) => Spawn.RefreshSpawn(Turn(delay, turn, kinds));

    static RoleMapData Turn(int delay, int turn, params (int Monster, int Number)[] kinds) => new()
    {
        MapIndex = 1,
        TurnCounter = turn,
        SpawnDelay = delay,
        MobDamages = { kinds.Select(static kind => new MobDamage { MobIndex = kind.Monster, MobLeftNum = kind.Number }) },
    };

    static void KillAll()
    {
        // Destroying a monster takes it off the list, so the first is taken until none is left.
        while (Mobs.Count > 0)
            Mobs[0].Destroy();
    }
}
