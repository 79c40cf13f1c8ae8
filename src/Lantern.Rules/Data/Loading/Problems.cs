namespace Lantern.Rules.Data.Loading;

/// <summary>Collects the mistakes in data files, so that they can be reported together.</summary>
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
