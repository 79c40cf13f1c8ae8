/*
 * Plays scenes on shipped maps and checks where heroes go when the stage is touched, when a rock
 * blocks them or when the boatman is their goal, and what becomes of a dying monster, an
 * unanswered journey and the memory use of air effects. A test usually adds fighters, opens a map
 * by its name, lets simulated time pass with Frame or Run, and then reads the state. The managers
 * are singletons shared by test and game code, so the test sets them up first and reads results
 * from the same objects. Touches are given in screen coordinates, which is why map points go
 * through the camera first.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Views;
using Lantern.Tests.Combat;

namespace Lantern.Tests.World;

public sealed class StageTests : CombatTest
{
    /// <summary>
    /// Single throws unless exactly one shipped map has this name, so a renamed or doubled map
    /// fails here and not in a later assertion.
    /// </summary>
    static MapModuleTemplate StageNamed(string name) => DataTemplate.Shipped.mapModuleTemplates.Single(place => place.name == name);

    [Fact]
    public void Touching_the_stage_sends_the_nearest_hero_to_the_finger()
    {
        ScreenFit.GetInstance();
        // For the touch at (3, 1), the hero at (1, 0) is about 2.2 away and the one at (-5, 0)
        // about 8.1, so only the first may be sent.
        var (near, far) = (Add(CombatTag.PlayerHero, 1, 0), Add(CombatTag.PlayerHero, -5, 0));
        Add(CombatTag.Mob, 3, 1);
        MapManager.GetInstance().OpenMap(StageNamed("草原"));
        Press(3, 1);
        Assert.Equal((new Vector2(3, 1), null), (DestinationOf(near), DestinationOf(far)));
        // The finger drags on without a new press. The point is now closer to the far hero, yet
        // the near one keeps the order, because the hero is chosen when the touch begins. The
        // height of 50 is cut to 4, the edge of the field.
        Press(-4, 50, isNew: false);
        Assert.Equal((new Vector2(-4, 4), null), (DestinationOf(near), DestinationOf(far)));
        App.Input.Release();
        Frame();
        // A touch below the stage has no effect.
        Press(-5, -6);
        Assert.Null(DestinationOf(far));
        App.Input.Release();
        Frame();
        // A touch without living heroes has no effect.
        near.Destroy();
        far.Destroy();
        Press(3, 1);

        // Moves the pointer to a point in field coordinates and, if isNew is set, presses it.
        void Press(float x, float y, bool isNew = true)
        {
            // Field coordinates are relative to the stage node, so its position is added before
            // the camera converts the point.
            var field = CombatShow.GetInstance().Node.Position;
            App.Input.MovePointer(Camera.Main!.ToScreen(new Vector2(field.X + x, field.Y + y)));
            if (isNew)
                App.Input.Press();
            // While the finger moves, the target of the hero is updated ten times a second.
            Frame(0.11);
        }

        // Null means that no forced move is under way. Rounding removes the small error of
        // converting the point to the screen and back.
        static Vector2? DestinationOf(CombatMod hero) => hero.GetCombatModule().GetAiModule().ForceMovePosition is { } point ? Round(point) : null;
    }

    [Fact]
    public void Touching_the_column_beside_the_stage_does_not_move_a_hero()
    {
        ScreenFit.GetInstance();
        ScreenFitModule.GetInstance();
        App.Screen.Resize(1600, 900);
        UiRoot.GetInstance().ShowStage(0);
        var hero = Add(CombatTag.PlayerHero, 0, 0).GetCombatModule().GetAiModule();
        MapManager.GetInstance().OpenMap(StageNamed("草原"));
        // The touch beside the stage comes first, because a destination set by the touch on the
        // stage could still be there after the release and spoil the other check.
        foreach (var (x, isOnStage) in new[] { (1300, false), (300, true) })
        {
            App.Input.MovePointer(new(x, 450));
            App.Input.Press();
            Frame();
            Assert.Equal(isOnStage, hero.ForceMovePosition is not null);
            App.Input.Release();
            Frame();
        }
    }

    [Fact]
    public void Dying_monster_does_not_stay_when_another_stage_is_loaded()
    {
        MapManager.GetInstance().OpenMap(StageNamed("草原"));
        var mob = Add(CombatTag.Mob, 3, 1);
        // A destroyed monster stays active for a while as it dies. No frame runs before the next
        // map opens, so only the map change can have deactivated it.
        mob.Destroy();
        Assert.True(mob.GetCombatModule().IsActive);
        MapManager.GetInstance().OpenMap(StageNamed("希初村口"));
        Assert.False(mob.GetCombatModule().IsActive);
    }

    [Fact]
    public void A_hero_sent_into_a_rock_stops_in_front_of_it_and_fights_on()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MoveSpeed, 300));
        var meadow = StageNamed("草原");
        MapManager.GetInstance().OpenMap(meadow);
        var rock = meadow.tileBodyColliders[0];
        hero.GetCombatModule().GetAiModule().ForceMove(rock.position);
        // After one second the hero is still on its way. Three seconds later it must have given up
        // the destination, although it never reached the centre of the rock.
        Run(1);
        Assert.NotNull(hero.GetCombatModule().GetAiModule().ForceMovePosition);
        Run(3);
        Assert.Null(hero.GetCombatModule().GetAiModule().ForceMovePosition);
        Assert.InRange(Vector2.Distance(hero.GetPosition(), rock.position), 0.4f, 1.2f);
    }

    [Fact]
    public void Walking_up_to_the_boatman_or_tapping_him_opens_the_world_map()
    {
        ScreenFit.GetInstance();
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MoveSpeed, 300));
        // The boatman reacts to the player's own hero, so this hero has to be registered as such
        // and not merely be on the hero side.
        PlayerRoleUtil.GetInstance().SetPlayerCombatModule(hero.GetCombatModule());
        var village = StageNamed("希初村口");
        MapManager.GetInstance().OpenMap(village);
        var boatman = village.npcInfos.Find(static npc => npc.npcType == NpcType.TansNpc)!.position;
        Walk(boatman);
        Assert.True(View<WorldMapPanel>().IsShown);
        Assert.InRange(Vector2.Distance(hero.GetPosition(), boatman), 0.5f, 1.2f);
        View<WorldMapPanel>().Hide();
        // The hero still stands beside the boatman. The map stays closed, which shows that
        // arriving opens it and not just being near.
        Run(1);
        Assert.False(View<WorldMapPanel>().IsShown);
        // A tap on the boatman opens the map again.
        var point = Camera.Main!.ToScreen(boatman);
        Tap(point.X, point.Y);
        Assert.True(View<WorldMapPanel>().IsShown);
        View<WorldMapPanel>().Hide();
        Walk(Vector2.Zero);
        Walk(boatman);
        Assert.True(View<WorldMapPanel>().IsShown);
        // A tap on the boatman sends the player's own hero, even if a companion is nearer.
        View<WorldMapPanel>().Hide();
        Walk(Vector2.Zero);
        // The companion stands about 1.4 from the boatman while the own hero waits at the origin,
        // so choosing the nearest hero would pick the wrong one.
        Add(CombatTag.PlayerHero, boatman.X + 1, boatman.Y - 1);
        Run(0.5);
        Tap(point.X, point.Y);
        Run(3);
        Assert.True(View<WorldMapPanel>().IsShown);
        // Reaching the boatman doesn't change a map that is open already.
        Walk(Vector2.Zero);
        var bridge = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "青石桥");
        View<WorldMapPanel>().Show(bridge);
        Walk(boatman);
        // If arriving had opened the map anew, the dialog would no longer show the place that was
        // passed to Show.
        Assert.Same(bridge, MapNodeInfoDialog.GetInstance().Place);

        void Walk(Vector2 to)
        {
            hero.GetCombatModule().GetAiModule().ForceMove(to);
            Run(3);
        }
    }

    [Fact]
    public void A_journey_request_without_an_answer_is_cancelled()
    {
        var role = new LocalRoleState { mapId = 56 };
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        // The task of a new TaskCompletionSource never completes by itself, so the request waits
        // for a server that doesn't start.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        var moor = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "萤火原").index.Value;
        GameUtil.GetInstance().ChangeMap(moor);
        // The journey is still pending after 20 seconds and gone after 40, with the target back at
        // 0, so the time limit lies between the two.
        Run(20);
        Assert.Contains("移动中...(3)", Scene.Texts());
        Assert.Equal(moor, role.targetMapId.Value);
        Run(20);
        Assert.DoesNotContain("移动中...(3)", Scene.Texts());
        Assert.Equal(0, role.targetMapId.Value);
    }

    [Fact]
    public void The_air_effects_of_the_stages_allocate_no_memory()
    {
        App.Renderer = new UnseenRenderer();
        ScreenFit.GetInstance();
        // Maps with the same air share an effect, so one map for each kind is enough.
        foreach (var stage in DataTemplate.Shipped.mapModuleTemplates.DistinctBy(static place => place.air))
        {
            MapManager.GetInstance().OpenMap(stage);
            // The first three seconds let the effect create what it needs. Only the second after
            // that is measured and must allocate nothing.
            Run(3);
            Assert.True(AllocatedBytes.Of(() => Run(1)) == 0, $"{stage.air}");
        }
    }
}
