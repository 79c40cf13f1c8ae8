/*
 * Drives the world map from two sides. Some tests enter the world through a server, click texts as
 * a player would, and change the hero with RunOnServer; the change reaches the client later, so
 * they wait for it with WaitFor before going on. The others start a HeadlessApp without a server,
 * set the managers' state directly or pass in messages with Receive, and advance the game by
 * frames or seconds. Both kinds look up places by name in the shipped data, where Single fails if
 * a name is missing or occurs twice.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Challenges;
using Lantern.Game.Combat;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.World;

public sealed class WorldMapTests : AccountTest
{
    [Fact]
    public void The_world_map_shows_places_and_starts_journeys_to_unlocked_ones()
    {
        Enter();
        Click("世界地图");
        See("当前位置");
        Click("竹林小径");
        See("竹叶沙沙响");
        See("前往");
        Click("萤火原");
        See("萤妖");
        See("魂力:3");
        MapNodeInfoDialog.GetInstance().Node.Find("Why")!.GetComponent<Button>()!.Click();
        See("魂力决定");
        Click("确定");
        Assert.True(View<WorldMapPanel>().IsShown);

        // The open map is updated when the hero's level changes.
        RunOnServer(static session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel, session.Role.StateData.AttackPower) = (3, 3, 50));
        // The client must have the new level before the click, or the place would still be locked.
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.unlockLevel.Value == 3);
        Click("前往");
        Assert.False(View<WorldMapPanel>().IsShown);
        Assert.False(MapNodeInfoDialog.GetInstance().IsShown);
        WaitFor(static () => GameUtil.GetInstance().currentMap.Value!.name == "萤火原");
    }

    [Fact]
    public void A_boat_transfer_on_the_world_map_costs_souls()
    {
        Enter();
        // One soul less than the price of 500, to test the refusal at its limit.
        RunOnServer(static session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel, session.Role.StateData.SoulExp) = (50, 50, 499));
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.unlockLevel.Value == 50);
        Click("世界地图");
        Click("渔火湾(");
        Click("传送 500");
        See("魂不足");
        RunOnServer(static session => session.Role.StateData.SoulExp = 600);
        WaitFor(static () => RoleManager.GetInstance().GetCurrentLocalRoleState()!.soulExp.Value == 600);
        Click("传送 500");
        WaitFor(static () => GameUtil.GetInstance().currentMap.Value!.name == "渔火湾");
        // The price is taken on the server too: 600 - 500 = 100.
        RunOnServer(static session => Assert.Equal(100, session.Role.StateData.SoulExp));
    }

    /// <summary>
    /// The hourly income on the map is a whole number, so eight hours may differ from it by up to 8
    /// souls. The upper limit adds the income of 30 seconds, a 120th of an hour. If the map shows
    /// 1,200, the hero must have between 9,592 and 9,610 souls.
    /// </summary>
    [Fact]
    public void Offline_income_matches_the_hourly_income_shown_on_the_map()
    {
        Enter();
        GameUtil.GetInstance().ChangeMap(DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "竹林小径").index.Value);
        WaitFor(static () => CombatManager.GetInstance().GetCombatMods(CombatTag.Mob).Count > 0);
        Click("世界地图");
        var shownIncome = SoulsOf("/小时");
        CloseServer();

        // The clock moves while the server is closed, so the eight hours count as absence and not
        // as play.
        Time.Advance(TimeSpan.FromHours(8));
        OpenServer();
        RestartAndEnter();
        See("离线时长 8h 0m");
        // The absence also includes the seconds until the game is back.
        RunOnServer(session => Assert.InRange(session.Role.StateData.SoulExp, shownIncome * 8 - 8, shownIncome * 8 + shownIncome / 120));
        WaitFor(() => Texts.Contains($"魂 x{RoleManager.GetInstance().GetCurrentLocalRoleState()!.soulExp.Value:N0}(+0)"));
        Click("确定");
        Assert.False(OfflineIncomeDialog.GetInstance().IsShown);
    }

    /// <summary>The same number of places is open to both heroes, but not the same places.</summary>
    [Fact]
    public void The_world_map_highlights_the_places_open_to_the_current_hero()
    {
        using var game = new HeadlessApp();
        // The two lists differ only in their third place, so a map that compares just the number
        // of open places would keep the old highlights.
        Assert.Equal("希初村 竹林小径 巴克村 千灯集市", ShowMapAndReadPlaces(soulLevel: 18, power: 0));
        Assert.Equal("希初村 竹林小径 青石桥 千灯集市", ShowMapAndReadPlaces(soulLevel: 2, power: 9999));

        // Changes the hero while the map is hidden, so showing it must bring the highlights up to
        // date. A place counts as open if its name is drawn in the colour Theme.Paper; the names
        // are returned in the order of the data.
        static string ShowMapAndReadPlaces(int soulLevel, int power)
        {
            var map = View<WorldMapPanel>();
            map.Hide();
            RoleManager.GetInstance().SetCurrentLocalRoleState(new LocalRoleState { unlockLevel = soulLevel, attackPower = power });
            map.Show();
            return string.Join(' ', DataTemplate.Shipped.mapNodeTemplates.Select(static place => place.name)
                .Where(name => map.Node.Shown<Label>().Any(label => label.Text == name && label.Color == Theme.Paper)));
        }
    }

    [Fact]
    public void Place_names_hidden_by_zooming_out_are_visible_when_the_map_is_reopened()
    {
        using var game = new HeadlessApp();
        Open<WorldMapPanel>();
        game.Frame();
        game.App.Input.MovePointer(new Vector2(500, 500));
        game.App.Input.Scroll(-20);
        game.Run(1);
        // Makes sure that zooming out has really hidden the name, as the last check would
        // otherwise prove nothing.
        Assert.DoesNotContain("竹林小径", game.Scene.Texts());
        View<WorldMapPanel>().Hide();
        Open<WorldMapPanel>();
        game.Run(1);
        Assert.Contains("竹林小径", game.Scene.Texts());
    }

    [Fact]
    public void Moving_and_zooming_the_world_map_allocates_no_memory()
    {
        using var game = new HeadlessApp();
        game.App.Renderer = new UnseenRenderer();
        RoleManager.GetInstance().SetCurrentLocalRoleState(new LocalRoleState { unlockLevel = 40, attackPower = 5000 });
        GameUtil.GetInstance().currentMap.Value = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "鬼火塘");
        Open<WorldMapPanel>();
        var village = game.Scene.Find("希初村")!;
        var before = village.Position;
        // This first run shows that the input does move the map; without that, a map that ignores
        // it would also pass the memory check.
        DragAndZoom();
        Assert.True(Vector3.Distance(before, village.Position) > 100);
        // Another run before measuring lets code and caches that are set up on first use do so
        // outside the measurement.
        DragAndZoom();
        Assert.Equal(0, AllocatedBytes.Of(DragAndZoom));

        // Drags for 60 frames, then lets go and keeps moving the pointer for 60 more. The wheel
        // turns by -4 at frames 0 and 60 and by 4 at frames 30 and 90, so the steps add up to zero
        // and each run has the same input. Both sines are 0 at frame 0, so the drag starts without
        // a jump.
        void DragAndZoom()
        {
            game.App.Input.MovePointer(new Vector2(500, 500));
            game.App.Input.Press();
            for (var frame = 0; frame < 120; frame++)
            {
                game.App.Input.MovePointer(new Vector2(500 + 300 * MathF.Sin(frame / 19f), 500 - 200 * MathF.Sin(frame / 11f)));
                if (frame == 60)
                    game.App.Input.Release();
                if (frame % 30 == 0)
                    game.App.Input.Scroll(frame % 60 == 0 ? -4 : 4);
                game.Frame();
            }
        }
    }

    [Fact]
    public void Bosses_walk_between_their_points_and_go_back_at_the_ends()
    {
        using var game = new HeadlessApp();
        Open<WorldMapPanel>();
        var boss = DataTemplate.Shipped.worldBossTemplates.Single(static boss => boss.name == "年兽");
        // Called only to create the manager before the message for it arrives.
        WorldBossManager.GetInstance();
        // The second entry has an index of -1, which must not keep the first boss from getting its
        // flag.
        Receive(Messages.WorldBosses,
            new WorldBossData { WorldBossValues = { new WorldBossValue { Index = boss.index.Value }, new WorldBossValue { Index = -1 } } });
        var flag = game.Scene.Find("UiWorldBossMapFlag")!;
        var restPoints = new List<int>();
        var previousPosition = Vector3.Zero;
        for (var second = 0; second < 90; second++)
        {
            game.Run(1);
            // A flag that hasn't moved for a second is resting. A rest that lasts several seconds
            // is added once, because the point is compared with the last one in the list.
            if (flag.LocalPosition == previousPosition && NearestPoint() is var point && restPoints.LastOrDefault(-1) != point)
                restPoints.Add(point);
            previousPosition = flag.LocalPosition;
        }
        // An empty or short list would pass the next check without showing that the boss turns
        // round.
        Assert.True(restPoints.Count > 3);
        // Each rest must be at a neighbour of the one before: 0, 1, 2, 1 passes, but 0, 1, 2, 0
        // fails, as its last step is 2.
        Assert.All(restPoints.Zip(restPoints.Skip(1)), static step => Assert.Equal(1, Math.Abs(step.First - step.Second)));

        // Flag positions are 140 times as large as the points in the data, so they are divided
        // before comparing.
        int NearestPoint() => Enumerable.Range(0, boss.spawnPositions.Length)
            .MinBy(index => Vector2.Distance(boss.spawnPositions[index], new Vector2(previousPosition.X, previousPosition.Y) / 140));
    }

    /// <summary>The server reports the companion's arrival before the curtain has closed for the hero.</summary>
    [Fact]
    public void Companions_stand_beside_the_hero_on_the_world_map()
    {
        using var game = new HeadlessApp();
        var places = DataTemplate.Shipped.mapNodeTemplates;
        var next = places.Single(static place => place.name == "竹林小径");
        SyncUtils.GetInstance().SetRoleId(1);
        TeamManager.GetInstance();
        // Both heroes start at the place before the next one, so that each has a way to walk.
        GameUtil.GetInstance().currentMap.Value = next.rodeNode.parent;
        Receive(Messages.Team, new TeamData { TeamMemberValues = { At(1, next.rodeNode.parent!), At(2, next.rodeNode.parent!) } });
        Open<WorldMapPanel>();
        Receive(Messages.TeamMember, At(2, next));
        GameUtil.GetInstance().currentMap.Value = next;
        game.Run(10);
        var heroes = game.Scene.Shown<HeroFigure>().Select(static hero => hero.Node.World.Translation.X).ToList();
        Assert.Equal(2, heroes.Count);
        // Two figures at the same spot would hide each other, so their distance is checked and not
        // just their number.
        Assert.True(Math.Abs(heroes[0] - heroes[1]) > 10);

        static TeamMemberValue At(long role, MapNodeTemplate place) => new()
        {
            StateData = new RoleStateData { Id = role, JobId = 14, MapIndex = place.index.Value }, SkillData = new(), RoleEquipmentData = new()
        };
    }

    /// <summary>Returns the souls from a row of texts: soul stones, souls, experience, kills and <paramref name="end"/>.</summary>
    long SoulsOf(string end)
    {
        // Counting back from the end text, kills are 1 before it, experience 2 and souls 3. A text
        // such as 1,234 is read as 1234. If the end text isn't shown, the index is negative and
        // the test fails with an exception.
        var texts = Texts.ToList();
        return long.Parse(texts[texts.IndexOf(end) - 3], System.Globalization.NumberStyles.AllowThousands, System.Globalization.CultureInfo.InvariantCulture);
    }

    void Enter() => EnterWorld();
}
