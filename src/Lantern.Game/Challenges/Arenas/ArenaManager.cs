using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>What is known of the arenas outside their fights.</summary>
public sealed class ArenaManager : Singleton<ArenaManager>, IStartsWithGame
{
    public readonly Watched<ArenaSameJobRoleInfo?> jobArena = RoleInGame.Value<ArenaSameJobRoleInfo?>(null);

    /// <summary>The newest first.</summary>
    public readonly WatchedList<ArenaSameJobBattleLogValue> jobLog = RoleInGame.List<ArenaSameJobBattleLogValue>();

    public readonly Watched<TeamArenaInfo?> teamArena = RoleInGame.Value<TeamArenaInfo?>(null);
    public readonly WatchedList<TeamArenaRankValue> teamRanks = RoleInGame.List<TeamArenaRankValue>();
    public readonly WatchedList<ArenaTeamLogValue> teamLog = RoleInGame.List<ArenaTeamLogValue>();
    public readonly PagedList<RoleBaseInfo> seekers = new(RoleInGame.List<RoleBaseInfo>());

    /// <summary>Of the tier that was asked for last.</summary>
    public readonly Watched<PkRankData?> duels = RoleInGame.Value<PkRankData?>(null);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.JobArena, lobby => jobArena.Value = lobby);
        messages.On(Messages.JobArenaLog, log => jobLog.Reset(log.ArenaSameJobBattleLogValues));
        messages.On(Messages.TeamArena, lobby => teamArena.Value = lobby);
        messages.On(Messages.TeamArenaRanks, ranks => teamRanks.Reset(ranks.TeamArenaRankValues));
        messages.On(Messages.TeamArenaLog, log => teamLog.Reset(log.ArenaTeamLogValues));
        messages.On(Messages.TeamArenaSeekers, page => seekers.Reset(page.MemberBaseInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.On(Messages.PkRanks, ranks => duels.Value = ranks);
    }
}
