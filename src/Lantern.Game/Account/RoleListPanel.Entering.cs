/*
 * Takes the chosen role into the game. StartGameV2 waits until the account is loaded, and
 * EnterGame then covers the view with a waiting dialog until the result is known. OnJoinGame
 * replaces the role list with the game view when the server's message arrives.
 */
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

public sealed partial class RoleListPanel
{
    void StartGameV2() => AccountManager.GetInstance().WhenLoaded(EnterGame);

    void EnterGame()
    {
        // The check after a failure concerns this role, but another try reads the choice afresh.
        if (currentLocalRoleState is not { } role)
            return;
        Open<WaitingDialog>();
        RoleInGame.GetInstance().Enter(role, isOk =>
        {
            View<WaitingDialog>().Hide();
            if (isOk)
                return;
            AccountManager.GetInstance().ReloadIfStale();
            // A role that was deleted meanwhile can't enter, so there is no point in another try.
            AccountManager.GetInstance().WhenLoaded(() =>
            {
                if (RoleManager.GetInstance().GetTargetRoleStateData(role.id.Value) is not null)
                    SyncUtils.GetInstance().BadNetWork(StartGameV2);
            });
        });
    }

    void OnJoinGame(RoleJoinGameData joinData)
    {
        Hide();
        Open<InGamePanel>();
        View<RequestTextDialog>().RequestHide();
    }
}
