using System.Numerics;

namespace Lantern.Game.Combat.Show;

/// <summary>Shows areas on the ground, and pets.</summary>
public sealed partial class CombatShow
{
    /// <summary>Seconds in which an area appears, and in which it disappears.</summary>
    const float FadeSeconds = 0.3f;

    static readonly EffectTemplate warning = new() { shape = EffectShape.Warning, maxEffectCount = 30 };
    static readonly EffectTemplate friendlyWarning = new() { shape = EffectShape.Aim, color = Theme.Jade, maxEffectCount = 30 };

    readonly Dictionary<PetModule, Figure> pets = [];
    readonly List<PetModule> removedPets = [];

    /// <summary>Where areas were shown last. An <see cref="AoeEffect"/> is reused for new areas, which differ in the use count.</summary>
    readonly Dictionary<AoeEffect, (int UseCount, Vector2 Position)> fixedPositions = [];

    void ShowAreas()
    {
        foreach (var area in AOEManager.GetInstance().Areas)
        {
            if (area.Detail.aoeEffect is not { } effect)
                continue;
            var presence = Math.Min(area.SecondsLeft, area.Detail.duringTime - area.SecondsLeft) / FadeSeconds;
            stage.ShowLasting(effect, PositionOf(area), area.Radius * AreaScale, Math.Max(presence, 0.1f), area.UseCount);
        }
    }

    /// <summary>Returns where to show an area. An area that doesn't move stays where it appeared, even if the figures around it shift later.</summary>
    Vector2 PositionOf(AoeEffect area)
    {
        if (area.Detail.aoeMoveType == AoeMoveType.NoMove && fixedPositions.TryGetValue(area, out var entry) && entry.UseCount == area.UseCount)
            return entry.Position;
        var position = ShownPosition(area.Position, area.Radius * AreaScale, AffectedSidesOf(area));
        fixedPositions[area] = (area.UseCount, position);
        return position;
    }

    /// <summary>
    /// Returns where to show something that happens at a position of the fight. Figures may be drawn beside their real positions, so the result is
    /// shifted like the nearby figures of the affected sides.
    /// </summary>
    /// <param name="radius">Radius of what happens, in world units. The larger it is, the more do distant figures influence the result.</param>
    Vector2 ShownPosition(Vector2 position, float radius, CombatTag[] sides)
    {
        // The initial weight makes the shift small far away from all figures.
        var (offset, weightSum) = (Vector2.Zero, 0.05f);
        foreach (var (module, shown) in shownFighters)
        {
            if (!sides.Contains(module.GetCombat().GetTag()))
                continue;
            var distance = Vector2.DistanceSquared(module.GetMovementModule().GetPosition(), position);
            var weight = shown.Figure.Opacity / MathF.Pow(radius * radius / 4 + distance, 2);
            (offset, weightSum) = (offset + shown.Figure.Offset * weight, weightSum + weight);
        }
        return position + offset / weightSum;
    }

    static CombatTag[] AffectedSidesOf(AoeEffect area) =>
        area.Detail.targetInfluenceType == TargetInfluenceType.Enemy ? area.Creator.GetTargetTags() : area.Creator.GetFriendlyTag();

    static bool IsHostile(AoeEffect area) => area.Creator.GetTag() is CombatTag.Mob or CombatTag.EnemyHero;

    void ShowPets(float delta)
    {
        foreach (var pet in PetManager.GetInstance().Pets)
        {
            if (!pets.TryGetValue(pet, out var figure))
            {
                pets.Add(pet, figure = stage.Enter(pet.Template.Look));
                figure.RealPosition = pet.GetPosition();
            }
            figure.RealPosition = ShownFighter.Approach(figure.RealPosition, pet.GetPosition(), delta);
            figure.ShouldFaceLeft = pet.FlipX;
            figure.Walk(pet.IsMoving ? pet.Template.moveSpeed : 0);
        }
        if (pets.Count == PetManager.GetInstance().Pets.Count)
            return;
        foreach (var pet in pets.Keys)
            if (!pet.IsActive)
                removedPets.Add(pet);
        foreach (var pet in removedPets)
            if (pets.Remove(pet, out var figure))
                stage.Leave(figure);
        removedPets.Clear();
    }
}
