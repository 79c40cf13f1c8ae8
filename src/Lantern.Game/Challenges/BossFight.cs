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
    const float SecondsUntilBoss = 1, SecondsOfTriumph = 4;

    /// <summary>It lies on the ground, and the party has a moment before it goes home.</summary>
    public readonly Watched<bool> hasFallen = new(false);

    /// <summary>It towers over the party from the other side of the stage.</summary>
    static readonly Vector2 bossPlace = new(2.9f, -1.2f);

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
        Later(SecondsUntilBoss, WhileHeld(() =>
        {
            if (hasFallen.Value)
                return;
            bosses.Spawn(Boss, 0, bossPlace);
            OnSpawned();
        }));
    }

    protected override void Leave()
    {
        bosses.Clear();
        hasFallen.Value = false;
    }

    /// <summary>The boss has come.</summary>
    protected virtual void OnSpawned() { }

    /// <summary>The server says that it is over. A boss that is dead falls first, for all to see.</summary>
    protected void Finish(bool isDead)
    {
        if (!IsOnStage || !isDead)
        {
            Exit(true);
            return;
        }
        if (hasFallen.Value)
            return;
        hasFallen.Value = true;
        bosses.KillOne(static _ => true);
        Later(SecondsOfTriumph, WhileHeld(() => Exit(true)));
    }
}
