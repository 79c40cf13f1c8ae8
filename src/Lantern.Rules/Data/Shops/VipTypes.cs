namespace Lantern.Rules.Data.Shops;

/// <summary>Numbers of the services that run for a limited time. Messages contain them.</summary>
public static class VipTypes
{
    public const int VIPAutoPotion = 1, VIPPass3 = 3, VIPOffLineHunter = 4, VIPPass4 = 5, VIPBoxExpert = 6, VIPBossHunter = 7, VIPPass5 = 8, VIPPass6 = 9;
}
