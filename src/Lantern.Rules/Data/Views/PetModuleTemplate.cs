/*
 * Holds a pet's data and turns its icon and colour into a fighter's look at fixed size.
 */
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>A pet that follows its owner.</summary>
public sealed class PetModuleTemplate
{
    const float Size = 0.36f;

    CombatModuleTemplate? look;

    [Picture] public string icon = "";
    public Color color;
    [Short("speed")] public float moveSpeed = 1;

    /// <summary>
    /// Built on first access and kept, so later changes to icon or color don't reach it.
    /// </summary>
    public CombatModuleTemplate Look => look ??= new() { icon = icon, color = color, size = Size };
}
