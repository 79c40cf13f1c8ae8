using System.Numerics;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>Matchmaking: the server finds other players for a dungeon, who fight instead of the party.</summary>
public sealed class MatchManager : Singleton<MatchManager>, IStartsWithGame
{
    /// <summary>The players found so far, including the player of this client. Null without matchmaking.</summary>
    public readonly Watched<MatchData?> matchData = new(null);

    public MatchData? GetMatchData() => matchData.Value;

    public void StartMatch(int matchType, int matchIndex) => Request(Messages.MatchStart, new Int32Array2Data { Values = { matchType, matchIndex } });

    public void StartMatch(DungeonTemplate dungeon) => StartMatch(MatchKind.Dungeon, dungeon.index.Value);

    public void CancelMatch(int dungeonIndex)
    {
        matchData.Value = null;
        Request(Messages.MatchEnd, dungeonIndex);
    }

    /// <summary>Returns whether matchmaking for this dungeon is running or complete.</summary>
    public bool IsMatchingFor(int dungeonIndex) => matchData.Value is { MatchType: MatchKind.Dungeon } match && match.MatchIndex == dungeonIndex
        && match.TeamMemberValues.Count > 0;

    /// <summary>Spawns the heroes of the players found. The player's own hero comes with its current equipment, not with that of the match data.</summary>
    public void LoadMatchTeam(Vector2 targetPosition)
    {
        var own = TeamManager.GetInstance().GetMineEncryptionTeamMemberValue()?.origin;
        var team = matchData.Value!.TeamMemberValues.Select(member => own is not null && IsOwn(member) ? own : member);
        FreeTeamManager.GetInstance().LoadTeam([.. team], targetPosition);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Match, match => matchData.Value = match);
        messages.On(Messages.MatchUpdate, match => matchData.Value = match);
        messages.On(Messages.DungeonDetail, UpdateFromDungeon);
        messages.On(Messages.DungeonEnd, dungeon =>
        {
            if (IsMatchingFor(dungeon.Value))
                matchData.Value = null;
        });
        RoleInGame.GetInstance().AddListener(step => { if (step != RoleEvent.Enters) matchData.Value = null; });
    }

    static bool IsOwn(TeamMemberValue member) => member.StateData?.Id == SyncUtils.GetInstance().GetRoleId();

    /// <summary>Updates the players found from the details of a dungeon. Some servers leave out the match type and index there, so both are set here.</summary>
    void UpdateFromDungeon(RoleDungeonDetailInfo dungeon)
    {
        if (dungeon.MatchingData is { } match && match.TeamMemberValues.Any(IsOwn))
            matchData.Value = new(match) { MatchType = MatchKind.Dungeon, MatchIndex = dungeon.DungeonIndex };
        else if (IsMatchingFor(dungeon.DungeonIndex))
            matchData.Value = null;
    }
}
