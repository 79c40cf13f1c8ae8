namespace Lantern.Tests.LocalServer;

public sealed class JourneyTests : ServerTest
{
    /// <summary>The quickest and the slowest to play alone.</summary>
    [Theory]
    [InlineData(5, 30)]
    [InlineData(14, 50)]
    public async Task A_lone_hero_gets_through_the_first_land(int job, int minutes)
    {
        using var player = await (await (await new Player(Server).SignIn()).Create("小灯", job)).Enter();
        var world = await player.Fetch(Messages.JoinGame);
        // Nothing may wait from here on: nobody runs this program's frames.
        using var game = new HeadlessApp();
        Assert.Equal(8, new Journey(player, Time, world.MapData).Play(level: 8, minutes));
    }
}
