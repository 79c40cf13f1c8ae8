using Lantern.Game.Foundation.Dialogs;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Look;

namespace Lantern.Game.Foundation;

public static class GameStart
{
    /// <summary>Opens the game in the running program: the clock, the world's camera, the interface with all dialogs.</summary>
    public static void StartGame()
    {
        GameManager.GetInstance();
        ScreenFitModule.GetInstance();
        ScreenFit.GetInstance();
        TextIcons.Register();
        DialogIniter.Init();
    }
}
