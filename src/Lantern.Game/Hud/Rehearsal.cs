using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>
/// Opens views in a game of its own that nobody sees, before the player asks for them: by then their code has run, their drawings are
/// read and their pictures painted. For those that would stop the game when they first open.
/// </summary>
public static class Rehearsal
{
    static readonly Action[] views = [Open<MobCardDialog>, Open<WorldMapPanel>, Open<InventoryPanel>];

    /// <param name="app">A fresh program.</param>
    public static void Run(App app, LanguageType language)
    {
        // Nobody is asked for anything.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        LanguageManager.GetInstance().SetLanguageType(language);
        foreach (var open in views)
        {
            app.Notify(open);
            app.Frame();
        }
    }
}
