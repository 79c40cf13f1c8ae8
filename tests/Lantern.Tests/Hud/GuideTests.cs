/*
 * Drives the newcomer guide in a headless app, with messages handed to Receive in place of a
 * server. Enter puts a hero with a given level and map into the game, which starts the guide or
 * leaves it off. The tests then trigger guide events on the manager directly, or run the clock and
 * look for the progress text, such as 1/8, in the scene. The manager is a singleton, so what it
 * remembers between Leave and the next Enter is part of what is tested. Layout tests compare the
 * world positions of labels that Find returns.
 */
using System.Numerics;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Tests.Hud;

public sealed class GuideTests : HeadlessApp
{
    static NewbieGuideManager Guide => NewbieGuideManager.GetInstance();

    public GuideTests()
    {
        GameStart.StartGame();
        // Nothing completes this task, so code that awaits the server's start stays waiting, and
        // only the messages of a test arrive.
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
    }

    [Fact]
    public void Guide_goes_step_by_step_and_remembers_what_is_done()
    {
        Enter(level: 1, map: 56);
        Assert.Equal(GuideEvent.OpenPack, Guide.current.Value?.Event);
        // Wear is the second step and comes too early here. The current step doesn't move, but the
        // event counts as done, so completing OpenPack leads past Wear to BuyPiece, the third
        // step.
        Guide.TriggerEvent(GuideEvent.Wear);
        Assert.Equal(GuideEvent.OpenPack, Guide.current.Value?.Event);
        Guide.TriggerEvent(GuideEvent.OpenPack);
        Assert.Equal(GuideEvent.BuyPiece, Guide.current.Value?.Event);
        // This isn't the current step.
        Guide.TriggerEvent(GuideEvent.ReadBook);

        // Leaving clears the current step but not the progress, so the same hero resumes at
        // BuyPiece and not at OpenPack.
        RoleInGame.GetInstance().Leave();
        Assert.Null(Guide.current.Value);
        Enter(level: 1, map: 56);
        Assert.Equal(GuideEvent.BuyPiece, Guide.current.Value?.Event);
        // Steps that are already done are triggered again here, which must do no harm.
        foreach (var step in NewbieGuideManager.steps)
            Guide.TriggerEvent(step.Event);
        Assert.Null(Guide.current.Value);
        RoleInGame.GetInstance().Leave();
        Enter(level: 1, map: 56);
        Assert.Null(Guide.current.Value);
    }

    /// <summary>
    /// Each row differs from the starting condition, level 1 on map 56, in just one value.
    /// </summary>
    [Theory]
    [InlineData(2, 56)]
    [InlineData(1, 2)]
    public void Guide_is_not_shown_to_heroes_that_have_already_progressed(int level, int map)
    {
        Enter(level, map);
        Assert.Null(Guide.current.Value);
        RoleInGame.GetInstance().Leave();
        // The refusal is remembered: entering again with values that would start the guide for a
        // new hero doesn't bring it back.
        Enter(1, 56);
        Assert.Null(Guide.current.Value);
    }

    [Fact]
    public void Quick_double_tap_on_skip_skips_only_one_step()
    {
        Open<InGamePanel>();
        Enter(level: 1, map: 56);
        Run(0.5);
        Assert.Contains("1/8", Scene.Texts());
        // No time runs between the two taps, so both reach the guide before it can be drawn again.
        // Ending at 2/8 and not 3/8 shows that one of them was dropped.
        this.Tap("跳过");
        // The second of two quick taps must not skip the next step.
        this.Tap("跳过");
        Run(0.5);
        Assert.Contains("2/8", Scene.Texts());
    }

    /// <summary>The text disappears after half a minute, so that it doesn't disturb players who do something else. The highlight stays.</summary>
    [Fact]
    public void Guide_text_disappears_after_a_while_and_returns_with_the_next_target()
    {
        Open<InGamePanel>();
        Enter(level: 1, map: 56);
        Run(1);
        Assert.Contains("1/8", Scene.Texts());
        // One second more than the half minute after which the text goes away.
        Run(31);
        Assert.DoesNotContain("1/8", Scene.Texts());
        // The text is shown again to the next hero.
        RoleInGame.GetInstance().Leave();
        Enter(level: 1, map: 56);
        Run(1);
        Assert.Contains("1/8", Scene.Texts());
        Run(31);
        // The step is still the first one. Opening the inventory only changes what is highlighted,
        // and that alone brings the same 1/8 text back.
        Open<InventoryPanel>();
        Run(1);
        Assert.Contains("1/8", Scene.Texts());
    }

    [Fact]
    public void Guide_text_moves_away_from_buttons_that_it_would_cover()
    {
        Open<InGamePanel>();
        Enter(level: 1, map: 56);
        Run(1);
        var progress = Find(Scene, "1/8")!;
        var position = progress.World.Translation;
        // The button is centred on the spot where the progress text is now, so the text can't stay
        // there without being covered. The position is a copied value and doesn't follow the text
        // when it moves.
        var button = Blocks.Button("...").Pin(0.5f, 0.5f, position.X, position.Y).Size(300, Theme.TouchSize);
        button.Node.SetParent(UiRoot.GetInstance().Panels);
        Run(0.5);
        Assert.NotEqual(position, progress.World.Translation);
    }

    [Fact]
    public void Guide_text_does_not_cover_the_name_of_the_place()
    {
        Open<InGamePanel>();
        Enter(level: 1, map: 56);
        Guide.TriggerEvent(GuideEvent.OpenPack);
        Guide.TriggerEvent(GuideEvent.Wear);
        Receive(Messages.MapChange, new RoleMapData { MapIndex = 2 });
        Run(1);
        // The label's parent is the box around the whole note. Its bounds are compared, since the
        // label alone could be clear of the place name while the box still overlaps it.
        var (note, place) = (Find(Scene, "3/8")!.Parent!.Rect!, View<StageFrame>().Place.Rect!);
        // Max and Min are local to their nodes and have to be brought into world space first. The
        // highest Y of the note must be less than the lowest Y of the place, so the two can't
        // overlap.
        Assert.True(Vector2.Transform(note.Max, note.Node.World).Y < Vector2.Transform(place.Min, place.Node.World).Y);
    }

    [Fact]
    public void Guide_text_does_not_cover_the_number_of_attribute_points()
    {
        const float MinDistance = 80;
        Open<InGamePanel>();
        Enter(level: 1, map: 56);
        // With SpendPoints left out, it is the only step still open, and it is the seventh of
        // eight. The step after it is triggered early and remembered as done.
        foreach (var step in NewbieGuideManager.steps.Where(static step => step.Event != GuideEvent.SpendPoints))
            Guide.TriggerEvent(step.Event);
        // The level is raised only after the guide has started, because a hero who enters at level
        // 2 already gets no guide.
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = 1, Level = 8, JobId = 14 }));
        Open<RoleStatePanel>();
        Run(1);
        Assert.True(Math.Abs(Find(Scene, "7/8")!.World.Translation.Y - Find(Scene, "属性点")!.World.Translation.Y) > MinDistance);
    }

    /// <summary>
    /// Searches depth first and returns the first node whose label has exactly this text, or null.
    /// It doesn't check whether the node is visible.
    /// </summary>
    static Node? Find(Node node, string text) => node.GetComponent<Label>()?.Text == text ? node
        : node.Children.Select(child => Find(child, text)).FirstOrDefault(static found => found is not null);

    /// <summary>
    /// The role and its id are set before the join message arrives, and the same role object is
    /// used for the local state and the team, so both agree. The id is fixed at 1, so entering
    /// again after Leave brings back the same hero.
    /// </summary>
    static void Enter(int level, int map)
    {
        var role = new RoleStateData { Id = 1, Level = level, JobId = 14, MapIndex = map };
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(role));
        SyncUtils.GetInstance().SetRoleId(1);
        Receive(Messages.JoinGame, new RoleJoinGameData
        {
            MapData = new RoleMapData { MapIndex = map },
            TeamData = new TeamData
            {
                LeaderId = 1, TeamMemberValues = { new TeamMemberValue { StateData = role, SkillData = new(), RoleEquipmentData = new() } }
            },
        });
    }
}
