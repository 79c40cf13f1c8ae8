using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists the members of the player's guild page by page. A tap opens the actions for a member.</summary>
sealed class GuildMemberList : Component
{
    Action onBack = static () => { };

    public static GuildMemberList CreateWith(Action back)
    {
        var list = Node.Create<GuildMemberList>();
        list.onBack = back;
        return list;
    }

    /// <summary>Requests the page again when the guild changes while the list is visible.</summary>
    protected override void Wake() => GuildManager.GetInstance().guild.AddListener(_ =>
    {
        if (IsShown)
            RequestPage();
    });

    protected override void OnEnable()
    {
        Node.ScrollUp();
        RequestPage();
    }

    static void RequestPage() => GuildManager.RequestMembers(GuildManager.GetInstance().members.paging.Value.Page);

    protected override Node Build() => Column(
        Scroll(Rows<GuildMemberValue, UiGuildMemberItem>(112, "").Shows(GuildManager.GetInstance().members.items)),
        Row(Pager(GuildManager.RequestMembers).AllowBeyondEnds().Shows(GuildManager.GetInstance().members), Spacer(), Button("返回", () => onBack()).Width(250)));
}

/// <summary>
/// Row of a member, with the office in the guild, the contribution of today and in total, and the time when the member was last online.
/// </summary>
sealed class UiGuildMemberItem : ListRow<GuildMemberValue>
{
    PlayerRow row = null!;
    Label txContribution = null!;
    Label txRecentOnlineTime = null!;

    public static KnownPlayer PlayerOf(GuildMemberValue member) =>
        new(member.RoleId, member.RoleName, member.RoleJobIndex, member.RoleSkinIndex, member.RoleLevel, member.IsOnline);

    protected override void Show(GuildMemberValue member)
    {
        row.Show(PlayerOf(member));
        row.SetNameIcon(GuildManager.GetInstance().OfficeOf(member.RoleId) switch
        {
            GuildOffice.Leader => "crown",
            GuildOffice.Manager => "guards",
            _ => "",
        });
        txContribution.Text = $"{member.ContributionDaily:N0} | {member.Contribution:N0}";
        txRecentOnlineTime.Text = member.RecentOnlineTime > 0 ? $"{TimeUtils.GetInstance().GetDateTime(member.RecentOnlineTime * 1000):yyyy-M-d HH:mm}" : "";
    }

    protected override Node Build() => Button(
        row = Node.Create<PlayerRow>().With(Column(
            Row(txContribution = Text("", Theme.BodyText, Theme.Gold).Bold().OneLine().Right().GrowX(),
                Icon("flying-flag", 32, Theme.Amber)).Spacing(Theme.SmallGap),
            txRecentOnlineTime = Muted("", Theme.SmallText).OneLine().Right()).Spacing(2)),
        () => View<GuildMemberActionDialog>().Show(Item));
}
