using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>
/// Base of the party's fights against one boss whose health is kept by the server. While the party hits the boss, the damage is
/// reported at most once every two seconds.
/// </summary>
public abstract class BossFight<TFight, TRecord> : StageFight<TFight, TRecord>
    where TFight : BossFight<TFight, TRecord>, new()
    where TRecord : class
{
    const float SecondsUntilBoss = 1, SecondsAfterVictory = 4;

    /// <summary>Whether the boss is dead. The party stays for a moment before it returns.</summary>
    public readonly Watched<bool> isBossDead = new(false);

    /// <summary>Position of the boss, opposite the party.</summary>
    static readonly Vector2 bossPoint = new(2.9f, -1.2f);

    readonly ServerBosses bosses;

    protected BossFight() => bosses = new(() => Report(bosses!.TakeTotalDamage()));

    protected abstract FighterTemplate Boss { get; }

    protected abstract void Report(long damage);

    protected override void Enter()
    {
        var team = TeamManager.GetInstance();
        team.LoadTeam(Vector2.Zero);
        team.LoadAllMember();
        Formation.SetPositions([bossPoint]);
        Later(SecondsUntilBoss, IfStillRunning(() =>
        {
            if (isBossDead.Value)
                return;
            bosses.Spawn(Boss, 0, bossPoint);
            OnSpawned();
        }));
    }

    protected override void Leave()
    {
        bosses.Clear();
        isBossDead.Value = false;
    }

    protected virtual void OnSpawned() { }

    /// <summary>Ends the fight when the server has ended it. If the boss is dead, its death is shown first.</summary>
    protected void Finish(bool isDead)
    {
        if (!IsOnStage || !isDead)
        {
            Exit(true);
            return;
        }
        if (isBossDead.Value)
            return;
        isBossDead.Value = true;
        bosses.KillOne(static _ => true);
        Later(SecondsAfterVictory, IfStillRunning(() => Exit(true)));
    }
}
