using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The server's data about the arenas, outside their fights.</summary>
public sealed class ArenaManager : Singleton<ArenaManager>, IStartsWithGame
{
    public readonly Watched<ArenaSameJobRoleInfo?> jobArena = RoleInGame.Value<ArenaSameJobRoleInfo?>(null);

    /// <summary>When the player can request other opponents in the job arena.</summary>
    public Deadline NextRivalsAt { get; private set; }

    /// <summary>The job of all heroes in <see cref="jobLog"/>.</summary>
    public int LoggedJob { get; private set; }

    /// <summary>The player's latest fights in the job arena, the newest first.</summary>
    public readonly WatchedList<ArenaSameJobBattleLogValue> jobLog = RoleInGame.List<ArenaSameJobBattleLogValue>();

    public readonly Watched<TeamArenaInfo?> teamArena = RoleInGame.Value<TeamArenaInfo?>(null);

    /// <summary>When the party can fight again in the team arena.</summary>
    public Deadline TruceEnds { get; private set; }

    public readonly WatchedList<TeamArenaRankValue> teamRanks = RoleInGame.List<TeamArenaRankValue>();
    public readonly WatchedList<ArenaTeamLogValue> teamLog = RoleInGame.List<ArenaTeamLogValue>();
    public readonly PagedList<RoleBaseInfo> seekers = new(RoleInGame.List<RoleBaseInfo>());

    /// <summary>The duel ranking of the requested tier, which is a range of soul levels.</summary>
    public readonly Watched<PkRankData?> duelRanks = RoleInGame.Value<PkRankData?>(null);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JobArena, lobby =>
        {
            NextRivalsAt = Deadline.In(lobby.RefreshWaitDuring);
            // Setting an equal value doesn't update the views, but the waiting time has changed.
            if (lobby.Equals(jobArena.Value))
                jobArena.NotifyChanged();
            jobArena.Value = lobby;
        });
        messages.On(Messages.JobArenaLog, log =>
        {
            LoggedJob = log.JobIndex;
            jobLog.Reset(log.ArenaSameJobBattleLogValues);
        });
        messages.On(Messages.TeamArena, lobby => (TruceEnds, teamArena.Value) = (Deadline.In(lobby.TruceLeftDuring), lobby));
        messages.On(Messages.TeamArenaRanks, ranks => teamRanks.Reset(ranks.TeamArenaRankValues));
        messages.On(Messages.TeamArenaLog, log => teamLog.Reset(log.ArenaTeamLogValues));
        messages.On(Messages.TeamArenaSeekers, page => seekers.Reset(page.MemberBaseInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.OnLatest(Messages.PkRanks, ranks => duelRanks.Value = ranks);
    }
}
