/*
 * Checks that both health bars show the new values at once, without sliding from the old ones,
 * when the foe changes or when the view was hidden between two fights.
 */
using Lantern.Game.World;

namespace Lantern.Tests.World;

public class TwoSidesTests
{
    [Theory]
    [InlineData("虎牙", true)]
    [InlineData("阿月", false)]
    public void Bars_dont_move_from_the_health_in_another_fight(string nextFoe, bool wasHidden)
    {
        using var game = new HeadlessApp();
        var sides = game.Scene.Add<TwoSides>();
        sides.Show(new("小灯", 0.5f), new("虎牙", 0));
        game.Run(0.5);
        sides.Node.Active = !wasHidden;
        sides.Node.Active = true;
        sides.Show(new("小灯", 1), new(nextFoe, 1));
        Assert.All(sides.Node.Shown<Slider>(), static bar => Assert.Equal(1, bar.Value));
    }
}
