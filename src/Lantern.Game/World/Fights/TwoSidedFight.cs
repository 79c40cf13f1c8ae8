using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Base of the fights of heroes against heroes, the player's side on the left. They face each other until the curtain has opened, then
/// they strike. The first result counts, whatever comes after it: a blow, the end of the time, a player who gives up. Who stands then
/// lowers his weapon, the fight reports, and a moment later the role is back at its place.
/// </summary>
public abstract class TwoSidedFight<TFight, TRecord> : StageFight<TFight, TRecord>, ITwoSidedFight
    where TFight : TwoSidedFight<TFight, TRecord>, new()
    where TRecord : class
{
    /// <summary>Heroes wear too much for their own blows; with this buff a fight between them comes to an end.</summary>
    const int Heart = 346;
    const int HeartsAMinute = 4;
    const float SecondsUntilStart = 1.5f, SecondsAfterResult = 2, BuffSeconds = 300;

    int secondsFought;

    public IReadOnlyList<Duelist> Own { get; private set; } = [];

    public IReadOnlyList<Duelist> Foes { get; private set; } = [];

    public float? Loaded { get; private set; }

    public bool? IsWon { get; private set; }

    public long? SecondsLeft => Ends == default ? null : Ends.SecondsLeft;

    public virtual string ResultWord => IsWon == true ? "胜利" : "战败";

    public virtual string Gain => "";

    protected override MapModuleTemplate Stage => MapManager.GetInstance().pkMap;

    /// <summary>The stronger, the shorter the fight: one against one strikes hardest.</summary>
    protected virtual int HeartLevel => Own.Count == 1 && Foes.Count == 1 ? 3 : 1;

    /// <summary>With each minute all strike harder, so that no fight goes on forever. Arenas measure heroes as they are.</summary>
    protected virtual bool GetsFiercer => true;

    /// <summary>What the other side has besides.</summary>
    protected virtual int FoeBuff => 0;

    protected virtual bool IsOwnLeft => true;

    /// <summary>It is decided, and the server has to hear of it.</summary>
    protected abstract void Report();

    /// <summary>How far from the middle a hero begins, and how far up from there at most.</summary>
    protected virtual (float X, float Spread) PlaceOf(EncryptionTeamMemberValue member) =>
        (ScriptObjectManager.GetInstance().GetJobTemplate(member.encryptionRoleStateData.jobId)?.pvpFont.Value ?? 0, 1);

    public void PkDone(bool isWin)
    {
        if (!IsRunning || IsWon is not null)
            return;
        IsWon = isWin;
        StopLoading();
        foreach (var fighter in Own.Concat(Foes).Where(static fighter => fighter.IsStanding))
        {
            fighter.Combat!.GetCombatModule().GetAiModule().StopRunning();
            fighter.Combat.SetLockHp(true);
        }
        Report();
        View<PkProgressDialog>().Show(this);
        // Who has a window open doesn't see the stage.
        if (PanelManager.GetInstance().FindTop(orQuestion: false) is not null)
            Toast(ResultWord);
        Later(SecondsAfterResult, WhileHeld(() => Exit(true)));
    }

    /// <summary>As long as fighters are missing nothing has been lost. The server learns of it by the way home.</summary>
    public virtual void GiveUp()
    {
        if (Loaded is null)
            PkDone(false);
        else
            Exit(true);
    }

    protected override void Init()
    {
        base.Init();
        state.AddListener(record => { if (record is null) Forget(); });
        // The blows of a step come before the second that ends with it.
        GameManager.GetInstance().AddOneSecondUpdateEvent(EachSecond);
    }

    /// <summary>The server has sent both sides.</summary>
    /// <param name="end">Then the fight is lost. Without it only blows end it.</param>
    protected void Begin(TRecord record, IEnumerable<TeamMemberValue> own, IEnumerable<TeamMemberValue> foes, Deadline end = default)
    {
        // One who can't be read must be found before the fight holds the stage: nobody would ever end it.
        var (party, rivals) = (TeamManager.Read(own), TeamManager.Read(foes));
        if (party.Count + rivals.Count == 0 || !Hold(record))
            return;
        Ends = end;
        Meet(party, rivals);
    }

    /// <summary>The server has only named them. The idle battle goes on until all are known, those on the left first.</summary>
    /// <param name="question">Which message asks for a fighter.</param>
    /// <param name="byItself">Nobody has asked for it, and the player goes on with what he has opened.</param>
    protected void Begin(TRecord record, IReadOnlyCollection<long> own, IReadOnlyCollection<long> foes, IRequest<Int64Data> question, long timeOut,
        bool byItself = false)
    {
        // Where others are waited for than before, the player may be about to give up.
        if (own.Count + foes.Count == 0 || !Hold(record, byItself, goesOn: Loaded is not null))
            return;
        Loaded = 0;
        View<PkProgressDialog>().Show(this);
        ServerUtils.GetInstance().LoadTargetTeamMemberValues(IsOwnLeft ? [.. own.Union(foes)] : [.. foes.Union(own)], found =>
        {
            Loaded = null;
            Meet(found.Where(fighter => own.Contains(fighter.encryptionRoleStateData.id)),
                found.Where(fighter => foes.Contains(fighter.encryptionRoleStateData.id)));
        }, (number, all) => Loaded = (float)number / all, question, timeOut);
    }

    protected ArenaSameJobBattleResult ResultOf(long version) => new()
    {
        Version = version,
        Result = IsWon == true,
        DamageTimes = Own.Sum(static fighter => fighter.HitsMade),
        DamageTotal = Own.Sum(static fighter => fighter.DamageMade),
        DamageTakeTimes = Own.Sum(static fighter => fighter.HitsTaken),
        DamageTake = Own.Sum(static fighter => fighter.DamageTaken),
    };

    protected override void Enter()
    {
        FreeTeamManager.GetInstance().LoadTeam([.. Own.Select(static fighter => fighter.Member)], (_, index) => Come(Own[index], index, isOwn: true));
        for (var i = 0; i < Foes.Count; i++)
            Come(Foes[i], i, isOwn: false);
        Later(SecondsUntilStart, WhileHeld(Strike));
    }

    /// <summary>The player's heroes stay until the curtain closes that brings his own party back.</summary>
    protected sealed override void Leave() => CombatManager.GetInstance().ClearCombat(CombatTag.EnemyHero);

    protected sealed override void OnDefeat() => GiveUp();

    /// <summary>One side lies down.</summary>
    protected virtual void OnBeaten(bool isWin) => PkDone(isWin);

    void Meet(IEnumerable<EncryptionTeamMemberValue> own, IEnumerable<EncryptionTeamMemberValue> foes)
    {
        (Own, Foes) = ([.. own.Select(static member => new Duelist(member))], [.. foes.Select(static member => new Duelist(member))]);
        View<PkProgressDialog>().Show(this);
        TakeStage();
    }

    CombatModule? Come(Duelist fighter, int index, bool isOwn)
    {
        var spawner = CombatSpawner.GetInstance();
        var (x, spread) = PlaceOf(fighter.Member);
        if (isOwn == IsOwnLeft)
            x = -x;
        var hero = isOwn ? spawner.SpawnHero(fighter.Member, x, spread) : spawner.SpawnEnemy(fighter.Member, x, spread);
        if (hero is null)
            return null;
        fighter.Follow(hero.GetCombat());
        hero.TeamIndex = index;
        hero.SetCombatName(fighter.Name);
        hero.GetAiModule().StopBattle();
        hero.CombatActionStateChanged += OnCombatActionStateChanged;
        Strengthen(hero.GetCombat(), Heart, HeartLevel);
        if (!isOwn && FoeBuff > 0)
            Strengthen(hero.GetCombat(), FoeBuff, 1);
        return hero;
    }

    static void Strengthen(CombatMod hero, int buff, int level) =>
        hero.GetBuffMod().AddBuff(hero, ScriptObjectManager.GetInstance().GetBuffTemplate(buff), level, 1, BuffSeconds);

    void Strike()
    {
        if (IsWon is not null)
            return;
        foreach (var fighter in Own.Concat(Foes))
            fighter.Combat?.GetCombatModule().GetAiModule().StartBattle();
    }

    void EachSecond()
    {
        const int Minute = 60;
        if (SecondsLeft <= 0)
            PkDone(false);
        if (!GetsFiercer || !IsOnStage || IsWon is not null || ++secondsFought % Minute != 0)
            return;
        foreach (var fighter in Own.Concat(Foes).Where(static fighter => fighter.IsStanding))
            Strengthen(fighter.Combat!, Heart, HeartLevel + HeartsAMinute * secondsFought / Minute);
    }

    void OnCombatActionStateChanged(CombatModule actor, CombatActionState state)
    {
        if (state != CombatActionState.Dead)
            return;
        var isWin = !Foes.Any(static foe => foe.IsStanding);
        if (isWin || !Own.Any(static hero => hero.IsStanding))
            OnBeaten(isWin);
    }

    void Forget()
    {
        StopLoading();
        (Own, Foes, IsWon, Ends, secondsFought) = ([], [], null, default, 0);
        View<PkProgressDialog>().Hide();
    }

    void StopLoading()
    {
        if (Loaded is null)
            return;
        Loaded = null;
        ServerUtils.GetInstance().StopLoadTeamMemberValues();
    }
}
