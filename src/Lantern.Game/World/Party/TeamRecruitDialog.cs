/*
 * Requests the recruitment board whenever the dialog is shown and draws its rows from
 * TeamManager.recruits, which is refilled when the server's answer arrives; until then the rows
 * show the entries of the previous request. Each row reads one TeamRecruitValue, whose lists of
 * jobs, role ids, skins and levels belong together by index. A tap on a row sends the request to
 * join and hides the dialog without waiting for an answer.
 */
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.World;

/// <summary>The recruitment board, where parties look for members.</summary>
public sealed class TeamRecruitDialog : BaseDialog<TeamRecruitDialog>
{
    protected override void OnShow() => Request(Messages.TeamRecruits);

    protected override Node Build() => Window("加入别人的队伍",
        Scroll(Rows<TeamRecruitValue, UiTeamRecruitItem>(150, "现在没有队伍在招募。自己招募,就会有人来。").Shows(TeamManager.GetInstance().recruits)));
}

/// <summary>An entry of the recruitment board: the party's members, and the jobs and soul levels that it accepts.</summary>
sealed class UiTeamRecruitItem : ListRow<TeamRecruitValue>
{
    Label txSoulLevels = null!;
    Label txOnlyJob = null!;
    RowList<Member, MemberView> teamMembers = null!;
    RowList<JobTemplate, JobIcon> wantedJobs = null!;

    protected override void Show(TeamRecruitValue recruit)
    {
        txSoulLevels.Text = $"{Word("魂力")}{Colon}{recruit.MinSoulPower}~{recruit.MaxSoulPower}";
        // With more than one member there is no space for the name of the job.
        txOnlyJob.Text = recruit.MemberJobs is [var onlyJob] ? ScriptObjectManager.GetInstance().GetJobTemplate(onlyJob)?.GetName() ?? "" : "";
        // Only jobs that are open for creation count here, so a closed job in the entry neither
        // appears nor distorts the comparison of the two counts. With six open jobs, four accepted
        // ones show four icons, while six or none hide the row of icons.
        var jobs = ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate).ToList();
        var accepted = jobs.FindAll(job => recruit.JobIndexes.Contains(job.index.Value));
        // If all jobs are welcome, none is listed.
        wantedJobs.Node.Active = accepted.Count > 0 && accepted.Count < jobs.Count;
        wantedJobs.Show(accepted);
        // The list of jobs decides how many members appear, up to the party's limit. Where another
        // list is shorter, its value becomes 0: with three jobs but two role ids, the third member
        // gets the role id 0 and its icon ignores taps.
        teamMembers.Show(recruit.MemberJobs.Take(PartyRules.MaxMembers).Select((job, index) =>
            new Member(recruit.RoleIds.ElementAtOrDefault(index), job, recruit.SkinIndexes.ElementAtOrDefault(index),
                recruit.MemberLevels.ElementAtOrDefault(index))));
    }

    void Join()
    {
        // The board can contain the player's own entry. Tapping it sends nothing and leaves the
        // dialog open.
        if (Item.RoleId == SyncUtils.GetInstance().GetRoleId())
        {
            Toast("自己的队伍");
            return;
        }
        TeamManager.GetInstance().JoinRecruitTeam(Item);
        View<TeamRecruitDialog>().Hide();
    }

    protected override Node Build() => Button(
        Row(
            teamMembers = Rows<Member, MemberView>(Row().Spacing(Theme.SmallGap)),
            txOnlyJob = Text("", 32).Bold().OneLine(),
            Column(txSoulLevels = Text("", 26).Right(), wantedJobs = Rows<JobTemplate, JobIcon>(Row().Spacing(4).Aligned(Align.End, Align.Center)))
                .Spacing(Theme.SmallGap).GrowX()).Padding(new Insets(Theme.Margin, 0)),
        Join);

    sealed class JobIcon : ListRow<JobTemplate>
    {
        Image icon = null!;

        protected override void Show(JobTemplate job)
        {
            icon.Sprite = Icons.OfHero(job.index.Value, 0);
            // Highlights the player's own job among the accepted ones. Without a local role the
            // comparison with null fails, so the icon stays muted.
            icon.Color = RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value == job.index.Value ? Theme.Gold : Theme.MutedPaper;
        }

        protected override Node Build() => icon = Icon("", 40);
    }

    sealed record Member(long RoleId, int Job, int Skin, int SoulLevel);

    sealed class MemberView : ListRow<Member>
    {
        ItemSlot icon = null!;

        protected override void Show(Member member)
        {
            icon.Sprite = Icons.OfHero(member.Job, member.Skin);
            icon.Count.Text = $"L{member.SoulLevel}";
        }

        protected override Node Build()
        {
            (icon = ItemSlot(104)).Color = Theme.Gold;
            // Some servers don't send the role ids.
            icon.Tapped = () => { if (Item.RoleId > 0) ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId); };
            return icon;
        }
    }
}
