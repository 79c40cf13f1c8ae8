/*
 * Shows friends, blocked players, a stranger's profile and the level ranking, all filled with
 * invented data. Most scenes call PartyScene's Open first, and Profile and Rankings then take
 * their role data from its Party. Messages go in through Receive, before the panel opens in
 * Friends, but after the dialog opens in BlockedPlayers and Rankings.
 */
using Lantern.Gallery.Scenes.World;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Gallery.Scenes.Social;

/// <summary>The list of friends, three of them online.</summary>
public class Friends : PartyScene
{
    protected override void Open()
    {
        base.Open();
        // PageMax is 2 although only the first page is sent, so the list has a further page to
        // offer. Some names hold an open tag, a line break or letters that run from right to left.
        Receive(Messages.Friends, new FriendListData
        {
            PageIndex = 1, PageMax = 2,
            FriendValues =
            {
                Friend("小满", 5, 23, true), Friend("月白", 3, 21, true), Friend("墨言", 6, 31, true), Friend("老张", 14, 44),
                Friend("<b>霜降", 6, 28), Friend("石头\n阿辰", 7, 12),
                Friend("שלום", 8, 37), Friend("★灯★", 4, 31), Friend("Wanderer", 11, 9), Friend("拾灯的人走夜路", 9, 33),
            },
        });
        Open<FriendPanel>();
    }

    /// <summary>
    /// Derives the id from level and job, so 小满 with job 5 and level 23 gets 1000000 + 2300 + 5 =
    /// 1002305. Ids stay distinct as long as no two friends share both values and jobs stay below
    /// 100.
    /// </summary>
    static FriendValue Friend(string name, int job, int level, bool isOnline = false) =>
        new() { RoleId = 1000000 + level * 100 + job, RoleName = name, RoleJobIndex = job, RoleLevel = level, IsOnline = isOnline };
}

public sealed class FriendActions : Friends
{
    protected override void Open()
    {
        base.Open();
        View<FriendActionDialog>().Show(new KnownPlayer(1000034, "小满", 5, 1, 23, IsOnline: true));
    }
}

public sealed class BlockedPlayers : PartyScene
{
    protected override void Open()
    {
        Open<BlackListDialog>();
        Receive(Messages.BlackList,
            new RoleFriendList { RoleFriendValues = { new RoleFriendValue { RoleName = "卖灯油的" }, new RoleFriendValue { RoleName = "<color=#F00>!!!" } } });
    }
}

/// <summary>The profile of an advanced player who isn't a friend.</summary>
public sealed class Profile : PartyScene
{
    protected override void Open()
    {
        base.Open();
        // Works on a clone, since the lines below overwrite name, job, skills and equipment, and
        // the member in Party should keep its own.
        var player = Party.members[2].encryptionTeamMemberValue.origin.Clone();
        var state = player.StateData;
        (state.Id, state.Name, state.JobId, state.SkinIndex, state.UnlockLevel, state.AttackPower, state.GuildName) = (1000077, "柳影", 5, 1, 45, 1285, "长明社");
        (state.ArtifactIndex, state.ArtifactRowIndex, state.ArtifactRowLevel) = (Shipped.Data.artifactTemplates.First().index.Value, 4, 1);
        // Replaces the member's skills with the first six skill templates, each learnt to level 4.
        player.SkillData = new RoleSkillData { RoleSkillValues = { Shipped.Data.skillTemplates.Take(6)
            .Select(static skill => new RoleSkillValue { SkillIndex = skill.index.Value, SkillLearnLevel = 4 }) } };
        foreach (var worn in player.RoleEquipmentData.EquipmentValue)
            (worn.EquipmentData.ItemExtraValue, worn.EquipmentData.ItemExtraValue2) = (5, 5);
        View<OtherPlayerInfoDialog>().Show(new OtherPlayerInfo { TeamMemberValue = player, IsInviteGuild = true }, hideActionButton: false);
    }
}

public sealed class Rankings : PartyScene
{
    static readonly string[] names = ["老张", "柳影", "月白", "墨言", "石头", "白露", "南风", "霜降", "阿辰", "拾灯的人", "惊蛰", "半盏茶", "青禾", "听雪", "小鱼干", "归鸿", "踏歌"];

    protected override void Open()
    {
        base.Open();
        // The player's state is set before the dialog opens and the ranking arrives.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(Party.members[0].encryptionTeamMemberValue.origin.StateData));
        Open<RankingsDialog>();
        // The 17 names get ranks 1 to 17 with totals falling by 2 from 58 to 26, and jobs going
        // round from 3 to 9. The player's own entry has rank 23 and total 14, so it lies below the
        // list and isn't part of it.
        Receive(Messages.LevelRanking, new RankArtifactData
        {
            RankArtifactValues = { names.Select(static (name, index) => Entry(index + 1, name, 1000100 + index, index % 7 + 3, 58 - index * 2)) },
            OwnRankArtifactValue = Entry(23, "青松", 1000021, 14, 14),
        });
    }

    /// <summary>
    /// The skin follows from the rank, 1 for odd ranks and 0 for even ones, so that neighbours in
    /// the list differ.
    /// </summary>
    static RankArtifactValue Entry(int rank, string name, long id, int job, int total) =>
        new() { Rank = rank, RoleId = id, RoleName = name, RoleJobIndex = job, RoleSkinIndex = rank % 2, Total = total };
}
