using Lantern.Gallery.Fights;
using Lantern.Rules.Data;

namespace Lantern.Tests.Combat;

/// <summary>Checks that all jobs are about equally strong when they fight alone, from low to high levels.</summary>
public sealed class JobTests
{
    /// <summary>The heroes have equipment of the same value and fight in a place that suits their level.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(60)]
    public void All_jobs_clear_waves_at_a_similar_speed_and_rarely_die(int level)
    {
        var results = DataTemplate.Shipped.jobTemplates.ToDictionary(static job => job.name, job => FightTable.Measure(job.name, level, [], fightCount: 3));
        Assert.Equal(9, results.Count);
        var fastest = results.MinBy(static job => job.Value.SecondsPerWave);
        Assert.All(results, job => Assert.True(
            job.Value.SecondsPerWave < 2 * fastest.Value.SecondsPerWave && job.Value.DeathsInTenMinutes <= 4,
            $"{job.Key} {job.Value}; {fastest.Key} {fastest.Value}"));
    }
}
