namespace Lantern.Game.Combat;

/// <summary>Stats while they are added up, in 64 bits so that multiplying them by levels and percentages doesn't overflow.</summary>
readonly ref struct StatSums(Span<long> values)
{
    public readonly Span<long> Values = values;

    public ref long this[StateType stateType] => ref Values[(int)stateType];

    public void Add(int[]? states)
    {
        if (states is null)
            return;
        for (var i = 0; i < Values.Length; i++)
            Values[i] += states[i];
    }
}
