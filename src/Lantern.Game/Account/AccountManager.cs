using Lantern.Game.Hud;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Account;

/// <summary>Follows the account from the sign-in on, and loads its roles.</summary>
public sealed class AccountManager : Singleton<AccountManager>, IStartsWithGame
{
    public readonly LocalAccountState localAccountState = new();

    public readonly Watched<long> gems = new(0, isKnown: false);

    bool isLoading;
    bool isStale;
    Action? afterLoading;

    /// <summary>
    /// Also when the player comes back from the game, or has created, pinned or deleted a role. However often it is wanted while
    /// the roles are on their way, they are asked for once more, since they may have changed after the server looked. While one is in
    /// the game nothing is asked: the server would take it for gone.
    /// </summary>
    public void ReloadRoleList()
    {
        isStale = true;
        if (!isLoading && !RoleInGame.GetInstance().IsAnyIn)
            Load();
    }

    /// <summary>For who wasn't let into the game: what has changed since he asked was put off.</summary>
    public void CatchUp()
    {
        if (isStale)
            ReloadRoleList();
    }

    /// <summary>
    /// For who enters the game: the server takes whoever asks for his roles for one who has left it, so that question must have been
    /// answered. Of several wishes the last one counts.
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
        Open<RoleListPanel>();
        ReloadRoleList();
    }

    void Load()
    {
        (isLoading, isStale) = (true, false);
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
        if (isStale)
        {
            Load();
            return;
        }
        var waiting = afterLoading;
        afterLoading = null;
        waiting?.Invoke();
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

    /// <summary>The server has sent the roles by itself.</summary>
    static void OnRoleList()
    {
        RoleManager.GetInstance().RefreshRoleList(UdpDataManager.GetInstance().GetData(Messages.Roles)!);
        View<RequestTextDialog>().RequestHide();
    }
}
