namespace Lantern.LocalServer.Features.Talk;

/// <summary>How somebody talks: his lines for each occasion, and the emoji that he likes.</summary>
sealed partial class Manner(params int[] emoji)
{
    readonly Dictionary<Occasion, string[]> lines = [];

    public IReadOnlyList<string> Emoji { get; } = [.. emoji.Select(static number => $"#{number}#")];

    /// <summary>Chinese, as among the words.</summary>
    public string[] this[Occasion occasion]
    {
        get => lines[occasion];
        private init => lines[occasion] = value;
    }

    /// <summary>For life, and not the same for neighbours.</summary>
    public static Manner Of(Session person)
    {
        var number = People.All(person).IndexOf(person.RoleId);
        return ((number + number / 5) % 5) switch
        {
            0 => warm,
            1 => proud,
            2 => thrifty,
            3 => sleepy,
            _ => terse,
        };
    }
}
