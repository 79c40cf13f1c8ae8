/*
 * Takes health from the monsters of a guild dungeon and books what follows from it. Damage comes
 * from client reports through ApplyHits and from computer players through SimulateSecond, and both
 * end in ApplyDamage. A kill goes on to RemoveKilled and then either completes the level or hands
 * out buffs. The state is the guild's GuildDungeonData, whose version counters rise with the
 * changes, and the list of returning monsters in GuildTower. A kill can rebuild the rooms in the
 * middle of a loop, so both loops check the level status again before a hit.
 */
using Google.Protobuf.Collections;

namespace Lantern.LocalServer.Features;

/// <summary>Hits on the monsters of a guild dungeon. Kills add to the score and the loot. Some also give buffs to players or monsters.</summary>
static class GuildDungeonHits
{
    public static void Add(Routes routes) => routes.On(Messages.GuildDungeonHits, ApplyHits);

    /// <summary>
    /// Counts reported damage. Each client reports the hits of its whole party, so the damage is divided by the number of players. After a player
    /// has changed rooms, a report may still contain hits in the previous room.
    /// </summary>
    static void ApplyHits(Session session, UploadMultiBossDamage report)
    {
        if (GuildDungeonLevels.Find(session) is not { Run.LevelStatus: DungeonLevelStatus.InFight } dungeon)
            return;
        var (guild, run) = dungeon;
        var ownRoom = run.GuildDungeonRoomInfos.First(room => room.RoomRoleIds.Contains(session.RoleId));
        // The sender's room only sets the divisor. If three players of a party in one room each
        // report 900, each report counts 300 and together they make 900.
        var players = Parties.MemberIds(session).Count(mate => ownRoom.RoomRoleIds.Contains(mate) && session.For(mate).IsPlaying);
        // Monsters are searched in all rooms by Version, which is new for each spawn, so a late
        // hit on a killed monster finds nothing and is dropped.
        foreach (var hit in report.UploadVersionDamages)
            if (run.LevelStatus == DungeonLevelStatus.InFight
                && run.GuildDungeonRoomInfos.SelectMany(static room => room.BossDamages, static (room, boss) => (Room: room, Boss: boss))
                    .FirstOrDefault(struck => struck.Boss.Version == hit.Version) is (var room, { } boss))
                ApplyDamage(session, guild, run, room, boss, Math.Max(0, hit.Damage) / Math.Max(1, players), session.Now);
        // If a hit has won a level that isn't the last, the status is Waiting again and
        // PrepareLevel has already sent the new state.
        if (run is { EndTime: > 0, LevelStatus: DungeonLevelStatus.InFight })
            session.Send(Messages.GuildDungeonRoom, GuildDungeons.StateOf(session, guild));
    }

    /// <summary>Simulates one second: computer players attack, killed monsters come back and buffs run out.</summary>
    public static void SimulateSecond(Session session, Guild guild, GuildDungeonData run, long now)
    {
        var dungeonState = session.Get<GuildTower>(guild.Id);
        // The copy allows removing entries inside the loop. The stored indexes still fit the rooms
        // because PrepareLevel clears this list whenever it rebuilds them.
        foreach (var fallen in dungeonState.Returning.Where(fallen => fallen.At <= now).ToList())
        {
            dungeonState.Returning.Remove(fallen);
            run.GuildDungeonRoomInfos[fallen.Room].BossDamages.Add(Spawn(session, run,
                GuildDungeonLevels.RoomsOf(session, run)[fallen.Room].guildDungeonRoomMobDetails[fallen.Mob]));
            run.RoomBossVersion++;
        }
        // The copy is needed because a winning hit below makes PrepareLevel clear and refill this
        // list.
        foreach (var room in run.GuildDungeonRoomInfos.ToList())
        {
            // Expired buffs are removed one by one with a new search each time, as the field can't
            // be changed while it is enumerated. BuffOverTime is in Unix seconds, but now is in
            // milliseconds.
            foreach (var buffs in (ReadOnlySpan<RepeatedField<BuffValue>>)[room.GuildDungeonBuffInfo.PlayerBuffs, room.GuildDungeonBuffInfo.BossBuffs])
                while (buffs.FirstOrDefault(buff => buff.BuffOverTime <= now / 1000) is { } expired)
                {
                    buffs.Remove(expired);
                    run.BuffVersion++;
                }
            // Computer players in a party are left out, since the clients' reports already contain
            // the hits of the whole party.
            foreach (var person in room.RoomRoleIds.Where(role => GuildDungeonLevels.IsComputerPlayer(session, role)).Select(session.For)
                .Where(static person => person.Role.StateData.TeamId == 0).ToList())
                if (run.LevelStatus == DungeonLevelStatus.InFight && room.BossDamages.Count > 0)
                    ApplyDamage(person, guild, run, room, room.BossDamages[0],
                        (long)(BossFighters.DamagePerSecond(person.Role.StateData.Level) * BossFighters.Strength(session.Random.Value)), now);
        }
    }

    static void ApplyDamage(Session attacker, Guild guild, GuildDungeonData run, GuildDungeonRoomInfo room, BossDamage boss, long damage, long now)
    {
        // Damage beyond the remaining health is cut off, so contributions add up to health really
        // lost: a hit of 250 on a monster with 100 left counts 100.
        damage = Math.Min(damage, boss.BossHP);
        boss.BossHP -= damage;
        run.RoomBossDamageVersion++;
        // GuildDungeons.GiveOutLoot takes the receivers of the loot from this list, so the entry
        // matters beyond the damage ranking.
        var contribution = run.MemberDevoteValues.FirstOrDefault(value => value.RoleId == attacker.RoleId);
        if (contribution is null)
            run.MemberDevoteValues.Add(contribution = new DevoteValue { RoleId = attacker.RoleId });
        contribution.Value += damage;
        if (boss.BossHP > 0)
            return;
        var killed = RemoveKilled(attacker, guild, run, room, boss, now);
        // This relies on RemoveKilled having taken the monster out of the room. Room 0 is the main
        // room. A kill that wins the level gives no buffs.
        if (room.Index == 0 && room.BossDamages.Count == 0)
            GuildDungeonLevels.CompleteLevel(attacker, guild, run, now);
        else
            BuffRooms(attacker, run, killed, now);
    }

    static GuildDungeonRoomMobDetail RemoveKilled(Session session, Guild guild, GuildDungeonData run, GuildDungeonRoomInfo room, BossDamage boss, long now)
    {
        room.BossDamages.Remove(boss);
        run.RoomBossVersion++;
        var mobs = GuildDungeonLevels.RoomsOf(session, run)[room.Index].guildDungeonRoomMobDetails;
        // The position in the template, not in BossDamages, is what Returning stores and
        // SimulateSecond later uses to spawn the monster again.
        var index = mobs.FindIndex(mob => mob.monsterTemplate.index.Value == boss.Index);
        var killed = mobs[index];
        run.DungeonScore += (int)(killed.killScore * GuildDungeons.TemplateOf(session, run).found.Value);
        // A percentage that GiveOutLoot applies to all the loot: a total of 20 multiplies the
        // amounts by 1.2.
        run.DungeonRewardsScale += killed.killRewardScale;
        run.InfoVersion++;
        AddLoot(session, run, killed.dropDetail);
        // Monsters of the main room stay dead, or the room could fill up again before the level is
        // won.
        if (room.Index > 0)
            session.Get<GuildTower>(guild.Id).Returning.Add(new(room.Index, index, now + killed.rebornDuringSecond.Value * 1000L));
        return killed;
    }

    static void BuffRooms(Session session, GuildDungeonData run, GuildDungeonRoomMobDetail killed, long now)
    {
        var rooms = run.GuildDungeonRoomInfos;
        foreach (var room in rooms)
        {
            AddBuffs(run, room.GuildDungeonBuffInfo.PlayerBuffs,
                killed.killAllRoomPlayerBuffs.Concat(room.Index == 0 ? killed.killMainRoomPlayerBuffs : []), now);
            AddBuffs(run, room.GuildDungeonBuffInfo.BossBuffs, killed.killAllRoomMobBuffs.Concat(room.Index == 0 ? killed.killMainRoomMobBuffs : []), now);
        }
        // Only buffs for players are announced. The last case passes an empty list, because null
        // would make SendText address all rooms.
        GuildDungeonLevels.SendText(session, run, GuildDungeonNews.Blessed, killed.killAllRoomPlayerBuffs.Count > 0
            ? rooms
            : killed.killMainRoomPlayerBuffs.Count > 0 ? rooms.Take(1)
            : []);
    }

    static void AddBuffs(GuildDungeonData run, RepeatedField<BuffValue> buffs, IEnumerable<BuffAttackDetail> added, long now)
    {
        foreach (var buff in added)
        {
            // A repeated buff gains a stack and its time restarts instead of adding up: 30 seconds
            // gained at second 100 and again at 110 end at 140, with two stacks.
            var known = buffs.FirstOrDefault(known => known.BuffIndex == buff.buffTemplate.index.Value);
            if (known is null)
                buffs.Add(known = new BuffValue { BuffIndex = buff.buffTemplate.index.Value, BuffLevel = buff.buffLevel.Value });
            (known.BuffStack, known.BuffDuring, known.BuffOverTime) = (known.BuffStack + 1, buff.buffDuring.Value, now / 1000 + buff.buffDuring.Value);
            run.BuffVersion++;
        }
    }

    /// <summary>Adds loot to what every participant gets when the dungeon is over.</summary>
    public static void AddLoot(Session session, GuildDungeonData run, DropDetail drop)
    {
        foreach (var (item, number, isBound) in Drops.Roll(session.Random, drop.dropInfoValues, GuildDungeons.TemplateOf(session, run).found.Value))
        {
            // Bound and unbound pieces of the same item are kept apart, because each entry is
            // mailed with a single IsBound.
            var reward = run.RewardItemValues.FirstOrDefault(kept =>
                kept.ItemIndex == item.index.Value && kept.ItemType == (int)item.itemType && kept.IsBound == isBound);
            if (reward is null)
                run.RewardItemValues.Add(reward = new RewardItemValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType, IsBound = isBound });
            reward.ItemNum += number;
        }
    }

    public static BossDamage Spawn(Session session, GuildDungeonData run, GuildDungeonRoomMobDetail mob)
    {
        // Calculated as double, because float would lose digits of large health values.
        var health = (long)(mob.life.Value * (double)GuildDungeons.TemplateOf(session, run).toughness.Value);
        return new() { Index = mob.monsterTemplate.index.Value, BossHP = health, BossMaxHP = health, Version = session.NewId() };
    }
}
