/*
 * Stages the arena lobbies, rankings, reports and fights with invented server messages. The lobby
 * and report scenes derive from Arenas, whose sealed Open sets up the local hero and then calls
 * OpenView, where each scene opens its dialog and sends the data for it. Opponents come from the
 * shared rivals table, mostly through Hero. The fights derive from InGame instead: they call
 * base.Open, send one battle message and, in some scenes, schedule an ending.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>The choice between the three arenas. All are open to this hero.</summary>
public class Arenas : GameScene
{
    protected const long OwnId = 1000021;

    /// <summary>Names and jobs of the opponents.</summary>
    protected static readonly (string Name, int Job)[] rivals = [("白露", 14), ("阿辰", 5), ("惊蛰", 11), ("老张", 3), ("霜降", 6), ("沈未眠", 9), ("顾三更", 4), ("柳影", 8),
        ("素秋", 7), ("谷雨", 5), ("温不语", 3), ("秦小刀", 11)];

    public override bool IsAlsoBroad => true;

    protected virtual int SoulLevel => 52;

    /// <summary>
    /// Sealed so that the hero and the role id are in place before any view opens. Subclasses vary
    /// the hero through SoulLevel and the view through OpenView.
    /// </summary>
    protected sealed override void Open()
    {
        var own = Role(OwnId, "青松", 14, SoulLevel, SoulLevel).StateData;
        own.AttackPower = 2040;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(own));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        OpenView();
    }

    protected virtual void OpenView() => Open<ArenaChooseTypeDialog>();

    /// <summary>
    /// A negative index stands for the player, others pick from rivals and must be below its length
    /// of 12. Rival 8, for example, gets id 108 and RoleUnlockLevel 50 + 8 % 7 = 51.
    /// </summary>
    protected static RoleBaseInfo Hero(int rival) =>
        rival < 0 ? new() { RoleId = OwnId, RoleName = "青松", RoleJobIndex = 14, RoleLevel = 52, RoleUnlockLevel = 52 }
        : new() { RoleId = 100 + rival, RoleName = rivals[rival].Name, RoleJobIndex = rivals[rival].Job, RoleLevel = 51, RoleUnlockLevel = 50 + rival % 7 };
}

/// <summary>The choice for a hero to whom only the duel is open.</summary>
public sealed class ArenasLocked : Arenas
{
    protected override int SoulLevel => 23;
}

public sealed class JobArenaLobby : Arenas
{
    protected override void OpenView()
    {
        Open<ArenaSingleDialog>();
        // The target ranks skip 12, which is the player's own rank. Names are taken backwards from
        // rivals[4] to rivals[0], so a sixth target would need a different index formula. Rank 14
        // gets attack power 2600 - 560 = 2040, equal to the hero's, and better ranks get more.
        Receive(Messages.JobArena, new ArenaSameJobRoleInfo
        {
            CurrentRank = 12, TodayMaxRank = 12, LeftChallengeTimes = 3, MaxChallengeTimes = 5,
            ArenaSameJobTargetInfos =
            {
                new[] { 14, 13, 11, 10, 9 }.Select(static (rank, index) => new ArenaSameJobTargetInfo
                {
                    TargetRoleId = rank, TargetRoleName = rivals[4 - index].Name, TargetRoleRank = rank, TargetRoleJobId = 14,
                    TargetRoleSkinIndex = index == 2 ? 1 : 0,
                    TargetRoleAttackPower = 2600 - 40 * rank, TargetRoleUnlockLevel = 66 - rank / 2, TargetRoleGuildName = index % 2 == 0 ? "" : "听雨楼",
                    Status = rank == 11 ? 1 : 0,
                }),
            },
        });
    }
}

public sealed class JobArenaReports : Arenas
{
    protected override void OpenView()
    {
        Open<ArenaJobLogDialog>();
        // The player attacks in every entry but the third, where the two sides swap ids and names,
        // and loses only the second. In BattleDuring the remainder applies to 17 * index before 31
        // is added, so the values are 31, 48, 65, 82, 39 and 56.
        Receive(Messages.JobArenaLog, new ArenaSameJobBattleLog
        {
            JobIndex = 14,
            ArenaSameJobBattleLogValues =
            {
                rivals.Take(6).Select(static (other, index) => new ArenaSameJobBattleLogValue
                {
                    AttackerRoleId = index == 2 ? 7 : OwnId, AttackerName = index == 2 ? other.Name : "青松",
                    TargetRoleId = index == 2 ? OwnId : 7, TargetName = other.Name,
                    IsWin = index != 1, StartRank = 20 - index, EndRank = 12 + index, BattleOverTime = 1_700_000_000 - 9000 * index,
                    BattleDuring = 31 + 17 * index % 60,
                    TotalDamage = 12_340 + 900 * index, TotalTakeDamage = 4_100 + 700 * index,
                }),
            },
        });
    }
}

public sealed class JobArenaRanking : Arenas
{
    /// <summary>
    /// Sends no message, so the dialog opens without any ranking data from this scene.
    /// </summary>
    protected override void OpenView() => Open<ArenaRankingsDialog>();
}

public class TeamArenaLobby : Arenas
{
    protected override void OpenView()
    {
        Open<ArenaTeamDialog>();
        Receive(Messages.TeamArena, Info());
        // The row with index 3 has rank 4 and score 1240 - 120 = 1120, the same as PartyRank and
        // PartyScore in Info, and its first member is the player. Keep these in step. The
        // remainder wraps the rival index, so the last row, with index 8, uses rivals 0 to 3
        // again.
        Receive(Messages.TeamArenaRanks, new TeamArenaRankInfo
        {
            TeamArenaRankValues =
            {
                Enumerable.Range(0, 9).Select(static index => new TeamArenaRankValue
                    {
                        Rank = index + 1, Score = 1240 - 40 * index,
                        RoleBaseInfos = { Enumerable.Range(0, 4).Select(member => Hero(index == 3 && member == 0 ? -1 : (index * 3 + member) % rivals.Length)) }
                    }),
            },
        });
    }

    protected virtual TeamArenaInfo Info() => new()
    {
        ChallengeStaus = 1,
        TeamArenaPartyInfo = new()
        {
            LeftRewardsTimes = 2, MaxRewardsTimes = 3, PartyScore = 1120, PartyRank = 4,
            TeamArenaPartyMembers = { new[] { -1, 1, 2 }.Select(static member => new TeamArenaPartyMember { MemberBaseInfo = Hero(member) }) }
        },
    };
}

public sealed class TeamArenaTruce : TeamArenaLobby
{
    protected override TeamArenaInfo Info()
    {
        // The base builds a new message on each call, so changing it here affects no other scene.
        // Score, rank and members stay as they are.
        var info = base.Info();
        (info.ChallengeStaus, info.TruceLeftDuring, info.TeamArenaPartyInfo.LeftRewardsTimes) = (2, 75, 0);
        return info;
    }
}

public sealed class TeamArenaAlone : TeamArenaLobby
{
    /// <summary>
    /// Without TeamArenaPartyInfo there is no party, but the base scene still sends the full
    /// ranking.
    /// </summary>
    protected override TeamArenaInfo Info() => new();
}

public class TeamArenaReports : Arenas
{
    protected override void OpenView()
    {
        Open<ArenaTeamLogDialog>();
        Receive(Messages.TeamArenaLog, new ArenaTeamLog { ArenaTeamLogValues = { Enumerable.Range(0, 4).Select(Fight) } });
    }

    /// <summary>
    /// Only index 1 is a defeat: team 1 has 0 left, team 2 has 35, and WinTeamNo differs from the
    /// player's TeamNo. The others leave team 1 with 42, 60 and 69.
    /// </summary>
    protected static ArenaTeamLogValue Fight(int index) => new()
    {
        BattleLogId = index + 1, Team1Leader = Hero(-1), Team2Leader = Hero(index), Team1LeftHp = index == 1 ? 0 : 42 + 9 * index,
        Team2LeftHp = index == 1 ? 35 : 0, TeamNo = 1, WinTeamNo = index == 1 ? 2 : 1,
        BattleOverTime = 1_700_000_000 - 900 * index, BattleDuring = 63 + 8 * index,
    };
}

public sealed class TeamArenaReport : TeamArenaReports
{
    protected override void OpenView()
    {
        base.OpenView();
        View<ArenaTeamLogDetailDialog>().Show(Fight(0));
        // BattleLogId 1 matches Fight(0), which the dialog was just told to show. Team 1 starts at
        // index -1, the player, and its members have 90, 65, 40 and 15 left, while the losing team
        // has 0.
        Receive(Messages.TeamArenaLogDetail, new ArenaTeamLogDetail
        {
            BattleLogId = 1,
            Team1LogMembers = { Enumerable.Range(-1, 4).Select(static index => Member(index, 90 - 25 * (index + 1))) },
            Team2LogMembers = { Enumerable.Range(4, 4).Select(static index => Member(index, 0)) },
        });
    }

    /// <summary>
    /// Abs is needed for the player's index of -1, which gets the same numbers as index 1: 11,240
    /// damage made and 5,000 taken.
    /// </summary>
    static ArenaTeamLogMember Member(int index, int hpPercentLeft) => new()
    {
        BaseInfo = Hero(index),
        LogInfo = new()
        {
            MakeDamage = 12_340 - 1_100 * Math.Abs(index), TakeDamage = 4_100 + 900 * Math.Abs(index), MakeControl = 2 + Math.Abs(index), LeftHp = hpPercentLeft
        },
    };
}

public sealed class DuelLobby : Arenas
{
    protected override int SoulLevel => 34;

    protected override void OpenView()
    {
        Open<PkDialog>();
        // Name, SoulPower and Score are parallel lists, matched by position. The 13 is the player
        // plus the 12 rivals, so it must change with the rivals table. The first Score, 1060, is
        // the player's own and equals the one in PkRoleStatus.
        Receive(Messages.PkRanks, new PkRankData
        {
            PkRoleStatus = new() { Tier = 2, Score = 1060 },
            Name = { rivals.Select(static other => other.Name).Prepend("青松") },
            SoulPower = { Enumerable.Range(0, 13).Select(static index => 30 + index * 7 % 10) },
            Score = { Enumerable.Range(0, 13).Select(static index => 1060 - 20 * index) },
        });
    }
}

/// <summary>An arena fight between two heroes of the same job.</summary>
public class JobArenaFight : InGame
{
    public override float PictureSeconds => 9;

    protected override void Open()
    {
        base.Open();
        Receive(Messages.JobArenaBattle, new ArenaSameJobBattleInfo
        {
            Version = 5, BattleLeftDuring = 180, OwnTeamMemberValues = { Member(1, "青松", "守护者", 50) }, TargetTeamMemberValues = { Member(9, "白露", "守护者", 50) }
        });
        // Runs at 8.3 seconds, which leaves 0.7 seconds for what a subclass shows in Finish.
        Later(PictureSeconds - 0.7f, Finish);
    }

    protected virtual void Finish() { }
}

public sealed class TeamArenaFight : InGame
{
    public override float PictureSeconds => 9;

    protected override void Open()
    {
        base.Open();
        // Ids run on from 1 to 8 across both teams, so no two fighters share one.
        Receive(Messages.TeamArenaBattle, new TeamArenaBattleInfo
        {
            Version = 5, LeftDuring = 180,
            MinTeamMemberValues = { Member(1, "青松", "守护者", 50), Member(2, "小满", "游侠", 50), Member(3, "墨言", "炎术士", 50), Member(4, "月白", "精灵牧师", 50) },
            EnemyTeamMemberValues = { Member(5, "白露", "战士", 50), Member(6, "阿辰", "盗贼", 50), Member(7, "惊蛰", "巫师", 50), Member(8, "素秋", "精灵牧师", 50) },
        });
    }
}

public sealed class DuelLost : InGame
{
    public override float PictureSeconds => 8;

    protected override void Open()
    {
        base.Open();
        Receive(Messages.Pk, new PkData { PkId = 5, OwnTeamMemberValues = { Member(1, "青松", "守护者", 30) }, EnemyTeamMemberValues = { Member(9, "柳影", "风灵", 30) } });
        // Giving up needs the duel from the message above, so it is scheduled after it, at 7.3
        // seconds.
        Later(PictureSeconds - 0.7f, static () => PkManager.GetInstance().GiveUp());
    }
}
