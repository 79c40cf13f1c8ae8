using Lantern.Game.Account;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>
/// Opens views in a game of its own that nobody sees, before the player asks for them: by then their code has run, their drawings are
/// read and their pictures painted. For those that would stop the game when they first open.
/// </summary>
public static class Rehearsal
{
    /// <summary>Those first that a player comes to first.</summary>
    static readonly Action[] views =
    [
        Open<RoleCreatePanel>, Open<InventoryPanel>, Open<WorldMapPanel>, Open<MobCardDialog>, Open<DungeonListDialog>, Open<ArenaChooseTypeDialog>,
        Open<ArenaTeamDialog>, Open<RaidBossListDialog>, Open<GuildDungeonDialog>, Open<GuildHunterBossDialog>, Open<GuildShareBossDialog>,
    ];

    /// <param name="app">A fresh program.</param>
    public static void Run(App app, LanguageType language)
    {
        // Nobody is asked for anything.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        LanguageManager.GetInstance().SetLanguageType(language);
        // As the server would say it.
        DungeonGate.GetInstance().dungeons.Reset(
            ScriptObjectManager.GetInstance().GetDungeonTemplates().Select(static dungeon => new RoleDungeonValue { DungeonIndex = dungeon.index.Value }));
        foreach (var open in views)
        {
            app.Notify(open);
            app.Frame();
            PanelManager.GetInstance().ShowGround();
        }
    }
}
