namespace Lantern.LocalServer.Features.Talk;

/// <summary>How a computer player talks: its lines for each occasion, and its favourite emoji.</summary>
sealed partial class Manner(params int[] emoji)
{
    readonly Dictionary<Occasion, string[]> lines = [];

    public IReadOnlyList<string> Emoji { get; } = [.. emoji.Select(static number => $"#{number}#")];

    /// <summary>The lines for an occasion, as Chinese source texts.</summary>
    public string[] this[Occasion occasion]
    {
        get => lines[occasion];
        private init => lines[occasion] = value;
    }

    /// <summary>Returns the manner of a computer player. It never changes, and everyone in a village has a different one.</summary>
    public static Manner Of(Session person)
    {
        var index = ComputerPlayers.All(person).IndexOf(person.RoleId);
        return ((index + index / 5) % 5) switch
        {
            0 => warm,
            1 => proud,
            2 => thrifty,
            3 => sleepy,
            _ => terse,
        };
    }
}
