using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>The positions of all fighters in plain arrays, for fast searches, sorted by <see cref="CombatTag"/>, then in the order of joining.</summary>
sealed class FighterPositions
{
    readonly int[] tagStarts = new int[(int)CombatTag.EnemyHeroBattlePet + 2];

    public CombatMod[] Combats = new CombatMod[64];
    public Vector2[] Points = new Vector2[64];

    /// <summary>Whether each fighter is on the stage; false for hidden party members.</summary>
    public bool[] Actives = new bool[64];

    public int Count { get; private set; }

    public bool IsStale { get; set; } = true;

    /// <summary>Returns the index of the first fighter with this tag.</summary>
    public int Start(CombatTag tag) => tagStarts[(int)tag];

    /// <summary>Returns the index after the last fighter with this tag.</summary>
    public int End(CombatTag tag) => tagStarts[(int)tag + 1];

    public void Fill(List<CombatMod>[] fightersByTag)
    {
        IsStale = false;
        Count = 0;
        for (var tag = 0; tag < fightersByTag.Length; tag++)
        {
            tagStarts[tag] = Count;
            foreach (var combat in fightersByTag[tag])
                Add(combat);
        }
        tagStarts[fightersByTag.Length] = Count;
    }

    void Add(CombatMod combat)
    {
        if (Count == Combats.Length)
        {
            Array.Resize(ref Combats, Count * 2);
            Array.Resize(ref Points, Count * 2);
            Array.Resize(ref Actives, Count * 2);
        }
        Combats[Count] = combat;
        Points[Count] = combat.GetPosition();
        Actives[Count] = combat.GetCombatModule() is { IsActive: true };
        Count++;
    }
}
