using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// The fights in the guild's dungeon, level by level. The server assigns each member to a room. Its messages contain a version number for
/// each part of the data, which increases when that part changes.
/// </summary>
public sealed class GuildDungeonManager : StageFight<GuildDungeonManager, GuildDungeonData>, IStartsWithGame
{
    const float SecondsUntilBosses = 3, RequestInterval = 5;

    /// <summary>The data for the dungeon's page: the dungeon that is open or has ended, or when the next one can be opened.</summary>
    public readonly Watched<GuildDungeonData?> lobby = RoleInGame.Value<GuildDungeonData?>(null);

    /// <summary>When the guild's dungeon closes.</summary>
    public readonly Watched<Deadline> openUntil = RoleInGame.Value(default(Deadline));

    readonly ServerBosses bosses;
    readonly List<CombatBuffData> bossBuffs = [];
    readonly List<CombatBuffData> playerBuffs = [];
    float secondsUntilRequest;

    /// <summary>Seconds until the bosses appear; 0 or less if none are due.</summary>
    float secondsUntilSpawn;

    /// <summary>Whether dead bosses may be left on the stage. With each message from the server, only one is removed.</summary>
    bool mayHaveDeadBosses;

    /// <summary>Whether the server's messages can begin the fight: from when the player opens the dungeon's page until the fight ends.</summary>
    readonly Watched<bool> canJoin = RoleInGame.Value(false);

    public GuildDungeonManager() => bosses = new(() => Request(Messages.GuildDungeonHits, bosses!.TakeReport()));

    /// <summary>The dungeon room that contains the player's role.</summary>
    public GuildDungeonRoomInfo? Room => FindRoom(state.Value);

    protected override IndexTemplate? Location => FindTemplate(state.Value!);

    protected override MapModuleTemplate Stage => FindTemplate(state.Value!)!.baseMapModule;

    /// <summary>When the guild can open the next dungeon.</summary>
    public Deadline NextOpeningAt { get; private set; }

    /// <summary>Returns the number of completed levels. Some servers don't count them; then it is the index of the current level.</summary>
    public static int CompletedLevels(GuildDungeonData dungeon) => Math.Max(dungeon.OverLevel, dungeon.LevelIndex);

    static bool IsFighting(GuildDungeonData dungeon) => dungeon.LevelStatus != DungeonLevelStatus.Waiting;

    /// <summary>Requests to enter the dungeon. The server's answer begins the fight.</summary>
    public void Join()
    {
        canJoin.Value = true;
        Request(Messages.GuildDungeonEntry);
    }

    /// <summary>Applies the data for the dungeon's page. From now on the server's messages can begin the fight.</summary>
    public void RefreshLobby(GuildDungeonData? dungeon)
    {
        canJoin.Value |= dungeon is not null;
        secondsUntilRequest = RequestInterval;
        NextOpeningAt = Deadline.In(dungeon?.ApplyCountdownTimeSec ?? 0);
        lobby.Value = dungeon;
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.Dungeon, () => IsRunning);
        CombatLogic.GetInstance().AddOuterBuffs(CombatTag.Mob, () => bossBuffs);
        CombatLogic.GetInstance().AddOuterBuffs(CombatTag.PlayerHero, () => playerBuffs);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.GuildDungeon, RefreshLobby);
        messages.On(Messages.GuildDungeonRoom, RefreshGuildDungeonData);
        messages.On(Messages.GuildDungeonTime, seconds => openUntil.Value = seconds.Value > 0 ? openUntil.Value.Resync(seconds.Value) : default);
        messages.On(Messages.GuildDungeonText, static text => ShowNews(text.Value));
        messages.On(Messages.GuildDungeonClose, static () =>
        {
            View<GuildDungeonDialog>().Hide();
            Toast("结算完毕", 3);
        });
        messages.On(Messages.GuildDungeonEnd, () => Exit(true));
        messages.On(Messages.GuildDungeonLeave, () => Exit(true));
        // Members who join the party before the level begins have to wait as well.
        TeamManager.GetInstance().members.AddListener(_ =>
        {
            if (IsOnStage && !IsFighting(state.Value!))
                SetAiRunning();
        });
        state.AddListener(dungeon =>
        {
            if (dungeon is not null)
                return;
            canJoin.Value = false;
            bosses.Clear();
            bossBuffs.Clear();
            playerBuffs.Clear();
        });
    }

    protected override void Enter()
    {
        var team = TeamManager.GetInstance();
        team.LoadTeam(Stage.heroSpawnPoint);
        ShowParty();
        Formation.SetPositions(Stage.spawnPoints);
        RefreshBuffs();
        (secondsUntilRequest, secondsUntilSpawn) = (RequestInterval, SecondsUntilBosses);
        View<GuildDungeonStateDialog>().Show();
    }

    protected override void Leave()
    {
        bosses.RemoveAll();
        View<GuildDungeonStateDialog>().Hide();
        TeamManager.GetInstance().ShowOnly(null);
    }

    protected override void FixedStep(float delta)
    {
        if (secondsUntilSpawn > 0 && (secondsUntilSpawn -= delta) <= 0)
            SpawnBosses();
        if ((secondsUntilRequest -= delta) > 0)
            return;
        secondsUntilRequest = RequestInterval;
        var current = state.Value!;
        Request(Messages.GuildDungeonRoom, new GuildDungeonCheckData
        {
            InfoVersion = current.InfoVersion,
            RoomRoleVersion = current.RoomRoleVersion,
            RoomBossDamageVersion = current.RoomBossDamageVersion,
            RoomBossVersion = current.RoomBossVersion,
            BuffVersion = current.BuffVersion,
        });
    }

    static void ShowNews(int news)
    {
        if (news is GuildDungeonNews.Begins or GuildDungeonNews.Failed or GuildDungeonNews.Blessed)
            Toast(news switch
            {
                GuildDungeonNews.Begins => "挑战开始",
                GuildDungeonNews.Failed => "挑战失败",
                _ => "这个房间获得了神秘的力量",
            }, 3);
    }

    /// <summary>Returns the room of the player's role, or the main room if the role isn't listed in any.</summary>
    static GuildDungeonRoomInfo? FindRoom(GuildDungeonData? dungeon)
    {
        var role = SyncUtils.GetInstance().GetRoleId();
        return dungeon?.GuildDungeonRoomInfos.FirstOrDefault(room => room.RoomRoleIds.Contains(role))
            ?? dungeon?.GuildDungeonRoomInfos.FirstOrDefault(static room => room.Index == 0);
    }

    static GuildDungeonRoomTemplate? FindTemplate(GuildDungeonData dungeon)
    {
        var levels = ScriptObjectManager.GetInstance().GetGuildDungeonTemplate(dungeon.Index)?.guildDungeonLevels;
        var level = levels?.ElementAtOrDefault(dungeon.LevelIndex)?.guildDungeonLevelValues.ElementAtOrDefault(dungeon.DifficultIndex);
        return FindRoom(dungeon) is not { } room ? null : room.Index == 0 ? level?.mainRoom : level?.subRooms.ElementAtOrDefault(room.Index - 1);
    }

    void RefreshGuildDungeonData(GuildDungeonData dungeon)
    {
        if (!canJoin.Value)
            return;
        if (dungeon.EndTime <= 0 || FindTemplate(dungeon) is null)
        {
            Exit(true);
            return;
        }
        secondsUntilRequest = RequestInterval;
        // If the number of seconds hasn't changed since the last message, it is out of date and would restart the countdown.
        if (state.Value?.LevelLeftTimeSecs != dungeon.LevelLeftTimeSecs)
            Ends = Ends.Resync(dungeon.LevelLeftTimeSecs);
        if (state.Value is not { } old)
        {
            Begin(dungeon);
            return;
        }
        state.Value = dungeon;
        if (dungeon.LevelIndex > old.LevelIndex)
        {
            // These views may show the previous level.
            View<GuildDungeonDialog>().Hide();
            View<GuildInfoDialog>().Hide();
        }
        if (FindRoom(old)?.Index != Room!.Index || dungeon.LevelIndex > old.LevelIndex
            || dungeon.LevelStatus != old.LevelStatus && dungeon.LevelStatus != DungeonLevelStatus.InFight)
            ChangeStage();
        else if (IsOnStage)
            UpdateRoom(old, dungeon);
    }

    void UpdateRoom(GuildDungeonData old, GuildDungeonData current)
    {
        if (current.BuffVersion > old.BuffVersion)
            RefreshBuffs();
        if (current.RoomBossVersion > old.RoomBossVersion)
        {
            if (secondsUntilSpawn <= 0)
                secondsUntilSpawn = SecondsUntilBosses;
            mayHaveDeadBosses = true;
        }
        mayHaveDeadBosses = mayHaveDeadBosses && bosses.KillOne(version => !Room!.BossDamages.Any(boss => boss.Version == version));
        var hasBegun = !IsFighting(old) && IsFighting(current);
        if (hasBegun)
            foreach (var boss in bosses.Actors)
                boss.GetAiModule().StartRunning();
        if (hasBegun || current.RoomRoleVersion > old.RoomRoleVersion)
            ShowParty();
    }

    /// <summary>Shows the members that are in this room. They don't move before the level begins.</summary>
    void ShowParty()
    {
        TeamManager.GetInstance().ShowOnly(role => Room is { } room && (room.RoomRoleIds.Contains(role) || role == SyncUtils.GetInstance().GetRoleId()));
        SetAiRunning();
    }

    void SetAiRunning()
    {
        foreach (var member in TeamManager.GetInstance().members)
            if (member.combatModule?.GetAiModule() is { } ai)
                SetAiRunning(ai);
    }

    void SetAiRunning(AiModule ai)
    {
        if (IsFighting(state.Value!))
            ai.StartRunning();
        else
            ai.StopRunning();
    }

    void SpawnBosses()
    {
        bosses.SpawnMissing(Room!.BossDamages, Stage);
        CombatLogic.GetInstance().RefreshOuterBuffs(CombatTag.Mob);
        foreach (var boss in bosses.Actors)
            SetAiRunning(boss.GetAiModule());
    }

    void RefreshBuffs()
    {
        Fill(bossBuffs, Room?.GuildDungeonBuffInfo?.BossBuffs);
        Fill(playerBuffs, Room?.GuildDungeonBuffInfo?.PlayerBuffs);
        CombatLogic.GetInstance().RefreshOuterBuffs(CombatTag.Mob);
        CombatLogic.GetInstance().RefreshOuterBuffs(CombatTag.PlayerHero);
    }

    static void Fill(List<CombatBuffData> buffs, IEnumerable<BuffValue>? values)
    {
        buffs.Clear();
        foreach (var value in values ?? [])
            if (CombatBuffData.Of(value, value.BuffStack, PlayerRoleUtil.GetInstance().GetCombat()) is { } buff)
                buffs.Add(buff);
    }
}
