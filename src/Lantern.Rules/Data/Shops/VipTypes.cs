namespace Lantern.Rules.Data.Shops;

/// <summary>The services that run for some days, by the numbers under which client and server speak of them.</summary>
public static class VipTypes
{
    public const int VIPAutoPotion = 1, VIPPass3 = 3, VIPOffLineHunter = 4, VIPPass4 = 5, VIPBoxExpert = 6, VIPBossHunter = 7, VIPPass5 = 8, VIPPass6 = 9;
}
