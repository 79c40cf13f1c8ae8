/*
 * Stages the dialogs around a party. PartyScene.Open sets the player's role id and sends a team of
 * three with the player as leader. Scenes that need this party call base.Open before they open
 * their dialog; Relations, PartyBoard and PartyRecruiting skip it and so set up no party.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Net;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>Base class of scenes with a party of three, which the player leads.</summary>
public abstract class PartyScene : GameScene
{
    protected static TeamManager Party => TeamManager.GetInstance();

    protected override void Open()
    {
        SyncUtils.GetInstance().SetRoleId(1000021);
        Receive(Messages.Team, new TeamData
        {
            LeaderId = 1000021,
            TeamMemberValues = { Member(1000021, "青松", 14, 25), Member(1000034, "小满", 5, 23, skin: 1), Member(1000058, "月白", 3, 21) },
        });
    }

    /// <summary>
    /// Each member wears, for every equipment type, the piece with the highest level that is not
    /// above their own. With pieces of level 10, 20 and 30, a member of level 25 gets the one of
    /// level 20. A type without a low enough piece gets no entry.
    /// </summary>
    static TeamMemberValue Member(long id, string name, int job, int level, int skin = 0) => new()
    {
        StateData = Role(id, name, job, level, level, skin).StateData,
        SkillData = new(),
        RoleEquipmentData = new()
        {
            EquipmentValue =
            {
                Shipped.Data.equipmentTemplates.Where(piece => piece.level.Value <= level).GroupBy(static piece => piece.equipmentType)
                    .Select(static pieces => new RoleEquipmentValue
                    {
                        EquipmentType = (int)pieces.Key,
                        EquipmentData = new ItemData { ItemIndex = pieces.MaxBy(static piece => piece.level.Value)!.index.Value }
                    }),
            },
        },
    };
}

public sealed class Relations : PartyScene
{
    protected override void Open() => Open<ChooseRelationDialog>();
}

public sealed class PartyInvitation : PartyScene
{
    protected override void Open()
    {
        base.Open();
        Receive(Messages.TeamRecruiting, new Int64Data { Value = 1 });
        Open<TeamInviteDialog>();
    }
}

public sealed class PartyBoard : PartyScene
{
    protected override void Open()
    {
        // Sent before the dialog opens, unlike the data in most lobby scenes.
        Receive(Messages.TeamRecruits, new TeamRecruitData { TeamRecruitValues = { Recruit(1, 99, 14, 5, 3), Recruit(20, 30, 14), Recruit(1, 99, 5, 3) } });
        Open<TeamRecruitDialog>();
    }

    /// <summary>
    /// Only a recruit with a maximum below 99 names wanted jobs, here the second. Member levels are
    /// 18 plus the job, so jobs 14, 5 and 3 give 32, 23 and 21.
    /// </summary>
    static TeamRecruitValue Recruit(int min, int max, params int[] jobs) =>
        new()
        {
            MinSoulPower = min, MaxSoulPower = max, JobIndexes = { max < 99 ? [14, 3, 5] : [] }, MemberJobs = { jobs },
            MemberLevels = { jobs.Select(static job => 18 + job) }
        };
}

public sealed class PartyRecruiting : PartyScene
{
    protected override void Open() => Open<TeamRecruitSettingsDialog>();
}

public sealed class MemberActions : PartyScene
{
    protected override void Open()
    {
        base.Open();
        // The id is that of the second member, the same one that members[1] selects below, so both
        // must change together.
        Receive(Messages.TeamMemberStatus, new Int64Array2Data { Values = { 1000034, -1 } });
        TeamActionDialog.GetInstance().Show(Party.members[1].encryptionTeamMemberValue);
    }
}

public sealed class MemberInfo : PartyScene
{
    protected override void Open()
    {
        base.Open();
        TeamMemberInfoDialog.GetInstance().Show(Party.members[1].encryptionTeamMemberValue);
    }
}
