using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Skills;
using Lantern.Game.Foundation.Values;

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
            .SpawnCombat(null, new CombatState { combatTag = side, level = 1, states = states }, [], new Vector2(x, y), DamageElementType.Melee);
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
}
