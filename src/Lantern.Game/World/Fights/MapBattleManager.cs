using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// A fight at a place with treasure, where one player's party attacks that of another. The server names both sides. Each client simulates the whole
/// fight and reports every second the positions of its own heroes and the health of all heroes. The server decides who wins.
/// </summary>
public sealed class MapBattleManager : TwoSidedFight<MapBattleManager, MapBattleStatus>, IStartsWithGame
{
    /// <summary>Milliseconds until an unanswered request for a fighter is repeated.</summary>
    const long ResendMilliseconds = 3000;
    const float ReportInterval = 1;

    float secondsUntilReport;

    /// <summary>
    /// The version of the fight that the player left while its fighters were loading. Until the server ends it, messages about it may
    /// still arrive.
    /// </summary>
    long? exitedVersion;

    /// <summary>Whether the party was on the stage of another fight when this one began.</summary>
    bool wasInOtherFight;

    public override string ResultWord => IsWon == true ? "战斗胜利" : "战斗失败";

    protected override MapModuleTemplate Stage => MapManager.GetInstance().StageHere;

    protected override bool EndsOnArrival => false;

    /// <summary>The attacking party stands on the left, for both players.</summary>
    protected override bool IsOwnSideLeft => IsChallenger(state.Value!);

    /// <summary>
    /// Applies the server's record. If the player has left that fight while it was loading, the request to leave is repeated until
    /// the server ends the fight.
    /// </summary>
    public void RefreshBattleState(MapBattleStatus status)
    {
        if (LoadedShare is not null && status.Status != MapBattle.Over && !FighterIdsOf(status).SequenceEqual(FighterIdsOf(state.Value!)))
            LoadFighters(status);
        else if (IsRunning)
        {
            state.Value = status;
            RefreshPlayerStatus(status);
        }
        else if (status.Status == MapBattle.Over && (status.Version == exitedVersion || status.Version == ExitedRecord?.Version))
            exitedVersion = null;
        else if (status.Version == exitedVersion)
            Request(Messages.MapBattleExit);
        else
            Start(status);
    }

    /// <summary>Cancels the fight at the server's request.</summary>
    public void StopBattle()
    {
        exitedVersion = null;
        if (IsWon is null)
            Exit(true);
    }

    /// <summary>Requests to leave the fight. While fighters are still loading, the player leaves without waiting for the answer.</summary>
    public override void GiveUp()
    {
        if (!IsRunning || IsWon is not null)
            return;
        Request(Messages.MapBattleExit);
        if (LoadedShare is null)
            return;
        exitedVersion = state.Value!.Version;
        Exit(wasInOtherFight);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.PVP, () => IsOnStage, weakHeals: true, withoutOuterBuffs: true);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MapBattle, RefreshBattleState);
        messages.On(Messages.MapBattleEnd, StopBattle);
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) exitedVersion = null; });
    }

    /// <summary>Does nothing: the result comes from the server.</summary>
    protected override void Report() { }

    /// <summary>Sends the next report at once. The server answers it with the winner.</summary>
    protected override void OnSideDefeated(bool isWin) => secondsUntilReport = 0;

    protected override void FixedStep(float delta)
    {
        if (IsWon is not null || (secondsUntilReport -= delta) > 0)
            return;
        secondsUntilReport = ReportInterval;
        UploadBattleStatus(state.Value!);
    }

    static bool IsChallenger(MapBattleStatus status) => status.ChallengerRoleId == SyncUtils.GetInstance().GetRoleId();

    /// <summary>
    /// Ends the running fight and begins this one. If the running fight can't be ended, because its <see cref="EndsOnArrival"/> is false, it
    /// continues instead.
    /// </summary>
    void Start(MapBattleStatus status)
    {
        if (FighterIdsOf(status).Count == 0)
            return;
        wasInOtherFight = GameUtil.GetInstance().fightLocation.Value is not null;
        AllDungeonManager.GetInstance().Exit(false);
        if (GameUtil.GetInstance().SpecialAction())
            return;
        Toast("有人来抢地盘!");
        LoadFighters(status);
    }

    /// <summary>Requests the fighters. If the teams change before all fighters are loaded, this is called again.</summary>
    void LoadFighters(MapBattleStatus status)
    {
        var (challengers, targets) = (RoleIdsOf(status.ChallengerTeamMembers), RoleIdsOf(status.EnemiesTeamMembers));
        if (IsChallenger(status))
            Begin(status, challengers, targets, Messages.MapBattleFighter, ResendMilliseconds, isAutomatic: true);
        else
            Begin(status, targets, challengers, Messages.MapBattleFighter, ResendMilliseconds, isAutomatic: true);
    }

    static List<long> FighterIdsOf(MapBattleStatus status) => RoleIdsOf(status.ChallengerTeamMembers.Concat(status.EnemiesTeamMembers));

    static List<long> RoleIdsOf(IEnumerable<MapBattleTeamMemberValue> team) => [.. team.Select(static member => member.RoleId).Where(static role => role > 0)];

    void RefreshPlayerStatus(MapBattleStatus status)
    {
        if (status.Status == MapBattle.Over)
        {
            PkDone(status.Result == IsChallenger(status));
            return;
        }
        foreach (var member in status.ChallengerTeamMembers)
            ApplyStatus(member, removesDead: false);
        foreach (var member in status.EnemiesTeamMembers)
            ApplyStatus(member, removesDead: true);
    }

    /// <summary>
    /// Applies the reported health and position of a hero. Health is only raised or set to 0, because the hits in the local
    /// simulation lower it.
    /// </summary>
    /// <param name="removesDead">Whether a hero with a reported health of 0 also leaves the fight at once.</param>
    void ApplyStatus(MapBattleTeamMemberValue member, bool removesDead)
    {
        if (member.CurrentHp == MapBattle.UnknownHp || Find(member) is not { Combat: { } hero } fighter)
            return;
        if (fighter.IsAlive && member.CurrentHp == 0)
        {
            hero.ModifyHp(0);
            if (removesDead)
                hero.Destroy();
        }
        if (member.CurrentHp > hero.GetTempCombatState().hp)
            hero.ModifyHp(member.CurrentHp);
        if (fighter.IsAlive && Foes.Contains(fighter) && member.Position is [var x, var y])
            hero.GetCombatModule().GetMovementModule().SetPosition(new(x, y));
    }

    void UploadBattleStatus(MapBattleStatus status)
    {
        foreach (var member in status.ChallengerTeamMembers.Concat(status.EnemiesTeamMembers))
        {
            if (Find(member) is not { Combat: { } hero } fighter)
                continue;
            member.CurrentHp = fighter.IsAlive ? Math.Max(0, hero.GetTempCombatState().hp) : 0;
            if (!fighter.IsAlive || !Own.Contains(fighter))
                continue;
            member.Position.Clear();
            member.Position.Add([hero.GetPosition().X, hero.GetPosition().Y]);
        }
        Request(Messages.MapBattleReport, status);
    }

    Duelist? Find(MapBattleTeamMemberValue member) => Own.Concat(Foes).FirstOrDefault(fighter => fighter.RoleId == member.RoleId);
}
