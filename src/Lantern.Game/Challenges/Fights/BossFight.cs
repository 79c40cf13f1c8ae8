using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>
/// Base of the fights of the party against one boss whose life belongs to the server. What it takes is reported every two seconds at
/// most, while hits land.
/// </summary>
public abstract class BossFight<TFight, TRecord> : StageFight<TFight, TRecord>
    where TFight : BossFight<TFight, TRecord>, new()
    where TRecord : class
{
    const float SecondsUntilBoss = 1;

    /// <summary>It towers over the party from the other side of the stage.</summary>
    static readonly Vector2 bossPlace = new(3.5f, 1);

    readonly LockedBosses bosses;

    protected BossFight() => bosses = new(() => Report(bosses!.TakeDamage()));

    protected abstract FighterTemplate Boss { get; }

    protected abstract void Report(long damage);

    protected override void Enter()
    {
        var team = TeamManager.GetInstance();
        team.LoadTeam(Vector2.Zero);
        team.LoadAllMember();
        Formation.Begin([bossPlace]);
        Later(SecondsUntilBoss, WhileHeld(() => bosses.Spawn(Boss, 0, bossPlace)));
    }

    protected override void Leave() => bosses.Clear();
}
