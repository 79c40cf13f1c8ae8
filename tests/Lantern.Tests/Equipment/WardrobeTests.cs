using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Items;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.LocalServer;
using Lantern.Tests.Account;

namespace Lantern.Tests.Equipment;

/// <summary>A player and his things, on a server of his own.</summary>
public sealed class WardrobeTests : AccountTest
{
    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();
    static RoleEquipmentManager Worn => RoleEquipmentManager.GetInstance();

    [Fact]
    public void A_found_weapon_shows_what_it_can_do_and_strikes_at_once()
    {
        Play();
        Act(session =>
        {
            session.Role.StateData.Level = 30;
            session.Give(Named("流沙剑"));
        });
        Game.WaitFor(static () => Bag.GetRoleInventoryEquipmentData().Count > 0);
        var blow = Blow();
        var old = Worn.Find(EquipmentType.MainHands)!.Id;
        EquipmentDialog.GetInstance().Show(Bag.GetRoleInventoryEquipmentData()[0], EquipmentShowType.InInventorySlot);
        Click("鉴定");
        Click("确定");
        See("[已绑定]");
        Click("佩戴");
        Game.WaitFor(() => Blow().Max > blow.Max);
        Assert.Equal([old], Bag.GetRoleInventoryEquipmentData().Select(static piece => piece.Id));

        EquipmentDialog.GetInstance().Show(Worn.Find(EquipmentType.MainHands), EquipmentShowType.InEquipSlot);
        Click("卸载");
        Game.WaitFor(() => Blow().Max < blow.Max);
    }

    static (int Min, int Max) Blow() => PlayerRoleUtil.GetInstance().GetCombat()!.GetNormalAttack();

    void Play()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
        Click("进入游戏");
        Game.WaitFor(static () => Worn.GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
    }

    static EquipmentTemplate Named(string name) => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name);
}
