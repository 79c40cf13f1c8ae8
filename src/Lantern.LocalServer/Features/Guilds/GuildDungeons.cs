namespace Lantern.LocalServer.Features;

/// <summary>
/// The dungeon that a guild can open each evening, for a limited time. The leader or a manager opens it, starts its levels and gives out the
/// loot. Computer players in these offices do so automatically.
/// </summary>
static class GuildDungeons
{
    /// <summary>The last hours of each day, in which a dungeon can be opened.</summary>
    static readonly TimeSpan openingHours = TimeSpan.FromHours(4);

    /// <summary>Time after which the loot is given out automatically, if nobody has done it before.</summary>
    static readonly TimeSpan lootDelay = TimeSpan.FromMinutes(30);

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildDungeon, static session => StateOf(session, Guilds.Of(session)));
        routes.On(Messages.GuildDungeonTime,
            static session => Guilds.Find(session) is { } guild && Find(session, guild) is { EndTime: > 0 } run ? run.EndTime - session.Now / 1000 : 0);
        routes.On(Messages.GuildDungeonOpening, static (session, request) =>
        {
            var (guild, dungeon) = (Guilds.Managed(session), session.Data.guildDungeonTemplates[(int)request.Values.ElementAtOrDefault(0)]
                ?? throw new Refusal(404));
            if (Find(session, guild) is not null || SecondsUntilOpening(session, guild) > 0)
                throw new Refusal("未开始");
            Open(session, guild, dungeon);
            SendState(session);
        });
        routes.On(Messages.GuildDungeonClose, static session =>
        {
            var guild = Guilds.Managed(session);
            RequireStoppedLevel(session, guild);
            GiveOutLoot(session, guild);
        });
        routes.On(Messages.GuildDungeonRemoval, Cancel);
        routes.EverySecond(Update);
        Guilds.AtMidnight(routes, SendState);
    }

    /// <summary>Returns the open dungeon, or the last one (with EndTime 0) if its loot hasn't been given out yet.</summary>
    public static GuildDungeonData? Find(Session session, Guild guild) => session.Get<GuildDungeonData>(guild.Id) is { Id: > 0 } run ? run : null;

    public static GuildDungeonTemplate TemplateOf(Session session, GuildDungeonData run) => session.Data.guildDungeonTemplates[run.Index]!;

    /// <summary>Returns what members see of the dungeon. If none is open, this is little more than the time until the next opening.</summary>
    public static GuildDungeonData StateOf(Session session, Guild guild)
    {
        var (run, now) = (Find(session, guild), session.Now / 1000);
        var shown = run is null ? new GuildDungeonData { Index = -1 } : new(run)
        {
            LeftTimeSecs = Math.Max(0, run.EndTime - now),
            LevelLeftTimeSecs = Math.Max(0, run.LevelEndTime - now),
        };
        (shown.GuildId, shown.GuildLevel, shown.ApplyCountdownTimeSec) = (guild.Id, guild.Level, SecondsUntilOpening(session, guild));
        shown.ManagerRoleIds.Add(guild.ManagerIds);
        if (guild.LeaderId != GuildRules.NoLeader)
            shown.ManagerRoleIds.Add(guild.LeaderId);
        return shown;
    }

    /// <summary>Ends the dungeon: no more hits count, and the players go home. Members then see the last level that was won, or else the first.</summary>
    public static void End(Session session, Guild guild, GuildDungeonData run)
    {
        GuildDungeonRanks.SaveRecord(session, guild, run);
        if (run.OverLevel < TemplateOf(session, run).guildDungeonLevels.Count && run.RewardItemValues.Count > 0)
            Announce(session, guild, "公会地牢结束了。半小时内,出过手的人都会收到装着奖励的信。");
        (run.EndTime, run.LevelStatus, run.LevelIndex) = (0, DungeonLevelStatus.Waiting, Math.Max(0, run.OverLevel - 1));
        session.Get<GuildTower>(guild.Id).SettlesAt = session.Now + (long)lootDelay.TotalMilliseconds;
        GuildDungeonLevels.SendHome(session, run);
    }

    /// <summary>Sends news to the members who are in the game. The client shows it in the chat.</summary>
    public static void Announce(Session session, Guild guild, string text)
    {
        foreach (var member in Guilds.PlayingMembers(session, guild))
            member.Send(Messages.Notice, new NoticeData { NoticeContent = DisplayLanguage.GetWord(text, member.Language) });
    }

    static long SecondsUntilOpening(Session session, Guild guild)
    {
        var wasOpenedToday = session.Get<GuildTower>(guild.Id).Day == session.Today;
        return Math.Max(0, session.SecondsUntilMidnight(wasOpenedToday ? 2 : 1) - (long)openingHours.TotalSeconds);
    }

    public static void Open(Session session, Guild guild, GuildDungeonTemplate dungeon)
    {
        if (guild.Level < Math.Max(GuildRules.DungeonGuildLevel, dungeon.guildLevelRequire))
            throw new Refusal($"{DisplayLanguage.GetWord("公会等级")}{DisplayLanguage.Space}>={dungeon.guildLevelRequire}");
        var (run, now) = (session.Get<GuildDungeonData>(guild.Id), session.Now / 1000);
        (run.Id, run.Index, run.StartTime, run.EndTime) = (session.NewId(), dungeon.index.Value, now, now + dungeon.timeLimit);
        (run.DungeonScore, run.DungeonRewardsScale, run.OverLevel) = (0, 0, 0);
        run.RewardItemValues.Clear();
        run.MemberDevoteValues.Clear();
        run.GuildDungeonRoomInfos.Clear();
        var dungeonState = session.Get<GuildTower>(guild.Id);
        (dungeonState.Day, dungeonState.PlayedUntil) = (session.Today, session.Now);
        GuildDungeonLevels.PrepareLevel(session, guild, run, 0);
    }

    static void RequireStoppedLevel(Session session, Guild guild)
    {
        if (Find(session, guild) is { LevelStatus: not DungeonLevelStatus.Waiting })
            throw new Refusal("请先停止挑战");
    }

    /// <summary>Mails the loot of a dungeon that has ended. Called before a member leaves, because without players nobody would get it later.</summary>
    public static void GiveOutLootOfEnded(Session session, Guild guild)
    {
        if (Find(session, guild) is { EndTime: 0 })
            GiveOutLoot(session, guild);
    }

    /// <summary>Mails the loot to every player who has dealt damage. Ends the dungeon first if it is still open.</summary>
    public static void GiveOutLoot(Session session, Guild guild)
    {
        if (Find(session, guild) is not { } run)
            return;
        if (run.EndTime > 0)
            End(session, guild, run);
        var (name, factor) = (TemplateOf(session, run).name.Replace("★", ""), 1 + run.DungeonRewardsScale / 100f);
        foreach (var member in session.Existing(run.MemberDevoteValues.Select(static devoted => devoted.RoleId))
            .Where(member => !ComputerPlayers.IsOne(member) && run.RewardItemValues.Count > 0))
            Mails.Send(member, MailTitle.ChallengeReward, DisplayLanguage.GetWord(name, member.Language),
                run.RewardItemValues.Select(reward =>
                    (session.Data.FindItem(reward.ItemIndex, reward.ItemType)!, Drops.RoundAtRandom(session.Random, reward.ItemNum * factor), reward.IsBound)));
        run.Id = 0;
        foreach (var member in Guilds.PlayingMembers(session, guild))
            member.Send(Messages.GuildDungeonClose);
    }

    /// <summary>Cancels the dungeon without result or loot. The guild can open another one on the same evening.</summary>
    static void Cancel(Session session)
    {
        var guild = Guilds.Managed(session);
        RequireStoppedLevel(session, guild);
        if (Find(session, guild) is not { EndTime: > 0 } run)
            return;
        GuildDungeonLevels.SendHome(session, run);
        run.Id = 0;
        // Computer players don't open another one that evening, because the player may want to open a harder one.
        var dungeonState = session.Get<GuildTower>(guild.Id);
        (dungeonState.Day, dungeonState.StartsAt) = (0, session.Now + (long)openingHours.TotalMilliseconds);
        SendState(session);
    }

    static void SendState(Session session) => session.Send(Messages.GuildDungeon, StateOf(session, Guilds.Of(session)));

    /// <summary>Simulates the dungeon of the role's guild up to now, including any time in which no member was in the game.</summary>
    static void Update(Session session)
    {
        if (Guilds.Find(session) is not { } guild)
            return;
        var dungeonState = session.Get<GuildTower>(guild.Id);
        if (Find(session, guild) is { } run)
        {
            // The clock was ahead when the dungeon was opened.
            if (run.EndTime * 1000 > session.Now && !session.IsStillAhead(run.EndTime * 1000, 2 * TimeSpan.FromSeconds(TemplateOf(session, run).timeLimit)))
                End(session, guild, run);
            for (; run.EndTime > 0 && dungeonState.PlayedUntil + 1000 <= session.Now; dungeonState.PlayedUntil += 1000)
                GuildDungeonLevels.SimulateSecond(session, guild, run, dungeonState.PlayedUntil + 1000);
            if (run.EndTime == 0 && (HasComputerManagerOnline(session, guild) || !session.IsStillAhead(dungeonState.SettlesAt, lootDelay)))
                GiveOutLoot(session, guild);
        }
        else if (guild.Level >= GuildRules.DungeonGuildLevel && HasComputerManagerOnline(session, guild) && SecondsUntilOpening(session, guild) == 0
            && !session.IsStillAhead(dungeonState.StartsAt, openingHours))
            Open(session, guild, session.Data.guildDungeonTemplates.First(static dungeon => dungeon.guildLevelRequire == GuildRules.DungeonGuildLevel));
    }

    /// <summary>
    /// Returns whether a computer player who can manage the dungeon is online. If a computer player leads the guild, the others stand in, because
    /// in some time zones the leader is never online in the evening.
    /// </summary>
    public static bool HasComputerManagerOnline(Session session, Guild guild) =>
        (guild.LeaderId != GuildRules.NoLeader && ComputerPlayers.IsOne(session.For(guild.LeaderId)) ? guild.MemberIds : guild.ManagerIds)
            .Select(session.For).Any(static manager => ComputerPlayers.IsOne(manager) && manager.IsOnline);
}

/// <summary>What the server remembers of a guild's dungeons in addition to the current <see cref="GuildDungeonData"/>.</summary>
sealed class GuildTower
{
    /// <summary>The day on which the last dungeon was opened, or 0 if that dungeon was cancelled.</summary>
    public int Day;
    /// <summary>The time up to which the open dungeon is simulated.</summary>
    public long PlayedUntil;
    /// <summary>Time at which the loot is given out at the latest.</summary>
    public long SettlesAt;

    /// <summary>Earliest time at which computer players start the next level, or open another dungeon after one was cancelled.</summary>
    public long StartsAt;

    /// <summary>Killed monsters of the side rooms that will come back.</summary>
    public List<Fallen> Returning = [];

    /// <summary>The best run through each dungeon, by its index.</summary>
    public Dictionary<int, GuildDungeonRecord> Records = [];

    /// <summary>A killed monster: the index of its room, its index in the room's template, and the time of its return in Unix milliseconds.</summary>
    public sealed record Fallen(int Room, int Mob, long At);
}
