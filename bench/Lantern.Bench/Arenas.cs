/*
 * Measures how much longer the slowest of five arena dialogs takes to open than BlackListDialog,
 * which has nothing to list. Measure calls Open ten times and takes the median of all results but
 * the first. Open starts a new App, hands invented server messages to the client and then times
 * one Show for each dialog. The messages have to come before the dialogs, so that there is content
 * to build.
 */
using Lantern.Engine;
using Lantern.Engine.Drawing;
using Lantern.Game.Challenges;
using Lantern.Game.Foundation;
using Lantern.Game.Foundation.Screens;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;
using static Lantern.Game.Look.Blocks;

namespace Lantern.Bench;

/// <summary>Who wants to fight doesn't want to wait.</summary>
sealed class Arenas : Figure
{
    public override string Meaning => "percent of a 10th of a second that the slowest lobby or ranking of the arenas takes longer to open for the first time than a dialog without content, up to the drawing calls";
    public override double Limit => 100;

    public override double Measure()
    {
        // The first run also pays for compiling the methods, so its result is dropped.
        Open();
        return Median(Enumerable.Range(0, 9).Select(_ => Open()));
    }

    static double Open()
    {
        using var app = new App(new AppOptions { Time = new StepTime() }) { Renderer = new UnseenRenderer() };
        // This task never completes, so the client keeps waiting for a server.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, Name = "青松", JobId = 14, Level = 50, UnlockLevel = 50 })); // Not translated.
        var messages = ProtoBuffNotifyUtils.GetInstance();
        var faces = Enumerable.Range(0, 4).Select(static number => new RoleBaseInfo { RoleId = number + 1, RoleName = $"{number}", RoleJobIndex = 5, RoleLevel = 50 }).ToList();
        messages.Notify(Messages.JobArena, new ArenaSameJobRoleInfo
            { CurrentRank = 9, ArenaSameJobTargetInfos = { Enumerable.Range(0, 5).Select(static rank => new ArenaSameJobTargetInfo { TargetRoleId = rank, TargetRoleRank = rank + 1, TargetRoleJobId = 14 }) } });
        messages.Notify(Messages.TeamArena, new TeamArenaInfo { ChallengeStaus = 1, TeamArenaPartyInfo = new() { TeamArenaPartyMembers = { faces.Select(static face => new TeamArenaPartyMember { MemberBaseInfo = face }) } } });
        messages.Notify(Messages.TeamArenaRanks, new TeamArenaRankInfo { TeamArenaRankValues = { Enumerable.Range(1, 13).Select(rank => new TeamArenaRankValue { Rank = rank, RoleBaseInfos = { faces } }) } });
        messages.Notify(Messages.PkRanks, new PkRankData { PkRoleStatus = new(), Name = { Enumerable.Repeat("", 50) }, SoulPower = { new int[50] }, Score = { new int[50] } });
        app.Frame();
        var empty = Show<BlackListDialog>(app);
        double[] lobbies = [Show<ArenaChooseTypeDialog>(app), Show<ArenaSingleDialog>(app), Show<ArenaTeamDialog>(app), Show<PkDialog>(app), Show<ArenaRankingsDialog>(app)];
        // Subtracting removes what opening any dialog costs. 70 ms for the slowest and 20 ms for
        // the empty one give 50, which is already the percentage, because 1 ms is 1 percent of a
        // 10th of a second.
        return lobbies.Max() - empty;
    }

    /// <summary>
    /// Includes the next frame, so that work put off until then counts too.
    /// </summary>
    static double Show<T>(App app) where T : BaseView, new() => Time(() =>
    {
        Open<T>();
        app.Frame();
    });
}
