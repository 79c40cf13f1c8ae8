namespace Lantern.LocalServer.Features;

/// <summary>Rankings of all players, including computer players, by level, hunter value and artifacts.</summary>
static class Rankings
{
    const int MaxEntries = 50;

    enum Kind
    {
        Level,
        HunterValue,
        Artifacts,
    }

    public static void Add(Routes routes)
    {
        routes.On(Messages.LevelRanking, static session => Rank(session, Kind.Level, static role => role.Level));
        routes.On(Messages.HunterRanking, static session => Rank(session, Kind.HunterValue, static role => role.HunterValue));
        routes.On(Messages.ArtifactRanking, static session => Rank(session, Kind.Artifacts, role => session.Get<RoleArtifactData>(role.Id).CurrentTotalLevel));
    }

    /// <summary>
    /// Ranks all roles with a value above 0. Computer players who are only met in fights are left out, because fights have their own rankings. Of
    /// roles with the same value, the stronger one comes first.
    /// </summary>
    static RankArtifactData Rank(Session session, Kind kind, Func<RoleCard, int> valueOf)
    {
        var people = ComputerPlayers.All(session);
        var ranking = Of(session, RoleCard.All(session)
            .Where(role => valueOf(role) > 0 && (people.Contains(role.Id) || !ComputerPlayers.IsOne(session.For(role.Id))))
            .OrderByDescending(valueOf).ThenByDescending(static role => role.HunterValue).ThenBy(static role => role.Id), valueOf);
        ranking.RankType = (int)kind;
        return ranking;
    }

    /// <summary>Returns the first entries of a ranking and the role's own entry. The cards must be sorted, best first.</summary>
    public static RankArtifactData Of(Session session, IEnumerable<RoleCard> ranked, Func<RoleCard, int> valueOf)
    {
        var ranking = ranked.Select((role, index) => new RankArtifactValue
        {
            RoleId = role.Id,
            RoleName = role.Name,
            Total = valueOf(role),
            Rank = index + 1,
            RoleJobIndex = role.JobId,
            RoleSkinIndex = role.SkinIndex,
        }).ToList();
        return new() { RankArtifactValues = { ranking.Take(MaxEntries) }, OwnRankArtifactValue = ranking.Find(entry => entry.RoleId == session.RoleId) };
    }
}
