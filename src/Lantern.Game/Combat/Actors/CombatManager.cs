using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The fight: who is in it, its clock, its chance and its one fixed step. All that decides anything happens in that step, in one
/// order, so the same seed gives the same fight at every frame rate, on a screen or without one.
/// </summary>
public sealed partial class CombatManager : Singleton<CombatManager>
{
    /// <summary>Milliseconds that the fight has lasted, counted in fixed steps.</summary>
    public long Now { get; private set; }

    /// <summary>Seconds that a fixed step covers.</summary>
    public float Delta => App.Current.Clock.FixedDelta;

    /// <summary>The fight's own chance. What only shows never draws from it.</summary>
    public RandomSource Random { get; private set; } = new(0);

    /// <summary>The screen, if there is one.</summary>
    public ICombatShow? Show { get; set; }

    /// <summary>Begins anew with this seed: time and the running sum start from nothing.</summary>
    public void Begin(int seed)
    {
        Now = 0;
        Random = new RandomSource(seed);
        RunningSum = 0;
    }

    /// <summary>Adds a fighter that has just been made. It is found by others at once and acts from the next step on.</summary>
    public void AddCombat(CombatMod combat) => throw new NotImplementedException();

    public void RemoveCombat(CombatMod combat) => throw new NotImplementedException();

    /// <summary>Ends all fighters of a side.</summary>
    public void ClearCombat(CombatTag combatTag) => throw new NotImplementedException();

    public void ClearCombat(CombatMod combat) => throw new NotImplementedException();

    /// <summary>How many fighters those sides have.</summary>
    public int GetCombatCount(CombatTag[] combatTags) => throw new NotImplementedException();

    /// <summary>The fighters of those sides, in the order of the sides and then of their coming.</summary>
    public void GetCombatMods(CombatTag[] combatTags, List<CombatMod> found) => throw new NotImplementedException();

    /// <summary>The squared distance of all ranges: up and down counts more.</summary>
    public static float DistanceSq(Vector2 p1, Vector2 p2)
    {
        var x = p1.X - p2.X;
        var y = (p1.Y - p2.Y) / 0.7071f;
        return x * x + y * y;
    }
}
