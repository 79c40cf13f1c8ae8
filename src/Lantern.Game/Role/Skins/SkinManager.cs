using Proto;

namespace Lantern.Game.Role;

/// <summary>The skins that the account owns, by job.</summary>
public sealed class SkinManager : Singleton<SkinManager>, IStartsWithGame
{
    readonly Dictionary<int, Int32Array2Data> dictionary = [];
    event Action<IntArrayData>? SkinChanged;

    public bool IsUnlock(int jobIndex, int skinIndex) => dictionary.TryGetValue(jobIndex, out var owned) && owned.Values.Contains(skinIndex);

    public Dictionary<int, Int32Array2Data> GetAccountUnlockSkinInfo() => dictionary;

    /// <summary>Of all jobs together.</summary>
    public int GetSkinNum() => dictionary.Values.Sum(static owned => owned.Values.Count);

    /// <summary>For each role that changes its skin while one is in the game.</summary>
    public void AddChangeSkinListener(Action<IntArrayData> listener) => SkinChanged += listener;

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Skins, RefreshSkinData);
        messages.On(Messages.SkinChange, OnSkinChanged);
    }

    /// <summary>The job, then its skins.</summary>
    void RefreshSkinData(Int32Array2Data data)
    {
        if (data.Values.Count == 0)
            return;
        var job = data.Values[0];
        data.Values.RemoveAt(0);
        dictionary[job] = data;
    }

    /// <summary>The role's id; the job and the skin.</summary>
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
