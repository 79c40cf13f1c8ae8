namespace Lantern.Game.Combat;

/// <summary>What goes into the running sum.</summary>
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
    /// <summary>One number over all that has happened in this fight. Two fights with the same sum went the same way.</summary>
    public ulong RunningSum { get; private set; }

    /// <summary>Notes something that happened to a fighter: the number of a skill or buff, and how much.</summary>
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
