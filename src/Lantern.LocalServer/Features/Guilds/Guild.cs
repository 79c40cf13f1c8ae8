namespace Lantern.LocalServer.Features;

/// <summary>The state of a guild, stored under its id.</summary>
sealed class Guild
{
    public long Id;
    public string Name = "";
    public string Notice = "";
    public int Level = 1;

    /// <summary>Experience within the current level.</summary>
    public long Exp;
    public long LeaderId = GuildRules.NoLeader;
    public List<long> ManagerIds = [];
    public List<long> MemberIds = [];
    public GuildRecruiting Recruiting = GuildRecruiting.ByApplication;
    public List<GuildApplication> Applications = [];
}

/// <summary>An application to a guild, or an invitation by it.</summary>
sealed class GuildApplication
{
    public int Id;
    public long RoleId;

    /// <summary>Time at which a computer player answers, if the answer isn't up to a player.</summary>
    public long AnswerAt;

    /// <summary>Whether the guild has invited the role. Then the role gives the answer, otherwise the guild.</summary>
    public bool IsInvited;
}

/// <summary>A role's membership in its guild, and its donations.</summary>
sealed class GuildMember
{
    public long GuildId;
    public long JoinedAt;
    public long Contribution;

    /// <summary>Time from which a computer player applies to players' guilds again.</summary>
    public long AppliesAgainAt;

    /// <summary>The day to which <see cref="ContributionToday"/> and <see cref="Donations"/> refer.</summary>
    public int Day;
    public long ContributionToday;

    /// <summary>Number of donations on that day, by <see cref="GuildDonation.Id"/>. Joining another guild doesn't reset it.</summary>
    public Dictionary<int, int> Donations = [];
}
