using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

/// <summary>
/// Shows the roles of the account. The player can play or delete the chosen role, pin it to the front of the list, and change its skin. Entering the game
/// is in RoleListPanel.Entering.cs, the layout in RoleListPanel.View.cs.
/// </summary>
public sealed partial class RoleListPanel : BasePanel
{
    const int MaxResends = 5;

    List<LocalRoleState> localRoleStates = [];
    string createdName = "";
    LocalRoleState? currentLocalRoleState;

    /// <summary>A base screen: it stays open when all views are closed, because the player enters the game from here.</summary>
    protected internal override bool IsBaseScreen => true;

    public void Choose(LocalRoleState role)
    {
        currentLocalRoleState = role;
        Refresh();
    }

    /// <summary>Selects the hero with this name as soon as it is in the list, even if other heroes were created on another device meanwhile.</summary>
    internal void SelectWhenListed(string name) => createdName = name;

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.JoinGame, OnJoinGame);
        RoleManager.GetInstance().AddRoleListChangedListener(OnRoleListChanged);
        RoleManager.GetInstance().AddRoleStateChangedListener(OnRoleStateChanged);
    }

    void OnRoleListChanged(List<LocalRoleState> roles)
    {
        localRoleStates = roles;
        var createPanel = View<RoleCreatePanel>();
        if (roles.Find(role => role.name == createdName) is { } created)
        {
            (currentLocalRoleState, createdName) = (created, "");
            if (createPanel.IsShown)
                createPanel.Hide();
        }
        else if (roles.Count > 0)
            currentLocalRoleState = roles[Math.Max(GetRoleIndex(), 0)];
        Refresh();
        if (roles.Count == 0 && !createPanel.IsShown)
            createPanel.Show();
    }

    /// <summary>Updates a role that has changed, for example its skin.</summary>
    void OnRoleStateChanged(LocalRoleState role)
    {
        if (!Node.Active)
            return;
        if (currentLocalRoleState?.id.Value == role.id.Value)
            currentLocalRoleState = role;
        Refresh();
    }

    /// <summary>Sorts pinned roles to the front, the most recently pinned one first. The other roles follow in the order of their creation.</summary>
    void SortRoleList() => localRoleStates.Sort(static (a, b) => a.pin2TopTime.Value != b.pin2TopTime.Value
        ? b.pin2TopTime.Value.CompareTo(a.pin2TopTime.Value)
        : a.id.Value.CompareTo(b.id.Value));

    /// <summary>Sorts the roles and returns the index of the chosen one, or -1.</summary>
    int GetRoleIndex()
    {
        SortRoleList();
        return localRoleStates.FindIndex(role => role.id.Value == currentLocalRoleState?.id.Value);
    }

    protected override void Refresh()
    {
        var hasRole = localRoleStates.Count > 0 && currentLocalRoleState is not null;
        btLeft.Node.Active = btRight.Node.Active = actions.Node.Active = figure.Node.Active = btJoinGame.Interactable = hasRole;
        if (!hasRole)
        {
            txRoleSlots.Text = "-- / --";
            txRoleName.Text = Word("无角色");
            cards.Show([]);
            return;
        }
        ShowRole(currentLocalRoleState!);
        ShowCards();
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = currentLocalRoleState!.job.Value }, Messages.Skins, Messages.Skins, MaxResends);
        RDPUtils.GetInstance().AutoReSend(Messages.Gems, Messages.Gems, MaxResends);
    }

    void ShowRole(LocalRoleState role)
    {
        txRoleName.Text = $"{role.name}\n{Word("等级")}{Colon}{role.level} / {Word("魂力")}{Colon}{role.unlockLevel}";
        var index = GetRoleIndex();
        btLeft.Interactable = index > 0;
        btRight.Interactable = index >= 0 && index < localRoleStates.Count - 1;
        txRoleSlots.Text = $"{index + 1} / {RoleManager.GetInstance().GetRoleList().RoleSlot}";
        figure.SetData(role.job.Value, role.skinIndex.Value);
        imgPin.Color = role.pin2TopTime.Value > 0 ? pinnedColor : Color.White;
        var job = ScriptObjectManager.GetInstance().GetJobTemplate(role.job.Value);
        var skin = job?.FindSkin(role.skinIndex.Value);
        if (job is null || role.skinIndex.Value > 0 && skin is null)
            return;
        skinIcon.Sprite = Icons.Get(skin?.icon ?? job.sprite);
        skinName.Text = skin?.GetSkinName() ?? Word("默认皮肤");
    }

    void ShowCards()
    {
        cards.Show(localRoleStates.Select((role, index) => new RoleCard(role, index, role.id.Value == currentLocalRoleState!.id.Value)));
        btCreate.Node.MoveToFront();
        cardGrid.Columns = Math.Min(localRoleStates.Count + 1, MaxColumns);
    }

    void ShowNeighbour(int direction)
    {
        if (localRoleStates.ElementAtOrDefault(GetRoleIndex() + direction) is { } neighbour)
            Choose(neighbour);
    }

    void Pin2Top() => SyncUtils.GetInstance().ApiHttp2Udp(Messages.RolePin, code =>
    {
        btPin.StopWaitingForAnswer();
        View<RequestTextDialog>().RequestHide();
        if (code == SyncUtils.Ok)
            AccountManager.GetInstance().ReloadRoleList();
        else
            Toast("失败", 3);
    }, currentLocalRoleState!.id.Value);

    void ChangeSkin()
    {
        if (ScriptObjectManager.GetInstance().GetJobTemplate(currentLocalRoleState!.job.Value) is { } job)
            View<ChangeSkinDialog>().Show(currentLocalRoleState, job);
    }
}
