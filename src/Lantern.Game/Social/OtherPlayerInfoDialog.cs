/*
 * Shows another player's profile card and a grid of social actions. Show fills the card and
 * decides which tiles are visible from the received info, the player's own team and the caller's
 * flag. The tiles hand the shown player's id to the managers for friends, teams and duels, or send
 * a guild invitation. Ordinary tiles close the profile first, while duel tiles may leave it open.
 */
using Lantern.Game.Challenges;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Profile of a player, with actions for that player.</summary>
public sealed class OtherPlayerInfoDialog : BaseDialog<OtherPlayerInfoDialog>
{
    OtherPlayerInfo player = new();
    Label txName = null!;
    PlayerCard card = null!;
    GridLayout actions = null!;
    Button btAddFriend = null!;
    Button btDeleteFriend = null!;
    Button btTeamInvite = null!;
    Button btGuildInvite = null!;
    Button btTeamPk = null!;

    /// <summary>
    /// Read from the current info at each use. The tiles are built before they know a player, so
    /// they must look up the id when tapped.
    /// </summary>
    long RoleId => player.TeamMemberValue.StateData.Id;

    public void Show(OtherPlayerInfo info, bool hideActionButton) => Show(() =>
    {
        player = info;
        var member = TeamManager.Read(info.TeamMemberValue);
        txName.Text = Tags.Escape(member.encryptionRoleStateData.name);
        SetNameColor(ItemUtil.GetInstance().CountRedStars(info.TeamMemberValue.RoleEquipmentData));
        card.Show(member);
        // Hides the whole grid for the player's own profile, whatever the caller asked for.
        actions.Node.Active = !hideActionButton && RoleId != SyncUtils.GetInstance().GetRoleId();
        btAddFriend.Node.Active = !info.IsFriend;
        btDeleteFriend.Node.Active = info.IsFriend;
        btTeamInvite.Node.Active = TeamManager.GetInstance().Find(RoleId) is null;
        btGuildInvite.Node.Active = info.IsInviteGuild;
        // A team duel needs a player who is in a team, but not in the player's own. With TeamId 7
        // and no match in the own team the tile shows; with TeamId 0 it is hidden.
        btTeamPk.Node.Active = btTeamInvite.Node.Active && info.TeamMemberValue.StateData.TeamId != 0;
    });

    /// <summary>Colours the name by the number of red stars on the player's equipment.</summary>
    void SetNameColor(int redStarNumber)
    {
        // Gold is passed along as the colour argument. Colour and gradient are set together, so
        // neither remains from the player shown before.
        var style = ItemUtil.GetInstance().GetRedStarNameColor(redStarNumber, Theme.Gold);
        (txName.Color, txName.Gradient) = (style.color, style.colorGradient);
    }

    Button ActionTile(string icon, string name, Action<long> action) => Tile(Icon(icon, 58), Text(name), () =>
    {
        Hide();
        action(RoleId);
    });

    /// <summary>Returns a tile for a duel. The profile stays open if the player's own hero is in a fight that rules out the duel.</summary>
    Button DuelTile(string icon, string name, Action<long> challenge) => Tile(Icon(icon, 58), Text(name), () =>
    {
        // Checked before the challenge is sent. The challenge is made in both cases; the check
        // only decides whether the profile closes.
        if (!GameUtil.GetInstance().SpecialAction())
            Hide();
        challenge(RoleId);
    });

    protected override Node Build() => Window("", card = Node.Create<PlayerCard>(), actions = ButtonGrid(3, 124,
        btAddFriend = ActionTile("shaking-hands", "加好友", RoleFriendsManager.GetInstance().AddFriend),
        btDeleteFriend = ActionTile("broken-heart", "删除好友", RoleFriendsManager.GetInstance().RemoveFriend).Destructive(),
        btTeamInvite = ActionTile("three-friends", "邀请入队", TeamManager.GetInstance().SendInvite),
        btGuildInvite = ActionTile("flying-flag", "邀请入会", static role => Request(Messages.GuildInvitation, role)),
        DuelTile("sword-clash", "切磋", FriendPkManager.GetInstance().Challenge),
        btTeamPk = DuelTile("crossed-swords", "组队切磋", FriendPkManager.GetInstance().ChallengeTeam))).With(out txName, out _).ClosesByTapBeside();
}
