using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

/// <summary>Keeps the state of the signed-in account, and loads its roles.</summary>
public sealed class AccountManager : Singleton<AccountManager>, IStartsWithGame
{
    public readonly LocalAccountState localAccountState = new();

    public readonly Watched<long> gems = new(0, isKnown: false);

    bool isLoading;
    bool needsReload;
    Action? afterLoading;

    /// <summary>
    /// Requests the roles again, after a sign-in or a change. If a request is already pending, one more follows it, because the roles may have changed
    /// after the server read them. While a role is in the game, the request is put off: the server would assume that the role has left.
    /// </summary>
    public void ReloadRoleList()
    {
        needsReload = true;
        if (!isLoading && !RoleInGame.GetInstance().IsRoleInGame)
            Load();
    }

    /// <summary>Runs a reload that was put off while a role tried to enter the game. Called when the role couldn't enter.</summary>
    public void ReloadIfStale()
    {
        if (needsReload)
            ReloadRoleList();
    }

    /// <summary>
    /// Runs an action as soon as no request for the roles is pending. After such a request, the server assumes that no role is in the game, so the request
    /// has to be answered before a role enters. Only the latest action is kept.
    /// </summary>
    public void WhenLoaded(Action action)
    {
        if (isLoading)
            afterLoading = action;
        else
            action();
    }

    protected override void Init()
    {
        var replies = UdpDataManager.GetInstance();
        replies.AddListener(Messages.SignIn, OnLogin);
        replies.AddListener(Messages.Roles, OnRoleList);
        ServerMsgManager.GetInstance().On(Messages.RoleDeletion, ReloadRoleList);
        ServerMsgManager.GetInstance().On(Messages.Gems, data => gems.Value = data.Value);
        RoleInGame.GetInstance().WentBack += ShowRoles;
    }

    void ShowRoles()
    {
        View<InGamePanel>().Hide();
        gems.Forget(0);
        Open<RoleListPanel>();
        ReloadRoleList();
    }

    void Load()
    {
        (isLoading, needsReload) = (true, false);
        View<RequestTextDialog>().Show("加载角色中...");
        SyncUtils.GetInstance().RequestRoleGetList(OnLoaded);
    }

    void OnLoaded(RoleList? list)
    {
        View<RequestTextDialog>().RequestHide();
        if (list is null)
        {
            SyncUtils.GetInstance().BadNetWork(Load, App.Current.Quit);
            return;
        }
        isLoading = false;
        RoleManager.GetInstance().RefreshRoleList(list);
        if (needsReload)
        {
            Load();
            return;
        }
        if (afterLoading is not { } action)
            return;
        afterLoading = null;
        // Messages for the previous role have waited for the list. They must be handled before the next role enters, or else it would get them.
        ServerMsgManager.GetInstance().RunInMainThread(() => WhenLoaded(action));
    }

    void OnLogin()
    {
        if (UdpDataManager.GetInstance().GetData(Messages.SignIn) is not { AccountId: not -1 } data)
            return;
        SyncUtils.GetInstance().SetResponseLoginData(data);
        gems.Forget(0);
        (localAccountState.accountId, localAccountState.pass, localAccountState.roleMaxCount) = (data.AccountId, data.Pass, data.RoleCount);
        LogUtil.E("登陆验证成功"); // Not translated.
        ReloadRoleList();
    }

    /// <summary>Handles roles that the server has sent without a request.</summary>
    static void OnRoleList()
    {
        RoleManager.GetInstance().RefreshRoleList(UdpDataManager.GetInstance().GetData(Messages.Roles)!);
        View<RequestTextDialog>().RequestHide();
    }
}
