using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A friendly duel with another player. The result has no consequences.</summary>
public sealed class FriendPkManager : TwoSidedFight<FriendPkManager, FriendPkData>, IStartsWithGame
{
    /// <summary>Milliseconds until an unanswered request for a fighter is repeated.</summary>
    const long ResendMilliseconds = 5000;

    public override string ResultWord => DuelResult.Of(IsWon == true);

    protected override IndexTemplate? Location => ArenaStages.Named("切磋");

    protected override bool EndsOnArrival => false;

    protected override bool StopsWhenDecided => false;

    /// <summary>Challenges a player, one against one.</summary>
    public void Challenge(long roleId) => Challenge(Messages.FriendPk, roleId);

    /// <summary>Challenges another player's whole party, with the player's own party.</summary>
    public void ChallengeTeam(long roleId) => Challenge(Messages.FriendTeamPk, roleId);

    public void StartPk(FriendPkData duel)
    {
        if (!GameUtil.GetInstance().SpecialAction())
            Begin(duel, duel.OwnTeam, duel.FriendTeam, Messages.Fighter, ResendMilliseconds);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsRunning, weakHeals: true);
        ServerMsgManager.GetInstance().On(Messages.FriendPk, StartPk);
    }

    /// <summary>Does nothing: the server doesn't need the result.</summary>
    protected override void Report() { }

    static void Challenge(IRequest<Int64Data> request, long roleId)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else
            Request(request, new Int64Data { Value = roleId });
    }
}
