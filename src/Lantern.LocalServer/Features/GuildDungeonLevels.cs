/*
 * Moves a guild's run from level to level. Prepare builds the rooms and lets a level wait, Start
 * begins its clock, and Step, called once a second, lets it go on, repeats it when its time is up,
 * or ends the run. Damage comes from players' reports in Strike and from computer players in GoOn.
 * Both lead through Hit to Fall and, once the main room is empty, to Clear, which prepares the
 * next level. The run counts time in seconds, while the GuildTower and the now parameters use
 * milliseconds.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// A level of a guild's dungeon: the main room has to be emptied in time. In the side rooms monsters come back, but each that falls there is
/// worth something to the others. Everyone strikes where he stands.
/// </summary>
static class GuildDungeonLevels
{
    /// <summary>
    /// Values of LevelStatus. Start changes Waits to Fought, and only Prepare changes it back, so
    /// the last level stays Fought during the farewell.
    /// </summary>
    const int Waits = 0, Fought = 1;

    /// <summary>What the client says about it.</summary>
    const int Begins = 0, Failed = 1, Blessed = 2;

    static readonly TimeSpan untilStart = TimeSpan.FromSeconds(20);

    /// <summary>So long those who have come to the top can look around.</summary>
    static readonly TimeSpan farewell = TimeSpan.FromSeconds(4);

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildDungeonEntry, Enter);
        // Find itself tells a role that isn't in a dungeon, so null is enough here.
        routes.On(Messages.GuildDungeonRoom, static (session, _) => Find(session) is { } there ? GuildDungeons.Shown(session, there.Guild) : null);
        routes.On(Messages.GuildDungeonHits, Strike);
        routes.On(Messages.GuildDungeonRoomChange, static (session, room) =>
        {
            if (Find(session) is not { } there)
                return;
            // An index out of range is refused before Place runs, so the role keeps its old room.
            Place(session, there.Run, room.Value >= 0 && room.Value < there.Run.GuildDungeonRoomInfos.Count ? room.Value : throw new Refusal(404));
            session.Send(Messages.GuildDungeonRoom, GuildDungeons.Shown(session, there.Guild));
        });
        routes.On(Messages.GuildDungeonLevelStart, static session => Command(session, Start));
        // Stopping prepares the same level again: its monsters return with full health and the
        // clock is cleared, but score and rewards gathered so far stay in the run.
        routes.On(Messages.GuildDungeonLevelStop, static session => Command(session, static (session, guild, run, _) => Prepare(session, guild, run, run.LevelIndex)));
        routes.On(Messages.GuildDungeonLeave, static session =>
        {
            // The fight ends and the client gets its answer even if the guild or its dungeon is
            // gone. Only the removal from the rooms needs them.
            if (Guilds.Find(session) is { } guild && GuildDungeons.Find(session, guild) is { } run)
                Remove(run, [session.RoleId, .. Mates(session, guild)]);
            Fights.End(session, Fight.GuildDungeon);
            session.Send(Messages.GuildDungeonLeave);
        });
        routes.On(Messages.GuildDungeonDamage, static session =>
            FightRanks.Best(session, GuildDungeons.Find(session, Guilds.Of(session))?.MemberDevoteValues.Select(static devoted => (devoted.RoleId, devoted.Value)) ?? []));
    }

    /// <summary>All monsters are back, and everybody waits where he was. Those run by the computer spread out, two thirds of them in the main room.</summary>
    public static void Prepare(Session session, Guild guild, GuildDungeonData run, int level)
    {
        // The list has to be complete before the rooms are cleared below, because it is read from
        // them. Computer players are left out, as they are placed anew: party mates by Place, the
        // others by the loop over free members.
        var players = run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds.Select(role => (Role: role, room.Index))).Where(entry => !IsComputers(session, entry.Role) && guild.MemberIds.Contains(entry.Role)).ToList();
        (run.LevelIndex, run.LevelStatus, run.LevelEndTime) = (level, Waits, 0);
        // Rooms are created in the order of RoomsOf, so that a room's Index also finds its
        // template. Fall and GoOn depend on this.
        run.GuildDungeonRoomInfos.Clear();
        var rooms = RoomsOf(session, run);
        for (var i = 0; i < rooms.Count; i++)
            run.GuildDungeonRoomInfos.Add(new GuildDungeonRoomInfo
            {
                Index = i,
                GuildDungeonBuffInfo = new(),
                BossDamages = { rooms[i].guildDungeonRoomMobDetails.Select(mob => Come(session, run, mob)) },
            });
        // The new level can have fewer rooms. Someone from room 3 goes to room 1 if there are only
        // two, 0 and 1.
        foreach (var (player, room) in players)
            Place(session.For(player), run, Math.Min(room, rooms.Count - 1));
        // Members in a party are left out here, since Place has already brought those who
        // accompany a player. Otherwise they would stand in two rooms.
        var free = guild.MemberIds.Select(session.For).Where(static member => People.IsOne(member) && member.IsOnline && member.Role.StateData.TeamId == 0).ToList();
        // Of each three, the first two go to room 0 and the third to a side room, in turn. With
        // two side rooms, i = 2 gives 1 + 0 % 2 = 1, i = 5 gives room 2, and i = 8 room 1 again.
        // Without side rooms, the outer minimum puts everyone in room 0.
        for (var i = 0; i < free.Count; i++)
            run.GuildDungeonRoomInfos[i % 3 < 2 ? 0 : Math.Min(1 + i / 3 % Math.Max(1, rooms.Count - 1), rooms.Count - 1)].RoomRoleIds.Add(free[i].RoleId);
        var tower = session.Get<GuildTower>(guild.Id);
        // Entries refer to rooms and monsters by position. Left over from before, they would add
        // surplus monsters or point to the wrong room.
        tower.Returning.Clear();
        tower.StartsAt = tower.PlayedUntil + (long)untilStart.TotalMilliseconds;
        Renew(run);
        TellAll(session, guild, run);
    }

    /// <summary>One second of it.</summary>
    public static void Step(Session session, Guild guild, GuildDungeonData run, long now)
    {
        var tower = session.Get<GuildTower>(guild.Id);
        // A player is gone after leaving the guild or the fight without the leave message. The
        // list is copied first, because Remove changes the rooms that it is read from.
        foreach (var gone in run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds).Where(role => !IsComputers(session, role) && !(guild.MemberIds.Contains(role) && Fights.IsIn(session.For(role), Fight.GuildDungeon))).ToList())
            Remove(run, [gone, .. Mates(session.For(gone), guild)]);
        // The end of the whole run is checked before that of the level. Both can fall on the same
        // second, as after the last level, and then nobody should hear of a failure or see the
        // level prepared again.
        if (run.EndTime <= now / 1000)
            GuildDungeons.End(session, guild, run);
        else if (run.LevelStatus == Waits)
        {
            // Without GuildDungeons.IsManaged, the level waits for the start command, however long
            // ago StartsAt was.
            if (tower.StartsAt <= now && GuildDungeons.IsManaged(session, guild))
                Start(session, guild, run, now);
        }
        else if (run.LevelEndTime <= now / 1000)
        {
            Say(session, run, Failed);
            Prepare(session, guild, run, run.LevelIndex);
        }
        else
            GoOn(session, guild, run, now);
    }

    public static void SendHome(Session session, GuildDungeonData run)
    {
        // Players are found through the rooms, so they must be told before the rooms are emptied.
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
        // All checks come before Fights.Begin, so that a refused role doesn't count as being in
        // the fight. Newcomers begin in the main room, even while a level is being fought.
        var guild = Guilds.Of(session);
        session.RequireSoulLevel(GuildRules.DungeonSoulLevel);
        if (GuildDungeons.Find(session, guild) is not { EndTime: > 0 } run)
            throw new Refusal("已结束");
        Fights.Begin(session, Fight.GuildDungeon);
        Place(session, run, 0);
        session.Send(Messages.GuildDungeonRoom, GuildDungeons.Shown(session, guild));
    }

    /// <summary>The dungeon that the role is in. Who thinks that he is in one, and isn't, hears so.</summary>
    static (Guild Guild, GuildDungeonData Run)? Find(Session session)
    {
        if (Fights.IsIn(session, Fight.GuildDungeon) && Guilds.Find(session) is { } guild && GuildDungeons.Find(session, guild) is { EndTime: > 0 } run)
            return (guild, run);
        Fights.End(session, Fight.GuildDungeon);
        session.Send(Messages.GuildDungeonEnd);
        return null;
    }

    /// <summary>
    /// Runs a command for the guild that Guilds.Managed returns. Without an open dungeon nothing
    /// happens, and no refusal is sent.
    /// </summary>
    static void Command(Session session, Action<Session, Guild, GuildDungeonData, long> command)
    {
        var guild = Guilds.Managed(session);
        if (GuildDungeons.Find(session, guild) is { EndTime: > 0 } run)
            command(session, guild, run, session.Now);
    }

    static void Start(Session session, Guild guild, GuildDungeonData run, long now)
    {
        // The command can also arrive during a fight. Without this check, it would restart the
        // clock of the level.
        if (run.LevelStatus != Waits)
            return;
        (run.LevelStatus, run.LevelStartTime) = (Fought, now / 1000);
        // A level can't outlast the run: if it starts at second 900 and takes 180, but the run
        // ends at 1000, it ends at 1000 instead of 1080.
        run.LevelEndTime = Math.Min(run.EndTime, run.LevelStartTime + LevelOf(session, run).during);
        run.InfoVersion++;
        Say(session, run, Begins);
        TellAll(session, guild, run);
    }

    /// <summary>Those run by the computer strike, what has fallen comes back, blessings pass.</summary>
    static void GoOn(Session session, Guild guild, GuildDungeonData run, long now)
    {
        // Monsters return before anyone strikes. Each is appended to its room, so computer
        // players, who strike the first in the list, finish the older ones first.
        var tower = session.Get<GuildTower>(guild.Id);
        foreach (var fallen in tower.Returning.Where(fallen => fallen.At <= now).ToList())
        {
            tower.Returning.Remove(fallen);
            run.GuildDungeonRoomInfos[fallen.Room].BossDamages.Add(Come(session, run, RoomsOf(session, run)[fallen.Room].guildDungeonRoomMobDetails[fallen.Mob]));
            run.RoomBossVersion++;
        }
        // Copied, because a blow can clear the level, and Prepare then replaces the rooms during
        // this loop. From then on the status is Waits, which stops the remaining strikers.
        foreach (var room in run.GuildDungeonRoomInfos.ToList())
        {
            // An expired blessing goes with its whole stack, since Bless keeps one end time for
            // all of it.
            foreach (var buffs in (ReadOnlySpan<Google.Protobuf.Collections.RepeatedField<BuffValue>>)[room.GuildDungeonBuffInfo.PlayerBuffs, room.GuildDungeonBuffInfo.BossBuffs])
                while (buffs.FirstOrDefault(buff => buff.BuffOverTime <= now / 1000) is { } past)
                {
                    buffs.Remove(past);
                    run.BuffVersion++;
                }
            // Computer players in a party stay in the room but don't strike here.
            foreach (var person in room.RoomRoleIds.Where(role => IsComputers(session, role)).Select(session.For).Where(static person => person.Role.StateData.TeamId == 0).ToList())
                if (run.LevelStatus == Fought && room.BossDamages.Count > 0)
                    Hit(person, guild, run, room, room.BossDamages[0], (long)(Crowd.DamageASecond(person.Role.StateData.Level) * Crowd.Strength(session.Random.Value)), now);
        }
    }

    /// <summary>Players of one party see the same blows, so each report counts for its share.</summary>
    static void Strike(Session session, UploadMultiBossDamage report)
    {
        if (Find(session) is not { Run.LevelStatus: Fought } there)
            return;
        var (guild, run) = there;
        // Place keeps a role in one room at most, so the first match is the only one. Hits on
        // monsters elsewhere find no matching version and are ignored.
        var room = run.GuildDungeonRoomInfos.First(room => room.RoomRoleIds.Contains(session.RoleId));
        // Counts the players of the party in this room, without computer players. With three of
        // them, a reported hit of 1000 counts as 333 from each.
        var players = Parties.Members(session).Count(mate => room.RoomRoleIds.Contains(mate) && !IsComputers(session, mate));
        // The status is checked for each hit, because an earlier one in the same report can clear
        // the level. Negative damage counts as 0, or it would heal the monster.
        foreach (var hit in report.UploadVersionDamages)
            if (run.LevelStatus == Fought && room.BossDamages.FirstOrDefault(boss => boss.Version == hit.Version) is { } boss)
                Hit(session, guild, run, room, boss, Math.Max(0, hit.Damage) / Math.Max(1, players), session.Now);
        // If the level was cleared and the next prepared, TellAll has already shown it to
        // everyone.
        if (run is { EndTime: > 0, LevelStatus: Fought })
            session.Send(Messages.GuildDungeonRoom, GuildDungeons.Shown(session, guild));
    }

    /// <summary>
    /// Applies one blow, for players and computer players alike. It is cut to the remaining health,
    /// so a blow of 1000 against 300 adds 300 to the striker's devoted damage.
    /// </summary>
    static void Hit(Session striker, Guild guild, GuildDungeonData run, GuildDungeonRoomInfo room, BossDamage boss, long damage, long now)
    {
        damage = Math.Min(damage, boss.BossHP);
        boss.BossHP -= damage;
        run.RoomBossDamageVersion++;
        var devoted = run.MemberDevoteValues.FirstOrDefault(value => value.RoleId == striker.RoleId);
        if (devoted is null)
            run.MemberDevoteValues.Add(devoted = new DevoteValue { RoleId = striker.RoleId });
        devoted.Value += damage;
        if (boss.BossHP > 0)
            return;
        Fall(striker, guild, run, room, boss, now);
        // Only the main room decides, and only after Fall has removed the monster. Fall also has
        // to come first because Clear can replace the rooms and the level.
        if (room.Index == 0 && room.BossDamages.Count == 0)
            Clear(striker, guild, run, now);
    }

    /// <summary>
    /// Removes a beaten monster and grants what it is worth: score, reward scale, items and
    /// blessings.
    /// </summary>
    static void Fall(Session session, Guild guild, GuildDungeonData run, GuildDungeonRoomInfo room, BossDamage boss, long now)
    {
        room.BossDamages.Remove(boss);
        run.RoomBossVersion++;
        var mobs = RoomsOf(session, run)[room.Index].guildDungeonRoomMobDetails;
        var place = mobs.FindIndex(mob => mob.monsterTemplate.index.Value == boss.Index);
        var fallen = mobs[place];
        run.DungeonScore += (int)(fallen.killScore * GuildDungeons.TemplateOf(session, run).found.Value);
        run.DungeonRewardsScale += fallen.killRewardScale;
        run.InfoVersion++;
        Keep(session, run, fallen.dropDetail);
        // Only monsters of side rooms come back. In the main room, the level could otherwise
        // hardly be emptied. The position in the template lets GoOn create the same monster again.
        if (room.Index > 0)
            session.Get<GuildTower>(guild.Id).Returning.Add(new(room.Index, place, now + fallen.rebornDuringSecond.Value * 1000L));
        var rooms = run.GuildDungeonRoomInfos;
        // The room of the fallen monster doesn't matter: each room gets the blessings for all
        // rooms, and the main room also those meant for it alone.
        foreach (var here in rooms)
        {
            Bless(run, here.GuildDungeonBuffInfo.PlayerBuffs, fallen.killAllRoomPlayerBuffs.Concat(here.Index == 0 ? fallen.killMainRoomPlayerBuffs : []), now);
            Bless(run, here.GuildDungeonBuffInfo.BossBuffs, fallen.killAllRoomMobBuffs.Concat(here.Index == 0 ? fallen.killMainRoomMobBuffs : []), now);
        }
        // Only blessings for players are announced, to those who receive them. The empty list
        // means nobody, whereas null would mean everyone in Say.
        Say(session, run, Blessed, fallen.killAllRoomPlayerBuffs.Count > 0 ? rooms : fallen.killMainRoomPlayerBuffs.Count > 0 ? rooms.Take(1) : []);
    }

    /// <summary>
    /// A repeated blessing adds to the stack and renews the time of all of it. One of 10 seconds,
    /// given at second 100 and again at 105, has stack 2 and ends at 115.
    /// </summary>
    static void Bless(GuildDungeonData run, Google.Protobuf.Collections.RepeatedField<BuffValue> held, IEnumerable<BuffAttackDetail> given, long now)
    {
        foreach (var buff in given)
        {
            var known = held.FirstOrDefault(known => known.BuffIndex == buff.buffTemplate.index.Value);
            if (known is null)
                held.Add(known = new BuffValue { BuffIndex = buff.buffTemplate.index.Value, BuffLevel = buff.buffLevel.Value });
            (known.BuffStack, known.BuffDuring, known.BuffOverTime) = (known.BuffStack + 1, buff.buffDuring.Value, now / 1000 + buff.buffDuring.Value);
            run.BuffVersion++;
        }
    }

    /// <summary>The sooner, the more it counts.</summary>
    static void Clear(Session session, Guild guild, GuildDungeonData run, long now)
    {
        // The level is read before Prepare changes LevelIndex. For a score of 100, a time score of
        // 2, 30 seconds left and a factor of 1.5, the guild gets (100 + 2 * 30) * 1.5 = 240.
        var (dungeon, level) = (GuildDungeons.TemplateOf(session, run), LevelOf(session, run));
        run.DungeonScore += (int)((level.score + level.timeScore * Math.Max(0, run.LevelEndTime - now / 1000)) * dungeon.found.Value);
        // The number of levels cleared, which is also the index of the next one. Prepare is called
        // only while that index exists, so LevelOf stays in range.
        run.OverLevel = run.LevelIndex + 1;
        Keep(session, run, level.dropDetail);
        if (run.OverLevel < dungeon.guildDungeonLevels.Count)
        {
            Prepare(session, guild, run, run.OverLevel);
            return;
        }
        // After the last level, the run's own end is moved to the end of the farewell, and Step
        // then ends it.
        run.EndTime = run.LevelEndTime = now / 1000 + (long)farewell.TotalSeconds;
        TellAll(session, guild, run);
    }

    /// <summary>For everybody, when the dungeon is over.</summary>
    static void Keep(Session session, GuildDungeonData run, DropDetail drop)
    {
        foreach (var (item, number, isBound) in Drops.Roll(session.Random, drop.dropInfoValues, GuildDungeons.TemplateOf(session, run).found.Value))
        {
            // Bound and unbound items are kept apart, even if they are otherwise the same.
            var kept = run.RewardItemValues.FirstOrDefault(kept => kept.ItemIndex == item.index.Value && kept.ItemType == (int)item.itemType && kept.IsBound == isBound);
            if (kept is null)
                run.RewardItemValues.Add(kept = new RewardItemValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType, IsBound = isBound });
            kept.ItemNum += number;
        }
    }

    /// <summary>
    /// Each monster gets a new version, also when it comes back, so a late hit on its predecessor
    /// can't harm it.
    /// </summary>
    static BossDamage Come(Session session, GuildDungeonData run, GuildDungeonRoomMobDetail mob)
    {
        var life = (long)(mob.life.Value * (double)GuildDungeons.TemplateOf(session, run).toughness.Value);
        return new() { Index = mob.monsterTemplate.index.Value, BossHP = life, BossMaxHP = life, Version = session.NewId() };
    }

    /// <summary>With those of his party who belong to the guild and are run by the computer.</summary>
    static void Place(Session session, GuildDungeonData run, int room)
    {
        List<long> group = [session.RoleId, .. Mates(session, Guilds.Of(session))];
        // Removing the group first prevents duplicates when someone enters twice or changes rooms.
        // It also raises the version for the addition below.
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

    static IEnumerable<long> Mates(Session session, Guild guild) => Parties.Members(session).Where(mate => mate != session.RoleId && guild.MemberIds.Contains(mate) && IsComputers(session, mate));

    static bool IsComputers(Session session, long role) => People.IsOne(session.For(role));

    static GuildDungeonLevelValue LevelOf(Session session, GuildDungeonData run) =>
        GuildDungeons.TemplateOf(session, run).guildDungeonLevels[run.LevelIndex].guildDungeonLevelValues[run.DifficultIndex];

    static List<GuildDungeonRoomTemplate> RoomsOf(Session session, GuildDungeonData run) => [LevelOf(session, run).mainRoom, .. LevelOf(session, run).subRooms];

    /// <summary>
    /// Players who stand in a room but have left the fight get no messages. Step removes them.
    /// </summary>
    static List<Session> Players(Session session, GuildDungeonData run) =>
        [.. run.GuildDungeonRoomInfos.SelectMany(static room => room.RoomRoleIds).Select(session.For).Where(static role => !People.IsOne(role) && Fights.IsIn(role, Fight.GuildDungeon))];

    /// <summary>
    /// Raises all counters, because Prepare replaces everything at once. Other changes raise only
    /// the counter of their own part, such as BuffVersion in Bless.
    /// </summary>
    static void Renew(GuildDungeonData run)
    {
        run.InfoVersion++;
        run.RoomRoleVersion++;
        run.RoomBossDamageVersion++;
        run.RoomBossVersion++;
        run.BuffVersion++;
    }

    static void TellAll(Session session, Guild guild, GuildDungeonData run) =>
        Players(session, run).ForEach(player => player.Send(Messages.GuildDungeonRoom, GuildDungeons.Shown(session, guild)));

    static void Say(Session session, GuildDungeonData run, int text, IEnumerable<GuildDungeonRoomInfo>? rooms = null)
    {
        foreach (var player in Players(session, run).Where(player => (rooms ?? run.GuildDungeonRoomInfos).Any(room => room.RoomRoleIds.Contains(player.RoleId))))
            player.Send(Messages.GuildDungeonText, text);
    }
}
