/*
 * Plays through the smithy's dialogs as a client while a server answers. Each test calls Play
 * first, prepares items and money in the server's session through RunOnServer, and then clicks
 * buttons by their Chinese labels. Results arrive over the connection, so See and WaitFor have to
 * come between an action and the next check. RunBoth gives client and server time where a test
 * must show that nothing more happens.
 */
using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Equipment;

/// <summary>Tests forging, repairing, reforging, enchanting and crafting against a server.</summary>
public sealed class SmithyTests : AccountTest
{
    /// <summary>
    /// Looked up anew at each use, so it reflects the server's latest answer. It relies on Play
    /// having waited for the worn equipment.
    /// </summary>
    static EncryptionItemData Weapon => RoleEquipmentManager.GetInstance().Find(EquipmentType.MainHands)!;

    [Fact]
    public void Forging_is_safe_up_to_level_6_and_broken_equipment_can_be_repaired()
    {
        Play();
        GiveForgeStones(9);
        var attack = Attack();
        EquipmentDialog.GetInstance().Show(Weapon, EquipmentShowType.InEquipSlot);
        Click("强化");
        See("直接强化到 +6");
        // The direct way to +6 costs 18 stones. The 9 at hand pay for half of it, so the first
        // forging stops at +3, and the dialog then asks for the other 9.
        See("9/18");
        See("100.00%");
        Forge();
        WaitFor(static () => Weapon.ItemExtraValue == 3);
        GiveForgeStones(900);
        RunOnServer(static session => session.Give(Money.Gems, 100_000));
        See("900/9");
        Forge();
        // A quick second tap is ignored, because forging again could break the weapon.
        RunBoth(0.2);
        Click("强化");
        RunBoth(0.3);
        Assert.Equal((6, false), (Weapon.ItemExtraValue, Weapon.IsBroken));
        WaitFor(() => Attack().Max > attack.Max);
        See($"{ItemUtil.GetForgeChance(EquipmentType.MainHands, 6, hasLuckScroll: false):P2}");
        // A server event raises the chance for all players while the dialog is open.
        Receive(Messages.ServerEvents, new IntArrayData { Int32Values = { ServerEvent.Forge } });
        See($"{ItemUtil.GetForgeChance(EquipmentType.MainHands, 6, hasLuckScroll: false, hasForgeEvent: true):P2}");

        // Above +6 the outcome is random, so the number of rounds is open. Each round waits until
        // the weapon has either broken or gained a level; otherwise the loop would judge by the
        // old state.
        while (!Weapon.IsBroken)
        {
            See("失败后");
            var level = Weapon.ItemExtraValue;
            Forge();
            WaitFor(() => Weapon.IsBroken || Weapon.ItemExtraValue > level);
        }
        See("现在修复吗");
        Assert.False(ForgeConfirmDialog.GetInstance().Node.Active);
        Click("确定");
        Click("修复");
        WaitFor(static () => !Weapon.IsBroken);
        // The repaired weapon is back at the safe level, whichever level it had reached before it
        // broke.
        Assert.Equal(6, Weapon.ItemExtraValue);
    }

    [Fact]
    public void Repair_restores_the_forge_level_that_the_dialog_announces()
    {
        Play();
        RunOnServer(static session =>
        {
            var (piece, util) = (session.Role.RoleEquipmentData.EquipmentValue[0].EquipmentData, ItemUtil.GetInstance());
            var template = session.Data.equipmentTemplates[piece.ItemIndex]!;
            // A repair with gems adds just enough experience for another forge level.
            (piece.IsBroken, piece.IsBinding) = (true, true);
            // The first term is the experience needed for +7. Taking off the repair cost leaves
            // the piece short by that amount, so a repair that pays it in lands exactly on the
            // threshold.
            piece.ForgeExp = util.GetRepairGemCost(template, 1) - util.GetRepairCost(template, 0, false);
            session.Give(ItemUtil.RepairStone, 99);
        });
        WaitFor(static () => Weapon.IsBroken);
        View<RepairEquipmentDialog>().Show(Weapon, isEquipmentSlotItem: true);
        See($"修复后的强化等级{Colon}+6 (宝石{Colon}+7)");
        // Of the buttons with this label the first repairs without gems, which is why the level
        // ends at 6 and not at the 7 announced for gems.
        View<RepairEquipmentDialog>().Node.Shown<Button>().First(static button => button.Node.Texts().Contains("修复")).Click();
        WaitFor(static () => !Weapon.IsBroken);
        Assert.Equal(6, Weapon.ItemExtraValue);
    }

    [Fact]
    public void Server_failure_during_forging_costs_neither_the_weapon_nor_materials()
    {
        Play();
        GiveForgeStones(18);
        ForgeConfirmDialog.GetInstance().SetDataRefreshInfo(Weapon, true);
        // The button must be enabled before the server goes away, so that the click really sends a
        // request into the outage.
        WaitFor(() => Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("强化")).Interactable);
        CloseServer();
        Click("强化");
        See("网络不佳");
        OpenServer();
        Click("确定");
        Forge();
        WaitFor(static () => Weapon.ItemExtraValue == 6);
        // 18 stones are exactly the price of +6. Reaching it with an empty bag shows that the
        // failed attempt took none and the second paid once.
        RunOnServer(static session => Assert.Empty(session.Bag(ItemType.Item)));
    }

    [Fact]
    public void Lost_reforge_result_is_shown_before_another_roll_is_paid()
    {
        Play();
        var piece = new ItemData();
        RunOnServer(session =>
        {
            piece = session.Make(session.Data.equipmentTemplates.First(static piece => piece.HasRolledStats));
            piece.ItemParam = 1;
            session.Give(piece);
            session.Give(ItemUtil.ReforgeStone, 99);
        });
        ReforgeManager.Open(piece.Id, isWorn: false);
        See("现有属性");
        CloseServer();
        Click("重铸");
        OpenServer();
        // This roll is requested past the dialog, and the empty callback drops its answer, so the
        // result exists on the server without having been handed to the dialog.
        MixDPUtils.GetInstance().BaseRequest(new Int64Data { Value = piece.Id }, Messages.ReforgeRoll, static _ => { });
        See("换上新的属性");
        // Counted only once the pending result is on screen. The next click may show that result
        // again but must not pay for another roll.
        var stones = Count("重铸石");
        Click("重铸");
        RunBoth(0.2);
        Assert.Equal(stones, Count("重铸石"));
    }

    [Fact]
    public void Enchant_inheritance_can_be_confirmed_after_its_dialog_was_closed()
    {
        Play();
        var (piece, material) = (new ItemData(), new ItemData());
        RunOnServer(session =>
        {
            // Each round moves the previous item into piece and the new one into material. After
            // both, piece is 千灯剑, which inherits, and material is 赤帝剑, which alone gets the
            // enchantment below.
            foreach (var name in (string[])["千灯剑", "赤帝剑"])
            {
                (piece, material) = (material, session.Make(session.Data.equipmentTemplates.First(template => template.name == name)));
                (material.ItemParam, material.IsBinding) = (1, true);
                session.Give(material);
            }
            (material.EnchantExp, material.ItemExtraValue3) = (100, ItemUtil.PackSkills([54]));
            session.Give(Money.Gems, 100_000);
        });
        EnchantManager.Open(piece.Id, isWorn: false);
        See("继承附魔");
        Click("继承附魔");
        See("赤帝剑");
        Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Any(static text => text.Contains("赤帝剑"))).Click();
        Click("确定");
        Click("开始继承");
        // Closes the dialogs but leaves the open question, so the following click can still
        // confirm the inheritance.
        PanelManager.GetInstance().CloseAllViews(includeQuestions: false);
        Click("确定");
        // One item left means that the inheritance went through and used up 赤帝剑.
        WaitFor(static () => RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Count == 1);
    }

    [Fact]
    public void Weapon_is_crafted_from_carried_materials()
    {
        Play();
        RunOnServer(static session =>
        {
            // Twice the required amount is given, so a second sword would be affordable and a
            // shortage can't be what stops the second tap.
            foreach (var material in CombineManager.GetInstance().GetCombineTargetDetail(Sword)!.materialItems)
                session.Give(material.itemTemplate, 2 * material.requireNum.Value);
            session.Give(Money.SoulStones, 1000);
        });
        Click("制造");
        See("青铜剑");
        Click("青铜剑");
        WaitFor(() => Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("打造")).Interactable);
        Click("打造");
        WaitFor(static () => RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Any(static piece => piece.ItemIndex == Sword.index.Value));
        // A quick second tap doesn't craft another one.
        Click("打造");
        // Leaves time for a second sword to arrive before the owned number is read.
        RunBoth(0.3);
        See("已有:1");
    }

    static EquipmentTemplate Sword => DataTemplate.Shipped.equipmentTemplates.First(static piece => piece.name == "青铜剑");

    /// <summary>Forges once, as soon as the answer to the previous request has enabled the button.</summary>
    void Forge()
    {
        WaitFor(() => Game.Scene.Shown<Button>().Last(static button => button.Node.Texts().Contains("强化")).Interactable);
        Click("强化");
    }

    /// <summary>
    /// The kind of stone depends on the weapon, so it is found through the server's template for
    /// the first worn piece, the one the tests forge.
    /// </summary>
    void GiveForgeStones(int number) => RunOnServer(session => session.Give(
        ItemUtil.FindForgeStone(session.Data.equipmentTemplates[session.Role.RoleEquipmentData.EquipmentValue[0].EquipmentData.ItemIndex]!)!, number));

    static (int Min, int Max) Attack() => PlayerRoleUtil.GetInstance().GetCombat()!.GetNormalAttack();

    /// <summary>
    /// Entering the world isn't enough: Weapon and Attack read the worn equipment and combat values
    /// without a null check, so both must be there before a test goes on.
    /// </summary>
    void Play()
    {
        EnterWorld();
        WaitFor(static () => RoleEquipmentManager.GetInstance().GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
    }
}
