namespace Lantern.Rules.Data.Loading;

/// <summary>What is wrong with the authored files, gathered so that all of it is told at once.</summary>
public sealed class Problems
{
    readonly List<string> messages = [];

    public IReadOnlyList<string> Messages => messages;

    public void Add(string file, int line, string message)
    {
        lock (messages)
            messages.Add($"{file}:{line}: {message}");
    }

    public void ThrowIfAny()
    {
        if (messages.Count > 0)
            throw new InvalidDataException($"{messages.Count} mistakes in the game's data:\n{string.Join('\n', messages.Order())}");
    }
}
