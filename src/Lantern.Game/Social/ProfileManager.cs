using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Shows players as others see them. The server's answer opens a card only for who has asked for it.</summary>
public sealed class ProfileManager : Singleton<ProfileManager>, IStartsWithGame
{
    long asked;

    /// <summary>Who and what a player is.</summary>
    public void Look(long roleId)
    {
        if (TeamManager.GetInstance().Find(roleId) is { } companion)
        {
            View<TeamMemberInfoDialog>().Show(companion.encryptionTeamMemberValue);
            return;
        }
        asked = roleId;
        Request(Messages.PlayerCard, roleId);
    }

    protected override void Init() => ServerMsgManager.GetInstance().On(Messages.PlayerCard, Show);

    void Show(OtherPlayerInfo player)
    {
        if (player.TeamMemberValue.StateData.Id != asked)
            return;
        asked = 0;
        View<TeamMemberInfoDialog>().Show(EncryptionUtils.GetInstance().EncryptionTeamMemberValue(player.TeamMemberValue));
    }
}
