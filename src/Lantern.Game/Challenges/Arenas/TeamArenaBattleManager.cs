/*
 * Runs a team arena fight from the server's message to the report of its result. Init registers
 * the fight with the combat logic and subscribes Refresh, which begins a fight with both parties
 * and the time left. The base class drives the fight and provides Own, Foes and IsWon, from which
 * Report builds the statistics. When the state becomes null, the team dialog starts its match
 * cooldown.
 */
using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A fight between parties in the team arena. Afterwards the server gets the statistics of all heroes.</summary>
public sealed class TeamArenaBattleManager : TwoSidedFight<TeamArenaBattleManager, TeamArenaBattleInfo>, IStartsWithGame
{
    protected override IndexTemplate? Location => ArenaStages.Named("组队竞技");

    protected override MapModuleTemplate Stage => ArenaStages.Team;

    protected override int DamageBuffLevel => 1;

    protected override bool DamageBuffGrows => false;

    /// <summary>
    /// Follows the same party size rule as Report, so both change together.
    /// </summary>
    protected override bool StopsWhenDecided => IsReported;

    /// <summary>Whether the server gets the result. It only accepts parties of one to four heroes.</summary>
    bool IsReported => Own.Count is > 0 and <= PartyRules.MaxMembers && Foes.Count is > 0 and <= PartyRules.MaxMembers;

    public void Refresh(TeamArenaBattleInfo battle)
    {
        // The message is dropped, not queued, if SpecialAction returns true at this moment.
        if (!GameUtil.GetInstance().SpecialAction())
            Begin(battle, battle.MinTeamMemberValues, battle.EnemyTeamMemberValues, Deadline.In(battle.LeftDuring));
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsRunning, weakHeals: true, withoutOuterBuffs: true);
        ServerMsgManager.GetInstance().On(Messages.TeamArenaBattle, Refresh);
        state.AddListener(static battle => { if (battle is null) View<ArenaTeamDialog>().MatchCooldown(); });
    }

    protected override void Report()
    {
        // An empty party, or one above PartyRules.MaxMembers, leads to a log entry and no message.
        if (!IsReported)
        {
            LogUtil.E("战斗结果无效,不提交"); // Not translated.
            return;
        }
        // The own party is reported as the challenger. Anything but a clear win, including an
        // undecided null, names the defender as winner. The version comes from the state, which
        // must still be set here.
        RDPUtils.GetInstance().Report(new ArenaTeamBattleResult
        {
            WinTeamNo = IsWon == true ? ArenaTeam.Challenger : ArenaTeam.Defender,
            Version = state.Value!.Version,
            ArenaTeamMemberInfos1 = { Own.Select(StatsOf) },
            ArenaTeamMemberInfos2 = { Foes.Select(StatsOf) },
        }, Messages.TeamArenaResult);
    }

    static ArenaTeamMemberInfo StatsOf(Duelist fighter) => new()
    {
        RoleId = fighter.RoleId,
        MakeDamage = fighter.DamageMade,
        TakeDamage = fighter.DamageTaken,
        MakeControl = fighter.ControlCount,
        LeftHp = fighter.HpPercentLeft,
    };
}
