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
        NotifyManager.GetInstance().Clear();
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        SyncUtils.GetInstance().SetRoleId(role.id.Value);
        WaitingDialog.GetInstance().Show();
        MixDPUtils.GetInstance().BaseRequest(Messages.JoinGame, (isOk, _) =>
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
        RDPUtils.GetInstance().AutoReSend(Messages.DailyBonusCount, Messages.DailyBonusCount, MostResends);
        foreach (var state in (IRequest[])[Messages.StorageBox, Messages.Bags, Messages.WholeRole])
            MixDPUtils.GetInstance().BaseRequest(state);
        RDPUtils.GetInstance().AutoReSend(Messages.RoleSkills, Messages.RoleSkills, MostResends);
        SyncUtils.GetInstance().BaseRequest(Messages.NewMails);
        GameManager.GetInstance().syncStatus = true;
    }

    void OnJoinGame(RoleJoinGameData world)
    {
        Hide();
        View<InGamePanel>().Show(world);
        RequestTextDialog.GetInstance().RequestHide();
    }
}
