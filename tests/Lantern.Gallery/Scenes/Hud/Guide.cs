using Lantern.Gallery.Scenes.Account;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Gallery.Scenes.Hud;

/// <summary>A new hero in the first village, with the first hint of the guide.</summary>
public class Guided : GameScene
{
    public override float PictureSeconds => 3;

    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        var own = Role(1, "阿明", 14, 1, 2).StateData;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(own));
        SyncUtils.GetInstance().SetRoleId(own.Id);
        Receive(Messages.CarriedSupplies,
            new RoleInventoryItemData { ItemData = { new ItemData
            {
                Id = 7, ItemIndex = CarriedItemActions.FirstPack, ItemType = (int)ItemType.Supplies, ItemParam = 1
            } } });
        Open<InGamePanel>();
        Receive(Messages.JoinGame, new RoleJoinGameData { MapData = new RoleMapData { MapIndex = 56 }, TeamData = new TeamData
        {
            LeaderId = 1, TeamMemberValues = { new TeamMemberValue { StateData = own, SkillData = new(), RoleEquipmentData = new() } }
        } });
        Play();
    }

    protected virtual void Play() { }
}

/// <summary>The guide points to a seller, after the player has opened the first pack and put on a piece from it.</summary>
public sealed class GuidedToSeller : Guided
{
    protected override void Play()
    {
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.OpenPack);
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Wear);
    }
}

/// <summary>The guide while the bag is open.</summary>
public sealed class GuidedInBag : Guided
{
    protected override void Play() => Later(1, static () => View<InventoryPanel>().Show(ItemType.Supplies));
}
