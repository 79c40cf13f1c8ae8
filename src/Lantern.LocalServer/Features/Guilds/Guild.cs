namespace Lantern.LocalServer.Features;

/// <summary>What the server keeps of a guild, under its id.</summary>
sealed class Guild
{
    public long Id;
    public string Name = "";
    public string Notice = "";
    public int Level = 1;

    /// <summary>Within the level.</summary>
    public long Exp;
    public long LeaderId = GuildRules.NoLeader;
    public List<long> ManagerIds = [];
    public List<long> MemberIds = [];
    public GuildRecruiting Recruiting = GuildRecruiting.ByApplication;
    public List<GuildApplication> Applications = [];
}

/// <summary>Somebody who wants to belong to a guild, or has been asked to.</summary>
sealed class GuildApplication
{
    public int Id;
    public long RoleId;

    /// <summary>When somebody run by the computer decides, if it is his to decide.</summary>
    public long AnswerAt;

    /// <summary>The guild has asked him, so the answer is his.</summary>
    public bool IsInvited;
}

/// <summary>What a role is and does in its guild.</summary>
sealed class GuildMember
{
    public long GuildId;
    public long JoinedAt;
    public long Contribution;

    /// <summary>The day that the rest is about.</summary>
    public int Day;
    public long ContributionToday;

    /// <summary>How often he has given, by the donation's number. It counts across guilds.</summary>
    public Dictionary<int, int> Donations = [];
}
