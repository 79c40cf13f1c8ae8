using Lantern.Game.Role;

namespace Lantern.Game.Market;

/// <summary>
/// Holds how many days are left of each VIP service, such as the automatic use of potions. A feature that depends on a service requests and watches it:
/// <code>
/// VipManager.GetInstance().Watch(VipTypes.VIPOffLineHunter).Bind(this, ShowDays);
/// VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPOffLineHunter);
/// </code>
/// </summary>
public sealed class VipManager : Singleton<VipManager>, IStartsWithGame
{
    readonly Dictionary<int, Watched<int>> daysLeftByService = [];

    public void RequestVipLeftTimes(int vipType) => Request(Messages.Vip, vipType);

    /// <summary>Returns the days left of a service from <see cref="VipTypes"/>; 0 until the server has sent them.</summary>
    public int GetTargetVIPLeftTimes(int vipType) => Watch(vipType).Value;

    /// <summary>Returns the days left of the service that uses potions, opens boxes and fills storage boxes automatically.</summary>
    public int GetAutoPotionTimes() => GetTargetVIPLeftTimes(VipTypes.VIPAutoPotion);

    public Watched<int> Watch(int vipType)
    {
        if (!daysLeftByService.TryGetValue(vipType, out var daysLeft))
            daysLeftByService.Add(vipType, daysLeft = RoleInGame.Value(0));
        return daysLeft;
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.Vip, data =>
        {
            if (data.Values is [var vipType, var daysLeft, ..])
                Watch(vipType).Value = daysLeft;
        });
    }
}
