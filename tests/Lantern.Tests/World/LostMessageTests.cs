/*
 * Damages the connection around the beginning and the end of fights and checks that client and
 * server find their way back to the same state. The usual path is: enter the world, begin a fight
 * through FightStarter, change the connection, let the game run and call RepairAndCompare. That
 * method restores the connection and waits until Difference returns null. Other tests cover a
 * return home, a victory, waiting views and automatic runs that coincide with an outage.
 */
using Lantern.Game.Combat;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.World;
using Lantern.Tests.Net;

namespace Lantern.Tests.World;

/// <summary>Tests each kind of fight over an unreliable connection. Whatever message gets lost, client and server must soon agree again.</summary>
public sealed class LostMessageTests : BadConnectionTest
{
    const int Steps = 12;

    /// <summary>Seconds without a connection, after which the client no longer repeats its request to return from a fight.</summary>
    const double LongOutage = 40;

    public static TheoryData<string> FightNames => [.. FightStarter.All.Keys];

    [Theory, MemberData(nameof(FightNames))]
    public void Client_and_server_agree_on_the_fight_within_seconds(string name)
    {
        var starter = FightStarter.All[name];
        // Gives each kind of fight its own sequence, the same in every run.
        var seed = FightStarter.All.Keys.ToList().IndexOf(name);
        EnterWorld(seed, level: 66);
        // The mobs raid only takes place at certain times.
        if (starter.Fight == Fight.MobsRaid)
            RunBoth(300);

        var random = new Random(seed);
        for (var step = 0; step < Steps; step++)
        {
            // Half of the steps cause a fault. The others begin a fight if none runs, and
            // otherwise leave it in one case out of three, so that faults meet all phases of a
            // fight.
            if (random.Next(2) == 0)
                CauseFault(random);
            else if (!starter.IsRunning())
                starter.Begin(this);
            else if (random.Next(3) == 0)
                AllDungeonManager.GetInstance().Exit(true);
            // One pause in four lasts 0 to 29 whole seconds, the others less than 2, so faults
            // strike both during and after an exchange of messages.
            RunGame(random.Next(4) == 0 ? random.Next(30) : 2 * random.NextDouble());
        }
        RepairAndCompare();

        // First the message that begins the fight gets lost, then the request to return from it.
        ChangeConnection(ConnectionState.Mute);
        // The random steps may have left a fight running, which both sides then already know.
        if (!starter.IsRunning())
            starter.Begin(this);
        RunGame(3);
        RepairAndCompare();
        ChangeConnection(ConnectionState.Dead);
        AllDungeonManager.GetInstance().Exit(true);
        RunGame(LongOutage);
        RepairAndCompare();
    }

    /// <summary>An item can take the role home from anywhere. If the client misses that, it waits in a dungeon where no more monsters appear.</summary>
    [Fact]
    public void A_client_that_missed_its_return_home_leaves_the_dungeon_after_reconnecting()
    {
        EnterWorld(seed: 0, level: 66);
        FightStarter.All["dungeon"].Begin(this);
        WaitFor(static () => DungeonManager.GetInstance().IsRunning);
        RunBoth(5);
        ChangeConnection(ConnectionState.Mute);
        // Only the server moves the role. The client cannot hear of it, so it still shows the
        // dungeon until the repair.
        RunOnServer(static session => Maps.Arrive(session, session.Data.mapNodeTemplates[MapNodeTemplate.StartVillage]!));
        RunGame(2);
        RepairAndCompare();
    }

    /// <summary>The client returns from the fight long before the connection is back.</summary>
    [Theory]
    [InlineData("job arena", 4)]
    [InlineData("team arena", 5)]
    [InlineData("ranked duel", 1)]
    public void A_victory_counts_even_if_the_connection_was_lost_during_the_fight(string name, int tokens)
    {
        var starter = FightStarter.All[name];
        // The number serves twice: as the seed here and as the expected count of 挑战令 at the end.
        EnterWorld(tokens, level: 66);
        for (var tries = 0; !starter.IsRunning(); tries++)
        {
            // Some kinds need more than one call, such as the job arena, which first asks for its
            // lobby. After ten calls without a fight the test fails.
            Assert.True(tries < 10, "It never began.");
            starter.Begin(this);
            RunBoth(3);
        }
        WaitFor(static () => Foes.Count > 0);
        ChangeConnection(ConnectionState.Dead);
        // The copy is needed because destroying a foe changes the collection being enumerated.
        foreach (var foe in Foes.ToArray())
            foe.Destroy();
        RunGame(LongOutage);
        RepairAndCompare();
        Assert.Equal(tokens, Count("挑战令"));
    }

    [Fact]
    public void A_friendly_duel_continues_after_a_reconnect()
    {
        var starter = FightStarter.All["duel with a friend"];
        EnterWorld(seed: 0, level: 25);
        starter.Begin(this);
        WaitFor(starter.IsRunning);
        ChangeConnection(ConnectionState.Good);
        RunGame(5);
        Assert.True(starter.IsRunning());
        Assert.Null(Difference());
    }

    /// <summary>Views that wait for data must be filled without being reopened.</summary>
    [Fact]
    public void Requests_made_during_a_connection_loss_are_answered_after_it()
    {
        EnterWorld(seed: 0, level: 66);
        ChangeConnection(ConnectionState.Dead);
        foreach (var open in RandomPlayTests.Views)
            open();
        RunGame(1);
        // Some view has to be waiting now, or the empty list after the repair would prove nothing.
        Assert.NotEmpty(WaitingViews());
        Repair();
        Assert.Empty(WaitingViews());

        // A view counts as waiting while it shows a swaying lantern.
        IEnumerable<string> WaitingViews() =>
            Game.Scene.Shown<BaseView>().Where(static view => view.Node.Shown<SwayingLantern>().Any()).Select(static view => view.GetType().Name);
    }

    [Fact]
    public void Automatic_dungeon_runs_continue_after_the_start_message_was_lost()
    {
        EnterWorld(seed: 0, level: 66);
        RunOnServer(static session => session.Role.StateData.UnlockLevel = 30);
        RunBoth(3);
        AutoDungeon.GetInstance().isOn.Value = true;
        RunGame(10);
        Assert.False(DungeonManager.GetInstance().IsRunning);
        ChangeConnection(ConnectionState.Dead);
        Repair();
        Assert.True(DungeonManager.GetInstance().IsRunning);
    }

    static IReadOnlyCollection<CombatMod> Foes => CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero);

    void RepairAndCompare()
    {
        Repair();
        // The game may ask whether to continue. Declining closes the question, so that the
        // comparison can settle.
        if (Texts.Any(static text => text.Contains("是否继续")))
            Click("取消");
        // Allows 30 seconds by the test's clock, and the last difference found becomes the failure
        // message.
        var since = Time.Now;
        for (; Difference() is { } difference; RunBoth(1))
            Assert.True(Time.Now - since < TimeSpan.FromSeconds(30), difference);
    }

    string? Difference()
    {
        // The first starter that runs names the client's fight. The appended None keeps First from
        // throwing when none does. Both duels report Fight.Duel, so a mix-up between them would
        // not show here.
        var clientFight = FightStarter.All.Values.Where(static starter => starter.IsRunning()).Select(static fight => fight.Fight).Append(Fight.None).First();
        var serverFight = Fight.None;
        RunOnServer(session => serverFight = Enum.GetValues<Fight>().First(fight => Fights.IsIn(session, fight)));
        // Different fights are reported first, such as Dungeon on the server and None in the game.
        // If both say None, the stage must also be that of the place, since a client can end a
        // fight and still stand on its stage. Null means agreement.
        return clientFight != serverFight ? $"The server knows {serverFight}, the game shows {clientFight}."
            : clientFight == Fight.None
                && MapManager.GetInstance().currentBaseMapModule?.Template != MapManager.GetInstance().StageHere ? "The stage is still that of a fight."
            : null;
    }
}
