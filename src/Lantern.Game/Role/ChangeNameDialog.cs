using Lantern.Engine.Animation;
using Lantern.Game.Items;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Role;

/// <summary>Renames the hero for gems. The player has to wait between two renames. The server decides; this dialog only mirrors its rules.</summary>
public sealed class ChangeNameDialog : BaseDialog<ChangeNameDialog>
{
    /// <summary>When the hero can be renamed again; null until the server has answered.</summary>
    Deadline? waitEnds;

    /// <summary>
    /// Whether to report the successful rename when the new role list arrives. Until then, the player sees a message that the roles are loading.
    /// </summary>
    bool reportsRename;
    TextField inputName = null!;
    Button btOk = null!;
    Label txPrice = null!;
    Label txChangeCooldown = null!;

    static long Gems => RoleInventoryManager.GetInstance().roleInventoryData.Value.Gem;

    protected override void SetUp()
    {
        (inputName.CharacterLimit, inputName.TypingFilter) = (RoleName.MaxLength, RoleName.Tidy);
        inputName.Submitted += _ => Rename();
        ServerMsgManager.GetInstance().On(Messages.RenameWait, OnRenameWait);
        RoleManager.GetInstance().AddRoleListChangedListener(_ => OnRoleList());
    }

    protected override void OnShow()
    {
        waitEnds = null;
        inputName.SetTextWithoutNotify("");
        inputName.Focus();
        MixDPUtils.GetInstance().BaseRequest(Messages.RenameWait);
        GameManager.GetInstance().AddOneSecondUpdateEvent(Refresh);
    }

    protected override void OnHide() => GameManager.GetInstance().RemoveOneSecondEvent(Refresh);

    void OnRenameWait(Int64Data seconds)
    {
        waitEnds = Deadline.In(seconds.Value);
        Refresh();
    }

    protected override void Refresh()
    {
        var left = waitEnds?.SecondsLeft ?? 0;
        txPrice.Text = $"{Word("价格")}{Colon}<color=#{(Gems < RoleName.RenamingPrice ? "f33" : "849BE4")}>{RoleName.RenamingPrice:N0}<sprite=23></color>";
        txChangeCooldown.Node.Active = left > 0;
        txChangeCooldown.Text = Word($"{TimeUtils.GetInstance().GetCountdownTimeStringFull(left)}后可以再次改名");
        btOk.Interactable = waitEnds is not null && left == 0 && Gems >= RoleName.RenamingPrice;
    }

    void Rename()
    {
        var name = RoleName.Tidy(inputName.Text);
        if (!btOk.Interactable)
            return;
        if (name.Length is 0 or > RoleName.MaxLength)
        {
            inputName.Shake();
            inputName.Focus();
            return;
        }
        if (GameUtil.GetInstance().SpecialAction())
        {
            Toast("无法操作");
            return;
        }
        // Disable the button, because a repeated request would find the name taken, or cost gems again.
        btOk.IsWaitingForAnswer = true;
        var roleId = SyncUtils.GetInstance().GetRoleId();
        SyncUtils.GetInstance().ApiHttp2Udp(new StringArrayData { Values = { name } }, Messages.Rename, status => OnReply(roleId, status));
    }

    /// <summary>Closes the dialog after a success. After a failure it stays open with the typed name.</summary>
    void OnReply(long roleId, int status)
    {
        btOk.IsWaitingForAnswer = false;
        if (status == SyncUtils.Ok)
        {
            var isCurrentRole = roleId == SyncUtils.GetInstance().GetRoleId();
            if (isCurrentRole)
                Hide();
            // Don't leave the game if the player is in a fight or already plays another hero. The role list shows the new name later.
            reportsRename = isCurrentRole && !GameUtil.GetInstance().SpecialAction();
            if (reportsRename)
                RoleInGame.GetInstance().GoBack();
            else
                Toast("改名成功");
            return;
        }
        Toast(status switch
        {
            AccountFault.NameTaken => "昵称重复",
            AccountFault.TooFewGems => "宝石不足",
            AccountFault.RenamedTooSoon => "刚改过名字,暂时不能再改",
            RoleFault.TooShort => "昵称太短",
            RoleFault.Forbidden or 400 => "不能使用该昵称",
            _ => "失败",
        });
        inputName.Focus();
    }

    void OnRoleList()
    {
        if (reportsRename)
            Toast("改名成功");
        reportsRename = false;
    }

    protected override Node Build() => Window("修改昵称",
        inputName = TextField("请输入..."),
        txPrice = Text().Centered(),
        txChangeCooldown = Text("", Theme.BodyText, Theme.Cinnabar).Centered(),
        Row(Button("取消", Hide), btOk = PrimaryButton("确定", Rename)));
}
