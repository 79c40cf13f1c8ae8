using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Holds the role's guild as the server last sent it, and the lists of its members, its applicants and the guilds that can be joined.</summary>
public sealed class GuildManager : Singleton<GuildManager>, IStartsWithGame
{
    const int MaxResends = 5;
    const float MaxSecondsToOpen = 10;

    /// <summary>Null if the role has no guild, or the server hasn't sent it yet.</summary>
    public readonly Watched<RoleGuildInfo?> guild = RoleInGame.Value<RoleGuildInfo?>(null);
    public readonly Watched<int> applicationCount = RoleInGame.Value(0);
    public readonly PagedList<GuildMemberValue> members = new(RoleInGame.List<GuildMemberValue>());
    public readonly PagedList<GuildNormalInfo> recruitingGuilds = new(RoleInGame.List<GuildNormalInfo>());
    public readonly PagedList<GuildApplyRoleInfo> applicants = new(RoleInGame.List<GuildApplyRoleInfo>());

    bool opensOnAnswer;

    /// <summary>The player's office in the guild: leader, manager or ordinary member.</summary>
    public GuildOffice Office => OfficeOf(SyncUtils.GetInstance().GetRoleId());

    public GuildOffice OfficeOf(long roleId) =>
        guild.Value is { } own ? GuildRules.OfficeOf(roleId, own.LeaderRoleId, own.ManagerRoleIds) : GuildOffice.Member;

    /// <summary>Requests the player's guild, and opens it when the answer comes. Without a guild, opens the dialog to join or found one.</summary>
    public void Open()
    {
        OpenOnAnswer();
        Request(Messages.Guild);
    }

    /// <summary>
    /// Opens the guild when the server's next message about it arrives, if that happens within <see cref="MaxSecondsToOpen"/>. Called
    /// before requests that bring the player into a guild. Without this call, such a message opens nothing.
    /// </summary>
    public void OpenOnAnswer()
    {
        opensOnAnswer = true;
        Later(MaxSecondsToOpen, () => opensOnAnswer = false, this);
    }

    /// <summary>Closes the view as soon as the player is in a guild. For views that only players without a guild need.</summary>
    public void CloseWhenInGuild(BaseView view) => guild.BindAlways(view, own => { if (own is not null) view.Hide(); });

    /// <summary>
    /// Requests a page of the members, several times if no answer comes. The page number is saved at once, because the member list requests
    /// the saved page again whenever the guild changes, even before the answer.
    /// </summary>
    public static void RequestMembers(int page)
    {
        var paging = GetInstance().members.paging;
        page = Math.Max(1, page);
        paging.Value = (Math.Min(page, paging.Value.Last), paging.Value.Last);
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = page }, Messages.GuildMembers, Messages.GuildMembers, MaxResends);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Guild, OnGuild);
        messages.On(Messages.GuildApplyCount, count => applicationCount.Value = count.Value);
        messages.On(Messages.GuildMembers, page => members.Reset(page.GuildMemberValues, page.PageIndex, page.PageMax));
        messages.On(Messages.GuildRecruits, page => recruitingGuilds.Reset(page.GuildNormalInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.On(Messages.GuildApplicants, page => applicants.Reset(page.GuildApplyRoleInfos, page.PageIndex + 1, page.MaxPageIndex + 1));
        messages.On(Messages.GuildInvitation, ShowInvitation);
        PanelManager.GetInstance().ClosingAllViews += () => opensOnAnswer = false;
        messages.On(Messages.GuildExp, static exp => ObtainDialog.GetInstance().Create($"{Word("公会经验")} +{exp.Value}", null, ObtainType.GuildExp));
    }

    void OnGuild(RoleGuildInfo info)
    {
        guild.Value = info.GuildId > 0 ? info : null;
        // The next guild has other members.
        if (guild.Value is null)
            members.Restart();
        if (info.GuildId > 0)
            Request(Messages.GuildApplyCount);
        if (!opensOnAnswer)
            return;
        opensOnAnswer = false;
        if (info.GuildId > 0)
            Open<GuildInfoDialog>();
        else
            Open<GuildCreateDialog>();
    }

    /// <summary>Asks whether to accept an invitation. The request to join doesn't name the guild, so a newer invitation replaces an open question.</summary>
    static void ShowInvitation(GuildInviteData invitation) =>
        AskOnce(() => $"{Tags.Escape(invitation.InviteRoleName)} 邀请你加入公会[{Tags.Escape(invitation.InviteGuildName)}],是否接受?", Accept);

    static void Accept() => Request(Messages.GuildJoin);
}
