namespace Lantern.LocalServer.Features;

/// <summary>
/// The parties on the map. A role without companions has a party record, too, under its role id. Larger parties have an id of their own. The
/// record only contains the ids of the members, not their data.
/// </summary>
static class Parties
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamVersion, SendUpdates);
        routes.On(Messages.TeamLeave, Leave);
        routes.On(Messages.TeamLeader, (session, role) => ChangeLeader(session, role.Value));
        routes.On(Messages.TeamRemoval, (session, role) => PartyInvitations.Dismiss(GetMateAsLeader(session, role.Value)));
        routes.OnChange<RoleData>(SendToMates);
    }

    public static List<long> MemberIds(Session session) => RecordOf(session).TeamMemberValues is { Count: > 0 } members
        ? [.. members.Select(static member => member.StateData.Id)]
        : [session.RoleId];

    /// <summary>Returns the party with the current data of its members.</summary>
    public static TeamData Of(Session session) => new()
    {
        Id = session.Role.StateData.TeamId,
        LeaderId = LeaderId(session),
        Version = RecordOf(session).Version,
        TeamMemberValues = { MemberIds(session).Select(member => Snapshot(session, member)) },
    };

    public static long LeaderId(Session session) => RecordOf(session).LeaderId is > 0 and var leader ? leader : session.RoleId;

    /// <summary>Returns all data that a client needs to simulate the role in a fight.</summary>
    public static TeamMemberValue Snapshot(Session session, long roleId)
    {
        var role = session.For(roleId).Role;
        return new()
        {
            StateData = role.StateData,
            RoleEquipmentData = role.RoleEquipmentData,
            SkillData = role.SkillData,
            RoleArtifactData = session.Get<RoleArtifactData>(roleId),
        };
    }

    public static void Join(Session session, Session host)
    {
        if (MemberIds(host).Count >= PartyRules.MaxMembers)
            throw new Refusal("队伍已满");
        if (MemberIds(host).Contains(session.RoleId))
            throw new Refusal("已在队伍中");
        if (MemberIds(session).Count > 1)
            Leave(session);
        if (host.Role.StateData.TeamId == 0)
            Create(host);
        Add(RecordOf(host), session);
        SendNewVersion(session);
    }

    public static void Leave(Session session)
    {
        var party = RecordOf(session);
        var others = MemberIds(session).Where(id => id != session.RoleId).Select(session.For).ToList();
        if (others.Count == 0)
            return;
        party.TeamMemberValues.Remove(party.TeamMemberValues.First(member => member.StateData.Id == session.RoleId));
        ClearParty(session);
        var players = others.FindAll(static other => !ComputerPlayers.IsOne(other));
        if (others.Count == 1 || players.Count == 0)
        {
            others.ForEach(ClearParty);
            session.Remove(party.Id);
            return;
        }
        if (party.LeaderId == session.RoleId)
            party.LeaderId = players[0].RoleId;
        SendNewVersion(others[0]);
    }

    static TeamData RecordOf(Session session) => session.Get<TeamData>(session.Role.StateData.TeamId is > 0 and var id ? id : session.RoleId);

    static void Create(Session session)
    {
        var id = session.Role.StateData.TeamId = session.NewId();
        var party = session.Get<TeamData>(id);
        party.Id = id;
        party.LeaderId = session.RoleId;
        Add(party, session);
    }

    static void Add(TeamData party, Session session)
    {
        session.Role.StateData.TeamId = party.Id;
        party.TeamMemberValues.Add(new TeamMemberValue { StateData = new RoleStateData { Id = session.RoleId } });
    }

    static void ClearParty(Session session)
    {
        var state = session.Role.StateData;
        state.TeamId = 0;
        if (ComputerPlayers.IsOne(session))
            state.MapIndex = ComputerPlayers.Home(session).index.Value;
        SendNewVersion(session);
    }

    /// <summary>Gives the party a new version and sends it. Versions grow across all parties, because clients ignore lower ones than their own.</summary>
    static void SendNewVersion(Session session)
    {
        RecordOf(session).Version = session.NewId();
        var party = Of(session);
        foreach (var member in MemberIds(session).Select(session.For))
        {
            member.Send(Messages.Team, party);
            member.Send(Messages.TeamMemberStatus, Statuses(session));
        }
    }

    /// <summary>Sends the party if the client has an older version of it, and the status of its members.</summary>
    static void SendUpdates(Session session, Int64Data version)
    {
        if (session.IsElsewhere)
            session.Send(Messages.Disconnected);
        if (version.Value < RecordOf(session).Version)
        {
            session.Send(Messages.Team, Of(session));
            // The levels and equipment of the members may have changed, too.
            MemberIds(session).ForEach(member => session.Send(Messages.TeamMember, Snapshot(session, member)));
        }
        if (MemberIds(session).Count > 1)
            session.Send(Messages.TeamMemberStatus, Statuses(session));
    }

    static void ChangeLeader(Session session, long roleId)
    {
        var mate = GetMateAsLeader(session, roleId);
        // A computer player only leads a party that it has founded.
        if (ComputerPlayers.IsOne(mate))
            throw new Refusal("对方不想当队长");
        RecordOf(session).LeaderId = mate.RoleId;
        SendNewVersion(session);
    }

    /// <summary>Returns another member of the party. Throws a refusal unless the player leads the party.</summary>
    static Session GetMateAsLeader(Session session, long roleId)
    {
        if (LeaderId(session) != session.RoleId)
            throw new Refusal("只有队长可以操作");
        return roleId != session.RoleId && MemberIds(session).Contains(roleId) ? session.For(roleId) : throw new Refusal("不在队伍中");
    }

    static Int64Array2Data Statuses(Session session) => new()
    {
        Values = { MemberIds(session).Select(session.For).SelectMany(static member => new[] { member.RoleId, StatusOf(member) }) },
    };

    static long StatusOf(Session member) =>
        !member.IsOnline ? MemberStatus.Offline : Fights.IsInAny(member) ? MemberStatus.Busy : MemberStatus.Online;

    /// <summary>Sends a changed hero to the party. The hero's own player also gets changes of strength, but not of the place, which the client knows.</summary>
    static void SendToMates(Session session, RoleData before, RoleData now)
    {
        if (before.StateData is null)
            return;
        var hasSameStrength = Strength(now.StateData).Equals(Strength(before.StateData))
            && now.RoleEquipmentData.Equals(before.RoleEquipmentData) && now.SkillData.Equals(before.SkillData);
        if (hasSameStrength && now.StateData.MapIndex == before.StateData.MapIndex)
            return;
        var snapshot = Snapshot(session, session.RoleId);
        foreach (var member in MemberIds(session).Where(member => !hasSameStrength || member != session.RoleId))
            session.For(member).Send(Messages.TeamMember, snapshot);
    }

    /// <summary>Returns the state without the fields that don't affect the hero's strength.</summary>
    static RoleStateData Strength(RoleStateData state) => new(state) { Exp = 0, SoulExp = 0, UpdateTime = 0, PinToTopTime = 0, MapIndex = 0, TeamId = 0 };
}
