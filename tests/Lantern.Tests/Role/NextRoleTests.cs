/*
 * Opens each view with data of one role, goes back from the game and opens it again without a new
 * message. The text of the first role must be gone by then.
 */
using Lantern.Game.Account;
using Lantern.Game.Challenges;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Tests.Role;

/// <summary>Tests that views don't show data of the previous role before the server has answered for the next one.</summary>
public sealed class NextRoleTests : HeadlessApp
{
    /// <summary>
    /// For each view: the message that brings the data, the way to open it, and the start of the
    /// text that shows the data.
    /// </summary>
    static readonly Dictionary<string, (Action Say, Action Open, string Told)> views = new()
    {
        ["swarms"] = (
            static () => Receive(Messages.MobsRaid, new ActiveMobsRaidInfo { ActiveMobsRaidData = new() { ActiveIndex = 1, Status = 1 }, ChallengeTimes = 2 }),
            Open<ActiveMobsRaidDialog>, "剩余挑战次数:2"),
        ["draws"] = (static () => Receive(Messages.Gacha, new Int32Array2Data { Values = { GachaManager.ActiveGacha, 3, 0 } }),
            Open<GachaDialog>, "再抽 <b><size=52><i>77"),
        ["gems"] = (static () => Receive(Messages.Gems, new Int64Data { Value = 345 }), Open<RoleListPanel>, "345"),
    };

    public static TheoryData<string> Views => [.. views.Keys];

    [Theory, MemberData(nameof(Views))]
    public void View_does_not_show_data_of_the_previous_role(string name)
    {
        // This task never completes, so no server answers in between.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        var (receive, open, expected) = views[name];
        receive();
        open();
        Frame();
        // Proves that the text can appear at all, otherwise its absence below would mean nothing.
        Assert.Contains(Scene.Texts(), text => text.StartsWith(expected));
        RoleInGame.GetInstance().GoBack();
        open();
        Frame();
        Assert.DoesNotContain(Scene.Texts(), text => text.StartsWith(expected));
    }
}
