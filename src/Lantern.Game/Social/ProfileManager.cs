using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows players as others see them. The server's answer opens a card only for who has asked for it.</summary>
public sealed class ProfileManager : Singleton<ProfileManager>, IStartsWithGame
{
    long asked;

    /// <summary>With all that one can do with him.</summary>
    public void Look(long roleId) => Ask(Messages.PlayerCard, roleId);

    /// <summary>Only who and what he is, for a list that is about something else.</summary>
    public void Glance(long roleId) => Ask(Messages.PlainPlayerCard, roleId);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.PlayerCard, static player => Show(player, hideActionButton: false));
        messages.On(Messages.PlainPlayerCard, static player => Show(player, hideActionButton: true));
        PanelManager.GetInstance().PutAway += () => asked = 0;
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
        // Who wears or has learned nothing may come without it.
        member.RoleEquipmentData ??= new();
        member.SkillData ??= new();
        View<OtherPlayerInfoDialog>().Show(player, hideActionButton);
    }
}
