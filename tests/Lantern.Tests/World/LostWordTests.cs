using Lantern.Game.Combat;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.World;
using Lantern.Tests.Net;

namespace Lantern.Tests.World;

/// <summary>Tests each kind of fight over an unreliable connection. Whatever message gets lost, client and server must soon agree again.</summary>
public sealed class LostWordTests : BadLineTest
{
    const int Steps = 12;

    /// <summary>Seconds without a connection, longer than the client repeats a single request to return from a fight.</summary>
    const double LongSilence = 40;

    public static TheoryData<string> Ways => [.. FightWay.All.Keys];

    [Theory, MemberData(nameof(Ways))]
    public void Client_and_server_agree_on_the_fight_within_seconds(string name)
    {
        var way = FightWay.All[name];
        var seed = FightWay.All.Keys.ToList().IndexOf(name);
        EnterWorld(seed, level: 66);
        // The mobs raid only takes place at certain times.
        if (way.Fight == Fight.MobsRaid)
            RunBoth(300);

        var random = new Random(seed);
        for (var step = 0; step < Steps; step++)
        {
            if (random.Next(2) == 0)
                Trouble(random);
            else if (!way.IsRunning())
                way.Begin(this);
            else if (random.Next(3) == 0)
                AllDungeonManager.GetInstance().Exit(true);
            Rush(random.Next(4) == 0 ? random.Next(30) : 2 * random.NextDouble());
        }
        KnowTheSame();

        // First the message that begins the fight gets lost, then the request to return from it.
        Break(LineState.Mute);
        if (!way.IsRunning())
            way.Begin(this);
        Rush(3);
        KnowTheSame();
        Break(LineState.Dead);
        AllDungeonManager.GetInstance().Exit(true);
        Rush(LongSilence);
        KnowTheSame();
    }

    /// <summary>An item can take the role home from anywhere. If the client misses that, it waits in a dungeon where no more monsters appear.</summary>
    [Fact]
    public void A_client_that_missed_the_way_home_leaves_the_dungeon_after_reconnecting()
    {
        EnterWorld(seed: 0, level: 66);
        FightWay.All["dungeon"].Begin(this);
        WaitFor(static () => DungeonManager.GetInstance().IsRunning);
        RunBoth(5);
        Break(LineState.Mute);
        RunOnServer(static session => Maps.Arrive(session, session.Data.mapNodeTemplates[MapNodeTemplate.StartVillage]!));
        Rush(2);
        KnowTheSame();
    }

    /// <summary>The client returns from the fight long before the connection is back.</summary>
    [Theory]
    [InlineData("job arena", 4)]
    [InlineData("team arena", 5)]
    [InlineData("ranked duel", 1)]
    public void A_victory_counts_even_if_the_connection_was_lost_during_the_fight(string name, int prize)
    {
        var way = FightWay.All[name];
        EnterWorld(prize, level: 66);
        for (var tries = 0; !way.IsRunning(); tries++)
        {
            Assert.True(tries < 10, "It never began.");
            way.Begin(this);
            RunBoth(3);
        }
        WaitFor(static () => Foes.Count > 0);
        Break(LineState.Dead);
        foreach (var foe in Foes.ToArray())
            foe.Destroy();
        Rush(LongSilence);
        KnowTheSame();
        Assert.Equal(prize, Count("挑战令"));
    }

    [Fact]
    public void A_friendly_duel_continues_after_a_reconnect()
    {
        var way = FightWay.All["duel with a friend"];
        EnterWorld(seed: 0, level: 25);
        way.Begin(this);
        WaitFor(way.IsRunning);
        Break(LineState.Good);
        Rush(5);
        Assert.True(way.IsRunning());
        Assert.Null(Difference());
    }

    /// <summary>Views that wait for data must be filled without being reopened.</summary>
    [Fact]
    public void Requests_made_during_a_connection_loss_are_answered_after_it()
    {
        EnterWorld(seed: 0, level: 66);
        Break(LineState.Dead);
        foreach (var open in WandererTests.Views)
            open();
        Rush(1);
        Assert.NotEmpty(Waiting());
        Mend();
        Assert.Empty(Waiting());

        IEnumerable<string> Waiting() =>
            Game.Scene.Shown<BaseView>().Where(static view => view.Node.Shown<SwayingLantern>().Any()).Select(static view => view.GetType().Name);
    }

    [Fact]
    public void Automatic_dungeon_runs_continue_after_the_start_message_was_lost()
    {
        EnterWorld(seed: 0, level: 66);
        RunOnServer(static session => session.Role.StateData.UnlockLevel = 30);
        RunBoth(3);
        AutoDungeon.GetInstance().isOn.Value = true;
        Rush(10);
        Assert.False(DungeonManager.GetInstance().IsRunning);
        Break(LineState.Dead);
        Mend();
        Assert.True(DungeonManager.GetInstance().IsRunning);
    }

    static IReadOnlyCollection<CombatMod> Foes => CombatManager.GetInstance().GetCombatMods(CombatTag.EnemyHero);

    void KnowTheSame()
    {
        Mend();
        if (Texts.Any(static text => text.Contains("是否继续")))
            Click("取消");
        var since = Time.Now;
        for (; Difference() is { } difference; RunBoth(1))
            Assert.True(Time.Now - since < TimeSpan.FromSeconds(30), difference);
    }

    string? Difference()
    {
        var here = FightWay.All.Values.Where(static way => way.IsRunning()).Select(static way => way.Fight).Append(Fight.None).First();
        var there = Fight.None;
        RunOnServer(session => there = Enum.GetValues<Fight>().First(fight => Fights.IsIn(session, fight)));
        return here != there ? $"The server knows {there}, the game shows {here}."
            : here == Fight.None
                && MapManager.GetInstance().currentBaseMapModule?.Template != MapManager.GetInstance().StageHere ? "The stage is still that of a fight."
            : null;
    }
}
