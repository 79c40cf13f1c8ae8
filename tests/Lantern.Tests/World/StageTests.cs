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

public sealed class StageTests : Arena
{
    static MapModuleTemplate Place(string name) => DataTemplate.Shipped.mapModuleTemplates.Single(place => place.name == name);

    [Fact]
    public void The_finger_sends_the_nearest_hero_and_leads_it_along()
    {
        ScreenFit.GetInstance();
        var (near, far) = (Add(CombatTag.PlayerHero, 1, 0), Add(CombatTag.PlayerHero, -5, 0));
        Add(CombatTag.Mob, 3, 1);
        MapManager.GetInstance().OpenMap(Place("草原"));
        Press(3, 1);
        Assert.Equal((new Vector2(3, 1), null), (Aim(near), Aim(far)));
        Press(-4, 50, isNew: false);
        Assert.Equal((new Vector2(-4, 4), null), (Aim(near), Aim(far)));
        App.Input.Release();
        Frame();
        // Below the stage nobody is sent.
        Press(-5, -6);
        Assert.Null(Aim(far));
        App.Input.Release();
        Frame();
        // Nor can anybody be sent when all have fallen.
        near.Destroy();
        far.Destroy();
        Press(3, 1);

        // Where that point of the field is seen.
        void Press(float x, float y, bool isNew = true)
        {
            var field = CombatShow.GetInstance().Node.Position;
            App.Input.MovePointer(Camera.Main!.ToScreen(new Vector2(field.X + x, field.Y + y)));
            if (isNew)
                App.Input.Press();
            // Led along, it turns to where the finger is ten times a second.
            Frame(0.11);
        }

        static Vector2? Aim(CombatMod hero) => hero.GetCombatModule().GetAiModule().ForceMovePosition is { } point ? Round(point) : null;
    }

    [Fact]
    public void Sent_into_a_rock_a_hero_goes_as_far_as_it_can_and_then_fights_on()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MoveSpeed, 300));
        var meadow = Place("草原");
        MapManager.GetInstance().OpenMap(meadow);
        var rock = meadow.tileBodyColliders[0];
        hero.GetCombatModule().GetAiModule().ForceMove(rock.position);
        Run(1);
        Assert.NotNull(hero.GetCombatModule().GetAiModule().ForceMovePosition);
        Run(3);
        Assert.Null(hero.GetCombatModule().GetAiModule().ForceMovePosition);
        Assert.InRange(Vector2.Distance(hero.GetPosition(), rock.position), 0.4f, 1.2f);
    }

    [Fact]
    public void Who_walks_up_to_the_boatman_sees_the_world_map_once_and_again_when_he_asks()
    {
        ScreenFit.GetInstance();
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MoveSpeed, 300));
        PlayerRoleUtil.GetInstance().SetPlayerCombatModule(hero.GetCombatModule());
        var village = Place("希初村口");
        MapManager.GetInstance().OpenMap(village);
        var boatman = village.npcInfos.Find(static npc => npc.npcType == NpcType.TansNpc)!.position;
        Walk(boatman);
        Assert.True(View<WorldMapPanel>().IsShown);
        Assert.InRange(Vector2.Distance(hero.GetPosition(), boatman), 0.5f, 1.2f);
        View<WorldMapPanel>().Hide();
        Run(1);
        Assert.False(View<WorldMapPanel>().IsShown);
        // He talks again when he is asked to.
        var place = Camera.Main!.ToScreen(boatman);
        Tap(place.X, place.Y);
        Assert.True(View<WorldMapPanel>().IsShown);
        View<WorldMapPanel>().Hide();
        Walk(Vector2.Zero);
        Walk(boatman);
        Assert.True(View<WorldMapPanel>().IsShown);
        // He goes himself, also when a companion stands nearer.
        View<WorldMapPanel>().Hide();
        Walk(Vector2.Zero);
        Add(CombatTag.PlayerHero, boatman.X + 1, boatman.Y - 1);
        Run(0.5);
        Tap(place.X, place.Y);
        Run(3);
        Assert.True(View<WorldMapPanel>().IsShown);
        // Who looks about on the map meanwhile isn't interrupted.
        Walk(Vector2.Zero);
        var bridge = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "青石桥");
        View<WorldMapPanel>().Show(bridge);
        Walk(boatman);
        Assert.Same(bridge, MapNodeInfoDialog.GetInstance().Place);

        void Walk(Vector2 to)
        {
            hero.GetCombatModule().GetAiModule().ForceMove(to);
            Run(3);
        }
    }

    [Fact]
    public void A_journey_that_nobody_answers_has_never_begun()
    {
        var role = new LocalRoleState { mapId = 56 };
        RoleManager.GetInstance().SetCurrentLocalRoleState(role);
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        var moor = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "萤火原").index.Value;
        GameUtil.GetInstance().ChangeMap(moor);
        Run(20);
        Assert.Contains("移动中...(3)", Scene.Texts());
        Assert.Equal(moor, role.targetMapId.Value);
        Run(20);
        Assert.DoesNotContain("移动中...(3)", Scene.Texts());
        Assert.Equal(0, role.targetMapId.Value);
    }

    [Fact]
    public void Whatever_is_in_the_air_it_leaves_no_garbage()
    {
        App.Renderer = new UnseenRenderer();
        ScreenFit.GetInstance();
        foreach (var place in DataTemplate.Shipped.mapModuleTemplates.DistinctBy(static place => place.air))
        {
            MapManager.GetInstance().OpenMap(place);
            Run(3);
            Assert.True(Garbage.Of(() => Run(1)) == 0, $"{place.air}");
        }
    }
}
