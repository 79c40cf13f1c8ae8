/*
 * Requests a player's card from the server and opens OtherPlayerInfoDialog when it arrives.
 * RequestProfile keeps the wanted id in requestedRoleId, and Show drops a card with another id, so
 * a slow answer to an earlier tap can't replace a later one. The id returns to 0 once a card opens
 * or all views close, after which late answers are ignored.
 */
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Requests the profiles of players. Only the one that was requested last is opened.</summary>
public sealed class ProfileManager : Singleton<ProfileManager>, IStartsWithGame
{
    long requestedRoleId;

    public void ShowWithActions(long roleId) => RequestProfile(Messages.PlayerCard, roleId);

    public void ShowWithoutActions(long roleId) => RequestProfile(Messages.PlainPlayerCard, roleId);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.PlayerCard, static player => Show(player, hideActionButton: false));
        messages.On(Messages.PlainPlayerCard, static player => Show(player, hideActionButton: true));
        PanelManager.GetInstance().ClosingAllViews += () => requestedRoleId = 0;
    }

    void RequestProfile(IRequest<Int64Data> request, long roleId)
    {
        requestedRoleId = roleId;
        // The player's own card comes from the local team data without a request, and keeps its
        // action button even when ShowWithoutActions was called.
        if (roleId == SyncUtils.GetInstance().GetRoleId())
            Show(new OtherPlayerInfo { TeamMemberValue = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.origin }, hideActionButton: false);
        else
            Request(request, roleId);
    }

    static void Show(OtherPlayerInfo player, bool hideActionButton)
    {
        var manager = GetInstance();
        if (player.TeamMemberValue is not { StateData: { } state } member || state.Id != manager.requestedRoleId)
            return;
        manager.requestedRoleId = 0;
        // The server may leave these out if the player wears or has learned nothing.
        member.RoleEquipmentData ??= new();
        member.SkillData ??= new();
        View<OtherPlayerInfoDialog>().Show(player, hideActionButton);
    }
}
