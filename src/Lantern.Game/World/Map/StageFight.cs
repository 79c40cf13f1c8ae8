using Lantern.Game.Combat;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>
/// Base of the battles that take the stage from the idle adventure and give it back: a dungeon, a boss, a raid, a duel. While one
/// holds its record, nobody travels and no other begins. It says which stage it wants, who comes onto it and who leaves; the record
/// itself can be watched by all that shows the fight.
/// </summary>
public abstract class StageFight<TFight, TRecord> : Singleton<TFight>, IDungeon
    where TFight : StageFight<TFight, TRecord>, new()
    where TRecord : class
{
    const float SecondsAfterDefeat = 2;

    /// <summary>What the server last said of the fight; nothing while none runs.</summary>
    public readonly Watched<TRecord?> state = new(null);

    /// <summary>Grows with each fight, so that none takes the steps of the last one for its own.</summary>
    int number;

    /// <summary>All heroes lie down that fight in the party's place. They don't come back.</summary>
    bool isLost;

    public bool IsRunning => state.Value is not null;

    /// <summary>Until when it goes on, as far as the server has said.</summary>
    public virtual Deadline Ends { get; protected set; }

    /// <summary>
    /// What was last known of the fight that the player has just left. Until the server has answered the way home, news of it may still be
    /// on the way.
    /// </summary>
    protected TRecord? Last { get; set; }

    /// <summary>The curtain has opened on its own stage.</summary>
    protected bool IsOnStage { get; private set; }

    protected abstract MapModuleTemplate Stage { get; }

    /// <summary>Whose name stands over the stage; nothing for a fight that comes to the place where the role is.</summary>
    protected virtual IndexTemplate? Place => null;

    /// <summary>A few go on when the role arrives somewhere, as the server knows them.</summary>
    protected virtual bool EndsWithJourney => true;

    /// <summary>Behind the curtain, on the empty stage: the fighters come.</summary>
    protected abstract void Enter();

    /// <summary>While the record is still held: the fighters go.</summary>
    protected abstract void Leave();

    protected virtual void FixedStep(float delta) { }

    /// <summary>As if the player had left.</summary>
    protected virtual void OnDefeat() => Exit(true);

    public void Exit(bool needChangeMap)
    {
        if (!IsRunning)
            return;
        GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);
        if (IsOnStage)
            Leave();
        IsOnStage = false;
        GameUtil.GetInstance().fightPlace.Value = null;
        (Last, state.Value) = (state.Value, null);
        SpawnUtil.GetInstance().SetAutoUpload(true);
        TeamManager.GetInstance().RefreshTeamMemberShow();
        if (needChangeMap)
            GameUtil.GetInstance().ComeHome();
    }

    protected override void Init()
    {
        GameUtil.GetInstance().AddSpecialAction(() => IsRunning);
        ServerMsgManager.GetInstance().On(Messages.MapChange, _ => Last = null, turn: 1);
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Leaves) Exit(false); });
        if (EndsWithJourney)
            AllDungeonManager.GetInstance().Add(this);
    }

    /// <param name="byItself">The hero goes there without the player, who may have his hands full elsewhere.</param>
    protected void Begin(TRecord record, bool byItself = false)
    {
        if (Hold(record, byItself))
            TakeStage();
    }

    /// <summary>
    /// Any other fight gives the stage back first, and all that the player has opened makes way. The idle battle goes on until this one
    /// takes the stage. Who has gone back to his heroes before the answer came isn't called away from them.
    /// </summary>
    /// <param name="goesOn">It is still the fight that is held already, with other fighters.</param>
    protected bool Hold(TRecord record, bool byItself = false, bool goesOn = false)
    {
        if (MapManager.GetInstance().currentBaseMapModule is null)
            return false;
        AllDungeonManager.GetInstance().Begin(this);
        (number, isLost) = (goesOn ? number : number + 1, false);
        state.Value = record;
        if (!byItself)
            PanelManager.GetInstance().ShowGround(andQuestions: false);
        return true;
    }

    protected void TakeStage()
    {
        View<MapChangingDialog>().Hide();
        SpawnUtil.GetInstance().SetAutoUpload(false);
        SpawnUtil.GetInstance().ClearGroundMob();
        ChangeStage();
    }

    /// <summary>It begins, or goes on elsewhere.</summary>
    protected void ChangeStage() => UiSwitchScene.GetInstance().StartAnimation(WhileHeld(() =>
    {
        if (IsOnStage)
            Leave();
        else
            Haul.GetInstance().Begin();
        MapManager.GetInstance().OpenMap(Stage);
        ColliderSystem.GetInstance().KeepTogether();
        IsOnStage = true;
        GameUtil.GetInstance().fightPlace.Value = Place ?? GameUtil.GetInstance().currentMap.Value ?? new MapNodeTemplate();
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
        try
        {
            Enter();
        }
        catch
        {
            // Somebody came incomplete. Without those who fight nobody would ever end it.
            Exit(true);
            throw;
        }
    }));

    /// <summary>As the server says with each word of the fight. Not every server sets a time.</summary>
    protected void EndIn(long seconds) => Ends = seconds > 0 || IsRunning && Ends != default ? Ends.Again(seconds) : default;

    /// <summary>For whatever runs later: it does nothing once this fight is over, even if another one runs by then.</summary>
    public Action WhileHeld(Action step)
    {
        var fight = number;
        return () =>
        {
            if (IsRunning && fight == number)
                step();
        };
    }

    void OnFixedStep()
    {
        FixedStep(App.Current.Clock.FixedDelta);
        if (isLost || !IsRunning || !TemporaryTeamManager.GetInstance().IsBeaten())
            return;
        isLost = true;
        Later(SecondsAfterDefeat, WhileHeld(OnDefeat));
    }
}
