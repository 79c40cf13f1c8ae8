using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>
/// What is left of the services that run for some days. Whoever depends on one asks for it and watches it:
/// <code>
/// VipManager.GetInstance().Watch(VipManager.VIPOffLineHunter).Bind(this, ShowDays);
/// VipManager.GetInstance().RequestVipLeftTimes(VipManager.VIPOffLineHunter);
/// </code>
/// </summary>
public sealed class VipManager : Singleton<VipManager>, IStartsWithGame
{
    public const int VIPAutoPotion = 1, VIPPass3 = 3, VIPOffLineHunter = 4, VIPPass4 = 5, VIPBoxExpert = 6, VIPBossHunter = 7, VIPPass5 = 8, VIPPass6 = 9;

    readonly Dictionary<int, Watched<int>> services = [];

    public void RequestVipLeftTimes(int vipType) => Request(Messages.Vip, vipType);

    /// <summary>0 until the server has said otherwise.</summary>
    public int GetTargetVIPLeftTimes(int vipType) => Watch(vipType).Value;

    public int GetAutoPotionTimes() => GetTargetVIPLeftTimes(VIPAutoPotion);

    public Watched<int> Watch(int vipType)
    {
        if (!services.TryGetValue(vipType, out var left))
            services.Add(vipType, left = new(0));
        return left;
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Vip, data =>
        {
            if (data.Values is [var vipType, var left, ..])
                Watch(vipType).Value = left;
        });
        RoleInGame.GetInstance().AddListener(step =>
        {
            if (step == RoleStep.Leaves)
                foreach (var service in services.Values)
                    service.Value = 0;
        });
    }
}
