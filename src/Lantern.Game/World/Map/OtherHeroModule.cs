using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Proto;

namespace Lantern.Game.World;

/// <summary>Another player as he is seen in a village, with his pet.</summary>
public sealed class OtherHeroModule
{
    OtherPlayerValue player;
    Stroller figure;
    readonly PetModule? pet;

    public OtherHeroModule(OtherPlayerValue player)
    {
        this.player = player;
        figure = Appear();
        var side = App.Current.Random.Range(0, 2) * 2 - 1;
        foreach (var template in ScriptObjectManager.GetInstance().GetEquipmentTemplate(player.RolePetIndex)?.petModules ?? [])
        {
            pet = PetManager.GetInstance().GetRolePetModule(PetsId, template);
            pet.SetPosition(Position + new Vector2(side, 0));
        }
    }

    /// <summary>Where he is. He may be seen to be on his way there still.</summary>
    public Vector2 Position => new(player.PositionX, player.PositionY);

    public string Name => player.RoleName;

    /// <summary>Not his role's own number: a member of the party also has a hero, whose pets come and go with it.</summary>
    long PetsId => -player.RoleId;

    /// <summary>He keeps the pet that he came with.</summary>
    public void RefreshData(OtherPlayerValue now)
    {
        var isSeenAnew = (now.RoleJobId, now.RoleShapeIndex, now.RoleName) != (player.RoleJobId, player.RoleShapeIndex, player.RoleName);
        player = now;
        if (isSeenAnew)
        {
            CombatShow.GetInstance().Leave(figure);
            figure = Appear();
        }
        figure.Place = Position;
        pet?.OnPlayerMove(Position);
    }

    public void Leave()
    {
        PetManager.GetInstance().ClearTargetPet(PetsId);
        CombatShow.GetInstance().Leave(figure);
    }

    Stroller Appear() => CombatShow.GetInstance().Welcome(ScriptObjectManager.GetInstance().GetJobTemplate(player.RoleJobId)!.GetLook(player.RoleShapeIndex),
        player.RoleName, Position);
}
