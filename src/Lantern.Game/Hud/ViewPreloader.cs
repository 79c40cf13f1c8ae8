using Lantern.Game.Account;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>
/// Opens views in an invisible copy of the game, so that their code has already run and their pictures are painted when the player first opens them. Meant
/// for views that would otherwise cause a noticeable pause.
/// </summary>
public static class ViewPreloader
{
    /// <summary>The views, roughly in the order in which players first open them.</summary>
    static readonly Action[] views =
    [
        Open<RoleCreatePanel>, Open<InventoryPanel>, Open<WorldMapPanel>, Open<MobCardDialog>, Open<DungeonListDialog>, Open<ArenaChooseTypeDialog>,
        Open<ArenaTeamDialog>, Open<RaidBossListDialog>, Open<GuildDungeonDialog>, Open<GuildHunterBossDialog>, Open<GuildShareBossDialog>,
    ];

    /// <param name="app">A program in which no game has been started.</param>
    public static void Run(App app, LanguageType language)
    {
        // Connections wait for this task, which never ends, so that no requests are sent.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        LanguageManager.GetInstance().SetLanguageType(language);
        // Normally, the server sends the list of dungeons.
        DungeonInfoManager.GetInstance().dungeons.Reset(
            ScriptObjectManager.GetInstance().GetDungeonTemplates().Select(static dungeon => new RoleDungeonValue { DungeonIndex = dungeon.index.Value }));
        foreach (var open in views)
        {
            app.Notify(open);
            app.Frame();
            PanelManager.GetInstance().CloseAllViews();
        }
    }
}
