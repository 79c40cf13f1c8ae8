using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A ranked duel, alone or with the party. It has no time limit.</summary>
public sealed class PkManager : TwoSidedFight<PkManager, PkData>, IStartsWithGame
{
    const float StartDistance = 4;

    public override string ResultWord => DuelResult.Of(IsWon == true);

    protected override IndexTemplate? Location => ArenaStages.Named("积分对决");

    protected override MapModuleTemplate Stage => ArenaStages.Duel;

    protected override bool EndsOnArrival => false;

    protected override bool StopsWhenDecided => false;

    /// <summary>Begins the duel. A running fight is ended first, unless its <see cref="EndsOnArrival"/> is false: then the duel is ignored.</summary>
    public void StartPk(PkData duel)
    {
        if (IsRunning || duel.OwnTeamMemberValues.Count + duel.EnemyTeamMemberValues.Count == 0)
            return;
        AllDungeonManager.GetInstance().Exit(false);
        if (!GameUtil.GetInstance().SpecialAction())
            Begin(duel, duel.OwnTeamMemberValues, duel.EnemyTeamMemberValues);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsRunning);
        ServerMsgManager.GetInstance().On(Messages.Pk, StartPk);
    }

    protected override (float X, float Spread) StartPositionOf(EncryptionTeamMemberValue member) => (StartDistance, 0);

    protected override void Report() =>
        RDPUtils.GetInstance().Report(new Int64Array2Data { Values = { state.Value!.PkId, IsWon == true ? 1 : 0 } }, Messages.PkResult);
}
