/*
 * Checks two readings of combat damage: a label bound to one target, and a table whose rows are
 * keyed by the attacker's role id. Both tests feed hits straight into OnGetDamage and let Step
 * pass the time, so the expected rates follow from the number of steps between hits.
 */
using Lantern.Game.Combat;

namespace Lantern.Tests.Combat;

public sealed class DamageTests : CombatTest
{
    [Fact]
    public void DPS_label_counts_damage_since_the_last_pause()
    {
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var mob = Add(CombatTag.Mob, 5, 0);
        var label = Scene.Add<Label>();
        var readout = new DPSMod();
        readout.BindText(label);
        readout.BindCombat(mob);
        mob.OnGetDamage(hero, 0, 999, 1);
        Step(200);
        for (var second = 0; second < 3; second++)
        {
            // The first hit leaves 1 of 1000 HP, so without the lock the next one would kill the
            // target and end the count.
            mob.SetLockHp(true);
            mob.OnGetDamage(hero, 0, 100, 1);
            Step(50);
        }
        // Three hits of 100 lie 100 steps apart from first to last. At 0.025 seconds a step that
        // is 2.5 seconds, hence 1.20 hits and 120 damage per second; the 999 before the 200 idle
        // steps is left out.
        Assert.Equal("时间:2s\n1.20次/秒\n普攻:120\n总伤害:120\n", label.Text);
    }

    [Fact]
    public void Damage_table_counts_hits_and_is_published_every_second()
    {
        var table = DamageManager.GetInstance();
        var hero = Add(CombatTag.PlayerHero, 0, 0);
        var mob = Add(CombatTag.Mob, 5, 0);
        mob.SetLockHp(true);
        hero.GetCombatModule().SetCombatRoleId(7);
        // Adding the same hero twice must not double its figures: index 3 still holds 500 + 1500 =
        // 2000 below.
        table.Add(hero.GetCombatModule());
        table.Add(hero.GetCombatModule());
        var reported = new List<long>();
        IReadOnlyDictionary<long, CountDamageDetail> rows = null!;
        table.AddDamageListener(all =>
        {
            rows = all;
            reported.Add(all.TryGetValue(7, out var row) ? row.dps : 0);
        });

        mob.OnGetDamage(hero, 3, 500, 1);
        Step(60);
        mob.OnGetDamage(hero, 3, 1500, 0);
        Step(160);
        mob.OnGetDamage(hero, 0, 1000, 1);
        Step(60);

        // The 280 steps bring seven reports, one per 40 steps.
        Assert.Equal([0, 0, 500, 500, 1000, 1000, 600], reported);
        Assert.Equal((2000, 2, 1), (rows[7].damages[3], rows[7].damageTimes[3], rows[7].triggerDamageTimes[3]));
        // The listener kept a reference to the published dictionary, so clearing must empty that
        // very object.
        table.ClearDamage();
        Assert.Empty(rows);
    }
}
