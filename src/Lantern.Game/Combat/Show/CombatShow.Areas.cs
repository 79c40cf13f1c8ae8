namespace Lantern.Game.Combat.Show;

/// <summary>Shows lasting things other than fighters: areas on the ground, and pets.</summary>
public sealed partial class CombatShow
{
    const float Coming = 0.3f;

    static readonly EffectTemplate warning = new() { shape = EffectShape.Warning, maxEffectCount = 30 };
    static readonly EffectTemplate aim = new() { shape = EffectShape.Aim, color = Theme.Jade, maxEffectCount = 30 };

    readonly Dictionary<PetModule, Figure> pets = [];
    readonly List<PetModule> gone = [];

    void ShowAreas()
    {
        foreach (var area in AOEManager.GetInstance().Areas)
        {
            if (area.Detail.aoeEffect is not { } look)
                continue;
            var presence = Math.Min(area.SecondsLeft, area.Detail.duringTime - area.SecondsLeft) / Coming;
            stage.Keep(look, area.Position, area.Radius * AreaReach, Math.Max(presence, 0.1f), area.UseCount);
        }
    }

    static bool IsHostile(AoeEffect area) => area.Creator.GetTag() is CombatTag.Mob or CombatTag.EnemyHero;

    void ShowPets(float delta)
    {
        foreach (var pet in PetManager.GetInstance().Pets)
        {
            if (!pets.TryGetValue(pet, out var figure))
            {
                pets.Add(pet, figure = stage.Enter(pet.Template.Look));
                figure.Goal = pet.GetPosition();
            }
            figure.Goal = Actor.Approach(figure.Goal, pet.GetPosition(), delta);
            figure.IsMirrored = pet.FlipX;
            figure.Walk(pet.IsMoving ? pet.Template.moveSpeed : 0);
        }
        if (pets.Count == PetManager.GetInstance().Pets.Count)
            return;
        foreach (var pet in pets.Keys)
            if (!pet.IsActive)
                gone.Add(pet);
        foreach (var pet in gone)
            if (pets.Remove(pet, out var figure))
                stage.Leave(figure);
        gone.Clear();
    }
}
