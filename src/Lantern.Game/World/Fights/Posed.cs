using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

/// <summary>Somebody on a <see cref="Poster"/>.</summary>
public sealed record Posed(CombatModuleTemplate? Look)
{
    /// <summary>At his feet, as he typed it, and below that what else is to know.</summary>
    public string Name { get; init; } = "";
    public string Line { get; init; } = "";
    public Color NameColor { get; init; } = Theme.Paper;

    /// <summary>Over his head, such as his rank.</summary>
    public string Mark { get; init; } = "";

    /// <summary>Unknown, dead or out of reach: nothing but an outline.</summary>
    public bool IsShadow { get; init; }

    public Action? Tap { get; init; }

    /// <summary>Nobody stands there yet; a tap calls somebody.</summary>
    public bool IsFree { get; init; }

    /// <summary>Compared with a man's, as on the stage.</summary>
    internal float Height => Look is null ? 1 : FigureBook.Dress(Look).Height / 100 * MathF.Pow(Look.size, 0.8f);

    public static Posed Hero(int job, int skin) => new(ScriptObjectManager.GetInstance().GetJobTemplate(job)?.GetLook(skin));

    public static Posed Foe(FighterTemplate foe) => new(foe.combatModuleTemplate);

    /// <summary>A party with its free places; a tap on one of these calls somebody, if that is possible.</summary>
    public static IEnumerable<Posed> Party(IEnumerable<Posed> members, Action? call = null)
    {
        var party = members.ToList();
        while (call is not null && party.Count < PartyRules.MostMembers)
            party.Add(new Posed((CombatModuleTemplate?)null) { IsFree = true, Tap = call });
        return party;
    }
}
