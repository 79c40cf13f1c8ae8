using Proto;

namespace Lantern.Game.Role;

/// <summary>Holds the roles of the account and the current one, and updates them from server messages.</summary>
public sealed class RoleManager : Singleton<RoleManager>, IStartsWithGame
{
    readonly List<LocalRoleState> localRoleStates = [];
    RoleList roleList = new();
    LocalRoleState? localRoleState;
    event Action<List<LocalRoleState>>? RoleListChanged;
    event Action<LocalRoleState>? RoleStateChanged;
    event Action<LocalRoleState?>? CurrentRoleStateChanged;

    public RoleList GetRoleList() => roleList;

    public RoleData? GetTargetRoleStateData(long roleId) => roleList.Roles.FirstOrDefault(role => role.StateData?.Id == roleId);

    /// <summary>Returns the role that the player plays or has played most recently; null before the first one has entered the game.</summary>
    public LocalRoleState? GetCurrentLocalRoleState() => localRoleState;

    /// <summary>Sets the current role without calling the listeners.</summary>
    public void SetCurrentLocalRoleState(LocalRoleState role) => localRoleState = role;

    /// <summary>Soul level of the current role; 0 without a role.</summary>
    public int SoulLevel => localRoleState?.unlockLevel.Value ?? 0;

    public int GetCurrentRoleAttackPower() => localRoleState?.attackPower.Value ?? 0;

    /// <summary>Returns whether the soul level of the current role is high enough. If not, a notice shows the required level.</summary>
    public bool CheckCurrentRoleUnlockLevel(int targetUnlockLevel)
    {
        if (SoulLevel >= targetUnlockLevel)
            return true;
        Toast($"{Word("魂力要求")}{Colon}{targetUnlockLevel}");
        return false;
    }

    public void AddRoleListChangedListener(Action<List<LocalRoleState>> listener) => RoleListChanged += listener;

    /// <summary>Adds a listener for changes of any role of the account.</summary>
    public void AddRoleStateChangedListener(Action<LocalRoleState> listener) => RoleStateChanged += listener;

    /// <summary>
    /// Adds a listener for changes of the current role. Immediately calls this and all earlier listeners with the current role, which may be null.
    /// </summary>
    public void AddCurrentRoleStateChangedListener(Action<LocalRoleState?> listener)
    {
        CurrentRoleStateChanged += listener;
        App.Current.Notify(CurrentRoleStateChanged, localRoleState);
    }

    public void RemoveCurrentRoleStateChangedListener(Action<LocalRoleState?> listener) => CurrentRoleStateChanged -= listener;

    public void InvokeCurrentRoleStateChangedListener()
    {
        if (localRoleState is not null)
            App.Current.Notify(CurrentRoleStateChanged, localRoleState);
    }

    public void RefreshRoleList(RoleList roleList)
    {
        this.roleList = roleList;
        localRoleStates.Clear();
        // Roles without state data can't be played.
        foreach (var data in roleList.Roles.Select(static role => role.StateData).OfType<RoleStateData>())
        {
            var state = LocalRoleState.Of(data);
            localRoleStates.Add(state);
            if (localRoleState?.id.Value == state.id.Value)
                localRoleState = state;
        }
        App.Current.Notify(RoleListChanged, localRoleStates);
    }

    /// <summary>Sets the skin of a role of the account, whether it is in the game or not.</summary>
    public void ChangeSkin(long roleId, int skinIndex)
    {
        if (GetTargetRoleStateData(roleId) is { } data)
            data.StateData.SkinIndex = skinIndex;
        if (Find(roleId) is not { } role)
            return;
        role.skinIndex = skinIndex;
        NotifyListeners(role);
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.RoleState, RefreshRoleState);
        messages.On(Messages.WholeRole, role => { if (role.StateData is not null) RefreshRoleState(role.StateData); });
        messages.On(Messages.LevelUp, data => OnLevelRise(data, "等级提升", static (role, level) => role.level = level));
        messages.On(Messages.SoulLevelUp, data => OnLevelRise(data, "魂力提升", static (role, level) => role.unlockLevel = level));
        messages.On(Messages.ExpGain, data => OnRoleGain(data, ObtainType.Exp, static (role, exp) => role.exp = exp));
        messages.On(Messages.SoulExpGain, data => OnRoleGain(data, ObtainType.SoulExp, static (role, souls) => role.soulExp = souls));
    }

    void RefreshRoleState(RoleStateData data)
    {
        var index = localRoleStates.FindIndex(role => role.id.Value == data.Id);
        if (index < 0)
            return;
        var state = LocalRoleState.Of(data);
        // The map messages set the current map and the destination, so keep both.
        (state.mapId, state.targetMapId) = (localRoleStates[index].mapId, localRoleStates[index].targetMapId);
        localRoleStates[index] = state;
        if (localRoleState?.id.Value == data.Id)
            localRoleState = state;
        NotifyListeners(state);
        NotifyManager.GetInstance().CheckUpSoulLevel();
    }

    /// <summary>Handles a new level or soul level. The message contains the level and the role's id.</summary>
    void OnLevelRise(IntArrayData data, string notice, Action<LocalRoleState, int> set)
    {
        if (data is not { Int32Values.Count: 1, Int64Values.Count: 1 } || Find(data.Int64Values[0]) is not { } role)
            return;
        set(role, data.Int32Values[0]);
        NotifyListeners(role);
        if (role == localRoleState)
            PanelManager.GetInstance().RefreshOpenViews();
        ObtainDialog.GetInstance().Create(notice, null, ObtainType.None);
        NotifyManager.GetInstance().CheckUpSoulLevel();
    }

    /// <summary>Handles a change of experience or souls. The message contains the role's id, the new amount and the difference.</summary>
    void OnRoleGain(Int64Array2Data data, ObtainType type, Action<LocalRoleState, long> set)
    {
        if (data.Values is not { Count: 3 } values || Find(values[0]) is not { } role)
            return;
        set(role, values[1]);
        NotifyListeners(role);
        if (values[2] == 0)
            ObtainDialog.GetInstance().Create("+0", null, type);
        else
            ObtainDialog.GetInstance().Create(type, values[2]);
        NotifyManager.GetInstance().CheckUpSoulLevel();
    }

    void NotifyListeners(LocalRoleState role)
    {
        if (role == localRoleState)
            App.Current.Notify(CurrentRoleStateChanged, role);
        App.Current.Notify(RoleStateChanged, role);
    }

    LocalRoleState? Find(long id) => localRoleStates.Find(role => role.id.Value == id);
}
