using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>The choice between the three arenas. All are open to this hero.</summary>
public class Arenas : AccountScene
{
    protected const long Own = 1000021;

    /// <summary>Names and jobs of the opponents.</summary>
    protected static readonly (string Name, int Job)[] people = [("白露", 14), ("阿辰", 5), ("惊蛰", 11), ("老张", 3), ("霜降", 6), ("沈未眠", 9), ("顾三更", 4), ("柳影", 8),
        ("素秋", 7), ("谷雨", 5), ("温不语", 3), ("秦小刀", 11)];

    public override bool IsAlsoBroad => true;

    protected virtual int SoulLevel => 52;

    protected sealed override void Open()
    {
        var own = Role(Own, "青松", 14, SoulLevel, SoulLevel).StateData;
        own.AttackPower = 2040;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(own));
        SyncUtils.GetInstance().SetRoleId(Own);
        Fill();
    }

    protected virtual void Fill() => Open<ArenaChooseTypeDialog>();

    protected static RoleBaseInfo Face(int index) =>
        index < 0 ? new() { RoleId = Own, RoleName = "青松", RoleJobIndex = 14, RoleLevel = 52, RoleUnlockLevel = 52 }
        : new() { RoleId = 100 + index, RoleName = people[index].Name, RoleJobIndex = people[index].Job, RoleLevel = 51, RoleUnlockLevel = 50 + index % 7 };
}

/// <summary>The choice for a hero to whom only the duel is open.</summary>
public sealed class ArenasOfTheYoung : Arenas
{
    protected override int SoulLevel => 23;
}

public sealed class JobArenaLobby : Arenas
{
    protected override void Fill()
    {
        Open<ArenaSingleDialog>();
        Hear(Messages.JobArena, new ArenaSameJobRoleInfo
        {
            CurrentRank = 12, TodayMaxRank = 12, LeftChallengeTimes = 3, MaxChallengeTimes = 5,
            ArenaSameJobTargetInfos =
            {
                new[] { 14, 13, 11, 10, 9 }.Select(static (rank, place) => new ArenaSameJobTargetInfo
                {
                    TargetRoleId = rank, TargetRoleName = people[4 - place].Name, TargetRoleRank = rank, TargetRoleJobId = 14,
                    TargetRoleSkinIndex = place == 2 ? 1 : 0,
                    TargetRoleAttackPower = 2600 - 40 * rank, TargetRoleUnlockLevel = 66 - rank / 2, TargetRoleGuildName = place % 2 == 0 ? "" : "听雨楼",
                    Status = rank == 11 ? 1 : 0,
                }),
            },
        });
    }
}

public sealed class JobArenaReports : Arenas
{
    protected override void Fill()
    {
        Open<ArenaJobLogDialog>();
        Hear(Messages.JobArenaLog, new ArenaSameJobBattleLog
        {
            JobIndex = 14,
            ArenaSameJobBattleLogValues =
            {
                people.Take(6).Select(static (other, place) => new ArenaSameJobBattleLogValue
                {
                    AttackerRoleId = place == 2 ? 7 : Own, AttackerName = place == 2 ? other.Name : "青松",
                    TargetRoleId = place == 2 ? Own : 7, TargetName = other.Name,
                    IsWin = place != 1, StartRank = 20 - place, EndRank = 12 + place, BattleOverTime = 1_700_000_000 - 9000 * place,
                    BattleDuring = 31 + 17 * place % 60,
                    TotalDamage = 12_340 + 900 * place, TotalTakeDamage = 4_100 + 700 * place,
                }),
            },
        });
    }
}

public sealed class JobArenaRanking : Arenas
{
    protected override void Fill() => Open<ArenaRankingsDialog>();
}

public class TeamArenaLobby : Arenas
{
    protected override void Fill()
    {
        Open<ArenaTeamDialog>();
        Hear(Messages.TeamArena, Info());
        Hear(Messages.TeamArenaRanks, new TeamArenaRankInfo
        {
            TeamArenaRankValues =
            {
                Enumerable.Range(0, 9).Select(static place => new TeamArenaRankValue
                    {
                        Rank = place + 1, Score = 1240 - 40 * place,
                        RoleBaseInfos = { Enumerable.Range(0, 4).Select(member => Face(place == 3 && member == 0 ? -1 : (place * 3 + member) % people.Length)) }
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
            TeamArenaPartyMembers = { new[] { -1, 1, 2 }.Select(static member => new TeamArenaPartyMember { MemberBaseInfo = Face(member) }) }
        },
    };
}

public sealed class TeamArenaTruce : TeamArenaLobby
{
    protected override TeamArenaInfo Info()
    {
        var info = base.Info();
        (info.ChallengeStaus, info.TruceLeftDuring, info.TeamArenaPartyInfo.LeftRewardsTimes) = (2, 75, 0);
        return info;
    }
}

public sealed class TeamArenaAlone : TeamArenaLobby
{
    protected override TeamArenaInfo Info() => new();
}

public class TeamArenaReports : Arenas
{
    protected override void Fill()
    {
        Open<ArenaTeamLogDialog>();
        Hear(Messages.TeamArenaLog, new ArenaTeamLog { ArenaTeamLogValues = { Enumerable.Range(0, 4).Select(Fight) } });
    }

    protected static ArenaTeamLogValue Fight(int place) => new()
    {
        BattleLogId = place + 1, Team1Leader = Face(-1), Team2Leader = Face(place), Team1LeftHp = place == 1 ? 0 : 42 + 9 * place,
        Team2LeftHp = place == 1 ? 35 : 0, TeamNo = 1, WinTeamNo = place == 1 ? 2 : 1,
        BattleOverTime = 1_700_000_000 - 900 * place, BattleDuring = 63 + 8 * place,
    };
}

public sealed class TeamArenaReport : TeamArenaReports
{
    protected override void Fill()
    {
        base.Fill();
        View<ArenaTeamLogDetailDialog>().Show(Fight(0));
        Hear(Messages.TeamArenaLogDetail, new ArenaTeamLogDetail
        {
            BattleLogId = 1,
            Team1LogMembers = { Enumerable.Range(-1, 4).Select(static place => Member(place, 90 - 25 * (place + 1))) },
            Team2LogMembers = { Enumerable.Range(4, 4).Select(static place => Member(place, 0)) },
        });
    }

    static ArenaTeamLogMember Member(int place, int left) => new()
    {
        BaseInfo = Face(place),
        LogInfo = new()
        {
            MakeDamage = 12_340 - 1_100 * Math.Abs(place), TakeDamage = 4_100 + 900 * Math.Abs(place), MakeControl = 2 + Math.Abs(place), LeftHp = left
        },
    };
}

public sealed class DuelLobby : Arenas
{
    protected override int SoulLevel => 34;

    protected override void Fill()
    {
        Open<PkDialog>();
        Hear(Messages.PkRanks, new PkRankData
        {
            PkRoleStatus = new() { Tier = 2, Score = 1060 },
            Name = { people.Select(static other => other.Name).Prepend("青松") },
            SoulPower = { Enumerable.Range(0, 13).Select(static place => 30 + place * 7 % 10) },
            Score = { Enumerable.Range(0, 13).Select(static place => 1060 - 20 * place) },
        });
    }
}

/// <summary>An arena fight between two heroes of the same job.</summary>
public class JobArenaFight : InGame
{
    public override float Seconds => 9;

    protected override void Open()
    {
        base.Open();
        Hear(Messages.JobArenaBattle, new ArenaSameJobBattleInfo
        {
            Version = 5, BattleLeftDuring = 180, OwnTeamMemberValues = { Member(1, "青松", "守护者", 50) }, TargetTeamMemberValues = { Member(9, "白露", "守护者", 50) }
        });
        Later(Seconds - 0.7f, Finish);
    }

    protected virtual void Finish() { }
}

public sealed class TeamArenaFight : InGame
{
    public override float Seconds => 9;

    protected override void Open()
    {
        base.Open();
        Hear(Messages.TeamArenaBattle, new TeamArenaBattleInfo
        {
            Version = 5, LeftDuring = 180,
            MinTeamMemberValues = { Member(1, "青松", "守护者", 50), Member(2, "小满", "游侠", 50), Member(3, "墨言", "炎术士", 50), Member(4, "月白", "精灵牧师", 50) },
            EnemyTeamMemberValues = { Member(5, "白露", "战士", 50), Member(6, "阿辰", "盗贼", 50), Member(7, "惊蛰", "巫师", 50), Member(8, "素秋", "精灵牧师", 50) },
        });
    }
}

public sealed class DuelLost : InGame
{
    public override float Seconds => 8;

    protected override void Open()
    {
        base.Open();
        Hear(Messages.Pk, new PkData { PkId = 5, OwnTeamMemberValues = { Member(1, "青松", "守护者", 30) }, EnemyTeamMemberValues = { Member(9, "柳影", "风灵", 30) } });
        Later(Seconds - 0.7f, static () => PkManager.GetInstance().GiveUp());
    }
}
