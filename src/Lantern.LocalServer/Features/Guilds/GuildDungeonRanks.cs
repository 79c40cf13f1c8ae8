namespace Lantern.LocalServer.Features;

/// <summary>The best run of a guild through a dungeon. <paramref name="Bonus"/> is the extra loot in percent.</summary>
sealed record GuildDungeonRecord(int Levels, int Score, int Bonus, int Seconds);

/// <summary>Ranks the guilds by their dungeon results. The results of guilds without players are estimated from their members.</summary>
static class GuildDungeonRanks
{
    /// <summary>For the estimate: the share of members who take part, the share of these in the main room, and their damage relative to the usual.</summary>
    const float ParticipationShare = 0.5f, MainRoomShare = 0.67f, DamageShare = 0.85f;

    public static void Add(Routes routes) => routes.On(Messages.GuildDungeonRanks, RankGuilds);

    public static void SaveRecord(Session session, Guild guild, GuildDungeonData run)
    {
        var (records, seconds) = (session.Get<GuildTower>(guild.Id).Records, (int)(session.Now / 1000 - run.StartTime));
        if (run.DungeonScore > (records.GetValueOrDefault(run.Index)?.Score ?? 0))
            records[run.Index] = new(run.OverLevel, run.DungeonScore, run.DungeonRewardsScale, seconds);
    }

    static GuildDungeonRankData RankGuilds(Session session, Int32Data dungeonIndex)
    {
        var dungeon = session.Data.guildDungeonTemplates[dungeonIndex.Value] ?? throw new Refusal(404);
        return new()
        {
            GuildDungeonRankValues =
            {
                Guilds.All(session).Select(guild => (Guild: guild, Record: RecordOf(session, guild, dungeon))).Where(static entry => entry.Record is not null)
                    .OrderByDescending(static entry => entry.Record!.Score).Select((entry, index) => new GuildDungeonRankValue
                    {
                        GuildId = entry.Guild.Id,
                        GuildName = entry.Guild.Name,
                        GuildLevel = entry.Guild.Level,
                        GuildRank = index + 1,
                        Score = entry.Record!.Score,
                        RewardBonus = entry.Record.Bonus,
                        CostTimeSec = entry.Record.Seconds,
                        DungeonIndex = dungeon.index.Value,
                        LevelIndex = entry.Record.Levels,
                    }),
            },
        };
    }

    static GuildDungeonRecord? RecordOf(Session session, Guild guild, GuildDungeonTemplate dungeon)
    {
        if (session.Get<GuildTower>(guild.Id).Records.TryGetValue(dungeon.index.Value, out var record))
            return record;
        var members = guild.MemberIds.Select(session.For).ToList();
        return guild.Level < dungeon.guildLevelRequire || members.Exists(static member => !ComputerPlayers.IsOne(member))
            ? null
            : EstimateRecord(members, dungeon);
    }

    /// <summary>Estimates a run by the same rules as for a real one. Returns null if not even the first level would be won.</summary>
    static GuildDungeonRecord? EstimateRecord(List<Session> members, GuildDungeonTemplate dungeon)
    {
        var damage = (float)members.Sum(static member => BossFighters.DamagePerSecond(member.Role.StateData.Level))
            * ParticipationShare * MainRoomShare * DamageShare;
        var (levels, score, bonus, seconds) = (0, 0f, 0, 0);
        foreach (var level in dungeon.guildDungeonLevels.Select(static level => level.guildDungeonLevelValues[0]))
        {
            var mobs = level.mainRoom.guildDungeonRoomMobDetails;
            var time = (int)Math.Min(int.MaxValue, mobs.Sum(static mob => mob.life.Value) * dungeon.toughness.Value / Math.Max(1, damage));
            if (time >= level.during)
                break;
            (levels, seconds, bonus) = (levels + 1, seconds + time, bonus + mobs.Sum(static mob => mob.killRewardScale));
            score += mobs.Sum(static mob => mob.killScore) + level.score + level.timeScore * (level.during - time);
        }
        return levels > 0 ? new(levels, (int)(score * dungeon.found.Value), bonus, seconds) : null;
    }
}
