/*
 * Checks which fighters an area of effect hits, how often and when, and how areas are limited,
 * steered and cancelled. Each test builds a new detail with Area, which attaches a counting buff,
 * hands it to the shared AOEManager, advances the fight in steps of 0.02 seconds and reads the
 * buff's stacks through HitsOn. The fighters neither walk nor strike by themselves, so places and
 * step counts decide the result. Two tests also look at the manager's own list of areas.
 */
using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

public sealed class AreaTests : CombatTest
{
    /// <summary>A buff that gains one stack on the target with every hit.</summary>
    static readonly BuffTemplate hitCounter = new() { index = 990_001, name = "标记", maxStack = new() { baseValue = 99 } };

    /// <summary>Counts the hits of one second in an area that searches for targets ten times a second.</summary>
    [Theory]
    [InlineData(0, 0, 0, 9, 9)]
    [InlineData(1, 0, 0, 9, 0)] // One target each time, always the first.
    [InlineData(0, 3, 0, 2, 1)] // The area ends after three hits.
    public void Area_hits_fighters_inside_it_within_its_limits(int maxTargets, int maxHits, int repeatDelay, int hitsOnFirst, int hitsOnSecond)
    {
        var hero = Add(CombatTag.PlayerHero, -3, 0);
        var inside = Add(CombatTag.Mob, 0.5f, 0);
        var alsoInside = Add(CombatTag.Mob, -0.5f, 0.3f);
        // This mob is 1.5 away from the centre and must stay unhit, so a targetArea of 2 doesn't
        // reach 2 in each direction.
        var outside = Add(CombatTag.Mob, 0, 1.5f);
        CreateArea(hero, Area(detail =>
        {
            detail.targetNumber = maxTargets;
            detail.effectCount = maxHits;
            detail.effectFrequency = repeatDelay;
        }));
        // Fifty steps are one second and outlast the area's 0.95 seconds, which have room for nine
        // hits 0.1 seconds apart. With a limit of three hits, the first search hits both mobs and
        // the second one the first mob again: 2 and 1.
        Step(50);
        Assert.Equal((hitsOnFirst, hitsOnSecond, 0), (HitsOn(inside), HitsOn(alsoInside), HitsOn(outside)));
    }

    [Fact]
    public void Delayed_area_hit_reaches_fighters_that_are_there_when_it_lands()
    {
        var hero = Add(CombatTag.PlayerHero, -3, 0);
        var leaving = Add(CombatTag.Mob, 0, 0);
        var coming = Add(CombatTag.Mob, 5, 0);
        CreateArea(hero, Area(detail => (detail.effectDelay, detail.duringTime, detail.effectArea) = (0.4f, 0.1f, 1)));
        // Ten steps are 0.2 seconds, half of the delay, so both fighters are moved while the hit
        // is still pending.
        Step(10);
        leaving.GetCombatModule().GetMovementModule().SetPosition(new Vector2(5, 3));
        coming.GetCombatModule().GetMovementModule().SetPosition(Vector2.Zero);
        Assert.Equal(0, HitsOn(coming));
        Step(20);
        Assert.Equal((0, 1), (HitsOn(leaving), HitsOn(coming)));
    }

    [Fact]
    public void Heroes_keep_their_newest_areas_and_monsters_their_oldest()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var mob = Add(CombatTag.Mob, 2, 0);
        var aoe = Area(detail => (detail.aoeMaxCount, detail.duringTime) = (2, 9));
        for (var x = 1; x <= 3; x++)
        {
            CreateArea(hero, aoe, x);
            CreateArea(mob, aoe, -x);
        }
        Step(5);
        // The areas were created at 1, -1, 2, -2, 3, -3, and the list keeps that order. With two
        // allowed for each creator, the hero loses its first at 1 and the mob its third at -3.
        Assert.Equal([-1, 2, -2, 3], AOEManager.GetInstance().Areas.Select(area => area.Position.X));
    }

    [Fact]
    public void Homing_area_reaches_its_target_and_clearing_cancels_pending_hits()
    {
        var hero = Add(CombatTag.PlayerHero, -4, 0);
        var target = Add(CombatTag.Mob, 0, 2);
        var areas = AOEManager.GetInstance();
        // The area sets out towards negative Y while the target is at positive Y, so it can't hit
        // without turning.
        areas.Create(1, hero, hero.GetPosition(), Area(detail => detail.duringTime = 3), null, new Vector2(0, -1), 3, 1, true, 0.15f, 6);
        // 145 steps are 2.9 seconds, just short of the duration of 3. The 20 steps after the first
        // check take it past its end.
        Step(145);
        Assert.True(HitsOn(target) > 0, "It has reached its prey.");
        Step(20);
        Assert.Empty(areas.Areas);

        CreateArea(hero, Area(detail => detail.effectDelay = 0.5f), 0, 2);
        Step(5);
        // Only 0.1 of the 0.5 seconds of delay have passed here. The 50 steps that follow would be
        // enough for the hit to land if it were still pending.
        areas.Clear();
        var oldHits = HitsOn(target);
        Step(50);
        Assert.Equal(oldHits, HitsOn(target));
    }

    [Fact]
    public void Homing_area_returns_to_a_target_directly_behind_it()
    {
        var hero = Add(CombatTag.PlayerHero, -4, 0);
        var target = Add(CombatTag.Mob, 0, 0);
        var aoe = Area(detail => (detail.duringTime, detail.triggerFrequency) = (3, 0.5f));
        // The target is exactly opposite to the heading, so neither way round is shorter, yet the
        // area has to choose one. At speed 4 it is 2 units away after the first half second, so
        // more than two hits need a return.
        AOEManager.GetInstance().Create(1, hero, target.GetPosition(), aoe, null, new Vector2(1, 0), 4, 1, true, 0.15f, 8);
        Step(150);
        Assert.True(HitsOn(target) > 2);
    }

    /// <summary>The area starts at the target and moves away from the hero.</summary>
    [Theory]
    [InlineData("龙卷")]
    [InlineData("大风起")]
    [InlineData("蜂群")]
    [InlineData("百鬼")]
    public void Homing_area_of_a_job_stays_with_a_lone_target(string skill)
    {
        var hero = Add(CombatTag.PlayerHero, -4, 0);
        var target = Add(CombatTag.Mob, 0, 0);
        var shipped = DataTemplate.Shipped.skillTemplates.First(known => known.name == skill).aoeEffects[0];
        var aoe = Area(detail =>
            (detail.targetArea, detail.duringTime, detail.triggerFrequency) = (shipped.targetArea, shipped.duringTime, shipped.triggerFrequency));
        AOEManager.GetInstance().Create(
            1, hero, target.GetPosition(), aoe, null, Vector2.UnitX, shipped.moveSpeed, 1, true, 0.15f, shipped.followAngularVelocity);
        Step((int)(shipped.duringTime * 50));
        // This is the share of possible hits that landed. For example, 4 hits at intervals of 0.5
        // in 3 seconds give 0.67, which passes.
        Assert.InRange(HitsOn(target) * shipped.triggerFrequency / shipped.duringTime, 0.6f, 1);
    }

    static int HitsOn(CombatMod fighter) => fighter.GetBuffMod().GetBuffStack(hitCounter);

    /// <summary>
    /// The change is applied after the defaults, so a test can override each of them.
    /// </summary>
    static AoeDetail Area(Action<AoeDetail> change)
    {
        var detail = new AoeDetail
        {
            targetInfluenceType = TargetInfluenceType.Enemy,
            targetArea = 2,
            duringTime = 0.95f,
            triggerFrequency = 0.1f,
            triggerBuffInfos = [new() { buffTemplate = hitCounter, during = 100 }],
        };
        change(detail);
        return detail;
    }

    /// <summary>
    /// Places an area that stays where it is: it has no direction, no speed and no homing.
    /// </summary>
    static void CreateArea(CombatMod creator, AoeDetail detail, float x = 0, float y = 0) =>
        AOEManager.GetInstance().Create(1, creator, new Vector2(x, y), detail, null, Vector2.Zero, 0, 1);
}
