using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A fight in the job arena between two heroes of the same job. The challenger can win the opponent's rank.</summary>
public sealed class ArenaJobManager : TwoSidedFight<ArenaJobManager, ArenaSameJobBattleInfo>, IStartsWithGame
{
    const float StartDistance = 6;

    /// <summary>An interrupted fight that the player is asked to continue.</summary>
    (ArenaSameJobBattleInfo Battle, Deadline End) unfinishedFight;

    /// <summary>The new rank. A player who beats an opponent with a better rank gets that rank.</summary>
    public override string ResultNote => IsWon == true && state.Value is { TargetRoleRank: > 0 } battle && battle.TargetRoleRank < battle.StartRank
        ? $"{Word("排名")}{Colon}{battle.TargetRoleRank} ↑"
        : "";

    protected override IndexTemplate? Location => ArenaStages.Named("职业竞技");

    protected override int DamageBuffLevel => 3;

    protected override bool DamageBuffGrows => false;

    protected override bool EndsOnArrival => false;

    public void Refresh(ArenaSameJobBattleInfo battle) => Refresh(battle, Deadline.In(battle.BattleLeftDuring));

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsRunning, weakHeals: true, withoutOuterBuffs: true);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JobArenaBattle, Refresh);
        messages.On(Messages.UnfinishedJobArenaBattle, AskToContinue);
    }

    protected override (float X, float Spread) StartPositionOf(EncryptionTeamMemberValue member) => (StartDistance, 1);

    protected override void Report() => RDPUtils.GetInstance().Report(ResultOf(state.Value!.Version), Messages.JobArenaResult);

    void Refresh(ArenaSameJobBattleInfo battle, Deadline end)
    {
        if (!GameUtil.GetInstance().SpecialAction())
            Begin(battle, battle.OwnTeamMemberValues, battle.TargetTeamMemberValues, end);
    }

    /// <summary>
    /// Asks whether to continue an unfinished fight; declining gives it up. A message without fighters means that there is no such fight.
    /// </summary>
    void AskToContinue(ArenaSameJobBattleInfo battle)
    {
        if (IsRunning || battle.OwnTeamMemberValues.Count + battle.TargetTeamMemberValues.Count == 0)
            return;
        unfinishedFight = (battle, Deadline.In(battle.BattleLeftDuring));
        AskOnce(static () => "有未完成的战斗,是否继续?", ContinueFight, static () => Request(Messages.JobArenaRefusal));
    }

    /// <summary>Continues the unfinished fight, unless its time has run out while the question was open.</summary>
    void ContinueFight()
    {
        if (unfinishedFight.End.IsOver)
        {
            Toast("挑战已结束");
            Request(Messages.JobArenaRefusal);
        }
        else if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
            Refresh(unfinishedFight.Battle, unfinishedFight.End);
    }
}
