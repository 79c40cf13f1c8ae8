namespace Lantern.Game.World;

/// <summary>What the player can do with a member of the party, himself included.</summary>
public sealed class TeamActionDialog : BaseDialog<TeamActionDialog>
{
    EncryptionTeamMemberValue teamMemberValue = new();
    Label txName = null!;
    Button btTransfer = null!;
    Button btKick = null!;
    Button btLeave = null!;

    public void Show(EncryptionTeamMemberValue teamMemberValue)
    {
        this.teamMemberValue = teamMemberValue;
        txName.Text = RichText.Escape(teamMemberValue.encryptionRoleStateData.name);
        var isOwn = teamMemberValue.encryptionRoleStateData.id == SyncUtils.GetInstance().GetRoleId();
        var isLeader = TeamManager.GetInstance().IsLeader;
        btTransfer.Node.Active = btKick.Node.Active = isLeader && !isOwn;
        btLeave.Node.Active = !isLeader && isOwn;
        Show();
    }

    void Look()
    {
        View<TeamMemberInfoDialog>().Show(teamMemberValue);
        Hide();
    }

    /// <summary>What is done in haste here can't be undone.</summary>
    void Confirm(string question, int delay, Action ok)
    {
        View<ConfirmDialog>().Create().SetTitle("提示").SetContent(question).AddOkButton(ok, delay).Show();
        Hide();
    }

    void Transfer()
    {
        var roleId = teamMemberValue.encryptionRoleStateData.id;
        Confirm("确定要转移队长吗?", 1000, () => Request(Messages.TeamLeader, roleId));
    }

    void Kick()
    {
        var roleId = teamMemberValue.encryptionRoleStateData.id;
        Confirm("确定要把他踢出队伍吗?", 2000, () => Request(Messages.TeamRemoval, roleId));
    }

    void Leave() => Confirm("确定要离开队伍吗?", 3000, static () => Request(Messages.TeamLeave));

    protected override Node Build() => Window("", Column(
        Button("查看", Look),
        btTransfer = Button("转移队长", Transfer),
        btKick = Button("踢出队伍", Kick),
        btLeave = Button("离开队伍", Leave))).Sized(620).With(out txName, out _);
}
