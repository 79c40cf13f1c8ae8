namespace Lantern.Game.Role;

/// <summary>
/// Lets a role enter and leave the game. A feature that keeps data of the role, or has something to do when a role enters or leaves, adds a listener:
/// <code>RoleInGame.GetInstance().AddListener(roleEvent => { if (roleEvent == RoleEvent.Changes) pages.Clear(); });</code>
/// Lists and values that belong to the role are created here, and are reset automatically:
/// <code>public readonly WatchedList&lt;RoleMailValue&gt; mails = RoleInGame.List&lt;RoleMailValue&gt;();</code>
/// </summary>
public sealed class RoleInGame : Singleton<RoleInGame>
{
    const int MaxResends = 5;

    long latestRoleId;
    event Action<RoleEvent>? Occurred;

    /// <summary>Raised when the player has gone back to the role list.</summary>
    public event Action? WentBack;

    /// <summary>Creates a list for data of the current role. When the role leaves, the list is cleared and unknown again.</summary>
    public static WatchedList<T> List<T>()
    {
        var list = new WatchedList<T>();
        GetInstance().AddListener(roleEvent => { if (roleEvent != RoleEvent.Enters) list.Forget(); });
        return list;
    }

    /// <summary>Creates a value for data of the current role. Until it is set and after the role has left, it contains <paramref name="initial"/>.</summary>
    public static Watched<T> Value<T>(T initial)
    {
        var value = new Watched<T>(initial, isKnown: false);
        GetInstance().AddListener(roleEvent => { if (roleEvent != RoleEvent.Enters) value.Forget(initial); });
        return value;
    }

    /// <summary>Whether a role is in the game, or waits for the server to let it in.</summary>
    public bool IsRoleInGame { get; private set; }

    /// <summary>Whether the player has gone back to the role list. Rewards that still arrive for the role that has left aren't shown there.</summary>
    public bool IsBackInRoleList => latestRoleId != 0 && !IsRoleInGame;

    public void AddListener(Action<RoleEvent> listener) => Occurred += listener;

    /// <summary>Requests that a role enters the game. The callback gets the result, before the party and the map are handled.</summary>
    public void Enter(LocalRoleState role, Action<bool> callback)
    {
        NotifyManager.GetInstance().Clear();
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        SyncUtils.GetInstance().SetRoleId(role.id.Value);
        if (latestRoleId != role.id.Value)
            NotifyListeners(RoleEvent.Changes);
        latestRoleId = role.id.Value;
        IsRoleInGame = true;
        MixDPUtils.GetInstance().BaseRequest(Messages.JoinGame, (isOk, _) =>
        {
            IsRoleInGame = isOk;
            callback(isOk);
            if (isOk)
                OnEntered();
        });
    }

    /// <summary>Leaves the game and shows the role list.</summary>
    public void GoBack()
    {
        PanelManager.GetInstance().CloseAllViews();
        Leave();
        App.Current.Notify(WentBack);
    }

    public void Leave()
    {
        IsRoleInGame = false;
        RDPUtils.GetInstance().Cancel(Messages.MapChange);
        RDPUtils.GetInstance().DropRequests();
        ServerMsgManager.GetInstance().GiveUpAwaited();
        // An empty message resets the count, as if the server had sent 0.
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.DailyBonusCount, new());
        GameManager.GetInstance().syncPosition = GameManager.GetInstance().syncStatus = false;
        NotifyListeners(RoleEvent.Leaves);
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.NewMails, new());
    }

    void OnEntered()
    {
        RoleManager.GetInstance().InvokeCurrentRoleStateChangedListener();
        NotifyListeners(RoleEvent.Enters);
        GameManager.GetInstance().StartHeartBeat();
        RequestRemainingState();
        GameManager.GetInstance().syncStatus = true;
    }

    /// <summary>Requests the rest of the role's state. Some requests are repeated a few times if there is no answer.</summary>
    static void RequestRemainingState()
    {
        RDPUtils.GetInstance().AutoReSend(Messages.DailyBonusCount, Messages.DailyBonusCount, MaxResends);
        foreach (var state in (IRequest[])[Messages.StorageBox, Messages.Bags, Messages.WholeRole])
            MixDPUtils.GetInstance().BaseRequest(state);
        RDPUtils.GetInstance().AutoReSend(Messages.RoleSkills, Messages.RoleSkills, MaxResends);
        Request(Messages.NewMails);
        Request(Messages.MapBoxDisplay);
    }

    void NotifyListeners(RoleEvent roleEvent) => App.Current.Notify(Occurred, roleEvent);
}
