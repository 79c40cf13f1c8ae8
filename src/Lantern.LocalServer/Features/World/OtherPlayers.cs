namespace Lantern.LocalServer.Features;

/// <summary>Sends clients the other players at the same place, and the data of single roles.</summary>
static class OtherPlayers
{
    /// <summary>Seconds that a computer player stays in one position.</summary>
    const int SecondsPerPosition = 40;

    extension(Session session)
    {
        /// <summary>Whether others can meet the role now. Also works for computer players.</summary>
        public bool IsOnline => ComputerPlayers.IsOne(session) ? ComputerPlayers.IsOnline(session, session.Now) : session.IsPlaying;

        /// <summary>The role's name, escaped for use in texts with tags.</summary>
        public string NameInText => Tags.Escape(session.Role.StateData.Name);

        /// <summary>When the role was last online, in Unix milliseconds. 0 if it has never entered the game.</summary>
        public long SeenAt => ComputerPlayers.IsOne(session) ? ComputerPlayers.SeenAt(session, session.Now)
            : session.IsPlaying ? session.Now : Absences.SeenAt(session);
    }

    public static void Add(Routes routes)
    {
        routes.On(Messages.OtherPlayers, FindOthers);
        routes.On(Messages.PlayerCard, Card);
        routes.On(Messages.PlainPlayerCard, Card);
        routes.On(Messages.Fighter, (session, role) => Parties.Snapshot(session, role.Value));
        routes.On(Messages.MapBattleFighter, (session, role) => Parties.Snapshot(session, role.Value));
    }

    /// <summary>Sends the other players at the role's new place. Its client's regular requests are too rare for the short stops of a journey.</summary>
    public static void SendAfterArrival(Session session) => session.Send(Messages.OtherPlayers, FindOthers(session));

    static OtherPlayerInfo Card(Session session, Int64Data role) => new()
    {
        TeamMemberValue = Parties.Snapshot(session, role.Value),
        IsFriend = Friends.IsFriend(session, role.Value),
        IsInviteGuild = GuildInvitations.CanInvite(session, session.For(role.Value)),
    };

    /// <summary>Stores the role's position. Returns the other players at its place, or null if the client already has the current version.</summary>
    static OtherPlayerData? FindOthers(Session session, OtherPlayerStatus status)
    {
        var position = session.Get<OtherPlayerStatus>();
        (position.PositionX, position.PositionY) = (status.PositionX, status.PositionY);
        var others = FindOthers(session);
        return others.Version == status.OtherPlayerDataVersion ? null : others;
    }

    static OtherPlayerData FindOthers(Session session)
    {
        var map = session.Role.StateData.MapIndex;
        // Companions needn't be from a village, so ComputerPlayers.All may not contain them.
        var people = ComputerPlayers.All(session).Union(Parties.MemberIds(session)).Select(session.For)
            .Where(static person => ComputerPlayers.IsOne(person) && person.IsOnline);
        var others = session.Players.Concat(people)
            .Where(other => other.RoleId != session.RoleId && other.Role.StateData.MapIndex == map).Select(StateOf).ToList();
        var version = others.Aggregate(17L, static (sum, other) => unchecked(sum * 31 + other.GetHashCode())) & long.MaxValue;
        return new OtherPlayerData { Version = version, OtherPlayerValues = { others } };
    }

    static OtherPlayerValue StateOf(Session other)
    {
        var state = other.Role.StateData;
        var position = ComputerPlayers.IsOne(other) ? PositionOf(other) : other.Get<OtherPlayerStatus>();
        var pet = other.Role.RoleEquipmentData.EquipmentValue.FirstOrDefault(static worn => worn.EquipmentType == (int)EquipmentType.Pet);
        return new OtherPlayerValue
        {
            RoleId = other.RoleId,
            RoleName = state.Name,
            RoleJobId = state.JobId,
            RoleShapeIndex = state.SkinIndex,
            RolePetIndex = pet?.EquipmentData.ItemIndex ?? 0,
            PositionX = position.PositionX,
            PositionY = position.PositionY,
            MapIndex = state.MapIndex,
        };
    }

    /// <summary>Returns the position of a computer player. Each moves at its own times, and everyone sees it in the same position.</summary>
    static OtherPlayerStatus PositionOf(Session person)
    {
        // Hashed, because random numbers with neighbouring seeds would make everyone walk to and fro between the same two sides.
        var random = new Random(HashCode.Combine(person.RoleId, (person.Now / 1000 + person.RoleId * 7) / SecondsPerPosition));
        var stage = person.Data.mapNodeTemplates[person.Role.StateData.MapIndex]!.mapModuleTemplate;
        return new OtherPlayerStatus
        {
            PositionX = float.Lerp(stage.leftTop.X + 1, stage.rightBottom.X - 1, random.NextSingle()),
            // Buttons cover the lower edge of the stage.
            PositionY = float.Lerp(stage.rightBottom.Y + 2.8f, stage.leftTop.Y - 1, random.NextSingle()),
        };
    }
}
