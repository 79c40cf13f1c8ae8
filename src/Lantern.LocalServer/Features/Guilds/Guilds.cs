/*
 * Keeps membership in two places that must agree: the guild's MemberIds and the GuildId in each
 * role's GuildMember. AddMember and RemoveMember change both, and founding, leaving and disbanding
 * go through them. Find looks up a role's guild, while Of and Managed turn a missing guild or
 * right into a refusal. The handlers registered in Add send the new state after a change, so the
 * methods that change a guild don't send it themselves.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The guilds of the world: founding, joining, leaving and disbanding them. Members who are in the game are notified of changes.</summary>
static partial class Guilds
{
    const int InitialSlots = 10, SlotsPerLevel = 2;

    public static void Add(Routes routes)
    {
        routes.On(Messages.Guild, session => Find(session) is { } guild ? StateOf(session, guild) : new RoleGuildInfo());
        routes.On(Messages.GuildMembers, ListMembers);
        routes.On(Messages.GuildCreation, Create);
        routes.On(Messages.GuildLeave, Leave);
        routes.On(Messages.GuildDisbanding, Disband);
        // The state is built anew for each member because the notice is translated for the session
        // that receives it.
        routes.OnSharedChange<Guild>(static (session, guild) =>
        {
            foreach (var member in PlayingMembers(session, guild))
                member.Send(Messages.Guild, StateOf(member, guild));
        });
        // A role that has left is no longer in MemberIds, so the handler above doesn't reach it.
        // An empty guild tells its client that it has none.
        routes.OnChange<GuildMember>(static (session, previous, current) =>
        {
            if (previous.GuildId > 0 && current.GuildId == 0)
                session.Send(Messages.Guild, new RoleGuildInfo());
        });
    }

    /// <summary>Returns the role's guild, or null if it has none.</summary>
    public static Guild? Find(Session session) => session.Get<GuildMember>().GuildId is > 0 and var id ? session.Get<Guild>(id) : null;

    public static Guild Of(Session session) => Find(session) ?? throw new Refusal("没有公会");

    /// <summary>Registers an update that is sent at midnight, but only to members of a guild.</summary>
    public static void AtMidnight(Routes routes, Action<Session> notify) => routes.AtMidnight(session =>
    {
        // Membership is checked at midnight, not on registration, so joining or leaving in between
        // counts.
        if (Find(session) is not null)
            notify(session);
    });

    /// <summary>Returns the role's guild. Throws a refusal unless the role is its leader or a manager.</summary>
    public static Guild Managed(Session session) =>
        Of(session) is var guild && GuildRules.CanManage(OfficeIn(guild, session.RoleId)) ? guild : throw new Refusal("权限不足");

    /// <summary>Returns the members who are in the game. Computer players aren't among them.</summary>
    public static IEnumerable<Session> PlayingMembers(Session session, Guild guild) =>
        guild.MemberIds.Select(session.For).Where(static member => member.IsPlaying);

    /// <summary>
    /// Use this instead of session.All, because it first makes sure that the guilds of GuildPeople
    /// are founded.
    /// </summary>
    public static List<Guild> All(Session session)
    {
        GuildPeople.EnsureFounded(session);
        return session.All<Guild>();
    }

    public static GuildOffice OfficeIn(Guild guild, long roleId) => GuildRules.OfficeOf(roleId, guild.LeaderId, guild.ManagerIds);

    public static bool HasFreeSlot(Guild guild) => guild.MemberIds.Count < Slots(guild);

    /// <summary>
    /// A guild of level 1 has 10 slots, one of level 3 has 10 + 2 * 2 = 14.
    /// </summary>
    public static int Slots(Guild guild) => InitialSlots + SlotsPerLevel * (guild.Level - 1);

    /// <summary>
    /// The new guild has neither leader nor members. The caller must add them, as Create does.
    /// </summary>
    public static Guild Make(Session session, string name)
    {
        var id = session.NewId();
        var guild = session.Get<Guild>(id);
        (guild.Id, guild.Name) = (id, name);
        return guild;
    }

    public static void AddMember(Session session, Guild guild)
    {
        if (Find(session) is not null)
            throw new Refusal("已有公会");
        if (!HasFreeSlot(guild))
            throw new Refusal("公会已满");
        // Applications to all guilds are withdrawn, so that no other guild can still act on one
        // from a role that has joined here.
        WithdrawApplications(session);
        guild.MemberIds.Add(session.RoleId);
        var member = session.Get<GuildMember>();
        (member.GuildId, member.JoinedAt) = (guild.Id, session.Now);
        session.Role.StateData.GuildName = guild.Name;
        var newcomer = new StringArrayData { Values = { session.Role.StateData.Name } };
        // The newcomer is already in MemberIds and so gets this message too.
        guild.MemberIds.ForEach(id => session.For(id).Send(Messages.GuildJoin, newcomer));
    }

    /// <summary>Removes the role from its guild. If it was the leader, another member takes over. A guild without members is deleted.</summary>
    public static void RemoveMember(Session session)
    {
        WithdrawApplications(session);
        if (Find(session) is not { } guild)
            return;
        // This must happen while the role is still in MemberIds and its guild can be found.
        GuildDungeons.GiveOutLootOfEnded(session, guild);
        guild.MemberIds.Remove(session.RoleId);
        guild.ManagerIds.Remove(session.RoleId);
        var member = session.Get<GuildMember>();
        (member.GuildId, member.Contribution, member.ContributionToday) = (0, 0, 0);
        session.Role.StateData.GuildName = "";
        // The empty guild is handled first because MaxBy needs at least one member. The successor
        // is the member with the highest office, and contribution decides only between equal
        // offices.
        if (guild.MemberIds.Count == 0)
            session.Remove(guild.Id);
        else if (guild.LeaderId == session.RoleId)
            SetLeader(guild, guild.MemberIds.MaxBy(id => (OfficeIn(guild, id), session.Get<GuildMember>(id).Contribution)));
    }

    /// <summary>
    /// Takes the new leader off the managers, so that no role holds both offices. The previous
    /// leader doesn't become a manager.
    /// </summary>
    public static void SetLeader(Guild guild, long roleId)
    {
        guild.LeaderId = roleId;
        guild.ManagerIds.Remove(roleId);
    }

    static void WithdrawApplications(Session session) =>
        All(session).ForEach(guild => guild.Applications.RemoveAll(application => application.RoleId == session.RoleId));

    static void Create(Session session, StringArrayData request)
    {
        // Unless the request has exactly one value, the name counts as empty and goes through the
        // length checks below.
        var name = request.Values is [var only] ? only : "";
        if (Find(session) is not null)
            throw new Refusal("已有公会");
        if (name.Length < GuildRules.MinNameLength)
            throw new Refusal("名称太短");
        if (name.Length > GuildRules.MaxNameLength)
            throw new Refusal("名称太长");
        // A name that Tidy would change is refused rather than corrected.
        if (name != RoleName.Tidy(name) || !MinUtils.GetInstance().IsOk(name))
            throw new Refusal("名称不可用");
        if (All(session).Exists(guild => guild.Name == name))
            throw new Refusal("名称已被使用");
        // Payment comes after all checks of the name, so a refused name costs nothing.
        session.Pay(Money.SoulStones, GuildRules.FoundingCost);
        var guild = Make(session, name);
        guild.LeaderId = session.RoleId;
        AddMember(session, guild);
    }

    static void Leave(Session session)
    {
        // This holds even for a leader who is the only member, for whom Disband is the way out.
        if (Of(session).LeaderId == session.RoleId)
            throw new Refusal("请先转让公会");
        RemoveMember(session);
    }

    static void Disband(Session session)
    {
        var guild = Of(session);
        if (guild.LeaderId != session.RoleId)
            throw new Refusal("权限不足");
        // The loot is given out while the guild still has all its members.
        GuildDungeons.GiveOutLoot(session, guild);
        // The list is copied because RemoveMember changes MemberIds during the loop. Removing the
        // leader can pass the office on for a moment, and removing the last member deletes the
        // guild.
        foreach (var member in guild.MemberIds.Select(session.For).ToList())
        {
            RemoveMember(member);
            if (member.RoleId != session.RoleId)
                member.Say("公会已解散");
        }
    }
}
