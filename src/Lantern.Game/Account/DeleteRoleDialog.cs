/*
 * Has the player type a role's id before the deletion is sent to the server. Show(long) sets the
 * role and resets the input; after that, each text change decides whether the button is enabled.
 * The dialog closes as soon as the request is sent, so OnReply is static and gets the id passed
 * in.
 */
using Lantern.Game.Role;

namespace Lantern.Game.Account;

/// <summary>Deletes a role after the player has typed its id.</summary>
public sealed class DeleteRoleDialog : BaseDialog<DeleteRoleDialog>
{
    long roleId;
    Label txRoleId = null!;
    TextField inputRoleId = null!;
    Button btOk = null!;

    public void Show(long roleId)
    {
        this.roleId = roleId;
        txRoleId.Text = $"{roleId}";
        inputRoleId.SetTextWithoutNotify("");
        btOk.Interactable = false;
        Show();
        inputRoleId.Focus();
    }

    protected override void SetUp()
    {
        inputRoleId.AddListener(text => btOk.Interactable = IsRoleId(text));
        inputRoleId.Submitted += _ => Delete();
    }

    /// <summary>
    /// Compares numbers, not text: for role 1234, "01234" also matches, but "1234x" doesn't.
    /// </summary>
    bool IsRoleId(string text) => long.TryParse(text, out var id) && id > 0 && id == roleId;

    void Delete()
    {
        // Submitted comes from the text field, so the disabled button doesn't prevent this call.
        if (!IsRoleId(inputRoleId.Text))
            return;
        View<RequestTextDialog>().Show("删除角色中...");
        // The callback needs its own copy, because the field changes if the dialog is opened for
        // another role before the reply.
        var deletedId = roleId;
        SyncUtils.GetInstance().ApiHttp2Udp(Messages.RoleDeletion, code => OnReply(deletedId, code), deletedId);
        Hide();
    }

    static void OnReply(long roleId, int code)
    {
        // Must come before the reload, which may show this same dialog again.
        View<RequestTextDialog>().RequestHide();
        // If there was no answer, reload the list as well: it shows whether the role was deleted.
        if (code == SyncUtils.Ok || !SyncUtils.IsAnswered(code))
            AccountManager.GetInstance().ReloadRoleList();
        if (code != SyncUtils.Ok)
            AccountManager.GetInstance().WhenLoaded(() =>
            {
                // Without an answer the deletion may still have worked, so a role that is gone
                // from the list gets no failure message.
                if (RoleManager.GetInstance().GetTargetRoleStateData(roleId) is not null)
                    Toast(code == AccountFault.DeletedTooSoon ? "每2小时内只能删除1个角色" : "失败", 3);
            });
    }

    protected override Node Build() => Window("删除角色",
        Text("删除后无法恢复。请输入角色编号以确认:").Centered(),
        txRoleId = Text("", 44, Theme.Cinnabar).Bold().Centered(),
        inputRoleId = TextField("角色编号").Height(Theme.TouchSize),
        Row(Button("取消", Hide), btOk = PrimaryButton("删除", Delete))).WithWidth(820);
}
