using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Requests the profiles of players. An answer opens only the profile that was requested last.</summary>
public sealed class ProfileManager : Singleton<ProfileManager>, IStartsWithGame
{
    long asked;

    public void ShowWithActions(long roleId) => Ask(Messages.PlayerCard, roleId);

    public void ShowWithoutActions(long roleId) => Ask(Messages.PlainPlayerCard, roleId);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.PlayerCard, static player => Show(player, hideActionButton: false));
        messages.On(Messages.PlainPlayerCard, static player => Show(player, hideActionButton: true));
        PanelManager.GetInstance().ClosingAllViews += () => asked = 0;
    }

    void Ask(IRequest<Int64Data> card, long roleId)
    {
        asked = roleId;
        if (roleId == SyncUtils.GetInstance().GetRoleId())
            Show(new OtherPlayerInfo { TeamMemberValue = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.origin }, hideActionButton: false);
        else
            Request(card, roleId);
    }

    static void Show(OtherPlayerInfo player, bool hideActionButton)
    {
        var manager = GetInstance();
        if (player.TeamMemberValue is not { StateData: { } state } member || state.Id != manager.asked)
            return;
        manager.asked = 0;
        // The server may leave these out if the player wears or has learned nothing.
        member.RoleEquipmentData ??= new();
        member.SkillData ??= new();
        View<OtherPlayerInfoDialog>().Show(player, hideActionButton);
    }
}
