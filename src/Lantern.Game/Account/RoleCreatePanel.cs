using Lantern.Engine.Animation;
using Proto;

namespace Lantern.Game.Account;

/// <summary>Creates a hero, for which the player chooses a job and a name. The layout is in RoleCreatePanel.View.cs.</summary>
public sealed partial class RoleCreatePanel : BasePanel
{
    readonly List<JobTemplate> shownJobs = [.. ScriptObjectManager.GetInstance().dataTemplate.jobTemplates.Where(static job => job.isOpenCreate)];
    int currentIndex;

    /// <summary>The job that the server has refused because the account hasn't unlocked it yet.</summary>
    JobTemplate? lockedJob;

    /// <summary>Whether a request is pending. If it was sent again, the server would find the name taken, or create a second hero.</summary>
    bool isCreating;

    public override void Back() => Hide();

    protected override void SetUp()
    {
        figure.Reflection = 0.5f;
        (inputName.CharacterLimit, inputName.TypingFilter) = (RoleName.MaxLength, RoleName.Tidy);
        inputName.Submitted += _ => CreateRole();
        UdpDataManager.GetInstance().AddListener(Messages.RoleCreation, OnRoleCreated);
    }

    protected override void OnShow()
    {
        inputName.SetTextWithoutNotify("");
        (currentIndex, lockedJob) = (0, null);
        MoveBy(0);
    }

    void MoveBy(int offset)
    {
        currentIndex += offset;
        Refresh();
        inputName.Focus();
    }

    protected override void Refresh()
    {
        var job = shownJobs[currentIndex];
        txJobName.Text = job.GetName();
        txDescription.Text = job.GetGlobalDesc();
        jobIcon.Sprite = Icons.Get(job.jobSprite);
        skills.Show(job.skillTemplates.OrderBy(static skill => skill.key.Value).Select(static skill => skill.value).Where(static skill => !skill.hideInList));
        ShowRating(txDamageRating, job.damageRating);
        ShowRating(txSurviveRating, job.surviveRating);
        ShowRating(txSupportRating, job.supportRating);
        btLeft.Interactable = currentIndex > 0;
        btRight.Interactable = currentIndex < shownJobs.Count - 1;
        figure.SetData(job.index.Value, 0);
        ShowJobColor(job.spriteColor);
        ShowChosen();
        ShowLock(job == lockedJob ? job.key : null);
    }

    void CreateRole()
    {
        if (isCreating)
            return;
        var name = RoleName.Tidy(inputName.Text);
        if (name.Length is 0 or > RoleName.MaxLength)
        {
            inputName.Shake();
            inputName.Focus();
            return;
        }
        isCreating = true;
        View<RequestTextDialog>().Show("创建角色中...");
        var job = shownJobs[currentIndex];
        SyncUtils.GetInstance().ApiHttp2Udp(new RoleStateData { Name = name, JobId = job.index.Value }, Messages.RoleCreation,
            code => OnReply(name, job, code));
    }

    void OnReply(string name, JobTemplate job, int code)
    {
        isCreating = false;
        View<RequestTextDialog>().RequestHide();
        if (code == SyncUtils.Ok)
            Hide();
        if (code == SyncUtils.Ok || !SyncUtils.IsAnswered(code))
        {
            View<RoleListPanel>().SelectWhenListed(name);
            AccountManager.GetInstance().ReloadRoleList();
            // Without an answer it isn't known whether the hero was created. If it was, the role list has closed this view.
            AccountManager.GetInstance().WhenLoaded(() => { if (IsShown) Toast(Reason(code), 3); });
        }
        else if (code == RoleFault.NoInvitation && job.key is not null)
        {
            lockedJob = job;
            Refresh();
        }
        else
        {
            Toast(Reason(code), 3);
            inputName.Focus();
        }
    }

    static string Reason(int code) => code switch
    {
        RoleFault.TooShort => "昵称太短",
        RoleFault.Forbidden => "不能使用该昵称",
        RoleFault.Taken => "昵称重复",
        RoleFault.NoSlot => "角色栏位不足",
        RoleFault.NoInvitation => "盗贼只认夜行帖:黑风寨的头目身上有",
        0 => "网络不好,请重新尝试",
        _ => "失败",
    };

    /// <summary>Handles a result that the server has sent as a message.</summary>
    void OnRoleCreated()
    {
        var response = UdpDataManager.GetInstance().GetData(Messages.RoleCreation)!;
        if (response.IsOk)
            Hide();
        ServerNotices.Show(response.MsgString);
    }
}
