/*
 * Plays at random, from fixed seeds, to find states that no planned test would reach. The first
 * test taps on points and buttons all over the screen and has no assertion of its own, so it fails
 * when something throws. The second opens lobbies, taps only buttons that a finger could hit, and
 * finally waits until Differences finds the client's role equal to the server's. Both begin by
 * giving the role money and a sample of items, so that more buttons have something to do.
 */
using System.Diagnostics;
using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Tests.Account;

namespace Lantern.Tests.World;

/// <summary>Someone who taps whatever lights up, without reading. Nothing fails, on neither side.</summary>
public sealed class HastyPlayerTests : SharedTimeTest
{
    const int Taps = 1500, TapsAmongFights = 500;

    /// <summary>What ends the game or the hero is not for him.</summary>
    static readonly string[] ends = ["删除", "退出"], ways = ["删除", "返回角色列表"];

    /// <summary>
    /// Views from which fights and journeys begin. The second test opens one of them at random
    /// every twelfth tap.
    /// </summary>
    static readonly Action[] lobbies =
    [
        Open<DungeonListDialog>, Open<RaidBossListDialog>, Open<ActiveMobsRaidDialog>, Open<ArenaSingleDialog>, Open<ArenaTeamDialog>, Open<AnotherWorldDialog>,
        Open<WorldBossCheckDialog>, Open<GuildHunterBossSelectDialog>, Open<GuildShareBossDialog>, Open<GuildDungeonDialog>, Open<FriendPanel>, Open<WorldMapPanel>,
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Taps_on_anything_break_nothing(int seed)
    {
        EnterWorld();
        See("希初村");
        Act(GiveALittleOfAll);

        // The seed fixes the sequence of choices, so a failing run can be repeated with the same
        // number.
        var random = new Random(seed);
        for (var tap = 0; tap < Taps; tap++)
        {
            // One tap in four hits any point of the screen, even an empty one. The others choose
            // among the buttons, as random points would seldom hit one.
            if (random.Next(4) == 0)
                Game.Tap(random.Next(Game.App.Screen.Width), random.Next(Game.App.Screen.Height));
            else
                ClickNearTheFront(random);
            Game.Run(0.1);
        }
    }

    /// <summary>He begins fights and runs away from them, and touches only what he can reach.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(66)]
    public void However_he_comes_and_goes_both_sides_know_the_same_of_him(int level)
    {
        EnterWorld(time);
        See("希初村");
        Act(session =>
        {
            session.Role.StateData.Level = level;
            People.Grow(session);
            GiveALittleOfAll(session);
            var guild = Guilds.Make(session, "灯火");
            Guilds.Enter(session, guild);
            Guilds.Lead(guild, session.RoleId);
        });

        var random = new Random(level);
        for (var tap = 0; tap < TapsAmongFights; tap++)
        {
            // Taps 0, 12, 24 and so on up to 492 open a lobby, 42 in all. The ground is shown
            // first, so that panels left from the previous taps do not pile up.
            if (tap % 12 == 0)
            {
                PanelManager.GetInstance().ShowGround();
                lobbies[random.Next(lobbies.Length)]();
            }
            else if (random.Next(8) == 0)
                Game.App.Input.PressKey(Key.Escape);
            else
                TapInReach(random);
            // About one pause in twenty lasts 8 seconds, long enough for something to develop; the
            // others interrupt it after 0.2.
            Live(random.Next(20) == 0 ? 8 : 0.2);
        }

        PanelManager.GetInstance().ShowGround();
        // Messages may still be under way, so the comparison is repeated after each further second
        // of play. The limit of 30 seconds is real time by the stopwatch, and the failure lists
        // what still differs.
        for (var watch = Stopwatch.StartNew(); Differences() is { Count: > 0 } differences; Live(1))
            Assert.True(watch.Elapsed.TotalSeconds < 30, string.Join(", ", differences));
    }

    void TapInReach(Random random)
    {
        var buttons = Game.Scene.Shown<Button>().Where(static button => button.Interactable && !button.Node.Texts().Any(static text => ways.Any(text.Contains))).ToArray();
        // In random order, the first button that can be reached is tapped. If none can be, this
        // tap does nothing.
        random.Shuffle(buttons);
        foreach (var button in buttons)
        {
            var rect = button.Node.Rect!;
            // The centre of the button, taken from its own coordinates through those of the world
            // to the screen.
            var point = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(rect.Min + rect.Size / 2, button.Node.World));
            // Something else at that point means that the button is covered, and a real finger
            // would miss it.
            if (Game.App.Pointer.FindAt(point) != button.Node)
                continue;
            Game.Tap(point.X, point.Y);
            return;
        }
    }

    List<string> Differences()
    {
        var differences = new List<string>();
        Act(session =>
        {
            var (there, here) = (session.Role, RoleManager.GetInstance().GetCurrentLocalRoleState()!);
            var carried = RoleInventoryManager.GetInstance().roleInventoryData.Value;
            Compare("level", there.StateData.Level, here.level.Value);
            Compare("experience", there.StateData.Exp, here.exp.Value);
            Compare("souls", there.StateData.SoulExp, here.soulExp.Value);
            Compare("place", there.MapData.MapIndex, here.mapId.Value);
            Compare("soul stones", there.RoleInventoryData.SpriteStones, carried.SpriteStones);
            Compare("gems", there.RoleInventoryData.Gem, carried.Gem);
            // Compare takes numbers, so the two answers become 1 or 0.
            Compare("in a fight", Fights.IsInAny(session) ? 1 : 0, GameUtil.GetInstance().SpecialAction() ? 1 : 0);
        });
        return differences;

        void Compare(string what, long there, long here)
        {
            if (there != here)
                differences.Add($"{what}: the server knows {there}, the client {here}");
        }
    }

    void ClickNearTheFront(Random random)
    {
        // The last twelve buttons shown are the candidates. Click is called on the button itself,
        // so unlike TapInReach this also reaches covered ones.
        var buttons = Game.Scene.Shown<Button>().Where(static button => button.Interactable).TakeLast(12).ToList();
        if (buttons.Count > 0 && buttons[random.Next(buttons.Count)] is var button && !button.Node.Texts().Any(static text => ends.Any(text.Contains)))
            button.Click();
    }

    static void GiveALittleOfAll(Session session)
    {
        session.Give(Money.SoulStones, 1_000_000);
        session.Give(Money.Souls, 1_000_000);
        // Takes the items at places 0, 23, 46 and so on, at most 40 of them, so none beyond place
        // 897. This gives a spread over the whole list instead of its beginning.
        foreach (var item in session.Data.itemTemplates.Where(static (_, place) => place % 23 == 0).Take(40))
            session.Give(item, 1);
    }
}
