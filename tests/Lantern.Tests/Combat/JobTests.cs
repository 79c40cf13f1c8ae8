using Lantern.Gallery.Fights;
using Lantern.Rules.Data;

namespace Lantern.Tests.Combat;

/// <summary>Every job is worth playing, alone and from the first lands to the last.</summary>
public sealed class JobTests
{
    /// <summary>With equipment of the same worth, against the place that suits the level.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(60)]
    public void No_job_is_twice_as_fast_as_another_and_none_falls_all_the_time(int level)
    {
        var results = DataTemplate.Shipped.jobTemplates.ToDictionary(static job => job.name, job => FightTable.Measure(job.name, level, [], rounds: 3));
        Assert.Equal(9, results.Count);
        var fastest = results.MinBy(static job => job.Value.SecondsAWave);
        Assert.All(results, job => Assert.True(
            job.Value.SecondsAWave < 2 * fastest.Value.SecondsAWave && job.Value.DeathsInTenMinutes <= 4,
            $"{job.Key} {job.Value}; {fastest.Key} {fastest.Value}"));
    }
}
