using Lantern.LocalServer;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

/// <summary>Taps random buttons and random points of the screen. Neither client nor server may fail.</summary>
public sealed class RandomTapTests : AccountTest
{
    const int Taps = 1500;

    /// <summary>Texts of buttons that are never selected, because they delete the hero or end the game. Taps on random points can still hit them.</summary>
    static readonly string[] forbidden = ["删除", "退出"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Random_taps_cause_no_errors(int seed)
    {
        EnterWorld();
        RunOnServer(GiveItems);

        var random = new Random(seed);
        for (var tap = 0; tap < Taps; tap++)
        {
            if (random.Next(4) == 0)
                Game.Tap(random.Next(Game.App.Screen.Width), random.Next(Game.App.Screen.Height));
            else
                ClickFrontButton(random);
            RunBoth(0.1);
        }
    }

    void ClickFrontButton(Random random)
    {
        var buttons = Game.Scene.Shown<Button>().Where(static button => button.Interactable).TakeLast(12).ToList();
        if (buttons.Count > 0 && buttons[random.Next(buttons.Count)] is var button && !button.Node.Texts().Any(static text => forbidden.Any(text.Contains)))
            button.Click();
    }

    static void GiveItems(Session session)
    {
        session.Give(Money.SoulStones, 1_000_000);
        session.Give(Money.Souls, 1_000_000);
        foreach (var item in session.Data.itemTemplates.Where(static (_, index) => index % 23 == 0).Take(40))
            session.Give(item, 1);
    }
}
