/*
 * Checks the computer players from inside the server: a test joins one player with Play and passes
 * code to RunOnServer, which runs it with that player's session. Time passes either by advancing
 * the test clock, once while the server is shut down, or by handing IsOnline a later time. Rivals
 * and opponents are picked for the session's role, so several tests first set its level. Cards
 * takes comparable snapshots of the people for a check before and after a restart.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the computer players: when they are online, how they level up, and their names.</summary>
public sealed class PeopleTests : ServerTest
{
    [Fact]
    public async Task Computer_players_are_online_some_hours_a_day_and_no_village_is_ever_empty()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            var people = ComputerPlayers.All(session).ConvertAll(session.For);
            var hours = people.ToDictionary(person => person.RoleId, _ => 0);
            // Samples 240 hours, ten days, by shifting only the time given to IsOnline; the
            // server's clock stands still.
            for (var hour = 0; hour < 10 * 24; hour++)
            {
                var online = people.FindAll(person => ComputerPlayers.IsOnline(person, session.Now + hour * 3_600_000L));
                online.ForEach(person => hours[person.RoleId]++);
                // Six distinct map indexes in each sampled hour mean that each of the six villages
                // has somebody online.
                Assert.Equal(6, online.Select(person => person.Role.StateData.MapIndex).Distinct().Count());
            }
            Assert.Equal(30, people.Count);
            // The integer division turns ten-day totals into daily averages, so totals from 80 to
            // 139 hours pass.
            Assert.All(hours.Values, hoursOnline => Assert.InRange(hoursOnline / 10, 8, 13));
        });
    }

    [Fact]
    public async Task Most_computer_players_level_up_while_nobody_plays()
    {
        using var player = await Play();
        var before = Cards(player);
        // The server stops before the clock moves, so the 13 days pass without it and levels must
        // be caught up afterwards.
        await Server.DisposeAsync();
        Time.Advance(TimeSpan.FromDays(13));
        await RestartServer();
        using var later = await Play();
        var after = Cards(later);

        // Zip pairs each person's old and new card, which works only because Cards keeps the
        // order. Chunks of five split the 30 people into six villages: the first two of each must
        // stay at their level, the other three must rise.
        foreach (var village in before.Zip(after).Chunk(5))
        {
            Assert.All(village[..2], static person => Assert.Equal(person.First.Level, person.Second.Level));
            Assert.All(village[2..], static person =>
            {
                // Somebody at level 30 must reach at least 36, somebody at 40 at least 42, and
                // nobody may pass 60.
                Assert.InRange(person.Second.Level, Math.Max(36, person.First.Level + 2), 60);
                Assert.Equal(person.Second.Level, person.Second.SoulLevel);
                Assert.True(person.Second.HunterValue > person.First.HunterValue);
            });
        }
        // Reading again without advancing the clock must give equal cards, so a read may not level
        // anyone up twice.
        Assert.Equal(after, Cards(later));
    }

    [Fact]
    public async Task Rivals_of_the_strongest_heroes_dont_exceed_the_highest_soul_level()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            session.Role.StateData.Level = 70;
            // The rival follows the hero to level 70, but its soul level, kept in UnlockLevel, has
            // to stop at the table's maximum.
            var rival = session.For(Rivals.GetOpponents(session, [session.RoleId])[0]).Role.StateData;
            Assert.Equal((70, LevelTable.HighestSoulLevel), (rival.Level, rival.UnlockLevel));
        });
    }

    [Fact]
    public async Task People_in_a_ranking_differ_in_level_and_hunter_value()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            session.Role.StateData.Level = 45;
            var people = Rivals.GetEqualRivals(session, 6).ConvertAll(person => session.For(person).Role.StateData);
            // The limits leave room for coincidences: among six rivals some may share a level, and
            // two may share an attack power.
            Assert.True(people.DistinctBy(static person => person.Level).Count() >= 3);
            Assert.True(people.DistinctBy(static person => person.AttackPower).Count() >= 5);
        });
    }

    [Fact]
    public async Task Computer_players_keep_their_best_forged_pieces_when_they_level_up()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            var person = session.For(ComputerPlayers.All(session)[^1]);
            var (state, pieces) = (person.Role.StateData, person.Role.RoleEquipmentData.EquipmentValue);
            (pieces[0].EquipmentData.ItemExtraValue, pieces[0].EquipmentData.ItemExtraValue2) = (9, 9);
            // Raising the level by hand lets AdaptToLevel run for a single step without advancing
            // the clock.
            state.Level++;
            ComputerPlayers.AdaptToLevel(person);
            Assert.Contains(pieces[0], person.Role.RoleEquipmentData.EquipmentValue);
        });
    }

    [Fact]
    public async Task Players_dont_meet_the_same_people_in_fights_at_all_hours()
    {
        using var player = await Play();
        // Collects ids over 24 hours. An unchanging group would leave only 6 in the set, and two
        // alternating groups 12.
        HashSet<long> met = [];
        for (var hour = 0; hour < 24; hour++)
        {
            Time.Advance(TimeSpan.FromHours(1));
            player.RunOnServer(session => met.UnionWith(Rivals.GetEqualRivals(session, 6)));
        }
        Assert.True(met.Count > 12);
    }

    [Fact]
    public async Task People_who_were_met_in_a_fight_were_last_online_after_it()
    {
        using var player = await Play();
        (List<long> people, long metAt) = ([], 0);
        player.RunOnServer(session => (people, metAt) = (Rivals.GetEqualRivals(session, 6), session.Now));
        Time.Advance(TimeSpan.FromHours(2));
        player.RunOnServer(session => Assert.All(people, person => Assert.True(session.For(person).SeenAt > metAt)));
    }

    [Fact]
    public async Task A_companion_from_earlier_fights_is_never_among_the_opponents()
    {
        using var player = await Play();
        player.RunOnServer(static session =>
        {
            // The first rival becomes a companion and so part of the party, whose ids are then
            // passed to GetOpponents as the people to leave out.
            PartyInvitations.AddCompanion(session.For(Rivals.GetEqualRivals(session, 4)[0]), session);
            var party = Parties.MemberIds(session);
            Assert.Empty(Rivals.GetOpponents(session, party).Intersect(party));
        });
    }

    [Theory]
    [InlineData(LanguageType.CN, "灯下客")]
    [InlineData(LanguageType.EN, "Lamplighters")]
    [InlineData(LanguageType.RU, "Фонарщики")]
    public async Task Names_of_computer_players_are_unique_and_readable_for_the_player_who_meets_them_first(LanguageType language, string guild)
    {
        using var player = await Play(language);
        player.RunOnServer(session =>
        {
            // The result isn't needed; the call makes sure that the 30 villagers are among the
            // roles counted below.
            ComputerPlayers.All(session);
            // So many that the prepared names run out.
            Rivals.CreateCompetitors(session, Enumerable.Repeat((session.Data.jobTemplates.First(), 1), 1000));
            var names = session.All<RoleData>().ConvertAll(static role => role.StateData.Name);
            // One player, 30 villagers and 1000 competitors, with no name used twice.
            Assert.Equal(1 + 30 + 1000, names.Distinct().Count());
            Assert.All(names, static name => Assert.Equal((name, true), (RoleName.Tidy(name), name.Length is >= RoleName.MinLength and <= RoleName.MaxLength)));
            // Skips the player's own role, whose name has Chinese characters. Russian players get
            // ASCII names too, though their guild name is Cyrillic.
            if (language != LanguageType.CN)
                Assert.All(names.Skip(1), static name => Assert.True(name.All(char.IsAscii), name));
            Assert.Equal(guild, Guilds.All(session)[0].Name);
        });
    }

    /// <summary>Returns the public data of the computer players in the villages, always in the same order.</summary>
    static List<RoleCard> Cards(Player player)
    {
        // RunOnServer returns nothing, so the lambda fills a captured list. IsOnline is cleared
        // because it depends on the hour and would make otherwise equal cards differ.
        List<RoleCard> cards = [];
        player.RunOnServer(session => cards = ComputerPlayers.All(session).ConvertAll(id => RoleCard.Of(session.For(id)) with { IsOnline = false }));
        return cards;
    }

    /// <summary>
    /// The day in the name keeps two heroes of one test apart: a test that starts on the 1st and
    /// advances 13 days creates 小灯1 and then 小灯14.
    /// </summary>
    Task<Player> Play(LanguageType language = LanguageType.CN) => Play($"小灯{Time.Now.Day}", language: language);
}
