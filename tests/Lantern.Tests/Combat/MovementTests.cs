/*
 * Checks how fighters change position: by walking, being pushed, held, pinned or displaced,
 * leaping, and taking their places in a formation. Most tests give an order to the movement
 * module, the AI or SkillLogic and then call Step, since positions change as the fight advances;
 * SetPosition and Formation.SetPositions act at once. Obstacles and bounds belong to the shared
 * ColliderSystem and are set before the fighters move. Expected distances rest on a fighter radius
 * of about 0.3.
 */
using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;
using Lantern.Rules.Data.Views;

namespace Lantern.Tests.Combat;

public sealed class MovementTests : CombatTest
{
    [Fact]
    public void Overlapping_fighters_are_pushed_apart_and_stay_on_the_field()
    {
        var first = Add(CombatTag.Mob, 0, 0);
        var second = Add(CombatTag.Mob, 0.5f, 0);
        var above = Add(CombatTag.Mob, 0, 0.5f);
        var corner = Add(CombatTag.Mob, 12, -9);

        Step();

        // Two fighters of radius 0.3 may come no closer than 0.6, so the pair that starts 0.5
        // apart is separated within one step.
        Assert.Equal(0.6f, Vector2.Distance(first.GetPosition(), second.GetPosition()), 0.01f);
        // Only X is compared, as Y is 0.5 on both sides: a fighter straight above another must not
        // be pushed sideways.
        Assert.Equal(new Vector2(0, 0.5f), new Vector2(PositionOf(above).X, 0.5f));
        // The start at (12, -9) lies outside the field and is brought back to its corner.
        Assert.Equal(new Vector2(8, -4), PositionOf(corner));
    }

    [Fact]
    public void Push_ends_a_hold_and_both_override_walking()
    {
        var hero = Add(CombatTag.PlayerHero, -5, 0);
        var mob = Add(CombatTag.Mob, 0, 0, (StateType.MoveSpeed, 100));
        mob.GetCombatModule().GetAiModule().StartBattle();
        Step(20);
        var before = mob.GetPosition();
        Assert.True(before.X < 0, "It walks towards the hero.");

        var movement = mob.GetCombatModule().GetMovementModule();
        // The hold lasts 8 steps of 0.025 seconds, so the mob stands still for the 5 steps below
        // although its AI wants to walk.
        movement.Hold(0.2f);
        Step(5);
        Assert.Equal(before, mob.GetPosition());
        // Three steps of the first hold remain here, yet the whole displacement of 2 must take
        // place. The hold that follows must not cancel it either.
        movement.Displace(new Vector2(2, 0));
        movement.Hold(0.1f);
        Step(5);
        Assert.Equal(before.X + 2, mob.GetPosition().X, 0.001f);

        // The pin keeps the mob at an offset from the hero and not at a fixed place: after the
        // hero is set to (3, 2), the mob is at (3 + 1, 2).
        movement.Pin(hero, new Vector2(1, 0), 0.3f);
        hero.GetCombatModule().GetMovementModule().SetPosition(new Vector2(3, 2));
        Step();
        Assert.Equal(new Vector2(4, 2), PositionOf(mob));
    }

    [Fact]
    public void Leap_behind_a_target_ignores_holds_and_pushes()
    {
        var target = Add(CombatTag.PlayerHero, 0, 0);
        var thief = Add(CombatTag.EnemyHero, -4, 0);
        // Both orders are given before the leap. If they still counted, the thief would stay at -4
        // or land 2 further left than the expected place one unit behind the target.
        thief.GetCombatModule().GetMovementModule().Hold(0.2f);
        thief.GetCombatModule().GetMovementModule().Displace(new Vector2(-2, 0));
        var leap = Skill();
        leap.skillMoveDetail.skillMoveDestinationType = SkillMoveDestinationType.TargetBackNoLimit;

        SkillLogic.GetInstance().UseSkill(thief, target, CombatSkillData.Create(leap, 1), true);
        Step(12);
        Assert.Equal(new Vector2(1, 0), PositionOf(thief));
    }

    /// <summary>
    /// The target stands to the right, so a negative speed leaps away from it. The first leap
    /// covers 3 units; the same leap from -3.5 would reach -6.5 but is cut off at -4.5.
    /// </summary>
    [Theory]
    [InlineData(0, 1, -10, -3)]
    [InlineData(-3.5f, 1, -10, -4.5f)] // The leap ends at the edge of the fight bounds.
    [InlineData(0, 0.8f, 10, 0)] // Already close enough to the target.
    public void Leaps_end_at_the_edge_of_the_field_and_are_skipped_near_the_target(float x, float distance, float speed, float endX)
    {
        ColliderSystem.GetInstance().NarrowFightBounds();
        var archer = Add(CombatTag.PlayerHero, x, 0);
        var leap = Skill();
        (leap.skillMoveDetail.skillMoveDestinationType, leap.skillMoveDetail.during, leap.skillMoveDetail.moveSpeed) =
            (SkillMoveDestinationType.Target, 0.25f, speed);
        SkillLogic.GetInstance().UseSkill(archer, Add(CombatTag.Mob, x + distance, 0), CombatSkillData.Create(leap, 1), true);
        Step(12);
        Assert.Equal(new Vector2(endX, 0), PositionOf(archer));
    }

    /// <summary>
    /// The blocked square reaches from 0 to 1 on both axes, and a fighter stays 0.315 away from it.
    /// From the left, the wanted -0.1 is too close and becomes -0.315; from the right, 1.1 becomes
    /// 1 + 0.315. In the last case -1 is far enough away and is reached exactly.
    /// </summary>
    [Theory]
    [InlineData(-1.5f, 0.5f, -0.1f, 0.5f, -0.315f, 0.5f)] // The fighter comes from the left.
    [InlineData(2.5f, 0.5f, 1.1f, 0.5f, 1.315f, 0.5f)]
    [InlineData(0.5f, 2.5f, 0.5f, 1.1f, 0.5f, 1.315f)]
    [InlineData(0.5f, -1.5f, 0.5f, -0.1f, 0.5f, -0.315f)]
    [InlineData(-3, 0, -1, 0, -1, 0)] // The fighter stops in front of the square.
    public void Fighters_do_not_walk_into_a_blocked_square(float x, float y, float wantedX, float wantedY, float endX, float endY)
    {
        ColliderSystem.GetInstance().SetStage(new MapModuleTemplate { fullTileColliders = [Vector2.Zero] });
        var fighter = Add(CombatTag.Mob, x, y);
        fighter.GetCombatModule().GetMovementModule().MovePosition(new Vector2(wantedX, wantedY));
        Step();
        Assert.Equal(new Vector2(endX, endY), PositionOf(fighter));
    }

    [Fact]
    public void A_round_obstacle_pushes_a_fighter_out_and_two_obstacles_stop_it()
    {
        var stage = new MapModuleTemplate { tileBodyColliders = [new() { bodyRadius = 0.5f }] };
        ColliderSystem.GetInstance().SetStage(stage);
        var other = Add(CombatTag.Mob, 5, 3);
        var fighter = Add(CombatTag.Mob, -2, 0);
        var movement = fighter.GetCombatModule().GetMovementModule();
        movement.MovePosition(new Vector2(-0.5f, 0));
        Step();
        // The obstacle's radius of 0.5 and the fighter's 0.3 add up to 0.8, so the wanted -0.5 is
        // pushed back to -0.8.
        Assert.Equal(new Vector2(-0.8f, 0), PositionOf(fighter));

        // The obstacle is added to the stage already in use, so the collider system must see later
        // changes to this list. The wanted point is about 0.45 from both centres, less than the
        // 0.8 needed, and the fighter stays where it was.
        stage.tileBodyColliders.Add(new() { position = new Vector2(0, 0.4f), bodyRadius = 0.5f });
        movement.MovePosition(new Vector2(-0.4f, 0.2f));
        other.GetCombatModule().GetMovementModule().SetPosition(new Vector2(-1, 0)); // Even a push by another fighter doesn't move it.
        Step();
        Assert.Equal(new Vector2(-0.8f, 0), PositionOf(fighter));
    }

    [Fact]
    public void Fighter_sent_to_a_position_goes_there_before_it_fights()
    {
        Add(CombatTag.Mob, 5, 0);
        var hero = Add(CombatTag.PlayerHero, 0, 0, (StateType.MoveSpeed, 200));
        var ai = hero.GetCombatModule().GetAiModule();
        ai.StartBattle();
        ai.ForceMove(new Vector2(-1, 0), isMovedByPlayer: true);
        Step(20);
        // The push drives the hero towards the mob, which would tempt it to fight.
        // ForceMovePosition must stay set until the hero has really arrived, and only then become
        // null.
        hero.GetCombatModule().GetMovementModule().Displace(new Vector2(2.4f, 0));
        Step(60);
        Assert.NotNull(ai.ForceMovePosition); // It was pushed away and walks back.
        Step(20);
        Assert.Null(ai.ForceMovePosition);
        Step(20);
        Assert.True(hero.GetPosition().X > -0.9f, "Then it fights on.");
    }

    [Fact]
    public void Heroes_return_to_formation_between_waves_unless_the_player_has_moved_them()
    {
        var guardian = Add(CombatTag.PlayerHero, 2, 0, (StateType.MoveSpeed, 300), (StateType.AttackDistance, 100));
        var archer = Add(CombatTag.PlayerHero, -1.5f, 1, (StateType.MoveSpeed, 300), (StateType.AttackDistance, 800));
        var movedHero = Add(CombatTag.PlayerHero, -1, -2, (StateType.MoveSpeed, 300), (StateType.AttackDistance, 100));
        // An order by the player outranks the formation: this hero must end at -4 while the other
        // two take their places.
        movedHero.GetCombatModule().GetAiModule().ForceMove(new Vector2(-4, -2), isMovedByPlayer: true);

        // The argument holds the positions of the monsters. They are on the right here, so the
        // guardian, with the shorter attack distance, belongs to the right of the archer.
        Formation.MoveToPositions([new Vector2(3, 0)]);
        for (var step = 0; step < 100; step++)
        {
            Step();
            Assert.False(guardian.GetCombatModule().GetAnimationModule().FlipX, "It walks back to the left and keeps facing the monsters.");
        }
        Assert.True(guardian.GetPosition().X > archer.GetPosition().X + 2, "Who strikes from near stands in front.");
        Assert.Equal(-4, movedHero.GetPosition().X, 0.2f);

        // With the monsters on the left the formation is mirrored, and the archer moves to the
        // right to stand behind the guardian.
        Formation.MoveToPositions([new Vector2(-3, 0)]);
        var before = archer.GetPosition();
        Step(100);
        Assert.Equal(2.2f, Vector2.Distance(before, archer.GetPosition()), 0.2f);
        Assert.True(archer.GetPosition().X > before.X, "Now the monsters come from the left.");

        // No Step follows, so this call has to place the heroes itself instead of sending them on
        // foot.
        Formation.SetPositions([new Vector2(-3, 0)]);
        Assert.True(guardian.GetPosition().X < archer.GetPosition().X - 1, "Who has just arrived stands there at once.");
    }
}
