namespace Lantern.LocalServer.Features;

/// <summary>Logs of past team arena fights. Each player of the party has a copy.</summary>
static class TeamArenaLogs
{
    const int MaxLogs = 20;

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamArenaLog,
            static session => new ArenaTeamLog { ArenaTeamLogValues = { session.Get<ArenaTeamLog>().ArenaTeamLogValues.Reverse() } });
        routes.On(Messages.TeamArenaLogDetail, static (session, id) => session.Get<Details>().Of.Find(detail => detail.Id == id.Value) is { } found
            ? ArenaTeamLogDetail.Parser.ParseFrom(found.Figures) : throw new Refusal(404));
    }

    /// <summary>Logs a fight with the statistics of each fighter. <paramref name="first"/> contains those of the party that started the fight.</summary>
    public static void AddLog(Session session, ArenaParty party, ArenaTeamLogValue fight, List<ArenaTeamLogMember> first, List<ArenaTeamLogMember> second)
    {
        (fight.BattleLogId, fight.Team1LeftHp, fight.Team2LeftHp) = (session.NewId(), HealthPercent(first), HealthPercent(second));
        var detail = new Detail { Id = fight.BattleLogId, Figures = new ArenaTeamLogDetail
        {
            BattleLogId = fight.BattleLogId, Team1LogMembers = { first }, Team2LogMembers = { second }
        }.ToByteArray() };
        foreach (var player in TeamArenaParties.Players(session, party))
        {
            var (log, details) = (player.Get<ArenaTeamLog>().ArenaTeamLogValues, player.Get<Details>().Of);
            log.Add(fight);
            details.Add(detail);
            if (log.Count <= MaxLogs)
                continue;
            log.RemoveAt(0);
            details.RemoveAt(0);
        }

        static int HealthPercent(List<ArenaTeamLogMember> side) => side.Sum(static member => member.LogInfo.LeftHp) / side.Count;
    }

    /// <summary>
    /// Returns the fighters' statistics as reported by the client. Those missing in the report have joined the party during the fight and are
    /// left out. If nobody is in it, all fighters get zeros.
    /// </summary>
    public static List<ArenaTeamLogMember> StatisticsOf(Session session, List<long> fighters, IReadOnlyCollection<ArenaTeamMemberInfo> reported)
    {
        var present = fighters.FindAll(role => reported.Any(figures => figures.RoleId == role));
        return (present.Count > 0 ? present : fighters).ConvertAll(role => new ArenaTeamLogMember
        {
            BaseInfo = RoleCard.InfoOf(session.For(role)),
            LogInfo = reported.FirstOrDefault(figures => figures.RoleId == role) is { } known
                ? new(known) { LeftHp = Math.Clamp(known.LeftHp, 0, 100) }
                : new() { RoleId = role },
        });
    }

    sealed class Details
    {
        public List<Detail> Of = [];
    }

    sealed class Detail
    {
        public long Id;
        /// <summary>The fighters' statistics as a serialized <see cref="ArenaTeamLogDetail"/>.</summary>
        public byte[] Figures = [];
    }
}
