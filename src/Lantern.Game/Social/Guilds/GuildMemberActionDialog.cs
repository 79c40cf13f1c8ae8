using Proto;

namespace Lantern.Game.Social;

/// <summary>Actions for a member of the player's guild, who can also be the player.</summary>
public sealed class GuildMemberActionDialog : PlayerDialog<GuildMemberActionDialog>
{
    Button btSetManager = null!;
    Button btCancelManager = null!;
    Button btTransferLeader = null!;
    Button btRemove = null!;

    public void Show(GuildMemberValue member)
    {
        var manager = GuildManager.GetInstance();
        var (ownOffice, memberOffice) = (manager.Office, manager.OfficeOf(member.RoleId));
        btSetManager.Node.Active = GuildRules.CanAppoint(ownOffice, memberOffice, manager.guild.Value?.ManagerRoleIds.Count ?? 0);
        btCancelManager.Node.Active = GuildRules.CanDismiss(ownOffice, memberOffice);
        btTransferLeader.Node.Active = GuildRules.CanHandOver(ownOffice, memberOffice);
        btRemove.Node.Active = GuildRules.CanRemove(ownOffice, memberOffice);
        Show(UiGuildMemberItem.PlayerOf(member));
    }

    /// <summary>Sends a request that changes a member, and then requests the new member list.</summary>
    static void ChangeMember(IRequest<Int64Data> request, long roleId)
    {
        Request(request, roleId);
        GuildManager.RequestMembers(GuildManager.GetInstance().members.paging.Value.Page);
    }

    /// <summary>Makes a member a manager, or a manager an ordinary member. The server decides which.</summary>
    void ToggleManager() => ChangeMember(Messages.GuildManager, Player.RoleId);

    void HandOver()
    {
        var roleId = Player.RoleId;
        Confirm("确定要转让公会吗?", 15000, () => ChangeMember(Messages.GuildLeader, roleId));
    }

    void Remove()
    {
        var roleId = Player.RoleId;
        Confirm("确定要将他踢出公会吗?", 3000, () => ChangeMember(Messages.GuildRemoval, roleId));
    }

    protected override Node Build() => ActionWindow(
        btSetManager = ActionTile("guards", "设为管理员", ToggleManager),
        btCancelManager = ActionTile("guards", "取消管理员", ToggleManager).Destructive(),
        btTransferLeader = ActionTile("crown", "转让公会", HandOver).Destructive(),
        btRemove = ActionTile("boot-kick", "踢出公会", Remove).Destructive());
}
