/*
 * Collects a range of soul levels and a choice of jobs in one TeamRecruitValue and sends it
 * through TeamManager. Each opening starts again with the full range and all jobs selected. The
 * range is written to the value whenever an edit ends, but the jobs are only added when recruiting
 * starts. Build must run before SetUp and OnShow, because both use the controls that it creates.
 */
using Proto;

namespace Lantern.Game.World;

/// <summary>Lists the party on the recruitment board, with the accepted jobs and soul levels.</summary>
public sealed class TeamRecruitSettingsDialog : BaseDialog<TeamRecruitSettingsDialog>
{
    readonly List<(JobTemplate Job, Toggle Toggle)> jobToggles = [];
    TeamRecruitValue teamRecruitValue = new();
    TextField txMinSoulPower = null!;
    TextField txMaxSoulPower = null!;
    Button btRecruit = null!;

    protected override void SetUp()
    {
        // The minimum can't pass the current maximum: with a maximum of 50, entering 80 gives 50.
        // Text that doesn't parse, such as a number too large for an int, also gives the maximum.
        txMinSoulPower.EditEnded += text => SetRange(Parse(text, PartyRules.MinSoulLevel, teamRecruitValue.MaxSoulPower), teamRecruitValue.MaxSoulPower);
        // A maximum below the minimum isn't rejected here; SetRange raises it to the minimum.
        txMaxSoulPower.EditEnded += text => SetRange(teamRecruitValue.MinSoulPower, Parse(text, PartyRules.MaxSoulLevel, PartyRules.MaxSoulLevel));
    }

    protected override void OnShow()
    {
        // StartRecruit adds to the job list of this value, so reusing the old one would keep the
        // jobs of the previous recruitment.
        teamRecruitValue = new();
        SetRange(PartyRules.MinSoulLevel, PartyRules.MaxSoulLevel);
        foreach (var (_, toggle) in jobToggles)
            toggle.IsOn = true;
    }

    /// <summary>Returns the entered number, limited to the valid range. An empty field returns <paramref name="ifEmpty"/>.</summary>
    static int Parse(string text, int ifEmpty, int max) => text == ""
        ? ifEmpty
        : int.TryParse(text, out var value) ? Math.Clamp(value, PartyRules.MinSoulLevel, max)
        : max;

    void SetRange(int min, int max)
    {
        (teamRecruitValue.MinSoulPower, teamRecruitValue.MaxSoulPower) = (min, Math.Max(min, max));
        // Writes the corrected numbers back, so that the fields show exactly what will be sent.
        txMinSoulPower.SetTextWithoutNotify($"{teamRecruitValue.MinSoulPower}");
        txMaxSoulPower.SetTextWithoutNotify($"{teamRecruitValue.MaxSoulPower}");
    }

    void StartRecruit()
    {
        teamRecruitValue.JobIndexes.Add(jobToggles.Where(static entry => entry.Toggle.IsOn).Select(static entry => entry.Job.index.Value));
        TeamManager.GetInstance().TeamStartRecruit(teamRecruitValue);
        Hide();
    }

    protected override Node Build()
    {
        // The listeners added here use btRecruit, which is only assigned after the loop, so no
        // toggle may change before Build is done.
        foreach (var job in ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate))
        {
            var (toggle, icon) = (Toggle(Text(job.name).OneLine()), Icon(job.GetIcon(0), 40).Node);
            toggle.Node.Add(icon);
            icon.MoveTo(1);
            // At least one job must be selected.
            toggle.AddListener(_ => btRecruit.Interactable = jobToggles.Exists(static entry => entry.Toggle.IsOn));
            jobToggles.Add((job, toggle));
        }
        return Window("招募队员",
            Column(Heading("职业"), Grid(2, Theme.TouchSize, [.. jobToggles.Select(static entry => entry.Toggle.Node)])),
            Column(Heading("魂力"), Row(txMinSoulPower = NumberField(), Muted("~"), txMaxSoulPower = NumberField())),
            Row(Button("取消", Hide), btRecruit = PrimaryButton("招募", StartRecruit))).WithWidth(820);
    }

    static TextField NumberField()
    {
        var field = TextField().GrowX();
        (field.AcceptsOnlyDigits, field.Align) = (true, Align.Center);
        return field;
    }
}
