namespace Lantern.LocalServer.Features;

/// <summary>
/// Friendships. Two roles are friends when each has asked the other. A request reaches the other player as a private chat line, and asking back
/// accepts it. Computer players accept by themselves, and sometimes ask players.
/// </summary>
static class Friends
{
    const int MaxFriends = 100, FriendsPerPage = 20;

    static readonly TimeSpan minRequestInterval = TimeSpan.FromHours(1);
    /// <summary>Additional time until the next request after one was sent, so that a game left running doesn't collect them.</summary>
    static readonly TimeSpan pauseAfterRequest = TimeSpan.FromDays(1);
    static readonly TimeSpan updateInterval = TimeSpan.FromSeconds(20);
    static readonly TimeSpan maxAnswerTime = TimeSpan.FromSeconds(12);

    public static void Add(Routes routes)
    {
        routes.On(Messages.Friends, List);
        routes.On(Messages.FriendAddition, (session, role) => RequestFriendship(session, session.For(role.Value)));
        routes.On(Messages.FriendRemoval, (session, role) => RemoveFriend(session, session.For(role.Value)));
        routes.OnChange<Circle>(static (session, before, now) =>
        {
            // After a FriendRemoval, the client loads its friend list again, whatever has changed.
            if (before.Version != now.Version)
                session.Send(Messages.FriendRemoval);
        });
        routes.EverySecond(AcceptDueRequests);
        routes.EverySecond(SimulateRequest);
        routes.EverySecond(AnnounceOnline);
    }

    public static bool IsFriend(Session session, long roleId) => session.Get<Circle>().Friends.Contains(roleId);

    /// <summary>Ends the friendship of two roles, or their requests for one.</summary>
    public static void EndFriendship(Session session, long roleId)
    {
        Remove(session.Get<Circle>(), roleId);
        Remove(session.Get<Circle>(roleId), session.RoleId);
    }

    /// <summary>Ends a friendship at the player's wish. A computer player doesn't ask again, but remains willing.</summary>
    static void RemoveFriend(Session session, Session friend)
    {
        EndFriendship(session, friend.RoleId);
        if (ComputerPlayers.IsOne(friend))
            friend.Get<Circle>().Asked[session.RoleId] = session.Now;
    }

    /// <summary>Makes the clients of the role's friends load their friend lists again.</summary>
    public static void ReloadLists(Session session)
    {
        foreach (var friend in session.Get<Circle>().Friends)
            session.Get<Circle>(friend).Version++;
    }

    /// <summary>Ends all friendships of a role that is being deleted.</summary>
    public static void EndAll(Session session)
    {
        foreach (var friend in session.Get<Circle>().Friends.ToList())
            EndFriendship(session, friend);
    }

    static void Remove(Circle circle, long roleId)
    {
        circle.Asked.Remove(roleId);
        if (circle.Friends.Remove(roleId))
            circle.Version++;
    }

    /// <summary>Returns a page of the friend list. Friends who are online come first.</summary>
    static FriendListData List(Session session, Int32Data page)
    {
        var circle = session.Get<Circle>();
        var friends = circle.Friends.Select(friend => RoleCard.Of(session.For(friend)))
            .OrderByDescending(static friend => (friend.IsOnline, friend.Level, friend.Id)).ToList();
        var (shown, index, last) = Page.Of(friends, page.Value - 1, FriendsPerPage);
        return new()
        {
            PageIndex = index + 1,
            PageMax = last + 1,
            Version = circle.Version,
            FriendValues =
            {
                shown.Select(static friend => new FriendValue
                {
                    RoleId = friend.Id,
                    RoleName = friend.Name,
                    RoleLevel = friend.Level,
                    RoleJobIndex = friend.JobId,
                    RoleSkinIndex = friend.SkinIndex,
                    IsOnline = friend.IsOnline,
                }),
            },
        };
    }

    public static void RequestFriendship(Session session, Session other)
    {
        if (other.RoleId == session.RoleId)
            throw new Refusal("不能加自己为好友");
        if (IsFriend(session, other.RoleId))
            throw new Refusal("已经是好友了");
        if (IsAnyFull(session, other))
            throw new Refusal("好友已满");
        BlackList.Unblock(session, other.RoleId);
        if (other.Get<Circle>().Asked.ContainsKey(session.RoleId))
        {
            Befriend(session, other);
            return;
        }
        var isNew = session.Get<Circle>().Asked.TryAdd(other.RoleId, session.Now + session.Random.Range(3000, (int)maxAnswerTime.TotalMilliseconds));
        if (isNew && !ComputerPlayers.IsOne(other))
            SendRequest(session, other);
        session.Say("已发出好友申请");
    }

    /// <summary>Returns whether one of the two roles can't have any more friends.</summary>
    static bool IsAnyFull(Session session, Session other) =>
        Math.Max(session.Get<Circle>().Friends.Count, other.Get<Circle>().Friends.Count) >= MaxFriends;

    static void Befriend(Session session, Session other)
    {
        foreach (var (one, friend) in new[] { (session, other), (other, session) })
        {
            var circle = one.Get<Circle>();
            circle.Asked.Remove(friend.RoleId);
            circle.Friends.Add(friend.RoleId);
            circle.Version++;
            // Without this, the new friend would be announced as having just come online.
            one.Get<Sight>().Present.Add(friend.RoleId);
            one.Say($"{friend.NameInText}成为了你的好友");
        }
    }

    /// <summary>Sends a friend request as a private chat line. A tap on it leads the player to the role that asks.</summary>
    static void SendRequest(Session asker, Session other) =>
        Chat.SendTexts(asker, ChatType.Private, other.RoleId,
            Array.ConvertAll(Enum.GetValues<LanguageType>(), static language => DisplayLanguage.GetWord("想加你为好友", language)));

    /// <summary>Accepts due requests to computer players. They never refuse, but have to be online.</summary>
    static void AcceptDueRequests(Session session)
    {
        foreach (var (id, answersAt) in session.Get<Circle>().Asked.ToList())
            if (!session.IsStillAhead(answersAt, maxAnswerTime) && session.Exists(id) && session.For(id) is { IsOnline: true } person
                && ComputerPlayers.IsOne(person) && !IsAnyFull(session, person))
                Befriend(session, person);
    }

    /// <summary>Lets a computer player ask for friendship now and then, preferably a member of the party.</summary>
    static void SimulateRequest(Session session)
    {
        var circle = session.Get<Circle>();
        if (session.IsStillAhead(circle.AskedAgainAt, pauseAfterRequest + 5 * minRequestInterval))
            return;
        // A request that is long overdue comes a little later. Otherwise one would come each time the player returns to the game.
        var isOverdue = session.Now - circle.AskedAgainAt > minRequestInterval.TotalMilliseconds;
        var delay = isOverdue && circle.AskedAgainAt > 0 ? session.Random.Value : 1 + 4 * session.Random.Value;
        circle.AskedAgainAt = session.Now + (long)(minRequestInterval * delay).TotalMilliseconds;
        if (isOverdue)
            return;
        var level = session.Role.StateData.Level;
        var asker = ComputerPlayers.All(session).Select(session.For)
            .Where(person => person.IsOnline && !IsFriend(session, person.RoleId) && !person.Get<Circle>().Asked.ContainsKey(session.RoleId)
                && !BlackList.Contains(session, person.RoleId))
            .OrderByDescending(person => Parties.MemberIds(session).Contains(person.RoleId))
            .ThenBy(person => Math.Abs(person.Role.StateData.Level - level)).FirstOrDefault();
        if (asker is null)
            return;
        asker.Get<Circle>().Asked[session.RoleId] = session.Now;
        circle.AskedAgainAt += (long)pauseAfterRequest.TotalMilliseconds;
        SendRequest(asker, session);
    }

    /// <summary>
    /// Announces friends who have come online since the last check, but not those who were online before the player. If anything has changed, an
    /// open friend list loads again.
    /// </summary>
    static void AnnounceOnline(Session session)
    {
        var sight = session.Get<Sight>();
        var elapsed = session.Now - sight.LookedAt;
        if (elapsed >= 0 && elapsed < updateInterval.TotalMilliseconds)
            return;
        var online = session.Get<Circle>().Friends.Select(session.For).Where(static friend => friend.IsOnline).ToList();
        if (elapsed >= 0 && elapsed < 3 * updateInterval.TotalMilliseconds)
            foreach (var friend in online.Where(friend => !sight.Present.Contains(friend.RoleId)))
                session.Send(Messages.FriendOnline, new StringArrayData { Values = { friend.Role.StateData.Name } });
        var present = online.ConvertAll(static friend => friend.RoleId);
        if (!present.ToHashSet().SetEquals(sight.Present))
            session.Send(Messages.FriendRemoval);
        (sight.LookedAt, sight.Present) = (session.Now, present);
    }

    /// <summary>The friends and friend requests of a role.</summary>
    sealed class Circle
    {
        /// <summary>Any change of this number makes the player's client load the friend list again.</summary>
        public long Version;
        public List<long> Friends = [];

        /// <summary>Roles that were asked for friendship, each with the time from which a computer player accepts.</summary>
        public Dictionary<long, long> Asked = [];

        /// <summary>Time at which a computer player next asks this role for friendship.</summary>
        public long AskedAgainAt;
    }

    /// <summary>The friends who were online at the last check, and the time of that check.</summary>
    sealed class Sight
    {
        public long LookedAt;
        public List<long> Present = [];
    }
}
