namespace Lantern.Game.Combat;

/// <summary>Kinds of events that go into <see cref="CombatManager.FightHash"/>.</summary>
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
    /// <summary>Running hash of the events and positions of this fight. It shows whether two fights are the same.</summary>
    public ulong FightHash { get; private set; }

    /// <param name="number">Index of the skill or buff; the tag for a spawn; 0 for a death.</param>
    /// <param name="amount">Damage, healing or stacks.</param>
    public void AddToHash(CombatEvent combatEvent, CombatMod combat, int number = 0, int amount = 0)
    {
        AddToHash((ulong)Now << 8 | (uint)combatEvent);
        AddToHash((ulong)(uint)combat.FighterNumber << 32 | (uint)number);
        AddToHash((uint)amount);
    }

    void AddPositionsToHash()
    {
        foreach (var combat in fighters)
        {
            var position = combat.GetPosition();
            AddToHash((ulong)BitConverter.SingleToUInt32Bits(position.X) << 32 | BitConverter.SingleToUInt32Bits(position.Y));
        }
    }

    void AddToHash(ulong value) => FightHash = System.Numerics.BitOperations.RotateLeft((FightHash ^ value) * 0x9E3779B97F4A7C15, 29);
}
