/*
 * Checks how the client keeps the remaining days of paid services in step with the server. Watch
 * returns a value that follows the service, which the tests read, wait for or overwrite to imitate
 * an outdated state.
 */
using Lantern.Game.Hud;
using Lantern.Game.Market;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Shops;
using Lantern.Tests.Account;

namespace Lantern.Tests.Market;

public sealed class VipTests : AccountTest
{
    /// <summary>The role doesn't have the service, so the test sets the remaining days itself.</summary>
    [Fact]
    public void Remaining_days_of_a_service_are_forgotten_when_the_role_leaves()
    {
        EnterWorld();
        WaitFor(static () => View<InGamePanel>().IsShown);
        var hunter = VipManager.GetInstance().Watch(VipTypes.VIPOffLineHunter);
        hunter.Value = 5;
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPOffLineHunter);
        // The server's answer replaces the invented 5. Waiting for it also ensures that no late
        // answer can do the clearing that is tested below.
        WaitFor(() => hunter.Value == 0);

        // Set again so that only leaving the world can explain the zero.
        hunter.Value = 5;
        LeaveWorld();
        Assert.Equal(0, VipManager.GetInstance().GetTargetVIPLeftTimes(VipTypes.VIPOffLineHunter));
    }

    [Fact]
    public void Store_shows_the_remaining_days_of_a_pass()
    {
        EnterWorld();
        Open<GemStoreDialog>();
        RunOnServer(static session => Vip.Extend(session, VipTypes.VIPPass3, 12));
        See("剩余天数:12");
    }

    [Fact]
    public void Service_runs_out_while_the_game_stays_open()
    {
        EnterWorld();
        var potions = VipManager.GetInstance().Watch(VipTypes.VIPAutoPotion);
        RunOnServer(static session => Vip.Extend(session, VipTypes.VIPAutoPotion, 1));
        WaitFor(() => potions.Value == 1);
        // One and a half days are safely past the single day that was granted.
        Time.Advance(TimeSpan.FromDays(1.5));
        WaitFor(() => potions.Value == 0);
    }
}
