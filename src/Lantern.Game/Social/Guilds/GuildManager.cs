using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>The guild of the role, as the server last told of it. Whoever needs its level or the rights of its members reads it here.</summary>
public sealed class GuildManager : Singleton<GuildManager>, IStartsWithGame
{
    const int MostResends = 5;
    const float MostSecondsToOpen = 10;

    /// <summary>Nothing while there is none, or nobody has asked yet.</summary>
    public readonly Watched<RoleGuildInfo?> guild = RoleInGame.Value<RoleGuildInfo?>(null);
    public readonly Watched<int> applications = RoleInGame.Value(0);
    public readonly PagedList<GuildMemberValue> members = new(RoleInGame.List<GuildMemberValue>());
    public readonly PagedList<GuildNormalInfo> recruits = new(RoleInGame.List<GuildNormalInfo>());
    public readonly PagedList<GuildApplyRoleInfo> applicants = new(RoleInGame.List<GuildApplyRoleInfo>());

    bool opens;

    /// <summary>What the player is there, and so what he may do.</summary>
    public GuildPosition Position => PositionOf(SyncUtils.GetInstance().GetRoleId());

    public GuildPosition PositionOf(long roleId) =>
        guild.Value is { } own ? GuildRules.PositionOf(roleId, own.LeaderRoleId, own.ManagerRoleIds) : GuildPosition.Member;

    /// <summary>The player's guild, or the ways into one. The answer decides which.</summary>
    public void Open()
    {
        OpenSoon();
        Request(Messages.Guild);
    }

    /// <summary>For who has just done what brings him into a guild. What the server says by itself later opens nothing.</summary>
    public void OpenSoon()
    {
        opens = true;
        Later(MostSecondsToOpen, () => opens = false, this);
    }

    /// <summary>A view for who has no guild closes as soon as he has one.</summary>
    public void CloseForMembers(BaseView view) => guild.BindAlways(view, own => { if (own is not null) view.Hide(); });

    /// <summary>Asks until the answer comes. When the guild changes before that, it is this page that is asked for again.</summary>
    public static void AskForMembers(int page)
    {
        var place = GetInstance().members.place;
        page = Math.Max(1, page);
        place.Value = (Math.Min(page, place.Value.Last), place.Value.Last);
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = page }, Messages.GuildMembers, Messages.GuildMembers, MostResends);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Guild, Hear);
        messages.On(Messages.GuildApplyCount, count => applications.Value = count.Value);
        messages.On(Messages.GuildMembers, page => members.Reset(page.GuildMemberValues, page.PageIndex, page.PageMax));
        messages.On(Messages.GuildRecruits, page => recruits.Reset(page.GuildNormalInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.On(Messages.GuildApplicants, page => applicants.Reset(page.GuildApplyRoleInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.On(Messages.GuildInvitation, ShowInvitation);
        PanelManager.GetInstance().PutAway += () => opens = false;
        messages.On(Messages.GuildExp, static exp => ObtainDialog.GetInstance().Create($"{Word("公会经验")} +{exp.Value}", null, ObtainType.GuildExp));
    }

    void Hear(RoleGuildInfo info)
    {
        guild.Value = info.GuildId > 0 ? info : null;
        // The next guild has other people.
        if (guild.Value is null)
            members.Restart();
        if (info.GuildId > 0)
            Request(Messages.GuildApplyCount);
        if (!opens)
            return;
        opens = false;
        if (info.GuildId > 0)
            Open<GuildInfoDialog>();
        else
            Open<GuildCreateDialog>();
    }

    /// <summary>The answer names no guild.</summary>
    static void ShowInvitation(GuildInviteData invitation) =>
        AskOnce(() => $"{Tags.Escape(invitation.InviteRoleName)} 邀请你加入公会[{Tags.Escape(invitation.InviteGuildName)}],是否接受?", Accept);

    static void Accept() => Request(Messages.GuildJoin);
}
