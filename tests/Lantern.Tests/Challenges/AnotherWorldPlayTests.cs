/*
 * Plays whole fights from the stage to the result and compares what a win and a defeat cost.
 * GatherPartyAtLevel enters the world, sets the level on the server and finds companions, which
 * ends in the lobby. Each test then picks a difficulty and a boss, starts, and waits for
 * IsFighting to become true and later false again, so that rewards and counters are read only
 * after the return.
 */
using Lantern.Game.Challenges;
using Lantern.Game.World;
using Lantern.LocalServer.Features;
using Lantern.Tests.Account;

namespace Lantern.Tests.Challenges;

/// <summary>
/// Plays Another World from its button on the stage to the reward, with a real server, average heroes, computer players as companions and the real
/// combat code.
/// </summary>
public sealed class AnotherWorldPlayTests : AccountTest
{
    static bool IsFighting => AnotherWorldBossManager.GetInstance().IsRunning;

    [Theory]
    [InlineData("无面判官", "猎魂徽章")]
    [InlineData("孟婆", "附魔石")]
    public void A_party_of_the_right_level_wins_in_a_few_minutes_and_gets_the_reward(string boss, string reward)
    {
        GatherPartyAtLevel(50);
        Click("<color=#FFAA00>★★★★</color>");
        Click(boss);
        Click("开始挑战");
        WaitFor(static () => IsFighting);
        var seconds = WaitFor(() => Texts.Contains("胜利"), minutes: 15);
        // A win within the first minute would be too easy, so it fails as well.
        Assert.InRange(seconds, 60, 15 * 60);
        WaitFor(() => Texts.Any(static text => text.StartsWith("获得")));
        WaitFor(static () => !IsFighting);
        Assert.False(GameUtil.GetInstance().SpecialAction());
        Assert.Equal(4, Count(reward));
        Click("35");
        WaitFor(() => Texts.Contains("<color=#f33>已击杀</color>"));
        // A win uses up a reward and a challenge. The defeat in the other test ends with the same
        // 4 challenges but with 2 rewards, so losing costs only the challenge.
        Assert.Contains("奖励:1 / 挑战:4", Texts);
    }

    [Fact]
    public void A_party_that_is_too_weak_loses_and_returns_without_a_reward()
    {
        GatherPartyAtLevel(50);
        // Raises what the hero has beaten on the server, because the hardest difficulty is
        // otherwise locked.
        RunOnServer(static session => session.Get<AnotherWorldTraveller>().Beaten = 9);
        Click("<color=#FF0000>★★★★★</color>");
        Click("开始挑战");
        Assert.Contains("未选中挑战对象", Texts);
        Click("无面判官");
        // The new limit has to reach the game before the start is clicked, or the lobby would
        // still go by the old one.
        WaitFor(() => AnotherWorldManager.GetInstance().info.Value!.MineInfo.UnlockLevel == 9);
        Click("开始挑战");
        WaitFor(static () => IsFighting);
        WaitFor(() => Texts.Contains("战败"), minutes: 15);
        WaitFor(static () => !IsFighting);
        Assert.Equal(0, Count("猎魂徽章"));
        Click("36");
        WaitFor(() => Texts.Contains("开始挑战"));
        Assert.Contains("奖励:2 / 挑战:4", Texts);
    }

    /// <summary>
    /// Expects an open server and game from EnterWorld. The computer players are adapted right
    /// after the level is set, in the same action on the server, so that the search finds
    /// companions who match it.
    /// </summary>
    void GatherPartyAtLevel(int level)
    {
        EnterWorld();
        RunOnServer(session =>
        {
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
        });
        WaitFor(() => Texts.Contains("36"));
        Click("36");
        WaitFor(() => Texts.Contains("寻找队伍"));
        Click("寻找队伍");
        WaitFor(() => Texts.Contains("开始挑战"));
    }
}
