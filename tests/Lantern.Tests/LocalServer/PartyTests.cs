/*
 * Checks how parties form, change and end, both between connected players and with computer
 * players, against a server whose clock the tests control. A test connects heroes with Play, sends
 * requests as a client would and reads the answers from the hero's message queue. RunOnServer
 * reaches into the server's state, either to arrange a situation or to check one that no message
 * shows. Delays are crossed with PassTime or Time.Advance, so the order of request, elapsed time
 * and read matters. ReceiveAll empties the queue, which keeps a later read from picking up an
 * older message of the same kind.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class PartyTests : ServerTest
{
    [Fact]
    public async Task Computer_players_of_all_jobs_live_in_the_villages_and_survive_a_restart()
    {
        using var player = await Play("小灯");
        player.RunOnServer(session =>
        {
            var people = ComputerPlayers.All(session).ConvertAll(id => session.For(id).Role);
            // Both sides are sorted and the jobs of the people are made distinct, so this demands
            // that each job template has at least one computer player and that nobody has a job
            // without a template.
            Assert.Equal(session.Data.jobTemplates.Select(job => job.index.Value).Order(), people.Select(role => role.StateData.JobId).Distinct().Order());
            Assert.Equal(people.Count, people.Select(role => role.StateData.Name).Distinct().Count());
            Assert.All(people, role =>
            {
                // A map without spawn turns counts as a village here, so a computer player placed
                // on a map with spawns fails the test.
                Assert.Empty(session.Data.mapNodeTemplates[role.StateData.MapIndex]!.spawnDetail.turnValues);
                Assert.Contains(role.RoleEquipmentData.EquipmentValue, worn => worn.EquipmentType == 0);
                Assert.NotEmpty(role.SkillData.RoleSkillValues);
            });
        });
        player.SendTcp(Messages.OtherPlayers, new OtherPlayerStatus());
        var seen = player.ReceiveFirst(Messages.OtherPlayers);
        // The sequences are compared element by element, so the list must hold exactly the online
        // people of map 56, in the order of ComputerPlayers.All.
        player.RunOnServer(session => Assert.Equal(
            ComputerPlayers.All(session).Select(session.For)
                .Where(person => person.IsOnline && person.Role.StateData.MapIndex == 56).Select(person => person.RoleId),
            seen.OtherPlayerValues.Select(other => other.RoleId)));
        // The comparison above would also pass if both sides were empty, and the next steps need a
        // first entry.
        Assert.NotEmpty(seen.OtherPlayerValues);
        // This request names the version that was just received. The player card is then expected
        // as the first message, so an unchanged list must not be sent again.
        player.SendTcp(Messages.OtherPlayers, new OtherPlayerStatus { OtherPlayerDataVersion = seen.Version });
        player.SendTcp(Messages.PlayerCard, new Int64Data { Value = seen.OtherPlayerValues[0].RoleId });
        Assert.Equal(seen.OtherPlayerValues[0].RoleName, player.ReceiveFirst(Messages.PlayerCard).TeamMemberValue.StateData.Name);

        var names = seen.OtherPlayerValues.Select(other => other.RoleName).ToList();
        // Another hero joins after the restart and must see the same names in the same order,
        // which shows that the people belong to the server's saved state and not to the hero who
        // saw them first.
        await RestartServer();
        using var later = await Play("阿月");
        later.SendTcp(Messages.OtherPlayers, new OtherPlayerStatus());
        Assert.Equal(names, later.ReceiveFirst(Messages.OtherPlayers).OtherPlayerValues.Select(other => other.RoleName));
    }

    [Fact]
    public async Task Party_members_who_were_met_in_fights_are_shown_in_the_village_too()
    {
        using var player = await Play("小灯");
        long rival = 0;
        // The assignment inside the argument keeps the id for the check below, while the same
        // expression picks the rival who becomes the companion.
        player.RunOnServer(session => PartyInvitations.AddCompanion(session.For(rival = Rivals.GetEqualRivals(session, 1)[0]), session));
        player.SendTcp(Messages.OtherPlayers, new OtherPlayerStatus());
        // Assert.Single with a condition demands exactly one match, so a companion listed twice,
        // once as a villager and once as a party member, would fail too.
        Assert.Single(player.ReceiveNext(Messages.OtherPlayers).OtherPlayerValues, other => other.RoleId == rival);
    }

    [Fact]
    public async Task An_invited_computer_player_joins_after_some_seconds_and_leaves_after_some_hours()
    {
        using var player = await Play("小灯");
        var person = FindNearbyPerson(player);
        player.SendTcp(Messages.TeamInvitation, new Int64Data { Value = person });
        player.ReceiveAll();
        // The invitation isn't accepted at once: after this short wait the party still consists of
        // the player alone, and only the longer wait below brings the second member.
        PassTime(1);
        Assert.Single((await player.Fetch(Messages.JoinGame)).TeamData.TeamMemberValues);

        PassTime(6);
        var party = player.ReceiveNext(Messages.Team);
        Assert.Equal((player.RoleId, 2), (party.LeaderId, party.TeamMemberValues.Count));
        // The values come in pairs, a role id followed by its status number, in the order of the
        // party's members.
        Assert.Equal([player.RoleId, -1, person, -1], player.ReceiveFirst(Messages.TeamMemberStatus).Values);
        Assert.NotEmpty(party.TeamMemberValues[1].RoleEquipmentData.EquipmentValue);

        player.RunOnServer(session => session.For(person).Role.StateData.Level++);
        // The party message is a copy from before the change, so its level plus one is the new
        // level. The pattern "is var" matches whatever comes and only gives the message a name, so
        // that two of its fields can be compared at once.
        Assert.Equal((person, party.TeamMemberValues[1].StateData.Level + 1), player.ReceiveNext(Messages.TeamMember).StateData is var grown
            ? (grown.Id, grown.UnlockLevel)
            : default);

        // A fight holds the party together: the companion's time runs out during these 240 × 60
        // seconds, yet both members must still be there until the player returns to the map.
        player.RunOnServer(static session => Fights.SwitchTo(session, Fight.GuildKillableBoss));
        PassTime(240, 60);
        player.RunOnServer(static session =>
        {
            Assert.Equal(2, Parties.MemberIds(session).Count);
            Fights.ReturnToMap(session);
        });
        // Dropping the earlier messages makes sure that the chat line found below was sent after
        // the fight, as the companion's goodbye.
        player.ReceiveAll();
        PassTime(1, 10);
        Assert.Contains(player.ReceiveAll(Messages.Chat), line => line.RoleId == person && line.ChatType == (int)ChatType.Team);
        // Sending the version of the old party makes the server answer with the current one, which
        // now has a single member, the id 0 and a higher version.
        player.SendTcp(Messages.TeamVersion, new Int64Data { Value = party.Version });
        Assert.Equal((1, 0), player.ReceiveNext(Messages.Team) is var alone ? (alone.TeamMemberValues.Count, alone.Id) : default);
        Assert.True(alone.Version > party.Version);
    }

    [Fact]
    public async Task Companions_dont_leave_as_soon_as_the_player_returns()
    {
        using var player = await Play("小灯");
        var person = FindNearbyPerson(player);
        player.RunOnServer(session => PartyInvitations.AddCompanion(session.For(person), session));
        PassTime(1);
        // The hero goes offline with the companion still in the party. The two days that follow
        // exceed a companion's usual stay, so the test fails if time away is counted and the
        // companion leaves soon after the return.
        player.Dispose();
        Time.Advance(TimeSpan.FromDays(2));
        using var back = await Reconnect(player);
        PassTime(60, 10);
        back.RunOnServer(static session => Assert.Equal(2, Parties.MemberIds(session).Count));
    }

    [Fact]
    public async Task Others_are_looking_for_a_party_after_a_companion_has_said_goodbye()
    {
        using var player = await Play("小灯");
        var person = 0L;
        player.RunOnServer(session =>
        {
            // The session's clock counts milliseconds. Choosing somebody who is still online four
            // hours from now matters for the checks at the end, because a person who had gone
            // offline could be missing from the recruits for that reason alone.
            var evening = session.Now + (long)TimeSpan.FromHours(4).TotalMilliseconds;
            var companion = PartyInvitations.FindCandidate(session, role => ComputerPlayers.IsOnline(session.For(role.Id), evening))!;
            PartyInvitations.AddCompanion(companion, session);
            person = companion.RoleId;
        });
        var isGone = false;
        for (var minutes = 0; !isGone; minutes++)
        {
            // The counter is checked before time passes, so passes 0 to 239 are allowed. A
            // companion who is still there after 240 passes of 60 seconds, the four hours from
            // above, fails the test instead of looping on.
            Assert.NotEqual(240, minutes);
            PassTime(60);
            player.RunOnServer(session => isGone = session.For(person).Role.StateData.TeamId == 0);
        }
        player.SendTcp(Messages.TeamRecruits);
        Assert.DoesNotContain(player.ReceiveNext(Messages.TeamRecruits).TeamRecruitValues, post => post.RoleId == person);
        // One draw could pick somebody else by chance, so it is repeated 20 times. The condition
        // accepts everybody, which leaves the recent goodbye as the reason to pass this person
        // over.
        player.RunOnServer(session => Assert.All(Enumerable.Range(0, 20),
            _ => Assert.NotEqual(person, PartyInvitations.FindCandidate(session, static _ => true)!.RoleId)));
    }

    [Fact]
    public async Task Companions_of_a_hero_who_isnt_played_are_free_again_after_some_days()
    {
        // The block ends the first hero's connection before the clock moves, so the companion's
        // leader isn't playing when the two days pass. The second hero only provides a session in
        // which the server keeps running.
        using (var player = await Play("小灯"))
        {
            var person = FindNearbyPerson(player);
            player.RunOnServer(session => PartyInvitations.AddCompanion(session.For(person), session));
        }
        Time.Advance(TimeSpan.FromDays(2));
        using var otherHero = await Play("阿月");
        PassTime(1);
        otherHero.RunOnServer(static session => Assert.All(ComputerPlayers.All(session), person => Assert.Equal(0, session.For(person).Role.StateData.TeamId)));
    }

    [Fact]
    public async Task A_companion_can_leave_even_if_an_offline_party_member_never_ended_a_fight()
    {
        using var player = await Play("小灯");
        var person = FindNearbyPerson(player);
        // The mate joins, enters a dungeon and is disconnected at the end of this statement
        // without returning to the map, so the fight stays recorded for an offline member.
        using (var mate = await Play("阿月"))
            player.RunOnServer(session =>
            {
                Parties.Join(session.For(mate.RoleId), session);
                PartyInvitations.AddCompanion(session.For(person), session);
                Fights.SwitchTo(session.For(mate.RoleId), Fight.Dungeon);
            });
        PassTime(240, 60);
        // Three members minus the companion leaves the player and the offline mate. If the mate's
        // fight counted like that of a connected player, the companion would be held back and the
        // count would be 3.
        player.RunOnServer(static session => Assert.Equal(2, Parties.MemberIds(session).Count));
    }

    [Fact]
    public async Task Two_players_can_form_a_party_change_its_leader_and_remove_a_member()
    {
        using var host = await Play("小灯");
        using var guest = await Play("阿月");
        host.SendTcp(Messages.TeamInvitation, new Int64Data { Value = guest.RoleId });
        Assert.Equal("小灯", guest.ReceiveFirst(Messages.TeamInvitation).InviteRoleName);
        Assert.Equal("已发出邀请", host.ReceiveNextText());
        guest.SendTcp(Messages.TeamAcceptance);
        foreach (var player in new[] { host, guest })
        {
            Assert.Equal([host.RoleId, guest.RoleId], player.ReceiveNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
            player.ReceiveFirst(Messages.TeamMemberStatus);
        }

        // The guest isn't the leader yet and is refused. The same request succeeds further down,
        // once the host has handed over the leadership.
        guest.SendTcp(Messages.TeamRemoval, new Int64Data { Value = host.RoleId });
        Assert.Equal("只有队长可以操作", guest.ReceiveNextText());
        host.SendTcp(Messages.TeamLeader, new Int64Data { Value = guest.RoleId });
        Assert.Equal(guest.RoleId, host.ReceiveNext(Messages.Team).LeaderId);
        Assert.Equal(guest.RoleId, guest.ReceiveNext(Messages.Team).LeaderId);
        guest.SendTcp(Messages.TeamRemoval, new Int64Data { Value = host.RoleId });
        Assert.Equal([host.RoleId], host.ReceiveNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
        Assert.Equal([guest.RoleId], guest.ReceiveNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
        // The first acceptance used up the invitation, so a second one finds none.
        guest.SendTcp(Messages.TeamAcceptance);
        Assert.Equal("邀请已失效", guest.ReceiveNextText());
    }

    [Fact]
    public async Task Computer_players_of_the_nearest_village_invite_the_player_and_go_home_later()
    {
        using var player = await Play("小灯");
        var bamboo = DataTemplate.Shipped.mapNodeTemplates.Single(place => place.name == "竹林小径").index.Value;
        player.SendTcp(Messages.Travel, new Int32Data { Value = bamboo });
        player.ReceiveNext(Messages.MapChange);
        // Makes the hero look as old as possible instead of newly created. Both tests in which a
        // computer player leads the party prepare the hero this way.
        player.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        var host = 0L;
        for (var i = 0; host == 0; i++)
        {
            Assert.NotEqual(30, i);
            player.ReceiveAll();
            PassTime(1, 60);
            // The role id in the stored invitation stays 0 until somebody invites the player,
            // which ends the loop. The limit of 30 passes turns a missing invitation into a
            // failure.
            player.RunOnServer(session => host = session.Get<TeamInviteData>().InviteRoleId);
        }
        player.RunOnServer(session => Assert.Equal(56, session.For(host).Role.StateData.MapIndex));

        // The player comes back to the screen some time later, where the invitation is still shown.
        PassTime(1, 600);
        player.SendTcp(Messages.TeamAcceptance);
        var party = player.ReceiveNext(Messages.Team);
        Assert.Equal([host, player.RoleId], party.TeamMemberValues.Select(member => member.StateData.Id));
        Assert.Equal(host, party.LeaderId);
        // The host was still in the village when inviting and moves to the player's map on
        // acceptance. After the player leaves, the host must be back on map 56.
        Assert.Equal([bamboo, bamboo], party.TeamMemberValues.Select(member => member.StateData.MapIndex));
        player.SendTcp(Messages.TeamRemoval, new Int64Data { Value = host });
        Assert.Equal("只有队长可以操作", player.ReceiveNextText());
        player.SendTcp(Messages.TeamLeave);
        Assert.Single(player.ReceiveNext(Messages.Team).TeamMemberValues);
        player.RunOnServer(session => Assert.Equal(56, session.For(host).Role.StateData.MapIndex));
    }

    [Fact]
    public async Task A_computer_player_who_leads_a_party_fills_it_and_hands_it_over_on_leaving()
    {
        using var player = await Play("小灯");
        player.RunOnServer(static session => session.Role.StateData.CreateTime = 0);
        player.SendTcp(Messages.TeamRecruits);
        var host = player.ReceiveNext(Messages.TeamRecruits).TeamRecruitValues[0].RoleId;
        player.SendTcp(Messages.TeamRecruitJoin, new Int64Data { Value = host });
        var party = player.ReceiveNext(Messages.Team);
        Assert.Equal((host, 2), (party.LeaderId, party.TeamMemberValues.Count));

        var maxMembers = 0;
        for (var minutes = 0; party.LeaderId == host; minutes++)
        {
            Assert.NotEqual(300, minutes);
            // Messages are cleared before time passes and not after it, so those of the last pass,
            // among them the notice that the host left, are still there to be read after the loop.
            player.ReceiveAll();
            PassTime(1, 60);
            party = (await player.Fetch(Messages.JoinGame)).TeamData;
            maxMembers = Math.Max(maxMembers, party.TeamMemberValues.Count);
        }
        // The party began with two members, so a maximum of at least 3 proves that the host found
        // somebody else, and 4 is the size of a full party.
        Assert.InRange(maxMembers, 3, 4);
        Assert.Equal(player.RoleId, party.LeaderId);
        Assert.EndsWith("离开了队伍", player.ReceiveNextText());
        player.RunOnServer(session => Assert.Equal(0, session.For(host).Role.StateData.TeamId));
        player.SendTcp(Messages.TeamLeader,
            new Int64Data { Value = party.TeamMemberValues.First(member => member.StateData.Id != player.RoleId).StateData.Id });
        Assert.Equal("对方不想当队长", player.ReceiveNextText());
    }

    [Fact]
    public async Task A_recruiting_party_fills_up_with_computer_players()
    {
        using var player = await Play("小灯");
        var jobs = DataTemplate.Shipped.jobTemplates.Select(job => job.index.Value);
        player.SendTcp(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { jobs }, MinSoulPower = 1, MaxSoulPower = 99 });
        player.SendTcp(Messages.TeamRecruiting);
        Assert.Equal(1, player.ReceiveNext(Messages.TeamRecruiting).Value);
        PassTime(1, 200);
        // The request that started recruiting now answers 0, because the party has become full in
        // the meantime.
        player.SendTcp(Messages.TeamRecruiting);
        Assert.Equal(0, player.ReceiveNext(Messages.TeamRecruiting).Value);
        var party = (await player.Fetch(Messages.JoinGame)).TeamData;
        Assert.Equal(4, party.TeamMemberValues.Count);

        // A full party stops recruiting, so nobody replaces a member who is removed afterwards.
        player.SendTcp(Messages.TeamRemoval, new Int64Data { Value = party.TeamMemberValues[^1].StateData.Id });
        PassTime(1, 200);
        Assert.Equal(3, (await player.Fetch(Messages.JoinGame)).TeamData.TeamMemberValues.Count);
    }

    [Fact]
    public async Task A_dismissed_or_blocked_computer_player_doesnt_come_back_unasked()
    {
        using var player = await Play("小灯");
        var people = new List<long>();
        player.RunOnServer(session =>
        {
            // The list is taken before anybody joins or is blocked, so each person in it was
            // willing at first. The first one is then dismissed and the second blocked.
            people = ComputerPlayers.All(session).FindAll(person => PartyInvitations.WouldJoin(session.For(person), session));
            PartyInvitations.AddCompanion(session.For(people[0]), session);
        });
        player.SendTcp(Messages.TeamRemoval, new Int64Data { Value = people[0] });
        player.SendTcp(Messages.Block, new Int64Data { Value = people[1] });
        player.ReceiveAll();
        // The condition admits one person at a time, so a result other than null means that this
        // person can still be chosen. That must be false for positions 0 and 1 and true from
        // position 2 on.
        player.RunOnServer(session => Assert.All(people, person =>
            Assert.Equal(people.IndexOf(person) > 1, PartyInvitations.FindCandidate(session, state => state.Id == person) is not null)));
    }

    [Fact]
    public async Task Only_players_who_meet_the_conditions_can_join_a_recruiting_party()
    {
        using var host = await Play("小灯");
        using var guest = await Play("小满");
        // Each case breaks one condition: the first asks for job 5 with any soul power from 1 to
        // 99, the second for the guest's job 14 but with at least 90. The later request with job
        // 14 and 1 to 99 lets the same guest in.
        foreach (var (job, soulPower) in new[] { (5, 1), (14, 90) })
        {
            host.SendTcp(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { job }, MinSoulPower = soulPower, MaxSoulPower = 99 });
            host.SendTcp(Messages.TeamRecruiting);
            // Host and guest use separate connections, so waiting for the host's answer ensures
            // that the new conditions apply before the guest asks to join.
            host.ReceiveNext(Messages.TeamRecruiting);
            guest.SendTcp(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
            Assert.Equal("他们在找别的职业或魂力", guest.ReceiveNextText());
        }
        host.SendTcp(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { 14 }, MinSoulPower = 1, MaxSoulPower = 99 });
        host.SendTcp(Messages.TeamRecruiting);
        host.ReceiveNext(Messages.TeamRecruiting);
        guest.SendTcp(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
        Assert.Equal(2, guest.ReceiveNext(Messages.Team).TeamMemberValues.Count);

        // Recruiting ends when the host leaves the game.
        guest.SendTcp(Messages.TeamLeave);
        host.Dispose();
        // The server notices a closed connection only some time after Dispose, so the guest's
        // session is asked again and again until the host no longer counts as playing.
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            guest.RunOnServer(session => isPlaying = session.For(host.RoleId).IsPlaying);
        guest.SendTcp(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
        Assert.Equal("招募已结束", guest.ReceiveNextText());
    }

    /// <summary>
    /// Returns the first computer player who is online on the hero's own map, or 0 if there is
    /// none, since Find on a list of numbers yields the default. The result depends on where the
    /// hero stands and on the server's time at the moment of the call.
    /// </summary>
    static long FindNearbyPerson(Player player)
    {
        var found = 0L;
        player.RunOnServer(session => found = ComputerPlayers.All(session).Find(id =>
            session.For(id) is { IsOnline: true } person && person.Role.StateData.MapIndex == session.Role.StateData.MapIndex));
        return found;
    }
}
