using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists players who are searching for a party, page by page. They can be invited until the player's own party is full.</summary>
public abstract class SeekersDialog<T> : BaseDialog<T>, ISeekersDialog where T : SeekersDialog<T>, new()
{
    protected abstract PagedList<RoleBaseInfo> Seekers { get; }

    /// <summary>Number of members in the player's own party.</summary>
    protected abstract int PartySize { get; }

    /// <summary>Requests a page. The first one has number 1.</summary>
    protected abstract void RequestPage(int page);

    protected abstract void Invite(long roleId);

    void ISeekersDialog.Invite(long roleId)
    {
        Invite(roleId);
        RequestPage(Seekers.paging.Value.Page);
    }

    protected override void SetUp() => Seekers.items.Bind(this, _ => { if (PartySize >= PartyRules.MaxMembers) Hide(); });

    protected override void OnShow()
    {
        Seekers.Restart();
        RequestPage(1);
    }

    /// <summary>Shows the new page number at once. The old rows stay until the answer comes.</summary>
    void GoTo(int page)
    {
        Seekers.paging.Value = (page, Seekers.paging.Value.Last);
        RequestPage(page);
    }

    protected override Node Build() => Window("邀请队友",
        Scroll(Rows<RoleBaseInfo, SeekerRow>(112, "现在没有人在寻找队伍。").Shows(Seekers.items)).Height(112 * 5 + 4 * Theme.SmallGap),
        Row(Spacer(), Pager(GoTo).Shows(Seekers), Spacer()));
}

interface ISeekersDialog
{
    void Invite(long roleId);
}

sealed class SeekerRow : ListRow<RoleBaseInfo>
{
    PlayerRow row = null!;
    Button btInvite = null!;

    protected override void Show(RoleBaseInfo seeker)
    {
        row.Show(new(seeker.RoleId, seeker.RoleName, seeker.RoleJobIndex, seeker.RoleSkinIndex, seeker.RoleLevel));
        btInvite.StopWaitingForAnswer();
    }

    /// <summary>Invites the player. The button is disabled for a moment, because a second tap would invite the next player, who moves up.</summary>
    void Invite()
    {
        btInvite.WaitForAnswer();
        Node.GetComponentInParent<ISeekersDialog>()!.Invite(Item.RoleId);
    }

    protected override Node Build() => Button(
        (row = Node.Create<PlayerRow>()).With((btInvite = Button("邀请", Invite)).Width(170)),
        () => ProfileManager.GetInstance().ShowWithoutActions(Item.RoleId));
}
