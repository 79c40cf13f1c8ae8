/*
 * Moves a guild dungeon through its levels and keeps track of who is in which room. PrepareLevel
 * builds the rooms and sets the status to Waiting, and Start, called by a manager or by the
 * simulation, sets it to InFight. From there CompleteLevel goes on to the next level or brings the
 * end of the dungeon forward, while running out of time prepares the same level again.
 * GuildDungeons.Update calls SimulateSecond for each second that has passed, so its time can lie
 * behind the clock. Room 0 is the main room throughout.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// The levels of a guild dungeon. A level is won when all monsters in the main room are killed before the time is up. In the side rooms
/// monsters keep coming back, but killing them can give buffs, also in the main room.
/// </summary>
static class GuildDungeonLevels
{
    /// <summary>
    /// Applies to computer managers. A player who manages the guild can start the level sooner.
    /// </summary>
    static readonly TimeSpan autoStartDelay = TimeSpan.FromSeconds(20);

    /// <summary>Time for which the players still see the result after winning the final level.</summary>
    static readonly TimeSpan resultDuration = TimeSpan.FromSeconds(4);

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildDungeonEntry, Enter);
        routes.On(Messages.GuildDungeonRoom, static (session, _) => SendState(session));
        routes.On(Messages.GuildDungeonRoomChange, static (session, room) =>
        {
            if (Find(session) is not { } dungeon)
                return;
            // An invalid room is refused before anything is changed, so the player stays where he
            // is.
            MoveToRoom(session, dungeon.Run, room.Value >= 0 && room.Value < dungeon.Run.GuildDungeonRoomInfos.Count ? room.Value : throw new Refusal(404));
            SendState(session);
        });
        routes.On(Messages.GuildDungeonLevelStart, static session => RunAsManager(session, Start));
        // Stopping means preparing the same level afresh: monsters are back at full health and
        // buffs are gone, but score, loot and contributions earned so far remain.
        routes.On(Messages.GuildDungeonLevelStop,
            static session => RunAsManager(session, static (session, guild, run, _) => PrepareLevel(session, guild, run, run.LevelIndex)));
        routes.On(Messages.GuildDungeonLeave, static session =>
        {
            // Uses the Find of GuildDungeons, which also returns a dungeon that has ended, so
            // leaving gets its own answer instead of the message that the dungeon is over.
            if (Guilds.Find(session) is { } guild && GuildDungeons.Find(session, guild) is { } run)
                Remove(run, [session.RoleId, .. GuildCompanions(session, guild)]);
            Fights.End(session, Fight.GuildDungeon);
            session.Send(Messages.GuildDungeonLeave);
        });
        routes.On(Messages.GuildDungeonDamage, static session =>
            FightRanks.ByDamage(session,
                GuildDungeons.Find(session, Guilds.Of(session))?.MemberDevoteValues.Select(static devoted => (devoted.RoleId, devoted.Value)) ?? []));
    }

    /// <summary>Prepares a level. Players stay in their rooms. Of the computer players without a party, two thirds go to the main room.</summary>
    public static void PrepareLevel(Session session, Guild guild, GuildDungeonData run, int level)
    {
        // The list must be complete before the rooms are cleared below. Computer players are left
        // out because they come back with their party's player or through the distribution of the
        // free ones.
        var players = run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds.Select(role => (Role: role, room.Index)))
            .Where(entry => !IsComputerPlayer(session, entry.Role) && guild.MemberIds.Contains(entry.Role)).ToList();
        (run.LevelIndex, run.LevelStatus, run.LevelEndTime) = (level, DungeonLevelStatus.Waiting, 0);
        run.GuildDungeonRoomInfos.Clear();
        // Depends on the LevelIndex set just before, so this line can't move up.
        var rooms = RoomsOf(session, run);
        for (var i = 0; i < rooms.Count; i++)
            run.GuildDungeonRoomInfos.Add(new GuildDungeonRoomInfo
            {
                Index = i,
                GuildDungeonBuffInfo = new(),
                BossDamages = { rooms[i].guildDungeonRoomMobDetails.Select(mob => GuildDungeonHits.Spawn(session, run, mob)) },
            });
        // The new level may have fewer rooms: with three, a player from room 4 ends up in room 2,
        // the last one.
        foreach (var (player, room) in players)
            MoveToRoom(session.For(player), run, Math.Min(room, rooms.Count - 1));
        var free = guild.MemberIds.Select(session.For)
            .Where(static member => ComputerPlayers.IsOne(member) && member.IsOnline && member.Role.StateData.TeamId == 0).ToList();
        // Of each three, two go to the main room and the third to the side rooms in turn. With two
        // side rooms, numbers 0, 1, 3 and 4 get room 0, number 2 gets room 1 and number 5 room 2.
        // Without side rooms the outer Math.Min sends all of them to room 0.
        for (var i = 0; i < free.Count; i++)
            run.GuildDungeonRoomInfos[i % 3 < 2 ? 0 : Math.Min(1 + i / 3 % Math.Max(1, rooms.Count - 1), rooms.Count - 1)].RoomRoleIds.Add(free[i].RoleId);
        var dungeonState = session.Get<GuildTower>(guild.Id);
        // The entries hold indexes into the rooms of the level before, and all monsters have just
        // been spawned anyway.
        dungeonState.Returning.Clear();
        // Counted from simulated time rather than the clock, so the pause also takes its time when
        // missed seconds are being caught up.
        dungeonState.StartsAt = dungeonState.PlayedUntil + (long)autoStartDelay.TotalMilliseconds;
        RaiseVersions(run);
        SendToAll(session, guild, run);
    }

    /// <summary>Simulates one second of the dungeon.</summary>
    public static void SimulateSecond(Session session, Guild guild, GuildDungeonData run, long now)
    {
        var dungeonState = session.Get<GuildTower>(guild.Id);
        // Finds deleted roles and players who have left the guild or the fight. Their computer
        // companions go with them, except for a deleted role, which Existing is there to filter
        // out. The copy is needed because Remove changes the lists being read.
        foreach (var gone in run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds)
            .Where(role => !session.Exists(role)
                || !IsComputerPlayer(session, role) && !(guild.MemberIds.Contains(role) && Fights.IsIn(session.For(role), Fight.GuildDungeon))).ToList())
            Remove(run, [gone, .. session.Existing([gone]).SelectMany(member => GuildCompanions(member, guild))]);
        // Must be checked before the level's time: both can end in the same second, and after the
        // final victory they do. Otherwise a won dungeon would be reported as failed and its level
        // prepared again.
        if (run.EndTime <= now / 1000)
            GuildDungeons.End(session, guild, run);
        else if (run.LevelStatus == DungeonLevelStatus.Waiting)
        {
            if (dungeonState.StartsAt <= now && GuildDungeons.HasComputerManagerOnline(session, guild))
                Start(session, guild, run, now);
        }
        else if (run.LevelEndTime <= now / 1000)
        {
            SendText(session, run, GuildDungeonNews.Failed);
            PrepareLevel(session, guild, run, run.LevelIndex);
        }
        else
            GuildDungeonHits.SimulateSecond(session, guild, run, now);
    }

    public static void SendHome(Session session, GuildDungeonData run)
    {
        // The players are looked up through the rooms, so the rooms can be emptied only after this
        // loop.
        foreach (var player in Players(session, run))
        {
            Fights.End(player, Fight.GuildDungeon);
            player.Send(Messages.GuildDungeonEnd);
        }
        foreach (var room in run.GuildDungeonRoomInfos)
            room.RoomRoleIds.Clear();
    }

    static void Enter(Session session)
    {
        var guild = Guilds.Of(session);
        session.RequireSoulLevel(GuildRules.DungeonSoulLevel);
        // All checks come before Fights.Begin, so a refused entry changes neither the fight nor
        // the rooms.
        if (GuildDungeons.Find(session, guild) is not { EndTime: > 0 } run)
            throw new Refusal("已结束");
        Fights.Begin(session, Fight.GuildDungeon);
        MoveToRoom(session, run, 0);
        session.Send(Messages.GuildDungeonRoom, GuildDungeons.StateOf(session, guild));
    }

    /// <summary>Returns the dungeon that the role is in. If it is in none, notifies the client and returns null.</summary>
    public static (Guild Guild, GuildDungeonData Run)? Find(Session session)
    {
        if (Fights.IsIn(session, Fight.GuildDungeon) && Guilds.Find(session) is { } guild && GuildDungeons.Find(session, guild) is { EndTime: > 0 } run)
            return (guild, run);
        // Also reached if the role still counts as fighting although the dungeon has ended or the
        // guild has changed. Ending the fight here clears that leftover state.
        Fights.End(session, Fight.GuildDungeon);
        session.Send(Messages.GuildDungeonEnd);
        return null;
    }

    public static void SendState(Session session)
    {
        if (Find(session) is { } dungeon)
            session.Send(Messages.GuildDungeonRoom, GuildDungeons.StateOf(session, dungeon.Guild));
    }

    /// <summary>
    /// Does nothing while no dungeon is open. Commands get the time of the clock, unlike the
    /// simulation, which passes its own.
    /// </summary>
    static void RunAsManager(Session session, Action<Session, Guild, GuildDungeonData, long> command)
    {
        var guild = Guilds.Managed(session);
        if (GuildDungeons.Find(session, guild) is { EndTime: > 0 } run)
            command(session, guild, run, session.Now);
    }

    static void Start(Session session, Guild guild, GuildDungeonData run, long now)
    {
        // Starting twice has no effect, so the time of a running level can't be extended.
        if (run.LevelStatus != DungeonLevelStatus.Waiting)
            return;
        (run.LevelStatus, run.LevelStartTime) = (DungeonLevelStatus.InFight, now / 1000);
        // A level never outlasts the dungeon: started at 900 with a duration of 300, it ends at
        // 1000 if the dungeon does.
        run.LevelEndTime = Math.Min(run.EndTime, run.LevelStartTime + LevelOf(session, run).during);
        run.InfoVersion++;
        SendText(session, run, GuildDungeonNews.Begins);
        SendToAll(session, guild, run);
    }

    /// <summary>Ends a level that was won. The more time is left, the higher the score.</summary>
    public static void CompleteLevel(Session session, Guild guild, GuildDungeonData run, long now)
    {
        var (dungeon, level) = (GuildDungeons.TemplateOf(session, run), LevelOf(session, run));
        // With a score of 500, a time score of 2, 60 seconds left and a factor of 1.5 this adds
        // (500 + 120) * 1.5 = 930.
        run.DungeonScore += (int)((level.score + level.timeScore * Math.Max(0, run.LevelEndTime - now / 1000)) * dungeon.found.Value);
        // The number of levels won, and as LevelIndex starts at 0, also the index of the next
        // level.
        run.OverLevel = run.LevelIndex + 1;
        GuildDungeonHits.AddLoot(session, run, level.dropDetail);
        if (run.OverLevel < dungeon.guildDungeonLevels.Count)
        {
            PrepareLevel(session, guild, run, run.OverLevel);
            return;
        }
        GuildDungeons.Announce(session, guild, "公会地牢打通了!半小时内,出过手的人都会收到装着奖励的信。");
        // The next simulated second at or after this time ends the dungeon. The status stays
        // InFight until then, but the level can't be won twice because the main room remains
        // empty.
        run.EndTime = run.LevelEndTime = now / 1000 + (long)resultDuration.TotalSeconds;
        SendToAll(session, guild, run);
    }

    /// <summary>Puts a player into a room, together with the computer players in the party who belong to the guild.</summary>
    static void MoveToRoom(Session session, GuildDungeonData run, int room)
    {
        List<long> group = [session.RoleId, .. GuildCompanions(session, Guilds.Of(session))];
        // Removing the group from all rooms first keeps a role from being in two rooms. It also
        // raises RoomRoleVersion, which covers the addition below.
        Remove(run, group);
        run.GuildDungeonRoomInfos[room].RoomRoleIds.Add(group);
    }

    static void Remove(GuildDungeonData run, List<long> roles)
    {
        foreach (var room in run.GuildDungeonRoomInfos)
            foreach (var role in roles)
                room.RoomRoleIds.Remove(role);
        run.RoomRoleVersion++;
    }

    /// <summary>
    /// Companions must be in the same guild, so computer players from elsewhere in the party never
    /// enter the rooms this way.
    /// </summary>
    static IEnumerable<long> GuildCompanions(Session session, Guild guild) =>
        Parties.MemberIds(session).Where(mate => mate != session.RoleId && guild.MemberIds.Contains(mate) && IsComputerPlayer(session, mate));

    public static bool IsComputerPlayer(Session session, long role) => ComputerPlayers.IsOne(session.For(role));

    static GuildDungeonLevelValue LevelOf(Session session, GuildDungeonData run) =>
        GuildDungeons.TemplateOf(session, run).guildDungeonLevels[run.LevelIndex].guildDungeonLevelValues[run.DifficultIndex];

    /// <summary>
    /// The order is the same as in GuildDungeonRoomInfos, so one index serves for both.
    /// GuildDungeonHits depends on this when it looks up killed and returning monsters.
    /// </summary>
    public static List<GuildDungeonRoomTemplate> RoomsOf(Session session, GuildDungeonData run) =>
        [LevelOf(session, run).mainRoom, .. LevelOf(session, run).subRooms];

    /// <summary>
    /// Returns a finished list, so callers can end fights or empty rooms while going through it.
    /// </summary>
    static List<Session> Players(Session session, GuildDungeonData run) =>
        [.. run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds).Select(session.For)
            .Where(static role => !ComputerPlayers.IsOne(role) && Fights.IsIn(role, Fight.GuildDungeon))];

    static void RaiseVersions(GuildDungeonData run)
    {
        run.InfoVersion++;
        run.RoomRoleVersion++;
        run.RoomBossDamageVersion++;
        run.RoomBossVersion++;
        run.BuffVersion++;
    }

    static void SendToAll(Session session, Guild guild, GuildDungeonData run) =>
        Players(session, run).ForEach(player => player.Send(Messages.GuildDungeonRoom, GuildDungeons.StateOf(session, guild)));

    /// <summary>
    /// Without rooms the text goes to the players in all rooms, with an empty list to nobody.
    /// </summary>
    public static void SendText(Session session, GuildDungeonData run, int textId, IEnumerable<GuildDungeonRoomInfo>? rooms = null)
    {
        foreach (var player in Players(session, run)
            .Where(player => (rooms ?? run.GuildDungeonRoomInfos).Any(room => room.RoomRoleIds.Contains(player.RoleId))))
            player.Send(Messages.GuildDungeonText, textId);
    }
}
