namespace Lantern.Game.Combat;

/// <summary>
/// The fight: its fighters, clock, random source and fixed step. Everything that affects the outcome happens in that step, in a fixed
/// order, so the same seed gives the same fight at every frame rate, with or without a screen.
/// </summary>
public sealed partial class CombatManager : Singleton<CombatManager>
{
    readonly List<CombatMod>[] fightersByTag = [.. Enum.GetValues<CombatTag>().Select(_ => new List<CombatMod>())];

    /// <summary>All fighters in the order of joining. Fighters that have left stay in the list until the next step begins.</summary>
    readonly List<CombatMod> fighters = [];
    int newestFighterNumber;

    /// <summary>Pools of unused buffs and charges, shared by all fighters.</summary>
    internal readonly Stack<CombatBuffData> UnusedBuffs = [];
    internal readonly Stack<CombatChargeData> UnusedCharges = [];

    /// <summary>Random source of the fight. Code that only displays something must not use it, or the fight would change.</summary>
    public RandomSource Random { get; private set; } = new(App.Current.Random.Range(0, int.MaxValue));

    /// <summary>Displays the fight; null without a screen.</summary>
    public ICombatShow? Show { get; set; }

    /// <summary>Starts a new fight with this seed: removes all fighters and resets the clock and the hash.</summary>
    public void Begin(int seed)
    {
        for (var tag = CombatTag.PlayerHero; tag <= CombatTag.EnemyHeroBattlePet; tag++)
            ClearCombat(tag);
        CombatSpawner.GetInstance().ClearFalling();
        AOEManager.GetInstance().Clear();
        DamageBubbleManager.GetInstance().Clear();
        PetManager.GetInstance().ClearAll();
        fighters.Clear();
        newestFighterNumber = 0;
        Random = new RandomSource(seed);
        Now = 0;
        FightHash = 0;
    }

    /// <summary>Adds a new fighter. Other fighters can target it at once, and its AI runs from the next step on.</summary>
    public void AddCombat(CombatMod combat)
    {
        if (combat.FighterNumber > 0 || combat.GetTag() == CombatTag.None)
            return;
        combat.FighterNumber = ++newestFighterNumber;
        combat.IsRegistered = true;
        fightersByTag[(int)combat.GetTag()].Add(combat);
        fighters.Add(combat);
        positions.IsStale = true;
        AddToHash(CombatEvent.Spawn, combat, (int)combat.GetTag());
    }

    /// <summary>Removes a fighter that died or was removed from the stage. Fighters that targeted it choose another target.</summary>
    public void RemoveCombat(CombatMod combat)
    {
        if (!combat.IsRegistered)
            return;
        combat.IsRegistered = false;
        fightersByTag[(int)combat.GetTag()].Remove(combat);
        positions.IsStale = true;
        for (var i = fighters.Count - 1; i >= 0; i--)
            if (fighters[i] is { IsRegistered: true } other && other.GetCurrentTarget() == combat)
                other.GetCombatModule().OnTargetLost();
    }

    /// <summary>Removes all fighters with this tag. Battle pets have another tag than their heroes.</summary>
    public void ClearCombat(CombatTag combatTag)
    {
        foreach (var combat in fightersByTag[(int)combatTag].ToArray())
            ClearCombat(combat);
    }

    /// <summary>Removes a fighter from the fight and the stage at once, without a death.</summary>
    public void ClearCombat(CombatMod combat)
    {
        combat.ClearDestroy();
        RemoveCombat(combat);
    }

    /// <summary>Returns the number of fighters with these tags.</summary>
    public int GetCombatCount(CombatTag[] combatTags)
    {
        var count = 0;
        foreach (var tag in combatTags)
            count += fightersByTag[(int)tag].Count;
        return count;
    }

    /// <summary>Returns the fighters with this tag in the order of joining. Copy the list if fighters may die while you iterate.</summary>
    public ReadOnlyList<CombatMod> GetCombatMods(CombatTag combatTag) => new(fightersByTag[(int)combatTag]);

    protected override void Init() => GameManager.GetInstance().AddFixedStepEvent(FixedStep);
}
