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
        figure = AddFigure();
        var side = App.Current.Random.Range(0, 2) * 2 - 1;
        foreach (var template in ScriptObjectManager.GetInstance().GetEquipmentTemplate(player.RolePetIndex)?.petModules ?? [])
        {
            pet = PetManager.GetInstance().GetRolePetModule(PetKey, template);
            pet.SetPosition(Position + new Vector2(side, 0));
        }
    }

    /// <summary>The newest position from the server. The figure may still be walking there.</summary>
    public Vector2 Position => new(player.PositionX, player.PositionY);

    public string Name => player.RoleName;

    /// <summary>The key of this figure's pets. It is negative, because the role id itself is the key of the pets in the party.</summary>
    long PetKey => -player.RoleId;

    /// <summary>Updates the figure. A change of the pet is only shown when the player arrives again.</summary>
    public void RefreshData(OtherPlayerValue newData)
    {
        var looksDifferent = (newData.RoleJobId, newData.RoleShapeIndex, newData.RoleName) != (player.RoleJobId, player.RoleShapeIndex, player.RoleName);
        player = newData;
        if (looksDifferent)
        {
            CombatShow.GetInstance().Leave(figure);
            figure = AddFigure();
        }
        figure.Position = Position;
        pet?.OnPlayerMove(Position);
    }

    public void Remove()
    {
        PetManager.GetInstance().ClearTargetPet(PetKey);
        CombatShow.GetInstance().Leave(figure);
    }

    Bystander AddFigure() => CombatShow.GetInstance().AddBystander(
        ScriptObjectManager.GetInstance().GetJobTemplate(player.RoleJobId)!.GetLook(player.RoleShapeIndex),
        player.RoleName, Position);
}
