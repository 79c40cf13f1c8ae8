using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Skills;

namespace Lantern.Tests.Combat;

/// <summary>A stage for plain fighters that do only what a test tells them. Their steps are counted, not timed.</summary>
public class Arena : HeadlessApp
{
    public static CombatManager Fight => CombatManager.GetInstance();

    /// <summary>A fighter with much life and nothing else but these stats. It neither walks nor strikes by itself unless told to fight.</summary>
    public static CombatMod Add(CombatTag side, float x, float y, params (StateType Stat, int Value)[] stats)
    {
        var states = new Dictionary<StateType, IntValue> { [StateType.MaxHp] = 1000 };
        foreach (var (stat, value) in stats)
            states[stat] = value;
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(null, new CombatState { combatTag = side, states = states }, [], new Vector2(x, y), DamageElementType.Melee);
        actor.GetAiModule().StopBattle();
        return actor.GetCombat();
    }

    public static void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
            Fight.FixedStep();
    }

    public static Vector2 PlaceOf(CombatMod fighter) => Round(fighter.GetPosition());

    public static Vector2 Round(Vector2 place) => new(MathF.Round(place.X, 3), MathF.Round(place.Y, 3));

    /// <summary>A skill on whoever it is aimed at.</summary>
    public static SkillTemplate Skill(params SkillDamageDetail[] damage) =>
        new() { index = 900, skillTargetDetail = new() { targetInfluenceType = TargetInfluenceType.Enemy }, skillDamageDetails = [.. damage] };

    public static GrowIntValue Grow(int value) => new() { baseValue = value };

    /// <summary>A triggered blow, as an attack or a skill deals it.</summary>
    public static void Hit(CombatMod attacker, CombatMod target, int damage) => CombatLogic.GetInstance()
        .GetDamage(attacker, target, [new HitEntry(0, default, DamageType.Normal, damage, DamageTriggerType.NormalAttack)], null);

    /// <summary>Gives a fighter a charge, by a buff that lasts.</summary>
    public static CombatBuffData Charge(CombatMod fighter, ChargeDetail charge, CombatMod? creator = null)
    {
        var buff = new BuffTemplate { index = 700 + fighter.GetBuffMod().GetBuffs().Count, chargeDetails = [charge] };
        charge.RefreshEffectGroup();
        fighter.GetBuffMod().AddBuff(creator, buff, 1, 1, 10_000);
        return fighter.GetBuffMod().GetBuffs()[^1];
    }

    /// <summary>Counts what happens to a fighter from now on. A bystander keeps the tally, so it outlives the fighter.</summary>
    public static Func<int> Count(CombatMod fighter, ChargeType chargeType)
    {
        var bystander = Add(CombatTag.None, -7, -3);
        var tally = new BuffTemplate { index = 800, maxStack = Grow(999) };
        var once = new BuffInfo { buffTemplate = tally, targetType = TargetType.Creator, during = new() { baseValue = 10_000 } };
        Charge(fighter, new ChargeDetail { chargeType = chargeType, triggerType = chargeType, buffInfos = [once] }, bystander);
        return () => bystander.GetBuffMod().GetBuffStack(tally);
    }
}
