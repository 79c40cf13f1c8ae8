using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Combat.Show;
using Proto;

namespace Lantern.Game.World;

/// <summary>The figure of another player in a village, with its pet.</summary>
public sealed class OtherHeroModule
{
    OtherPlayerValue player;
    Bystander figure;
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

    /// <summary>The position last sent by the server. The figure may still be walking there.</summary>
    public Vector2 Position => new(player.PositionX, player.PositionY);

    public string Name => player.RoleName;

    /// <summary>The key of this figure's pets. It is negative, because the role id itself is the key of the pets in the party.</summary>
    long PetsId => -player.RoleId;

    /// <summary>Updates the figure. The pet stays the one that the player arrived with.</summary>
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

    Bystander Appear() => CombatShow.GetInstance().AddBystander(
        ScriptObjectManager.GetInstance().GetJobTemplate(player.RoleJobId)!.GetLook(player.RoleShapeIndex),
        player.RoleName, Position);
}
