namespace Lantern.Game.Role;

/// <summary>
/// The way of a role into the game and out of it. A feature that holds something for the role, or has something to do when one
/// enters or leaves, follows the one event here:
/// <code>RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Changes) pages.Clear(); });</code>
/// What is only held for the role is declared so, and is forgotten by itself:
/// <code>public readonly WatchedList&lt;RoleMailValue&gt; mails = RoleInGame.List&lt;RoleMailValue&gt;();</code>
/// </summary>
public sealed class RoleInGame : Singleton<RoleInGame>
{
    const int MostResends = 5;

    long lastRole;
    event Action<RoleStep>? Stepped;

    public event Action? WentBack;

    /// <summary>Unknown again when its role has left.</summary>
    public static WatchedList<T> List<T>()
    {
        var list = new WatchedList<T>();
        GetInstance().AddListener(step => { if (step != RoleStep.Enters) list.Forget(); });
        return list;
    }

    /// <summary>Unknown until somebody says it, and again when its role has left; who asks all the same gets <paramref name="initial"/>.</summary>
    public static Watched<T> Value<T>(T initial)
    {
        var value = new Watched<T>(initial, isKnown: false);
        GetInstance().AddListener(step => { if (step != RoleStep.Enters) value.Forget(initial); });
        return value;
    }

    /// <summary>From the moment in which it asks to be let in.</summary>
    public bool IsAnyIn { get; private set; }

    /// <summary>The player has gone back to his heroes. What the last one still gets is told to nobody there.</summary>
    public bool HasLeft => lastRole != 0 && !IsAnyIn;

    public void AddListener(Action<RoleStep> listener) => Stepped += listener;

    /// <summary>The callback learns whether the server lets the role in. The world follows on the next step.</summary>
    public void Enter(LocalRoleState role, Action<bool> callback)
    {
        NotifyManager.GetInstance().Clear();
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        SyncUtils.GetInstance().SetRoleId(role.id.Value);
        if (lastRole != role.id.Value)
            Tell(RoleStep.Changes);
        lastRole = role.id.Value;
        IsAnyIn = true;
        MixDPUtils.GetInstance().BaseRequest(Messages.JoinGame, (isOk, _) =>
        {
            IsAnyIn = isOk;
            callback(isOk);
            if (isOk)
                Begin();
        });
    }

    /// <summary>Leaves the world for the player's roles, which the account shows then; also after one has been renamed.</summary>
    public void GoBack()
    {
        PanelManager.GetInstance().ShowGround();
        Leave();
        App.Current.Notify(WentBack);
    }

    public void Leave()
    {
        IsAnyIn = false;
        RDPUtils.GetInstance().Cancel(Messages.MapChange);
        RDPUtils.GetInstance().GiveUpAsked();
        ServerMsgManager.GetInstance().GiveUpAwaited();
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.DailyBonusCount, new());
        GameManager.GetInstance().syncPosition = GameManager.GetInstance().syncStatus = false;
        Tell(RoleStep.Leaves);
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.NewMails, new());
    }

    void Begin()
    {
        RoleManager.GetInstance().InvokeCurrentRoleStateChangedListener();
        Tell(RoleStep.Enters);
        GameManager.GetInstance().StartHeartBeat();
        AskForTheRest();
        GameManager.GetInstance().syncStatus = true;
    }

    /// <summary>What comes only once is asked for again: after a break the connection may not be back yet.</summary>
    static void AskForTheRest()
    {
        RDPUtils.GetInstance().AutoReSend(Messages.DailyBonusCount, Messages.DailyBonusCount, MostResends);
        foreach (var state in (IRequest[])[Messages.StorageBox, Messages.Bags, Messages.WholeRole])
            MixDPUtils.GetInstance().BaseRequest(state);
        RDPUtils.GetInstance().AutoReSend(Messages.RoleSkills, Messages.RoleSkills, MostResends);
        Request(Messages.NewMails);
        Request(Messages.MapBoxDisplay);
    }

    void Tell(RoleStep step) => App.Current.Notify(Stepped, step);
}
