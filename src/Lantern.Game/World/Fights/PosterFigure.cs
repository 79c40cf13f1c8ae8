using Lantern.Game.Combat.Show;

namespace Lantern.Game.World;

/// <summary>A figure on a <see cref="Poster"/>.</summary>
public sealed record PosterFigure(CombatModuleTemplate? Look)
{
    /// <summary>The name at the figure's feet, shown exactly as typed. <see cref="Subtitle"/> is shown below it.</summary>
    public string Name { get; init; } = "";
    public string Subtitle { get; init; } = "";
    public Color NameColor { get; init; } = Theme.Paper;

    /// <summary>The text above the head, such as a rank.</summary>
    public string Mark { get; init; } = "";

    /// <summary>Whether the figure is only a dark silhouette, because it is unknown, dead or out of reach.</summary>
    public bool IsShadow { get; init; }

    public Action? Tap { get; init; }

    /// <summary>Whether this is a free slot of the party, shown as a plus sign.</summary>
    public bool IsFree { get; init; }

    /// <summary>The height in relation to that of a human, as on the stage.</summary>
    internal float Height => Look is null ? 1 : FigureBook.CutoutOf(Look).Height / 100 * MathF.Pow(Look.size, 0.8f);

    public static PosterFigure Hero(int job, int skin) => new(ScriptObjectManager.GetInstance().GetJobTemplate(job)?.GetLook(skin));

    public static PosterFigure Foe(FighterTemplate foe) => new(foe.combatModuleTemplate);

    /// <summary>Returns the members of a party. If <paramref name="onFreeSlot"/> is set, free slots are added, which call it when tapped.</summary>
    public static IEnumerable<PosterFigure> Party(IEnumerable<PosterFigure> members, Action? onFreeSlot = null, string freeSlotName = "")
    {
        var party = members.ToList();
        while (onFreeSlot is not null && party.Count < PartyRules.MaxMembers)
            party.Add(new PosterFigure((CombatModuleTemplate?)null) { Name = freeSlotName, IsFree = true, Tap = onFreeSlot });
        return party;
    }
}
