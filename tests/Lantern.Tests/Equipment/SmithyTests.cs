using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.RoleModel;
using Lantern.LocalServer;
using Lantern.Tests.Account;
using Money = Lantern.LocalServer.Money;

namespace Lantern.Tests.Equipment;

/// <summary>A player at the anvil, from the first blow of the hammer to the first piece that breaks.</summary>
public sealed class SmithyTests : AccountTest
{
    static EncryptionItemData Weapon => RoleEquipmentManager.GetInstance().Find(EquipmentType.MainHands)!;

    [Fact]
    public void The_first_forging_cannot_fail_and_strikes_at_once_and_what_breaks_later_is_repaired()
    {
        Play();
        Act(static session =>
        {
            session.Give(ItemUtil.GetForgeMaterial(session.Data.equipmentTemplates[session.Role.RoleEquipmentData.EquipmentValue[0].EquipmentData.ItemIndex]!)!, 900);
            session.Give(Money.Gems, 100_000);
        });
        var blow = Blow();
        EquipmentDialog.GetInstance().Show(Weapon, EquipmentShowType.InEquipSlot);
        Click("强化");
        See("100%");
        Forge();
        See("强化成功 +6");
        Game.WaitFor(() => Blow().Max > blow.Max);

        while (!Weapon.IsBroken)
        {
            See("失败后");
            var level = Weapon.ItemExtraValue;
            Forge();
            Game.WaitFor(() => Weapon.IsBroken || Weapon.ItemExtraValue > level);
        }
        See("现在修复吗");
        Assert.False(ForgeConfirmDialog.GetInstance().Node.Active);
        Click("确定");
        Click("修复");
        Game.WaitFor(static () => !Weapon.IsBroken);
        Assert.Equal(6, Weapon.ItemExtraValue);
    }

    /// <summary>As soon as the last answer is there.</summary>
    void Forge()
    {
        Game.WaitFor(() => Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("强化")).Interactable);
        Click("强化");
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
        Game.WaitFor(static () => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
    }
}
