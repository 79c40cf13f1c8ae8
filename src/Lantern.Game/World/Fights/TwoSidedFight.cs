using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Base of the fights between heroes. Both sides face each other until the curtain has opened, then they fight. Only the first result
/// counts, be it a defeat, the end of the time or a player who gives up. The fight then reports its result, and a moment later the
/// role returns to its place on the world map.
/// </summary>
public abstract class TwoSidedFight<TFight, TRecord> : StageFight<TFight, TRecord>, ITwoSidedFight
    where TFight : TwoSidedFight<TFight, TRecord>, new()
    where TRecord : class
{
    /// <summary>Index of the buff that increases the damage of all fighters. Without it, their equipment would make a fight endless.</summary>
    const int DamageBuff = 346;

    /// <summary>Levels by which <see cref="DamageBuff"/> rises each minute.</summary>
    const int DamageBuffLevelsPerMinute = 4;
    const float SecondsUntilStart = 1.5f, SecondsAfterResult = 2, BuffSeconds = 300;

    int secondsFought;

    public IReadOnlyList<Duelist> Own { get; private set; } = [];

    public IReadOnlyList<Duelist> Foes { get; private set; } = [];

    public float? LoadedShare { get; private set; }

    public bool? IsWon { get; private set; }

    public long? SecondsLeft => Ends == default ? null : Ends.SecondsLeft;

    public virtual string ResultWord => IsWon == true ? "胜利" : "战败";

    public virtual string ResultNote => "";

    protected override MapModuleTemplate Stage => MapManager.GetInstance().pkMap;

    /// <summary>The level of <see cref="DamageBuff"/> at the beginning. The higher it is, the shorter the fight.</summary>
    protected virtual int DamageBuffLevel => Own.Count == 1 && Foes.Count == 1 ? 3 : 1;

    /// <summary>Whether the level of <see cref="DamageBuff"/> rises each minute, so that every fight ends. In some arenas it doesn't rise.</summary>
    protected virtual bool DamageBuffGrows => true;

    /// <summary>Index of an additional buff of the opponents; 0 = none.</summary>
    protected virtual int FoeBuff => 0;

    protected virtual bool IsOwnSideLeft => true;

    /// <summary>Whether the fighters stop when the fight is decided. Otherwise they go on, without changing the result.</summary>
    protected virtual bool StopsWhenDecided => true;

    /// <summary>Reports the result to the server. Called when the fight is decided.</summary>
    protected abstract void Report();

    /// <summary>
    /// Returns where a hero starts: the horizontal distance from the middle, and the maximum of the random distance upwards, in world units.
    /// </summary>
    protected virtual (float X, float Spread) StartPositionOf(EncryptionTeamMemberValue member) =>
        (ScriptObjectManager.GetInstance().GetJobTemplate(member.encryptionRoleStateData.jobId)?.pvpFont.Value ?? 0, 1);

    public void PkDone(bool isWin)
    {
        if (!IsRunning || IsWon is not null)
            return;
        IsWon = isWin;
        StopLoading();
        foreach (var fighter in Own.Concat(Foes).Where(fighter => StopsWhenDecided && fighter.IsAlive))
        {
            fighter.Combat!.GetCombatModule().GetAiModule().StopRunning();
            fighter.Combat.SetLockHp(true);
        }
        Report();
        View<PkProgressDialog>().Show(this);
        // An open view hides the stage, so the result is also shown as a toast.
        if (PanelManager.GetInstance().FindTop(includeQuestions: false) is not null)
            Toast(ResultWord);
        Later(SecondsAfterResult, IfStillRunning(() => Exit(true)));
    }

    /// <summary>Loses the fight. While fighters are still loading, the player only leaves it, which the server learns from the request to return.</summary>
    public virtual void GiveUp()
    {
        if (LoadedShare is null)
            PkDone(false);
        else
            Exit(true);
    }

    protected override void Init()
    {
        base.Init();
        state.AddListener(record => { if (record is null) Reset(); });
        // One-second events run after the fixed step, so hits in the last step still count.
        GameManager.GetInstance().AddOneSecondUpdateEvent(OnSecond);
    }

    /// <summary>Begins a fight of which the server has sent all fighters.</summary>
    /// <param name="end">When the time is over and the fight is lost. By default, there is no time limit.</param>
    protected void Begin(TRecord record, IEnumerable<TeamMemberValue> own, IEnumerable<TeamMemberValue> foes, Deadline end = default)
    {
        // Fighters with invalid data must be found before the fight counts as running. Otherwise it would never end.
        var (party, rivals) = (TeamManager.Read(own), TeamManager.Read(foes));
        if (party.Count + rivals.Count == 0 || !TryReserveStage(record))
            return;
        Ends = end;
        BeginWith(party, rivals);
    }

    /// <summary>
    /// Begins a fight of which the server has only sent the role ids. The idle battle continues until all fighters are loaded. The
    /// fighters on the left are loaded first.
    /// </summary>
    /// <param name="question">The message that requests a fighter.</param>
    /// <param name="isAutomatic">Whether the fight begins without an action of the player, whose open views then stay open.</param>
    protected void Begin(TRecord record, IReadOnlyCollection<long> own, IReadOnlyCollection<long> foes, IRequest<Int64Data> question, long resendMilliseconds,
        bool isAutomatic = false)
    {
        // If the teams change while fighters are loading, it is still the same fight: the player may just be answering whether to give up.
        if (own.Count + foes.Count == 0 || !TryReserveStage(record, isAutomatic, isSameFight: LoadedShare is not null))
            return;
        LoadedShare = 0;
        View<PkProgressDialog>().Show(this);
        ServerUtils.GetInstance().LoadTargetTeamMemberValues(IsOwnSideLeft ? [.. own.Union(foes)] : [.. foes.Union(own)], found =>
        {
            LoadedShare = null;
            BeginWith(found.Where(fighter => own.Contains(fighter.encryptionRoleStateData.id)),
                found.Where(fighter => foes.Contains(fighter.encryptionRoleStateData.id)));
        }, (loaded, total) => LoadedShare = (float)loaded / total, question, resendMilliseconds);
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
        FreeTeamManager.GetInstance().LoadTeam([.. Own.Select(static fighter => fighter.Member)], (_, index) => SpawnFighter(Own[index], index, isOwn: true));
        for (var i = 0; i < Foes.Count; i++)
            SpawnFighter(Foes[i], i, isOwn: false);
        Later(SecondsUntilStart, IfStillRunning(StartFighting));
    }

    /// <summary>Removes the opponents. The heroes of the player's side stay until the party returns behind the curtain.</summary>
    protected sealed override void Leave() => CombatManager.GetInstance().ClearCombat(CombatTag.EnemyHero);

    protected sealed override void OnDefeat() => GiveUp();

    /// <summary>Called when all heroes of one side are defeated.</summary>
    protected virtual void OnSideDefeated(bool isWin) => PkDone(isWin);

    void BeginWith(IEnumerable<EncryptionTeamMemberValue> own, IEnumerable<EncryptionTeamMemberValue> foes)
    {
        (Own, Foes) = ([.. own.Select(static member => new Duelist(member))], [.. foes.Select(static member => new Duelist(member))]);
        View<PkProgressDialog>().Show(this);
        OccupyStage();
    }

    CombatModule? SpawnFighter(Duelist fighter, int index, bool isOwn)
    {
        var spawner = CombatSpawner.GetInstance();
        var (x, spread) = StartPositionOf(fighter.Member);
        if (isOwn == IsOwnSideLeft)
            x = -x;
        var hero = isOwn ? spawner.SpawnHero(fighter.Member, x, spread) : spawner.SpawnEnemy(fighter.Member, x, spread);
        if (hero is null)
            return null;
        fighter.OnSpawned(hero.GetCombat());
        hero.TeamIndex = index;
        hero.SetCombatName(fighter.Name);
        hero.GetAiModule().StopBattle();
        hero.CombatActionStateChanged += OnCombatActionStateChanged;
        AddBuff(hero.GetCombat(), DamageBuff, DamageBuffLevel);
        if (!isOwn && FoeBuff > 0)
            AddBuff(hero.GetCombat(), FoeBuff, 1);
        return hero;
    }

    static void AddBuff(CombatMod hero, int buff, int level) =>
        hero.GetBuffMod().AddBuff(hero, ScriptObjectManager.GetInstance().GetBuffTemplate(buff), level, 1, BuffSeconds);

    void StartFighting()
    {
        if (IsWon is not null)
            return;
        foreach (var fighter in Own.Concat(Foes))
            fighter.Combat?.GetCombatModule().GetAiModule().StartBattle();
    }

    void OnSecond()
    {
        const int Minute = 60;
        if (SecondsLeft <= 0)
            PkDone(false);
        if (!DamageBuffGrows || !IsOnStage || IsWon is not null || ++secondsFought % Minute != 0)
            return;
        foreach (var fighter in Own.Concat(Foes).Where(static fighter => fighter.IsAlive))
            AddBuff(fighter.Combat!, DamageBuff, DamageBuffLevel + DamageBuffLevelsPerMinute * secondsFought / Minute);
    }

    void OnCombatActionStateChanged(CombatModule actor, CombatActionState state)
    {
        if (state != CombatActionState.Dead)
            return;
        var isWin = !Foes.Any(static foe => foe.IsAlive);
        if (isWin || !Own.Any(static hero => hero.IsAlive))
            OnSideDefeated(isWin);
    }

    void Reset()
    {
        StopLoading();
        (Own, Foes, IsWon, Ends, secondsFought) = ([], [], null, default, 0);
        View<PkProgressDialog>().Hide();
    }

    void StopLoading()
    {
        if (LoadedShare is null)
            return;
        LoadedShare = null;
        ServerUtils.GetInstance().StopLoadTeamMemberValues();
    }
}
