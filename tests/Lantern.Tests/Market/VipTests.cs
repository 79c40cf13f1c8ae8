using Lantern.Game.Hud;
using Lantern.Game.Market;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Shops;
using Lantern.Tests.Account;

namespace Lantern.Tests.Market;

public sealed class VipTests : AccountTest
{
    /// <summary>Nobody sells them yet, so the server's word comes from here.</summary>
    [Fact]
    public void What_is_left_of_a_service_is_known_until_the_role_leaves()
    {
        EnterWorld();
        WaitFor(static () => View<InGamePanel>().IsShown);
        var hunter = VipManager.GetInstance().Watch(VipTypes.VIPOffLineHunter);
        hunter.Value = 5;
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPOffLineHunter);
        WaitFor(() => hunter.Value == 0);

        hunter.Value = 5;
        LeaveWorld();
        Assert.Equal(0, VipManager.GetInstance().GetTargetVIPLeftTimes(VipTypes.VIPOffLineHunter));
    }

    [Fact]
    public void The_store_says_how_long_a_pass_still_runs()
    {
        EnterWorld();
        Open<GemStoreDialog>();
        Act(static session => Vip.Extend(session, VipTypes.VIPPass3, 12));
        See("剩余天数:12");
    }

    [Fact]
    public void Who_stays_in_the_game_for_days_sees_a_service_run_out()
    {
        EnterWorld();
        var potions = VipManager.GetInstance().Watch(VipTypes.VIPAutoPotion);
        Act(static session => Vip.Extend(session, VipTypes.VIPAutoPotion, 1));
        WaitFor(() => potions.Value == 1);
        Time.Advance(TimeSpan.FromDays(1.5));
        WaitFor(() => potions.Value == 0);
    }
}
