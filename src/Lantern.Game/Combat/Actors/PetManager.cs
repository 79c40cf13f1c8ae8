namespace Lantern.Game.Combat;

/// <summary>The pets that walk after heroes, listed by the hero's role.</summary>
public sealed class PetManager : Singleton<PetManager>
{
    public PetModule GetRolePetModule(long roleId, PetModuleTemplate template) => throw new NotImplementedException();

    public void ClearTargetPet(long roleId) => throw new NotImplementedException();

    public void ClearAll() => throw new NotImplementedException();
}
