/*
 * Drives a client's equipment dialogs and requests against a server and compares what both sides
 * hold. The tests enter the world with Play, change the role's data through RunOnServer, and wait
 * until the client has received that change before they click or send. Four tests follow one path
 * through the dialogs, such as identifying, wearing or enchanting a piece. The last one fires
 * random requests without waiting between them. It relies on pendingRequests and a final TCP
 * request to know when both sides are at rest and can be compared.
 */
using Google.Protobuf;
using Lantern.Game.Combat;
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.Skills;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Equipment;

/// <summary>Tests identifying, wearing, enchanting and upgrading equipment against a server.</summary>
public sealed class WardrobeTests : AccountTest
{
    /// <summary>
    /// The fixed seed makes the sequence of drawn requests the same in every run. An added or
    /// removed draw shifts all later ones, so a failure seen before may then need another seed to
    /// show up.
    /// </summary>
    readonly Random random = new(1);

    /// <summary>Number of requests over HTTP (enchanting and forging) that have no answer yet.</summary>
    int pendingRequests;

    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();
    static RoleEquipmentManager Worn => RoleEquipmentManager.GetInstance();

    [Fact]
    public void Equipping_an_identified_weapon_changes_the_attack_at_once()
    {
        Play();
        RunOnServer(session =>
        {
            session.Role.StateData.Level = 30;
            session.Give(Named("流沙剑"));
        });
        WaitFor(static () => Bag.GetRoleInventoryEquipmentData().Count > 0);
        // Measured with the starting weapon still worn. Both later waits compare with this value:
        // the new weapon must exceed it, and an empty hand must fall below it.
        var attack = Attack();
        var old = Worn.Find(EquipmentType.MainHands)!.Id;
        EquipmentDialog.GetInstance().Show(Bag.GetRoleInventoryEquipmentData()[0], EquipmentShowType.InInventorySlot);
        Click("鉴定");
        Click("确定");
        See("[已绑定]");
        Click("佩戴");
        WaitFor(() => Attack().Max > attack.Max);
        // Wearing swaps the two pieces. The new weapon has left the bag and the old one is the
        // sole piece in it, under its old id.
        Assert.Equal([old], Bag.GetRoleInventoryEquipmentData().Select(static piece => piece.Id));

        EquipmentDialog.GetInstance().Show(Worn.Find(EquipmentType.MainHands), EquipmentShowType.InEquipSlot);
        Click("卸载");
        // Comparing with the old weapon's attack, not the new one's, proves that the hand is empty
        // and that the old weapon wasn't put back on.
        WaitFor(() => Attack().Max < attack.Max);
    }

    [Fact]
    public void Enchant_level_counts_at_once_and_new_skills_need_confirmation()
    {
        Play();
        RunOnServer(static session =>
        {
            session.Role.StateData.Level = 60;
            session.Give(session.Data.itemTemplates.First(static item => item.name == "附魔石"), 3);
            // The worn weapon is changed in place on the server, so it keeps its id and slot.
            // Starting at 240 makes the first enchanting visible as 250.
            var sword = session.Role.RoleEquipmentData.EquipmentValue.First(static worn => worn.EquipmentType == (int)EquipmentType.MainHands).EquipmentData;
            (sword.ItemIndex, sword.IsBinding, sword.EnchantExp) = (Named("千灯剑").index.Value, true, 240);
        });
        WaitFor(static () => Sword.EnchantExp == 240);
        // Read after the prepared sword has arrived and before the first enchanting, so that the
        // later rise by 1 can come only from enchanting.
        var before = Hero.GetCombatState(StateType.IgnoreDamageReduce);
        EquipmentDialog.GetInstance().Show(Sword, EquipmentShowType.InEquipSlot);
        Click("附魔");
        See("附魔等级:1(240");
        Click("附魔");
        See("附魔等级:1(250");
        // The second of two quick taps must not discard a result that the player hasn't seen yet.
        var corner = Game.Scene.Button("附魔").TapPoint();
        Game.Tap(corner.X, corner.Y);
        RunBoth(0.15);
        Game.Tap(corner.X, corner.Y);
        RunBoth(0.5);
        // Of 3 stones, the first click took one and the first quick tap another. If the second tap
        // had rolled too, 0 would be left.
        Assert.Equal(1, Count("附魔石"));
        // The level's bonus must arrive without any confirmation, while the skill value stays 0
        // because no rolled skill has been adopted yet.
        WaitFor(() => Hero.GetCombatState(StateType.IgnoreDamageReduce) == before + 1);
        Assert.Equal(0, Sword.ItemExtraValue3);
        // A precious skill isn't discarded without a question.
        Receive(Messages.EnchantWorn, new EquipmentEnchantData { EquipmentData = Sword.origin, NewItemExtraValue = 10 * BestSkill.index.Value + 4 });
        RunBoth(1);
        Click("附魔");
        See("还有珍贵的附魔技能没有确认");
        // Cancelling must keep the waiting result, because the next click adopts it.
        Click("取消");
        Click("换上新的技能");
        Click("确定");
        WaitFor(static () => Sword.ItemExtraValue3 > 0);
    }

    [Fact]
    public void Rolled_skills_are_shown_although_their_answer_got_lost_with_the_connection()
    {
        Play();
        RunOnServer(static session =>
        {
            session.Give(session.Data.itemTemplates.First(static item => item.name == "附魔石"), 8);
            session.Role.RoleEquipmentData.EquipmentValue.First(static worn => worn.EquipmentType == (int)EquipmentType.MainHands).EquipmentData.ItemIndex =
                Named("千灯剑").index.Value;
        });
        // The dialog is opened by the sword's id and reads the client's copy, so the new template
        // has to arrive first.
        WaitFor(static () => Sword.ItemIndex == Named("千灯剑").index.Value);
        EnchantManager.Open(Sword.Id, isWorn: true);
        See("附魔等级:1");
        // The server has rolled the skills and taken the stones, but its answer never arrives.
        RunOnServer(session => Server.World.Routes.Find(Messages.EnchantRollWorn.Code)!(session,
            new Int64Array2Data { Values = { Sword.Id, session.Data.enchantTemplates.First().index.Value } }.ToByteString()));
        // The click is made while the server is closed. The skills that appear after it opens
        // again therefore stem from the roll above, which the client has to learn of by itself.
        CloseServer();
        Click("附魔");
        RunBoth(1);
        OpenServer();
        See("换上新的技能");
    }

    [Fact]
    public void Upgrade_preview_shows_how_the_rolled_HP_of_a_hat_grows()
    {
        Play();
        // The rolls are fixed here and given to both the piece and the expected value, so the test
        // doesn't depend on what the server would roll.
        var (hat, rolls) = (Named("流沙皮帽"), ItemUtil.PackRandomStats([(StateType.MaxHp, 4)]));
        RunOnServer(session =>
        {
            var mine = session.Make(hat);
            mine.ItemParam = rolls;
            session.Give(mine);
        });
        WaitFor(static () => Bag.GetRoleInventoryEquipmentData().Count > 0);
        EquipmentTransferDialog.GetInstance().Show(Bag.GetRoleInventoryEquipmentData()[0]);
        // The > before the number is the end of a markup tag. With it the whole number has to
        // match: 40 would not be found in 140.
        See($">{ItemUtil.GetInstance().GetSubStates(hat, rolls)[0].value} →");
    }

    /// <summary>The requests overlap and repeat. Client and server must agree after each round.</summary>
    [Fact]
    public void Thousand_overlapping_requests_neither_lose_nor_duplicate_equipment()
    {
        // 40 rounds of 25 requests make the thousand. Within a round nothing is awaited, which is
        // what lets the requests overlap.
        const int Rounds = 40, RequestsPerRound = 25;
        Play();
        RunOnServer(static session =>
        {
            session.Role.StateData.Level = 60;
            session.Give(Money.Gems, 100_000);
            foreach (var name in (string[])["附魔石", "重铸石", "白银原石", "赤金原石", "三阶幸运卷"])
                session.Give(session.Data.itemTemplates.First(item => item.name == name), 900);
            foreach (var name in (string[])["流沙剑", "千灯剑", "千灯剑", "潮音剑", "流沙头盔", "千灯皮帽", "寒霜布帽", "青铜剑"])
                session.Give(Named(name));
        });
        // One piece for each of the eight names above. The name that occurs twice yields two
        // pieces with the same template and different ids.
        WaitFor(static () => Bag.GetRoleInventoryEquipmentData().Count == 8);
        // Taken once, before the first request, and including the pieces worn from the start. No
        // request may create or destroy a piece, so this sorted list is the expected result of
        // every round.
        var ids = PieceIds().Order().ToList();
        for (var round = 0; round < Rounds; round++)
        {
            for (var request = 0; request < RequestsPerRound; request++)
                SendRandomRequest(ids[random.Next(ids.Count)]);
            WaitForAnswers(round);
            RunOnServer(session =>
            {
                // Protobuf messages are equal if their fields are, so these checks cover the
                // pieces' values as well as their number and order.
                Assert.Equal(session.Bag(ItemType.Equipment), Bag.GetRoleInventoryEquipmentData().Select(static piece => piece.origin));
                Assert.Equal(session.Bag(ItemType.Item), Bag.GetRoleInventoryItemData().Select(static stack => stack.origin));
                Assert.Equal(session.Role.RoleEquipmentData.EquipmentValue.Select(static worn => worn.EquipmentData),
                    Worn.GetRoleEquipmentData().Select(static piece => piece.origin));
            });
            // Sorted on both sides, because wearing and taking off move pieces between the bag and
            // the body and so change the order of the joined list.
            Assert.Equal(ids, PieceIds().Order());
        }
    }

    static IEnumerable<long> PieceIds() => Bag.GetRoleInventoryEquipmentData().Concat(Worn.GetRoleEquipmentData()).Select(static piece => piece.Id);

    /// <summary>
    /// Sends one of 14 equally likely draws; kinds with two numbers come up twice as often. The
    /// piece may be worn or in the bag, and where a request has a variant for each place, a coin
    /// toss chooses it. Many requests thus name the wrong place, and client and server still have
    /// to agree afterwards.
    /// </summary>
    void SendRandomRequest(long id)
    {
        switch (random.Next(14))
        {
            case 0 or 1:
                Request(Messages.EquipmentWear, new ItemData { Id = id });
                break;
            case 2:
                Request(Messages.EquipmentTakenOff, id);
                break;
            case 3 or 4:
                Request(Messages.EquipmentIdentification, id);
                break;
            case 5:
                Request(Messages.EquipmentSealing, id);
                break;
            case 6:
                // Counted up before the call and down in the answer's callback. An answer that
                // never calls back would keep WaitForAnswers at its first wait.
                pendingRequests++;
                EnchantManager.Roll(id, DataTemplate.Shipped.enchantTemplates.First(), random.Next(2) == 0, _ => pendingRequests--);
                break;
            case 7:
                EnchantManager.Adopt(id, random.Next(2) == 0);
                break;
            case 8 or 9:
                pendingRequests++;
                // The range's upper end is exclusive, so the type is 1, 2 or 3. The request
                // carries the client's present copy of the piece, which may be outdated while
                // earlier requests are still under way. First throws if the client has lost the
                // piece.
                var request = new ForgeV2 { ForgeType = random.Next(1, 4), ItemData = Bag.GetRoleInventoryEquipmentData().Concat(Worn.GetRoleEquipmentData())
                    .First(piece => piece.Id == id).origin };
                MixDPUtils.GetInstance().BaseRequest(request, random.Next(2) == 0 ? Messages.Forge : Messages.ForgeWorn, _ => pendingRequests--);
                break;
            case 10:
                Request(random.Next(2) == 0 ? Messages.Repair : Messages.RepairWorn, new Int64Array2Data { Values = { id, 0 } });
                break;
            case 11:
                ReforgeManager.Roll(id, random.Next(2) == 0, random.Next(2) == 0);
                break;
            case 12:
                ReforgeManager.Adopt(id, random.Next(2) == 0);
                break;
            case 13:
                // Needs at least one piece in the bag. Both ids can be the same, so the transfer
                // from a piece to itself is tried as well.
                Request(Messages.ForgeExpTransfer, new Int64Array2Data { Values = { id, Bag.GetRoleInventoryEquipmentData()[0].Id } });
                break;
        }
    }

    /// <summary>Waits for all answers. The server answers TCP requests in order, so the test sends one more and waits for its answer.</summary>
    void WaitForAnswers(int round)
    {
        WaitFor(() => pendingRequests == 0);
        // A new number for each round, 100 to 139, so that a left-over answer from an earlier
        // round can't end the wait.
        var service = 100 + round;
        // Set to 1 locally, so that the 0 expected from the server can be told from a value that
        // was there before the answer.
        VipManager.GetInstance().Watch(service).Value = 1;
        VipManager.GetInstance().RequestVipLeftTimes(service);
        WaitFor(() => VipManager.GetInstance().GetTargetVIPLeftTimes(service) == 0);
    }

    static CombatMod Hero => PlayerRoleUtil.GetInstance().GetCombat()!;
    static EncryptionItemData Sword => Worn.Find(EquipmentType.MainHands)!;
    static SkillTemplate BestSkill => DataTemplate.Shipped.skillTemplates.First(static skill => skill.name == "焚风");

    static (int Min, int Max) Attack() => Hero.GetNormalAttack();

    void Play()
    {
        EnterWorld();
        // Hero and Sword are used without null checks, so both the worn pieces and the combat
        // values must have arrived before a test goes on.
        WaitFor(static () => Worn.GetRoleEquipmentData().Count > 0 && PlayerRoleUtil.GetInstance().GetCombat() is not null);
    }

    /// <summary>
    /// Takes the first template with this name and throws if there is none, so a renamed item fails
    /// here and not in a later wait.
    /// </summary>
    static EquipmentTemplate Named(string name) => DataTemplate.Shipped.equipmentTemplates.First(piece => piece.name == name);
}
