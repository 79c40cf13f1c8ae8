using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// Base of the fights against a guild's bosses. The player requests a fight, and the server's first message about it begins it. Late
/// messages about a fight that the player has just left are ignored.
/// </summary>
public abstract class GuildBossFight<TFight, TRecord> : BossFight<TFight, TRecord>
    where TFight : GuildBossFight<TFight, TRecord>, new()
    where TRecord : class, Google.Protobuf.IMessage<TRecord>, new()
{
    /// <summary>The damage that this client has reported in the current fight. Some servers don't send it back.</summary>
    public long ReportedDamage { get; private set; }

    protected abstract Request<Int32Data> StartMessage { get; }

    protected abstract Message<Int64Array2Data, TRecord> FightMessage { get; }

    protected abstract Message EndMessage { get; }

    /// <summary>The view that is shown during the fight.</summary>
    protected abstract BaseView Frame { get; }

    protected override FighterTemplate Boss => FindTemplate(state.Value!)!.Value.Boss;

    /// <summary>Decides which damage bonus of the heroes applies: the one against bosses or the one in dungeons.</summary>
    protected virtual BattleType BattleType => BattleType.Dungeon;

    protected override IndexTemplate? Location => Boss;

    protected override MapModuleTemplate Stage => FindTemplate(state.Value!)!.Value.Stage;

    public void Challenge(int bossIndex)
    {
        ExitedRecord = null;
        Request(StartMessage, bossIndex);
    }

    protected abstract long VersionOf(TRecord boss);

    protected abstract long SecondsLeft(TRecord boss);

    protected virtual bool IsDead(TRecord boss) => false;

    /// <summary>Copies the index of the boss from an earlier message to a later one, which may not contain it.</summary>
    protected abstract void CopyIndex(TRecord later, TRecord first);

    /// <summary>Returns the template and the stage of a boss, or null if it isn't in the game data.</summary>
    protected abstract (FighterTemplate Boss, MapModuleTemplate Stage)? FindTemplate(TRecord boss);

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(FightMessage, Update);
        messages.On(EndMessage, () => Exit(true));
    }

    protected override void Enter()
    {
        ReportedDamage = 0;
        base.Enter();
        Frame.Show();
    }

    protected override void Leave()
    {
        base.Leave();
        Frame.Hide();
    }

    protected override void Report(long damage)
    {
        ReportedDamage += damage;
        Request(FightMessage, new Int64Array2Data { Values = { VersionOf(state.Value!), damage } });
    }

    void Update(TRecord boss)
    {
        EndIn(SecondsLeft(boss));
        if (state.Value is { } known)
        {
            CopyIndex(boss, known);
            state.Value = boss;
            if (IsDead(boss))
                Finish(isDead: true);
        }
        else if (FindTemplate(boss) is not null && (ExitedRecord is null || VersionOf(ExitedRecord) != VersionOf(boss)))
            Begin(boss);
    }
}
