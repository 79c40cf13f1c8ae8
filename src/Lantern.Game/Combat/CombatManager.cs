namespace Lantern.Game.Combat;

/// <summary>
/// The fight: who is in it, its clock, its chance and its one fixed step. All that decides anything happens in that step, in one
/// order, so the same seed gives the same fight at every frame rate, on a screen or without one.
/// </summary>
public sealed partial class CombatManager : Singleton<CombatManager>
{
    readonly List<CombatMod>[] sides = [.. Enum.GetValues<CombatTag>().Select(_ => new List<CombatMod>())];

    /// <summary>All of them in the order of their coming, and for the rest of a step those who have left in it.</summary>
    readonly List<CombatMod> fighters = [];
    int lastNumber;

    /// <summary>Records of buffs that have ended, for the next ones of any fighter.</summary>
    internal readonly Stack<CombatBuffData> UnusedBuffs = [];
    internal readonly Stack<CombatChargeData> UnusedCharges = [];

    /// <summary>The fight's own chance. What only shows never draws from it.</summary>
    public RandomSource Random { get; private set; } = new(App.Current.Random.Range(0, int.MaxValue));

    /// <summary>The screen, if there is one.</summary>
    public ICombatShow? Show { get; set; }

    /// <summary>Begins anew with this seed: everyone leaves, time and the running sum start from nothing.</summary>
    public void Begin(int seed)
    {
        for (var side = CombatTag.PlayerHero; side <= CombatTag.EnemyHeroBattlePet; side++)
            ClearCombat(side);
        CombatSpawner.GetInstance().ClearFallen();
        AOEManager.GetInstance().Clear();
        DamageBubbleManager.GetInstance().Clear();
        PetManager.GetInstance().ClearAll();
        fighters.Clear();
        lastNumber = 0;
        Random = new RandomSource(seed);
        Now = 0;
        RunningSum = 0;
    }

    /// <summary>Adds a fighter that has just been made. It is found by others at once and acts from the next step on.</summary>
    public void AddCombat(CombatMod combat)
    {
        if (combat.FighterNumber > 0 || combat.GetTag() == CombatTag.None)
            return;
        combat.FighterNumber = ++lastNumber;
        combat.IsRegistered = true;
        sides[(int)combat.GetTag()].Add(combat);
        fighters.Add(combat);
        places.IsStale = true;
        Note(CombatEvent.Spawn, combat, (int)combat.GetTag());
    }

    /// <summary>A fighter that is dead or taken off the stage is found by nobody any more. Who has fought it turns to someone else.</summary>
    public void RemoveCombat(CombatMod combat)
    {
        if (!combat.IsRegistered)
            return;
        combat.IsRegistered = false;
        sides[(int)combat.GetTag()].Remove(combat);
        places.IsStale = true;
        for (var i = fighters.Count - 1; i >= 0; i--)
            if (fighters[i] is { IsRegistered: true } other && other.GetCurrentTarget() == combat)
                other.GetCombatModule().OnTargetLost();
    }

    /// <summary>Ends all fighters of a side.</summary>
    public void ClearCombat(CombatTag combatTag)
    {
        foreach (var combat in sides[(int)combatTag].ToArray())
            ClearCombat(combat);
    }

    public void ClearCombat(CombatMod combat)
    {
        combat.ClearDestroy();
        RemoveCombat(combat);
    }

    /// <summary>How many fighters those sides have.</summary>
    public int GetCombatCount(CombatTag[] combatTags)
    {
        var count = 0;
        foreach (var tag in combatTags)
            count += sides[(int)tag].Count;
        return count;
    }

    /// <summary>The fighters of a side in the order of their coming. Copy it where any of them may fall meanwhile.</summary>
    public ReadOnlyList<CombatMod> GetCombatMods(CombatTag combatTag) => new(sides[(int)combatTag]);

    protected override void Init() => GameManager.GetInstance().AddFixedStepEvent(FixedStep);
}
