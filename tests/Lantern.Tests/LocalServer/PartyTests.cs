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
        player.Act(session =>
        {
            var people = ComputerPlayers.All(session).ConvertAll(id => session.For(id).Role);
            Assert.Equal(session.Data.jobTemplates.Select(job => job.index.Value).Order(), people.Select(role => role.StateData.JobId).Distinct().Order());
            Assert.Equal(people.Count, people.Select(role => role.StateData.Name).Distinct().Count());
            Assert.All(people, role =>
            {
                Assert.Empty(session.Data.mapNodeTemplates[role.StateData.MapIndex]!.spawnDetail.turnValues);
                Assert.Contains(role.RoleEquipmentData.EquipmentValue, worn => worn.EquipmentType == 0);
                Assert.NotEmpty(role.SkillData.RoleSkillValues);
            });
        });
        player.Tell(Messages.OtherPlayers, new OtherPlayerStatus());
        var seen = player.Hear(Messages.OtherPlayers);
        player.Act(session => Assert.Equal(
            ComputerPlayers.All(session).Select(session.For)
                .Where(person => person.IsOnline && person.Role.StateData.MapIndex == 56).Select(person => person.RoleId),
            seen.OtherPlayerValues.Select(other => other.RoleId)));
        Assert.NotEmpty(seen.OtherPlayerValues);
        player.Tell(Messages.OtherPlayers, new OtherPlayerStatus { OtherPlayerDataVersion = seen.Version });
        player.Tell(Messages.PlayerCard, new Int64Data { Value = seen.OtherPlayerValues[0].RoleId });
        Assert.Equal(seen.OtherPlayerValues[0].RoleName, player.Hear(Messages.PlayerCard).TeamMemberValue.StateData.Name);

        var met = seen.OtherPlayerValues.Select(other => other.RoleName).ToList();
        await Reopen();
        using var later = await Play("阿月");
        later.Tell(Messages.OtherPlayers, new OtherPlayerStatus());
        Assert.Equal(met, later.Hear(Messages.OtherPlayers).OtherPlayerValues.Select(other => other.RoleName));
    }

    [Fact]
    public async Task Party_members_who_were_met_in_fights_are_shown_in_the_village_too()
    {
        using var player = await Play("小灯");
        long rival = 0;
        player.Act(session => PartyInvitations.AddCompanion(session.For(rival = Rivals.FindEquals(session, 1)[0]), session));
        player.Tell(Messages.OtherPlayers, new OtherPlayerStatus());
        Assert.Single(player.HearNext(Messages.OtherPlayers).OtherPlayerValues, other => other.RoleId == rival);
    }

    [Fact]
    public async Task An_invited_computer_player_joins_after_some_seconds_and_leaves_after_some_hours()
    {
        using var player = await Play("小灯");
        var friend = Near(player);
        player.Tell(Messages.TeamInvitation, new Int64Data { Value = friend });
        player.HearAll();
        Live(1);
        Assert.Single((await player.Fetch(Messages.JoinGame)).TeamData.TeamMemberValues);

        Live(6);
        var party = player.HearNext(Messages.Team);
        Assert.Equal((player.RoleId, 2), (party.LeaderId, party.TeamMemberValues.Count));
        Assert.Equal([player.RoleId, -1, friend, -1], player.Hear(Messages.TeamMemberStatus).Values);
        Assert.NotEmpty(party.TeamMemberValues[1].RoleEquipmentData.EquipmentValue);

        player.Act(session => session.For(friend).Role.StateData.Level++);
        Assert.Equal((friend, party.TeamMemberValues[1].StateData.Level + 1), player.HearNext(Messages.TeamMember).StateData is var grown
            ? (grown.Id, grown.UnlockLevel)
            : default);

        player.Act(static session => Fights.SwitchTo(session, Fight.GuildWornBoss));
        Live(300, 48);
        player.Act(static session =>
        {
            Assert.Equal(2, Parties.Members(session).Count);
            Fights.ReturnToMap(session);
        });
        player.HearAll();
        Live(1, 10);
        Assert.Contains(player.HearAll(Messages.Chat), line => line.RoleId == friend && line.ChatType == (int)ChatType.Team);
        player.Tell(Messages.TeamVersion, new Int64Data { Value = party.Version });
        Assert.Equal((1, 0), player.HearNext(Messages.Team) is var alone ? (alone.TeamMemberValues.Count, alone.Id) : default);
        Assert.True(alone.Version > party.Version);
    }

    [Fact]
    public async Task A_companion_can_leave_even_if_an_offline_party_member_never_ended_a_fight()
    {
        using var player = await Play("小灯");
        var friend = Near(player);
        using (var mate = await Play("阿月"))
            player.Act(session =>
            {
                Parties.Join(session.For(mate.RoleId), session);
                PartyInvitations.AddCompanion(session.For(friend), session);
                Fights.SwitchTo(session.For(mate.RoleId), Fight.Dungeon);
            });
        Live(300, 48);
        player.Act(static session => Assert.Equal(2, Parties.Members(session).Count));
    }

    [Fact]
    public async Task Two_players_can_form_a_party_change_its_leader_and_remove_a_member()
    {
        using var host = await Play("小灯");
        using var guest = await Play("阿月");
        host.Tell(Messages.TeamInvitation, new Int64Data { Value = guest.RoleId });
        Assert.Equal("小灯", guest.Hear(Messages.TeamInvitation).InviteRoleName);
        Assert.Equal("已发出邀请", host.HearNextRefusal());
        guest.Tell(Messages.TeamAcceptance);
        foreach (var player in new[] { host, guest })
        {
            Assert.Equal([host.RoleId, guest.RoleId], player.HearNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
            player.Hear(Messages.TeamMemberStatus);
        }

        guest.Tell(Messages.TeamRemoval, new Int64Data { Value = host.RoleId });
        Assert.Equal("只有队长可以操作", guest.HearNextRefusal());
        host.Tell(Messages.TeamLeader, new Int64Data { Value = guest.RoleId });
        Assert.Equal(guest.RoleId, host.HearNext(Messages.Team).LeaderId);
        Assert.Equal(guest.RoleId, guest.HearNext(Messages.Team).LeaderId);
        guest.Tell(Messages.TeamRemoval, new Int64Data { Value = host.RoleId });
        Assert.Equal([host.RoleId], host.HearNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
        Assert.Equal([guest.RoleId], guest.HearNext(Messages.Team).TeamMemberValues.Select(member => member.StateData.Id));
        guest.Tell(Messages.TeamAcceptance);
        Assert.Equal("邀请已失效", guest.HearNextRefusal());
    }

    [Fact]
    public async Task Computer_players_of_the_nearest_village_invite_the_player_and_go_home_later()
    {
        using var player = await Play("小灯");
        var bamboo = DataTemplate.Shipped.mapNodeTemplates.Single(place => place.name == "竹林小径").index.Value;
        player.Tell(Messages.Travel, new Int32Data { Value = bamboo });
        player.HearNext(Messages.MapChange);
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        var host = 0L;
        for (var i = 0; host == 0; i++)
        {
            Assert.NotEqual(30, i);
            player.HearAll();
            Live(1, 60);
            player.Act(session => host = session.Get<TeamInviteData>().InviteRoleId);
        }
        player.Act(session => Assert.Equal(56, session.For(host).Role.StateData.MapIndex));

        player.Tell(Messages.TeamAcceptance);
        var party = player.HearNext(Messages.Team);
        Assert.Equal([host, player.RoleId], party.TeamMemberValues.Select(member => member.StateData.Id));
        Assert.Equal(host, party.LeaderId);
        Assert.Equal([bamboo, bamboo], party.TeamMemberValues.Select(member => member.StateData.MapIndex));
        player.Tell(Messages.TeamRemoval, new Int64Data { Value = host });
        Assert.Equal("只有队长可以操作", player.HearNextRefusal());
        player.Tell(Messages.TeamLeave);
        Assert.Single(player.HearNext(Messages.Team).TeamMemberValues);
        player.Act(session => Assert.Equal(56, session.For(host).Role.StateData.MapIndex));
    }

    [Fact]
    public async Task A_computer_player_who_leads_a_party_fills_it_and_hands_it_over_on_leaving()
    {
        using var player = await Play("小灯");
        player.Act(static session => session.Role.StateData.CreateTime = 0);
        player.Tell(Messages.TeamRecruits);
        var host = player.HearNext(Messages.TeamRecruits).TeamRecruitValues[0].RoleId;
        player.Tell(Messages.TeamRecruitJoin, new Int64Data { Value = host });
        var party = player.HearNext(Messages.Team);
        Assert.Equal((host, 2), (party.LeaderId, party.TeamMemberValues.Count));

        var most = 0;
        for (var minutes = 0; party.LeaderId == host; minutes++)
        {
            Assert.NotEqual(300, minutes);
            player.HearAll();
            Live(1, 60);
            party = (await player.Fetch(Messages.JoinGame)).TeamData;
            most = Math.Max(most, party.TeamMemberValues.Count);
        }
        Assert.InRange(most, 3, 4);
        Assert.Equal(player.RoleId, party.LeaderId);
        Assert.EndsWith("离开了队伍", player.HearNextRefusal());
        player.Act(session => Assert.Equal(0, session.For(host).Role.StateData.TeamId));
        player.Tell(Messages.TeamLeader, new Int64Data { Value = party.TeamMemberValues.First(member => member.StateData.Id != player.RoleId).StateData.Id });
        Assert.Equal("对方不想当队长", player.HearNextRefusal());
    }

    [Fact]
    public async Task A_recruiting_party_fills_up_with_computer_players()
    {
        using var player = await Play("小灯");
        var jobs = DataTemplate.Shipped.jobTemplates.Select(job => job.index.Value);
        player.Tell(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { jobs }, MinSoulPower = 1, MaxSoulPower = 99 });
        player.Tell(Messages.TeamRecruiting);
        Assert.Equal(1, player.HearNext(Messages.TeamRecruiting).Value);
        Live(1, 200);
        player.Tell(Messages.TeamRecruiting);
        Assert.Equal(0, player.HearNext(Messages.TeamRecruiting).Value);
        var party = (await player.Fetch(Messages.JoinGame)).TeamData;
        Assert.Equal(4, party.TeamMemberValues.Count);

        // A full party stops recruiting, so nobody replaces a member who is removed afterwards.
        player.Tell(Messages.TeamRemoval, new Int64Data { Value = party.TeamMemberValues[^1].StateData.Id });
        Live(1, 200);
        Assert.Equal(3, (await player.Fetch(Messages.JoinGame)).TeamData.TeamMemberValues.Count);
    }

    [Fact]
    public async Task Only_players_who_meet_the_conditions_can_join_a_recruiting_party()
    {
        using var host = await Play("小灯");
        using var guest = await Play("小满");
        foreach (var (job, soulPower) in new[] { (5, 1), (14, 90) })
        {
            host.Tell(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { job }, MinSoulPower = soulPower, MaxSoulPower = 99 });
            host.Tell(Messages.TeamRecruiting);
            host.HearNext(Messages.TeamRecruiting);
            guest.Tell(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
            Assert.Equal("他们在找别的职业或魂力", guest.HearNextRefusal());
        }
        host.Tell(Messages.TeamRecruitment, new TeamRecruitValue { JobIndexes = { 14 }, MinSoulPower = 1, MaxSoulPower = 99 });
        host.Tell(Messages.TeamRecruiting);
        host.HearNext(Messages.TeamRecruiting);
        guest.Tell(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
        Assert.Equal(2, guest.HearNext(Messages.Team).TeamMemberValues.Count);

        // Recruiting ends when the player leaves the game.
        guest.Tell(Messages.TeamLeave);
        host.Dispose();
        for (var isHere = true; isHere; Thread.Sleep(1))
            guest.Act(session => isHere = session.For(host.RoleId).IsPlaying);
        guest.Tell(Messages.TeamRecruitJoin, new Int64Data { Value = host.RoleId });
        Assert.Equal("招募已结束", guest.HearNextRefusal());
    }

    static long Near(Player player)
    {
        var found = 0L;
        player.Act(session => found = ComputerPlayers.All(session).Find(id =>
            session.For(id) is { IsOnline: true } person && person.Role.StateData.MapIndex == session.Role.StateData.MapIndex));
        return found;
    }
}
