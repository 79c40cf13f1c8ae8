using Lantern.Game.Foundation.Screens;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

public sealed partial class RoleListPanel
{
    const int JoinGame = 50004, DailyState = 30006, StorageBox = 67000, Bags = 60011, WholeRole = 60015, SkillList = 30004, NewMails = 40002;

    void StartGameV2()
    {
        if (_currentLocalRoleState is not { } role)
            return;
        NotifyManager.GetInstance().Clear();
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        SyncUtils.GetInstance().SetRoleId(role.id.Value);
        WaitingDialog.GetInstance().Show();
        MixDPUtils.GetInstance().BaseRequest(JoinGame, (isOk, _) =>
        {
            WaitingDialog.GetInstance().Hide();
            if (isOk)
                AskForTheRest();
            else
                SyncUtils.GetInstance().BadNetWork(StartGameV2, static () => { });
        });
    }

    /// <summary>
    /// Goes out before the answer of the server, which is handled on the next step, shows the world. What comes only once is
    /// asked for again: after a break the connection may not be back yet.
    /// </summary>
    static void AskForTheRest()
    {
        GameManager.GetInstance().StartHeartBeat();
        RDPUtils.GetInstance().AutoReSend(DailyState, DailyState, MostResends);
        foreach (var state in (int[])[StorageBox, Bags, WholeRole])
            MixDPUtils.GetInstance().BaseRequest(state);
        RDPUtils.GetInstance().AutoReSend(SkillList, SkillList, MostResends);
        SyncUtils.GetInstance().BaseRequest(NewMails);
        GameManager.GetInstance().syncStatus = true;
    }

    void OnJoinGame(RoleJoinGameData world)
    {
        Hide();
        PanelManager.GetInstance().Get<InGamePanel>().Show(world);
        RequestTextDialog.GetInstance().RequestHide();
    }
}
