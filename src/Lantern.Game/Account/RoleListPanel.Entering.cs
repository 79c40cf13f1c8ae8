using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

public sealed partial class RoleListPanel
{
    void StartGameV2()
    {
        if (_currentLocalRoleState is not { } role)
            return;
        WaitingDialog.GetInstance().Show();
        RoleInGame.GetInstance().Enter(role, isOk =>
        {
            WaitingDialog.GetInstance().Hide();
            if (!isOk)
                SyncUtils.GetInstance().BadNetWork(StartGameV2, static () => { });
        });
    }

    void OnJoinGame(RoleJoinGameData world)
    {
        Hide();
        Open<InGamePanel>();
        RequestTextDialog.GetInstance().RequestHide();
    }
}
