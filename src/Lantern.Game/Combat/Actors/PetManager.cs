namespace Lantern.Game.Combat;

/// <summary>The pets on the stage. Unused pets are kept for reuse.</summary>
public sealed class PetManager : Singleton<PetManager>
{
    readonly Dictionary<long, List<PetModule>> rolePets = [];
    readonly Dictionary<PetModuleTemplate, Stack<PetModule>> unusedPets = [];
    readonly List<PetModule> pets = [];

    public ReadOnlyList<PetModule> Pets => new(pets);

    /// <summary>Adds another pet of this hero to the stage. The caller sets the pet's owner or position.</summary>
    public PetModule GetRolePetModule(long roleId, PetModuleTemplate template)
    {
        if (!unusedPets.TryGetValue(template, out var unused))
            unusedPets[template] = unused = [];
        if (!unused.TryPop(out var pet))
            pet = new PetModule(template);
        pet.IsActive = true;
        pets.Add(pet);
        if (!rolePets.TryGetValue(roleId, out var petsOfHero))
            rolePets[roleId] = petsOfHero = [];
        petsOfHero.Add(pet);
        return pet;
    }

    /// <summary>Removes the pets of a hero from the stage.</summary>
    public void ClearTargetPet(long roleId)
    {
        if (!rolePets.Remove(roleId, out var petsOfHero))
            return;
        foreach (var pet in petsOfHero)
            Recycle(pet);
    }

    public void ClearAll()
    {
        for (var i = pets.Count - 1; i >= 0; i--)
            Recycle(pets[i]);
        rolePets.Clear();
    }

    internal void FixedStep()
    {
        var delta = CombatManager.GetInstance().Delta;
        foreach (var pet in pets)
            pet.FixedStep(delta);
    }

    void Recycle(PetModule pet)
    {
        pet.SetOwner(null);
        pet.IsActive = false;
        pets.Remove(pet);
        unusedPets[pet.Template].Push(pet);
    }
}
