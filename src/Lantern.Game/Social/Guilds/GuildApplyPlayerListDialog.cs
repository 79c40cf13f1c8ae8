using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists the applications to join the guild. Its leader and managers can accept or refuse them.</summary>
public sealed class GuildApplyPlayerListDialog : BaseDialog<GuildApplyPlayerListDialog>
{
    /// <summary>Requests a page, and saves its number at once for the handler in <see cref="SetUp"/>.</summary>
    static void GoTo(int page)
    {
        var paging = GuildManager.GetInstance().applicants.paging;
        paging.Value = (page, paging.Value.Last);
        Request(Messages.GuildApplicants, page - 1);
    }

    /// <summary>Requests the page again when the number of applications changes.</summary>
    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.GuildApplyCount, _ =>
    {
        if (IsShown)
            GoTo(GuildManager.GetInstance().applicants.paging.Value.Page);
    });

    protected override void OnShow()
    {
        GuildManager.GetInstance().applicants.Restart();
        GoTo(1);
    }

    protected override Node Build() => Window("入会申请",
        Scroll(Rows<GuildApplyRoleInfo, UiGuildApplyPlayerItem>(112, "现在没有人申请。招收成员时,会有人来。").Shows(GuildManager.GetInstance().applicants.items))
            .NeverShrinks(),
        Row(Spacer(), Pager(GoTo).Shows(GuildManager.GetInstance().applicants), Spacer()));
}

sealed class UiGuildApplyPlayerItem : ListRow<GuildApplyRoleInfo>
{
    PlayerRow row = null!;
    StackLayout answerButtons = null!;

    protected override void Show(GuildApplyRoleInfo applicant)
    {
        row.Show(new KnownPlayer(applicant.RoleId, applicant.RoleName, applicant.RoleJobIndex, applicant.RoleSkinIndex, applicant.RoleLevel));
        answerButtons.Node.Active = GuildRules.CanManage(GuildManager.GetInstance().Office);
        // The buttons may belong to another applicant now, so the second of two quick taps must not count.
        foreach (var button in answerButtons.Node.Children)
            button.GetComponent<Button>()!.IgnoreSecondTap();
    }

    void Answer(int answer) => Request(Messages.GuildDecision, new() { Values = { Item.ApplyId, answer } });

    protected override Node Build() => Button(
        row = Node.Create<PlayerRow>().With(answerButtons = Row(
            IconButton("cross", () => Answer(GuildAnswer.Refused)),
            IconButton("check-mark", () => Answer(GuildAnswer.Accepted)))),
        () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId));
}
