using Proto;

namespace Lantern.Game.Role;

/// <summary>Holds the skins that the account owns, by job.</summary>
public sealed class SkinManager : Singleton<SkinManager>, IStartsWithGame
{
    readonly Dictionary<int, Int32Array2Data> ownedSkins = [];
    event Action<IntArrayData>? SkinChanged;

    public bool IsUnlock(int jobIndex, int skinIndex) => ownedSkins.TryGetValue(jobIndex, out var owned) && owned.Values.Contains(skinIndex);

    public Dictionary<int, Int32Array2Data> GetAccountUnlockSkinInfo() => ownedSkins;

    /// <summary>Returns the number of skins owned for all jobs.</summary>
    public int GetSkinNum() => ownedSkins.Values.Sum(static owned => owned.Values.Count);

    /// <summary>Adds a listener for skin changes of any role. It isn't called before a role has entered the game.</summary>
    public void AddChangeSkinListener(Action<IntArrayData> listener) => SkinChanged += listener;

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Skins, RefreshSkinData);
        messages.On(Messages.SkinChange, OnSkinChanged);
    }

    /// <summary>Handles the skins owned for a job. The message contains the job, followed by the skins.</summary>
    void RefreshSkinData(Int32Array2Data data)
    {
        if (data.Values.Count == 0)
            return;
        var job = data.Values[0];
        data.Values.RemoveAt(0);
        ownedSkins[job] = data;
    }

    /// <summary>Handles a changed skin. The message contains the role's id, the job and the skin.</summary>
    void OnSkinChanged(IntArrayData data)
    {
        if (data is not { Int64Values.Count: > 0, Int32Values.Count: > 1 })
            return;
        var roles = RoleManager.GetInstance();
        roles.ChangeSkin(data.Int64Values[0], data.Int32Values[1]);
        if (roles.GetCurrentLocalRoleState() is not null)
            App.Current.Notify(SkinChanged, data);
    }
}
