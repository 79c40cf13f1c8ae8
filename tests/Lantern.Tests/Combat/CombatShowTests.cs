/*
 * Checks the picture and the sound of a fight without a window, by measuring the quads and corners
 * that would be drawn. Some tests place figures directly on the stage, while those that start from
 * fighters first activate the CombatShow node, which links the fight to the picture. Two clocks
 * are involved: CombatTest.Step advances the rules of the fight and Run or Frame the drawing, so
 * tests that need both alternate them. CountQuads and Corners redraw the whole picture, and most
 * tests compare it with an earlier state.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Gallery.Fights;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.Views;

namespace Lantern.Tests.Combat;

/// <summary>Tests how fighters, damage numbers and names are drawn in a fight, and which sounds are played.</summary>
public sealed class CombatShowTests : HeadlessApp
{
    /// <summary>
    /// QuadCount and Vertices describe the last call of Update, so the picture has to be updated
    /// before they are read.
    /// </summary>
    readonly DrawList picture = new(new Atlas());
    readonly ShadowStage stage;

    /// <summary>
    /// xUnit creates a new instance for each test, so this gives each of them its own camera and
    /// stage.
    /// </summary>
    public CombatShowTests()
    {
        Scene.Add<Camera>();
        stage = Scene.Add<ShadowStage>();
    }

    [Fact]
    public void Each_damage_number_is_gone_after_about_a_second()
    {
        foreach (var amount in new[] { 312, 1284 })
        {
            stage.ShowNumber(DamageNumberColor.Yellow, amount, Vector2.Zero);
            Run(0.8f);
            // Each digit is one quad, so 312 needs three and 1284 four. The stage holds nothing
            // else, and the first number has to be gone before the second can be counted.
            Assert.Equal(amount.ToString().Length, CountQuads());
            Run(0.3f);
            Assert.Equal(0, CountQuads());
        }
    }

    [Fact]
    public void Damage_number_appears_when_the_arrow_hits()
    {
        var figure = stage.Enter(AllLooks().First());
        Run(1); // Until the figure has its full width.
        var before = CountQuads();
        stage.ShowNumber(DamageNumberColor.White, 12, figure);
        // The delay applies to a number that has already been requested, so it comes after
        // ShowNumber.
        stage.DelayNumbers(new EffectTemplate { shape = EffectShape.Arrow, frameCount = 40 }, figure);
        Run(0.15f);
        // The number is still hidden after 0.15 seconds, and both of its digits are visible at
        // 0.25.
        Assert.Equal(before, CountQuads());
        Run(0.1f);
        Assert.Equal(before + 2, CountQuads());
    }

    [Fact]
    public void Gain_of_max_HP_is_shown_as_a_heal_number()
    {
        CombatShow.GetInstance().Node.Active = true;
        var hero = CombatTest.Add(CombatTag.PlayerHero, 0, 0);
        Run(1);
        var before = CountQuads();
        hero.GetBuffMod().AddBuff(hero, new BuffTemplate { passives = [new() { key = StateType.MaxHp, value = CombatTest.Flat(500) }] }, 1, 1, 60);
        Run(0.1f);
        // The plus sign is a quad too, so the gain adds four.
        Assert.Equal(before + "+500".Length, CountQuads());
    }

    /// <summary>
    /// The word for a dodge counts as a single quad, whatever its length.
    /// </summary>
    [Theory]
    [InlineData(DamageNumberColor.RedSmall, 1)]
    [InlineData(DamageNumberColor.Green, 0)] // A weak heal can restore 0 HP.
    public void Zero_damage_is_shown_as_dodged_but_a_zero_heal_is_not_shown(DamageNumberColor color, int quads)
    {
        CombatShow.GetInstance().Node.Active = true;
        var hero = CombatTest.Add(CombatTag.PlayerHero, 0, 0);
        Run(1);
        var before = CountQuads();
        CombatShow.GetInstance().CreateNumber(hero, color, 0, hero.GetPosition());
        Run(0.1f);
        Assert.Equal(before + quads, CountQuads());
    }

    /// <summary>After each sound, a companion makes no other for half a second.</summary>
    [Fact]
    public void Skill_without_a_sound_does_not_suppress_the_hit_sound_of_a_companion()
    {
        CombatShow.GetInstance().Node.Active = true;
        var (companion, foe) = (CombatTest.Add(CombatTag.PlayerHero, 0, 0), CombatTest.Add(CombatTag.Mob, 1, 0));
        // A muted companion still has to make its hit sound, as the assertion below expects.
        companion.SetMute(true);
        Run(1);
        // The empty GFXDetail names no sound. If it started the pause of half a second all the
        // same, the hit would be silent and the list empty.
        CombatLogic.GetInstance().GetDamage(companion, foe, [new HitEntry(0, default, DamageType.Normal, 1, DamageTriggerType.SkillAttack)], new GFXDetail());
        Assert.Equal("hit", Assert.Single(Audio.Played).Name);
    }

    [Fact]
    public void Very_long_names_are_drawn_no_further_than_the_stage()
    {
        var figure = stage.Enter(AllLooks().First());
        figure.SetName(new('灯', 10_000));
        Run(1);
        picture.Update(App);
        // The lower bound makes sure that the name really extends far to the right, and the upper
        // one that it is cut off there. Only the first four vertices of each counted quad belong
        // to the current picture.
        Assert.InRange(picture.Vertices.AsSpan(0, picture.QuadCount * 4).ToArray().Max(static corner => corner.Position.X), 8, 20);
    }

    /// <summary>
    /// The fixed seed keeps the result the same from run to run.
    /// </summary>
    [Fact]
    public void At_most_8_percent_of_the_figures_in_a_swarm_are_more_than_a_third_covered() => Assert.InRange(ReadabilityTable.CoveredInASwarm(seed: 1), 0, 8);

    /// <summary>
    /// Distances are measured from the origin, where a lone figure stands, and the limit grows with
    /// the size of the look.
    /// </summary>
    [Fact]
    public void All_figures_keep_their_parts_together_in_every_action()
    {
        const float Reach = 6.5f;
        foreach (var look in AllLooks())
        {
            var figure = stage.Enter(look);
            foreach (var action in new[] { FigureAction.None, FigureAction.Attack, FigureAction.Strike, FigureAction.Shoot,
                FigureAction.Cast, FigureAction.Die })
            {
                figure.Walk(action == FigureAction.None ? 1 : 0);
                figure.Act(action, 0.2f, 0.5f);
                // Eight frames of 0.06 seconds cover 0.48 seconds of each action.
                for (var frame = 0; frame < 8; frame++)
                {
                    Frame(0.06f);
                    picture.Update(App);
                    foreach (var corner in picture.Vertices.AsSpan(0, picture.QuadCount * 4))
                        Assert.True(corner.Position.Length() < Reach * look.size, $"{look.icon} loses a part: {action} at {corner.Position}");
                }
            }
            // The figure has to leave, or the next one would be pushed away from the origin and
            // its corners measured wrongly.
            stage.Leave(figure);
        }
    }

    [Fact]
    public void Figure_still_moves_its_legs_after_two_days()
    {
        stage.Enter(AllLooks().First()).Walk(1.2f);
        Frame(0.1);
        // 48 hours have 1,728,000 tenths of a second. The stage is stepped directly, without
        // drawing, to keep this quick.
        for (var tenths = 0; tenths < 48 * 36_000; tenths++)
            stage.FrameStep();
        RunSmoothly();
        var before = Corners();
        RunSmoothly();
        // It is enough that one corner moves by more than 0.2, since the body may keep still while
        // the legs swing.
        Assert.True(before.Zip(Corners(), Vector2.Distance).Max() > 0.2f);

        void RunSmoothly()
        {
            // The short frames matter. After 172,800 seconds neighbouring float values are 1/64
            // apart, so adding 1/144 to a clock of that type would round back to the same value
            // and the legs would stop.
            for (var frame = 0; frame < 120; frame++)
                Frame(1 / 144.0);
        }
    }

    [Fact]
    public void Large_monsters_at_the_edge_stay_in_the_picture_and_apart()
    {
        var tree = DataTemplate.Shipped.monsterTemplates.First(static monster => monster.name == "树妖").combatModuleTemplate;
        var trees = Enumerable.Range(0, 4).Select(_ => stage.Enter(tree)).ToArray();
        // All four want the same place close to the edge, so the stage has to spread them while
        // keeping them inside.
        foreach (var figure in trees)
            figure.RealPosition = new Vector2(7.5f, 4);
        Run(3);
        // RealPosition is where the fight puts a figure and Position where it is drawn. The height
        // is added because the crown has to fit in as well.
        Assert.All(trees, one => Assert.True(MathF.Abs(one.Position.X) < 8 && one.Position.Y + one.Height < 9, $"{one.Position}"));
        Assert.All(trees, one => Assert.All(trees, other => Assert.True(
            one == other || Vector2.Distance(one.Position, other.Position) > 0.9f, $"{one.Position} {other.Position}")));
    }

    [Fact]
    public void Fighters_make_room_for_scenery_which_stays_in_its_place()
    {
        var (stall, hero) = (stage.Enter(AllLooks().First()), stage.Enter(AllLooks().First()));
        (stall.IsFighter, hero.RealPosition) = (false, new Vector2(0.5f, 0));
        Run(1);
        Assert.Equal(Vector2.Zero, stall.Position);
        // The hero asked for 0.5 but is drawn beyond 1.5, so it does all the yielding.
        Assert.True(hero.Position.X > 1.5f, $"{hero.Position}");
    }

    [Fact]
    public void Fighter_that_leaps_behind_its_target_is_drawn_there()
    {
        var show = CombatShow.GetInstance();
        show.Node.Active = true;
        var (thief, foe) = (CombatTest.Add(CombatTag.PlayerHero, -0.4f, 0), CombatTest.Add(CombatTag.Mob, 0.4f, 0));
        // The two are drawn on their starting sides first, so the leap has to change an existing
        // order.
        Run(2);
        var leap = CombatTest.Skill();
        leap.skillMoveDetail.skillMoveDestinationType = SkillMoveDestinationType.TargetBackNoLimit;
        SkillLogic.GetInstance().UseSkill(thief, foe, new CombatSkillData { skillTemplate = leap, skillLevel = 1 }, false);
        CombatTest.Step();
        Run(0.5f);
        // The point lies beyond the foe, on the side opposite to where the thief started. If the
        // picture had kept the old order, the foe would be found there.
        Assert.Equal(thief, show.FindFighter(new Vector2(3, 0), [CombatTag.PlayerHero, CombatTag.Mob]));
    }

    [Fact]
    public void Hero_that_the_player_leads_past_an_opponent_is_drawn_where_it_is()
    {
        var show = CombatShow.GetInstance();
        show.Node.Active = true;
        var hero = CombatTest.Add(CombatTag.PlayerHero, -3, 0, (StateType.MoveSpeed, 100));
        CombatTest.Add(CombatTag.Mob, 0, 0.7f);
        hero.GetCombatModule().GetAiModule().ForceMove(new Vector2(4, 0), isMovedByPlayer: true);
        // Each step of the fight is followed by the 0.02 seconds of drawing that belong to it, so
        // the picture keeps pace with the hero.
        while (hero.GetPosition().X < 2)
        {
            CombatTest.Step();
            Run(0.02f);
        }
        Assert.Equal(hero, show.FindFighter(new Vector2(2, 1), [CombatTag.PlayerHero, CombatTag.Mob]));
    }

    /// <summary>The archer stands at its position already, so its way back into formation ends before its attack does.</summary>
    [Fact]
    public void Hero_turns_to_the_next_monsters_after_killing_the_last_one_behind_it()
    {
        CombatShow.GetInstance().Node.Active = true;
        var (archer, foe) = (CombatTest.Add(CombatTag.PlayerHero, 0, 0), CombatTest.Add(CombatTag.Mob, -3, 0));
        archer.GetCombatModule().GetAnimationModule().FlipX = true;
        StepAndDraw(20);
        archer.GetCombatModule().Attack();
        StepAndDraw(5);
        // The attack has just begun, and the archer faces the foe at -3.
        Assert.True(FacesLeft());
        foe.Destroy();
        // The order to move leads to the place where the archer already is, so all it can change
        // is the direction it faces.
        archer.GetCombatModule().GetAiModule().ForceMove(archer.GetPosition(), facesLeft: false);
        StepAndDraw(100);
        Assert.False(FacesLeft());

        // The figure exists only while CombatShow is active and the archer has been drawn.
        bool FacesLeft() => CombatShow.GetInstance().FindFigure(archer)!.ShouldFaceLeft;

        void StepAndDraw(int steps)
        {
            for (; steps > 0; steps--)
            {
                CombatTest.Step();
                Run(0.02f);
            }
        }
    }

    Vector2[] Corners()
    {
        picture.Update(App);
        // The corners are copied into a new array, so a later update can't change a picture kept
        // for comparison.
        return [.. picture.Vertices.AsSpan(0, picture.QuadCount * 4).ToArray().Select(static corner => new Vector2(corner.Position.X, corner.Position.Y))];
    }

    /// <summary>
    /// The count covers everything in the picture, figures included, so tests with figures subtract
    /// what was there before.
    /// </summary>
    int CountQuads()
    {
        picture.Update(App);
        return picture.QuadCount;
    }

    static IEnumerable<CombatModuleTemplate> AllLooks()
    {
        var data = DataTemplate.Shipped;
        var heroes = data.jobTemplates.SelectMany(job => job.skins.Select(skin => skin.combatModuleTemplate).Prepend(job.combatModuleTemplate));
        var monsters = data.monsterTemplates.Select(monster => monster.combatModuleTemplate);
        var bosses = data.worldBossTemplates.Select(boss => boss.combatModuleTemplate);
        // Looks with the same icon and ornament are returned once, and the first one wins. A job's
        // own look comes before its skins, so First() gives the own look of the first job.
        return heroes.Concat(monsters).Concat(bosses).DistinctBy(look => (look.icon, look.ornament));
    }
}
