/*
 * Checks that each Show restarts a hit number's lifetime, which ends between 0.9 and 1.1 seconds
 * after the latest call, even once it has been hidden.
 */
using Lantern.Game.Look.Scenery;

namespace Lantern.Tests.Look;

public class HitNumberTests
{
    [Fact]
    public void A_number_is_hidden_once_it_has_faded_and_lives_as_long_again_when_it_is_used_anew()
    {
        using var game = new HeadlessApp();
        var number = game.Scene.Add<HitNumber>();
        number.Show("312", Color.White);
        game.Run(0.9f);
        number.Show("1,284", Color.White);
        // Counted from the first Show, 1.8 seconds have passed by now.
        game.Run(0.9f);
        Assert.True(number.Node.Active);
        game.Run(0.2f);
        Assert.False(number.Node.Active);
        number.Show("+96", Color.White);
        game.Run(0.9f);
        Assert.True(number.Node.Active);
    }
}
