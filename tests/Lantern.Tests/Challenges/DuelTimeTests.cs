/*
 * Lets heroes of chosen jobs and levels fight and checks that the seconds lie within bounds.
 * Fighters makes the heroes on the server and returns snapshots of them, a message with these
 * snapshots starts the fight on the client, and Fight counts the seconds until there is a result.
 * The fights of one test follow each other in the same manager, so each has to be left before the
 * next one starts.
 */
using Lantern.Game.Challenges;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Challenges;

/// <summary>Measures how long heroes with the server's usual skills and equipment fight each other with the real combat code.</summary>
public sealed class DuelTimeTests : AccountTest
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so each one starts in a freshly entered
    /// world.
    /// </summary>
    public DuelTimeTests()
    {
        EnterWorld();
    }

    [Fact]
    public void Equal_heroes_of_any_job_fight_for_ten_seconds_to_about_two_minutes()
    {
        var jobs = DataTemplate.Shipped.jobTemplates.Where(static job => job.isOpenCreate).ToList();
        Assert.Equal(9, jobs.Count);
        foreach (var job in jobs)
        {
            var fighters = Fighters(50, job.name, job.name);
            Receive(Messages.JobArenaBattle, new ArenaSameJobBattleInfo
            {
                Version = 1, BattleLeftDuring = 600, OwnTeamMemberValues = { fighters[0] }, TargetTeamMemberValues = { fighters[1] }
            });
            var seconds = Fight(ArenaJobManager.GetInstance());
            Assert.True(seconds is >= 10 and <= 140, $"Two of {job.name} fight for {seconds} seconds.");
        }
    }

    /// <summary>Heroes who can heal themselves fight the longest.</summary>
    [Theory]
    [InlineData(20, "精灵牧师", "精灵牧师")]
    [InlineData(50, "精灵牧师", "守护者")]
    [InlineData(50, "森之灵", "精灵牧师")]
    public void Duels_without_a_time_limit_end_within_eight_minutes(int level, string own, string foe)
    {
        var fighters = Fighters(level, own, foe);
        Receive(Messages.Pk, new PkData { PkId = 1, OwnTeamMemberValues = { fighters[0] }, EnemyTeamMemberValues = { fighters[1] } });
        Assert.InRange(Fight(PkManager.GetInstance()), 10, 480);
    }

    [Fact]
    public void Equal_parties_finish_within_the_time_of_the_team_arena()
    {
        string[][] parties = [["战士"], ["游侠", "战士"], ["守护者", "精灵牧师", "游侠", "炎术士"], ["守护者", "森之灵", "盗贼", "巫师"]];
        foreach (var party in parties)
        {
            // The party is listed twice. With two jobs this makes four fighters: Take(2) gives the
            // own side and Skip(2) the equal foes.
            var fighters = Fighters(50, [.. party, .. party]);
            Receive(Messages.TeamArenaBattle, new TeamArenaBattleInfo
            {
                Version = 1, LeftDuring = 600, MinTeamMemberValues = { fighters.Take(party.Length) }, EnemyTeamMemberValues = { fighters.Skip(party.Length) }
            });
            var seconds = Fight(TeamArenaBattleManager.GetInstance());
            Assert.True(seconds is >= 10 and <= 180, $"{string.Join(", ", party)} fight for {seconds} seconds.");
        }
    }

    /// <summary>
    /// Returns the number of steps of one second until IsWon is set, but at most 600. A fight
    /// without a result thus returns 600, which is beyond the upper bound of each caller.
    /// </summary>
    int Fight<TFight, TRecord>(TwoSidedFight<TFight, TRecord> fight) where TFight : TwoSidedFight<TFight, TRecord>, new() where TRecord : class
    {
        Assert.True(fight.IsRunning);
        var seconds = 0;
        for (; fight.IsWon is null && seconds < 600; seconds++)
            RunBoth(1);
        // Leaves the fight and gives both sides a second for it, so that the next message finds
        // the manager free.
        fight.Exit(false);
        RunBoth(1);
        return seconds;
    }

    /// <summary>
    /// The fighters come back in the order of the jobs, which the callers rely on to divide them.
    /// Single throws if a job name is unknown or not unique.
    /// </summary>
    List<TeamMemberValue> Fighters(int level, params string[] jobs)
    {
        List<TeamMemberValue> fighters = null!;
        RunOnServer(session => fighters = Rivals.CreateCompetitors(session,
            jobs.Select(name => (session.Data.jobTemplates.Single(job => job.name == name), level)))
            .ConvertAll(role => Parties.Snapshot(session, role).Clone()));
        return fighters;
    }
}
