using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>A battlefield with simple fighters that do nothing by themselves. The test advances it step by step.</summary>
public class CombatTest : HeadlessApp
{
    public static CombatManager Fight => CombatManager.GetInstance();

    /// <summary>Adds a fighter with 1000 HP and the given stats. It neither walks nor attacks until the test calls <c>StartBattle</c> on its AI.</summary>
    public static CombatMod Add(CombatTag tag, float x, float y, params (StateType Stat, int Value)[] stats)
    {
        var states = new Dictionary<StateType, IntValue> { [StateType.MaxHp] = 1000 };
        foreach (var (stat, value) in stats)
            states[stat] = value;
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(null, new CombatState { combatTag = tag, states = states }, [], new Vector2(x, y), DamageElementType.Melee);
        actor.GetAiModule().StopBattle();
        return actor.GetCombat();
    }

    public static void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
            Fight.FixedStep();
    }

    public static Vector2 PositionOf(CombatMod fighter) => Round(fighter.GetPosition());

    public static Vector2 Round(Vector2 position) => new(MathF.Round(position.X, 3), MathF.Round(position.Y, 3));

    /// <summary>Creates a skill that deals the given damage to an enemy.</summary>
    public static SkillTemplate Skill(params SkillDamageDetail[] damage) =>
        new() { index = 900, skillTargetDetail = new() { targetInfluenceType = TargetInfluenceType.Enemy }, skillDamageDetails = [.. damage] };

    public static GrowIntValue Flat(int value) => new() { baseValue = value };

    /// <summary>Lands a normal attack with the given damage.</summary>
    public static void Hit(CombatMod attacker, CombatMod target, int damage) => CombatLogic.GetInstance()
        .GetDamage(attacker, target, [new HitEntry(0, default, DamageType.Normal, damage, DamageTriggerType.NormalAttack)], null);

    /// <summary>Gives a fighter a charge through a long-lasting buff, and returns that buff.</summary>
    public static CombatBuffData Charge(CombatMod fighter, ChargeDetail charge, CombatMod? creator = null)
    {
        var buff = new BuffTemplate { index = 700 + fighter.GetBuffMod().GetBuffs().Count, chargeDetails = [charge] };
        charge.RefreshEffectGroup();
        fighter.GetBuffMod().AddBuff(creator, buff, 1, 1, 10_000);
        return fighter.GetBuffMod().GetBuffs()[^1];
    }

    /// <summary>Counts events of the given type on a fighter. The returned function gives the count so far, even after the fighter's death.</summary>
    public static Func<int> CounterOf(CombatMod fighter, ChargeType chargeType)
    {
        var bystander = Add(CombatTag.None, -7, -3);
        var tally = new BuffTemplate { index = 800, maxStack = Flat(999) };
        var info = new BuffInfo { buffTemplate = tally, targetType = TargetType.Creator, during = new() { baseValue = 10_000 } };
        Charge(fighter, new ChargeDetail { chargeType = chargeType, triggerType = chargeType, buffInfos = [info] }, bystander);
        return () => bystander.GetBuffMod().GetBuffStack(tally);
    }
}
