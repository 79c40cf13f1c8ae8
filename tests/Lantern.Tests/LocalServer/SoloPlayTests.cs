namespace Lantern.Tests.LocalServer;

public sealed class SoloPlayTests : ServerTest
{
    /// <summary>Depending on the job, a new player reaches level 6 after 6 to 11 minutes of fighting.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(11)]
    [InlineData(14)]
    public async Task A_lone_hero_of_any_job_levels_up_at_the_planned_pace(int job)
    {
        using var player = await Play("小灯", 5);
        // Thieves can only be created after the item 夜行帖 was found, so the job is set afterwards.
        player.RunOnServer(session => session.Role.StateData.JobId = job);
        var world = await player.Fetch(Messages.JoinGame);
        // Don't await anything from here on: the app takes over the synchronization context, and no frame runs to resume the test.
        using var game = new HeadlessApp();
        var play = new SoloPlay(player, Time, world.MapData);
        Assert.Equal(2, play.Play(targetLevel: 2, maxMinutes: 1.2));
        Assert.Equal(6, play.Play(targetLevel: 6, maxMinutes: 10.7));
        Assert.InRange(play.MinutesFought, 6, 10.7);
        Assert.Equal(8, play.Play(targetLevel: 8, maxMinutes: 30));
    }
}
