using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>
/// Base of the fights that replace the idle battle on the stage: dungeons, bosses, raids and duels. While <see cref="state"/> is set,
/// most journeys and other fights can't begin. Derived classes choose the stage and add and remove the fighters.
/// </summary>
public abstract class StageFight<TFight, TRecord> : Singleton<TFight>, IDungeon
    where TFight : StageFight<TFight, TRecord>, new()
    where TRecord : class
{
    const float SecondsAfterDefeat = 2;

    /// <summary>The newest record of the fight from the server. Null while no fight is running.</summary>
    public readonly Watched<TRecord?> state = new(null);

    /// <summary>Incremented for each fight, so that <see cref="IfStillRunning"/> can distinguish them.</summary>
    int fightNumber;

    /// <summary>Whether all heroes that fight instead of the party are defeated. They don't revive.</summary>
    bool isLost;

    public bool IsRunning => state.Value is not null;

    /// <summary>When the fight ends; default if the server hasn't set a time.</summary>
    public virtual Deadline Ends { get; protected set; }

    /// <summary>
    /// The record of the fight that the player has just left. Until the server answers the request to return, messages of that fight
    /// may still arrive.
    /// </summary>
    protected TRecord? ExitedRecord { get; set; }

    /// <summary>Whether the fight's own stage is loaded.</summary>
    protected bool IsOnStage { get; private set; }

    protected abstract MapModuleTemplate Stage { get; }

    /// <summary>The template whose name is shown over the stage. Null for a fight at the role's place.</summary>
    protected virtual IndexTemplate? Location => null;

    /// <summary>Whether the fight ends when the role arrives at a place. Otherwise the party only appears there after the fight.</summary>
    protected virtual bool EndsOnArrival => true;

    /// <summary>Adds the fighters. Called behind the curtain, on the empty stage.</summary>
    protected abstract void Enter();

    /// <summary>Removes the opponents. Called while <see cref="state"/> is still set.</summary>
    protected abstract void Leave();

    protected virtual void FixedStep(float delta) { }

    /// <summary>Called after all heroes of a temporary team are defeated. By default the player leaves the fight.</summary>
    protected virtual void OnDefeat() => Exit(true);

    public void Exit(bool needChangeMap)
    {
        if (!IsRunning)
            return;
        GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);
        if (IsOnStage)
            Leave();
        IsOnStage = false;
        GameUtil.GetInstance().fightLocation.Value = null;
        (ExitedRecord, state.Value) = (state.Value, null);
        SpawnUtil.GetInstance().SetAutoUpload(true);
        TeamManager.GetInstance().RefreshTeamMemberShow();
        if (needChangeMap)
            GameUtil.GetInstance().ReturnToMap();
    }

    protected override void Init()
    {
        GameUtil.GetInstance().AddSpecialAction(() => IsRunning);
        ServerMsgManager.GetInstance().On(Messages.MapChange, _ => ExitedRecord = null, order: 1);
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) Exit(false); });
        if (EndsOnArrival)
            AllDungeonManager.GetInstance().Add(this);
    }

    /// <param name="isAutomatic">Whether the fight begins without an action of the player, whose open views then stay open.</param>
    protected void Begin(TRecord record, bool isAutomatic = false)
    {
        if (TryReserveStage(record, isAutomatic))
            OccupyStage();
    }

    /// <summary>
    /// Ends any other fight, sets the record and, unless <paramref name="isAutomatic"/>, closes the views that the player has opened.
    /// The idle battle continues until <see cref="OccupyStage"/>. Returns false if the role has left the game in the meantime.
    /// </summary>
    /// <param name="isSameFight">Whether this is the fight that is already running, with other fighters.</param>
    protected bool TryReserveStage(TRecord record, bool isAutomatic = false, bool isSameFight = false)
    {
        if (MapManager.GetInstance().currentBaseMapModule is null)
            return false;
        AllDungeonManager.GetInstance().Begin(this);
        (fightNumber, isLost) = (isSameFight ? fightNumber : fightNumber + 1, false);
        state.Value = record;
        if (isAutomatic)
            return true;
        var hasOpenView = PanelManager.GetInstance().FindTop(includeQuestions: false) is not null;
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        if (hasOpenView)
            App.Current.Pointer.OnViewsClosed();
        return true;
    }

    /// <summary>Pauses the idle battle and loads the fight's stage.</summary>
    protected void OccupyStage()
    {
        View<MapChangingDialog>().Hide();
        SpawnUtil.GetInstance().SetAutoUpload(false);
        SpawnUtil.GetInstance().ClearGroundMob();
        ChangeStage();
    }

    /// <summary>Loads the fight's stage behind the curtain, at the beginning or when the fight moves to another stage.</summary>
    protected void ChangeStage() => UiSwitchScene.GetInstance().StartAnimation(IfStillRunning(() =>
    {
        if (IsOnStage)
            Leave();
        else
            FightGains.GetInstance().Reset();
        MapManager.GetInstance().OpenMap(Stage);
        ColliderSystem.GetInstance().NarrowFightBounds();
        IsOnStage = true;
        GameUtil.GetInstance().fightLocation.Value = Location ?? GameUtil.GetInstance().currentMap.Value ?? new MapNodeTemplate();
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
        try
        {
            Enter();
        }
        catch
        {
            // The data of a fighter was incomplete. Without its fighters the fight would never end.
            Exit(true);
            throw;
        }
    }));

    /// <summary>Updates the end of the fight from the seconds left that the server sends. 0 = no time limit, unless one was set before.</summary>
    protected void EndIn(long secondsLeft) => Ends = secondsLeft > 0 || IsRunning && Ends != default ? Ends.Resync(secondsLeft) : default;

    /// <summary>Wraps an action that runs later. The returned action does nothing once this fight is over, even if another fight is running.</summary>
    public Action IfStillRunning(Action action)
    {
        var expectedNumber = fightNumber;
        return () =>
        {
            if (IsRunning && expectedNumber == fightNumber)
                action();
        };
    }

    void OnFixedStep()
    {
        FixedStep(App.Current.Clock.FixedDelta);
        if (isLost || !IsRunning || !TemporaryTeamManager.GetInstance().IsDefeated())
            return;
        isLost = true;
        Later(SecondsAfterDefeat, IfStillRunning(OnDefeat));
    }
}
