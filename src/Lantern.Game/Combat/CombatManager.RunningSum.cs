namespace Lantern.Game.Combat;

/// <summary>Kinds of events that go into <see cref="CombatManager.RunningSum"/>.</summary>
public enum CombatEvent
{
    Spawn,
    Damage,
    Heal,
    Buff,
    Dead,
}

public sealed partial class CombatManager
{
    /// <summary>Hash over all events and positions of this fight. Two fights with the same hash went the same way.</summary>
    public ulong RunningSum { get; private set; }

    /// <summary>Adds an event to the running sum.</summary>
    /// <param name="number">Index of the skill or buff, or number of the side; 0 for a death.</param>
    /// <param name="amount">Damage, healing or stacks.</param>
    public void Note(CombatEvent happened, CombatMod combat, int number = 0, int amount = 0)
    {
        Note((ulong)Now << 8 | (uint)happened);
        Note((ulong)(uint)combat.FighterNumber << 32 | (uint)number);
        Note((uint)amount);
    }

    void NotePlaces()
    {
        foreach (var combat in fighters)
        {
            var place = combat.GetPosition();
            Note((ulong)BitConverter.SingleToUInt32Bits(place.X) << 32 | BitConverter.SingleToUInt32Bits(place.Y));
        }
    }

    void Note(ulong value) => RunningSum = System.Numerics.BitOperations.RotateLeft((RunningSum ^ value) * 0x9E3779B97F4A7C15, 29);
}
