/*
 * Exercises how a session gives, takes and mails items and money, and which messages the player
 * gets for it. Most tests change the state inside RunOnServer and then read the messages that
 * result, so the order of the reads follows the order of the changes. A refusal inside such a
 * block undoes everything the block did and reaches the player only as a text. The later tests
 * cover the mailbox, which takes over what a full bag can't hold, and the expiry of its letters.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests payments and gifts: the messages that the player gets, and refusals that undo the whole request.</summary>
public sealed class PaymentTests : ServerTest
{
    /// <summary>
    /// The index 5 returns in the storage box test, where the box is filled by index and not by
    /// template.
    /// </summary>
    static readonly ItemTemplate ore = DataTemplate.Shipped.itemTemplates[5]!;
    /// <summary>
    /// This template stands for a currency: giving it raises the balance of soul stones and needs
    /// no slot in the bag.
    /// </summary>
    static readonly ItemTemplate soulStone = DataTemplate.Shipped.itemTemplates[(int)Money.SoulStones]!;
    /// <summary>
    /// Each piece takes a slot of its own, so giving as many as there are free slots fills the bag
    /// exactly.
    /// </summary>
    static readonly ItemTemplate sword = DataTemplate.Shipped.equipmentTemplates.First();

    [Fact]
    public async Task Items_fill_existing_stacks_and_bound_items_are_spent_first()
    {
        using var player = await Play();
        // Two more than a stack can hold gives a full stack and a second one of 2. The next 3 go
        // into the second, which then holds 5.
        player.RunOnServer(session => session.Give(ore, ore.maxStack.Value + 2));
        var fullStack = player.ReceiveFirst(Messages.ItemAdded);
        var newStack = player.ReceiveFirst(Messages.ItemAdded);
        Assert.Equal((ore.maxStack.Value, 2), (fullStack.ItemParam, newStack.ItemParam));

        player.RunOnServer(session => session.Give(ore, 3));
        Assert.Equal((newStack.Id, 5), IdAndNumber(player.ReceiveFirst(Messages.ItemUpdated)));
        player.RunOnServer(session => session.Give(ore, 4, isBound: true));
        var bound = player.ReceiveFirst(Messages.ItemAdded);
        Assert.True(bound.IsBinding);

        // The result tells whether bound items were spent. Here they are excluded, so the first
        // stack pays and the result is false.
        player.RunOnServer(session => Assert.False(session.Pay(ore, 1, withBound: false)));
        Assert.Equal((fullStack.Id, ore.maxStack.Value - 1), IdAndNumber(player.ReceiveFirst(Messages.ItemUpdated)));
        // The 4 bound items go first and their stack is removed, then the first stack pays the
        // other 2 and falls from the maximum minus 1 to the maximum minus 3. With the 5 in the
        // second stack, the maximum plus 2 remains.
        player.RunOnServer(session => Assert.True(session.Pay(ore, 6)));
        Assert.Equal([bound.Id, (int)ItemType.Item], player.ReceiveFirst(Messages.ItemRemoval).Values);
        Assert.Equal((fullStack.Id, ore.maxStack.Value - 3), IdAndNumber(player.ReceiveFirst(Messages.ItemUpdated)));
        player.RunOnServer(session => Assert.Equal(ore.maxStack.Value + 2, session.Count(ore)));

        static (long, int) IdAndNumber(ItemData item) => (item.Id, item.ItemParam);
    }

    [Fact]
    public async Task Payments_take_missing_materials_from_the_storage_box()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            session.Give(ore, 2);
            // The entry is written straight into the stored data, without a call that announces
            // it, and the box is still sent to the player afterwards.
            session.Get<RoleStorageData>().RoleStorageItemValues.Add(new RoleStorageItemValue { ItemId = 1, ItemIndex = 5, ItemType = 1, ItemNumber = 9 });
        });
        // The codes are sorted because the order of these two messages doesn't matter here.
        Assert.Equal([Messages.ItemAdded.Code, Messages.StorageBox.Code], player.ReceiveCodes(2).Order());
        player.RunOnServer(session => session.Pay(ore, 5));
        Assert.Equal([Messages.ItemRemoval.Code, Messages.StorageBox.Code], player.ReceiveCodes(2).Order());
        // The bag pays its 2 and the box the missing 3. The message holds the item's index, its
        // type and the number taken from the box.
        Assert.Equal([5, 1, 3], player.ReceiveFirst(Messages.StorageCost).Values);
    }

    [Theory]
    [InlineData(1, 9)]
    [InlineData(2, 0)]
    public async Task Contents_move_to_the_bag_when_the_last_storage_box_is_removed(int boxes, int inBag)
    {
        using var player = await Play();
        var iron = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "铁锭");
        var id = 0L;
        player.RunOnServer(session =>
        {
            session.Give(DataTemplate.Shipped.itemTemplates.First(static item => item.name == "矿石箱"), boxes);
            id = session.Bag(ItemType.Special)[0].Id;
            session.Get<RoleStorageData>().RoleStorageItemValues.Add(
                new RoleStorageItemValue { ItemId = 1, ItemIndex = iron.index.Value, ItemType = (int)iron.itemType, ItemNumber = 9 });
        });
        Assert.Equal(200, (await player.Request(Messages.ItemRemoval, new Int64Array2Data { Values = { id, (int)ItemType.Special } })).Status);
        // Count includes the boxes unless told otherwise, so the total stays 9 in both cases. Only
        // the place differs: with one box the iron moves to the bag, with two it stays stored.
        player.RunOnServer(session => Assert.Equal((inBag, 9), (session.Count(iron, withBoxes: false), session.Count(iron))));
    }

    /// <summary>
    /// Both values must be over their limit for a refusal, 500 for enchanting and 5000 for forging.
    /// The second and third case each put one of them exactly on its limit, and the piece can be
    /// dismantled.
    /// </summary>
    [Theory]
    [InlineData(501, 5001, 400)]
    [InlineData(501, 5000, 200)]
    [InlineData(500, 5001, 200)]
    public async Task Equipment_with_much_enchant_and_forge_experience_cant_be_dismantled(long enchantExp, long forgeExp, int status)
    {
        using var player = await Play();
        player.RunOnServer(session => session.Give(sword));
        var piece = player.ReceiveFirst(Messages.ItemAdded);
        player.RunOnServer(session => (session.GetPiece(piece.Id).EnchantExp, session.GetPiece(piece.Id).ForgeExp) = (enchantExp, forgeExp));
        Assert.Equal(status, (await player.Request(Messages.ItemRemoval, new Int64Array2Data { Values = { piece.Id, (int)ItemType.Equipment } })).Status);
    }

    [Fact]
    public async Task Changes_of_money_and_experience_are_sent_to_the_player()
    {
        using var player = await Play();
        player.RunOnServer(session => session.Give(soulStone, 100));
        Assert.Equal(100, player.ReceiveFirst(Messages.Inventory).SpriteStones);
        player.RunOnServer(session => session.Pay(Money.Gems, 1));
        // A new account starts with 300 gems, which the refusal test below relies on when it
        // spends them all.
        Assert.Equal(299, player.ReceiveFirst(Messages.Inventory).Gem);
        player.RunOnServer(session => session.Give(Money.Souls, 7));
        Assert.Equal([player.RoleId, 7, 7], player.ReceiveFirst(Messages.SoulExpGain).Values);
        // The first level takes 24 and the second 43, so the hero reaches level 3 with 5 left
        // over. The message shows this rest and the total of 72.
        player.RunOnServer(session => session.Give(Money.Experience, 24 + 43 + 5));
        Assert.Equal([3], player.ReceiveNext(Messages.LevelUp).Int32Values);
        Assert.Equal([player.RoleId, 5, 72], player.ReceiveFirst(Messages.ExpGain).Values);
    }

    [Fact]
    public async Task A_refused_request_changes_nothing_and_sends_the_reason()
    {
        using var player = await Play();
        player.RunOnServer(session => session.Give(ore, 5));
        player.ReceiveFirst(Messages.ItemAdded);
        var role = await player.Fetch(Messages.WholeRole);

        player.RunOnServer(session =>
        {
            // The first payment would succeed and the message would be sent, but the hero has no
            // soul stones. The reason must arrive as the first message, so neither the removed ore
            // nor the gems message may get out.
            session.Pay(ore, 5);
            session.Send(Messages.Gems, new Int64Data());
            session.Pay(Money.SoulStones, 1);
        });
        Assert.Equal("魂石不足", player.ReceiveFirstText());
        player.RunOnServer(session => session.Pay(ore, 6));
        Assert.Equal("材料不足", player.ReceiveFirstText());
        player.RunOnServer(session => session.Give(sword, 1000));
        Assert.Equal("背包已满", player.ReceiveFirstText());
        player.Language = LanguageType.EN;
        player.RunOnServer(session => session.For(99));
        Assert.Equal("No such player", player.ReceiveFirstText());
        player.Language = LanguageType.CN;
        // Protobuf messages compare by content, so this one check covers all four refusals above.
        Assert.Equal(role, await player.Fetch(Messages.WholeRole));

        player.RunOnServer(session => session.Pay(Money.Gems, 300));
        player.ReceiveFirst(Messages.Inventory);
        // The request names a job and one of its skins. A skin that is unlocked by an item is
        // passed over, because the purchase has to fail for lack of gems.
        var skin = new Int32Array2Data { Values = { 14, DataTemplate.Shipped.jobTemplates[14]!.skins.First(skin => !skin.itemUnlock).index.Value } };
        Assert.Equal(400, (await player.Request(Messages.SkinPurchase, skin)).Status);
        Assert.Equal("宝石不足", player.ReceiveFirstText());
        player.SendTcp(Messages.SkinPurchase, skin);
        Assert.Equal("宝石不足", player.ReceiveFirstText());
    }

    [Fact]
    public async Task Rewards_that_dont_fit_into_the_bag_are_sent_by_mail()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            session.Give(sword, session.FreeSlots(ItemType.Equipment));
            // Both calls find the bag full and end up in a single letter with 3 swords, while the
            // soul stones need no slot and are credited directly.
            session.GiveOrMail(sword);
            session.GiveOrMail(sword, 2);
            session.GiveOrMail(soulStone, 3);
            var letter = Assert.Single(session.Get<RoleMail>().RoleMailValues);
            Assert.Equal(3, Assert.Single(letter.RoleMailItemValue).ItemNum);
            Assert.Equal(3, session.Owned(Money.SoulStones));
        });

        // Each claim takes only as many items as fit into the bag.
        var letter = player.FetchTcp(Messages.Mailbox).RoleMailValues[0].Id;
        // Of the 3 swords, 2 free slots take two and leave 1, no free slot leaves that 1 in the
        // mail, and one free slot takes it. The bag is full again after each claim.
        foreach (var (free, left) in ((int, int)[])[(2, 1), (0, 1), (1, 0)])
        {
            player.RunOnServer(session =>
            {
                for (var i = 0; i < free; i++)
                    session.Bag(ItemType.Equipment).RemoveAt(0);
            });
            player.SendTcp(Messages.MailClaim, new Int64Data { Value = letter });
            player.RunOnServer(session => Assert.Equal((left, 0),
                (session.Get<RoleMail>().RoleMailValues.Sum(static mail => mail.RoleMailItemValue[0].ItemNum), session.FreeSlots(ItemType.Equipment))));
        }
    }

    [Fact]
    public async Task A_claimed_gift_that_doesnt_fit_into_the_bag_is_mailed_again()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            session.Give(sword, session.FreeSlots(ItemType.Equipment));
            Mails.Send(session, MailTitle.Won, "", [(sword, 1, false)]);
        });
        player.SendTcp(Messages.MailClaim, new Int64Data { Value = player.FetchTcp(Messages.Mailbox).RoleMailValues[0].Id });
        Assert.Equal("背包已满", player.ReceiveNextText());
        // Exactly one letter may remain, so the claimed one is gone and its sword has moved to a
        // new letter with another title.
        Assert.Equal(MailTitle.BagWasFull, Assert.Single(player.FetchTcp(Messages.Mailbox).RoleMailValues).MailTitle);
    }

    [Fact]
    public async Task Expired_letters_are_removed_but_the_players_own_property_is_kept()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            // Without the starting gems, the balance at the end consists only of what expired
            // letters paid out.
            session.Account.Gems = 0;
            session.Give(sword, session.FreeSlots(ItemType.Equipment));
            session.GiveOrMail(sword);
            session.Get<RoleMail>().RoleMailValues.Add([new RoleMailValue { Id = 1, MailTitle = "[0]", Gem = 70 },
                new RoleMailValue { Id = 2, MailTitle = "[9]", Gem = 5 }]);
            foreach (var letter in session.Get<RoleMail>().RoleMailValues)
                letter.ExpireDate = session.Now / 1000 - 1;
        });
        PassTime(1);
        player.RunOnServer(session =>
        {
            // The titles decide what happens to the gems: the 70 from "[0]" are credited, the 5
            // from "[9]" are lost. The mailed sword can't go into the full bag, so its letter
            // stays and gets a later date.
            Assert.Equal(70, session.Owned(Money.Gems));
            var letter = Assert.Single(session.Get<RoleMail>().RoleMailValues);
            Assert.Equal((1, true), (Assert.Single(letter.RoleMailItemValue).ItemNum, letter.ExpireDate > session.Now / 1000));
        });
    }

    [Fact]
    public async Task After_a_long_absence_old_letters_stay_readable_for_three_days()
    {
        using var player = await Play();
        player.RunOnServer(static session => Mails.Send(session, "[9]", new RoleMailValue { Gem = 5 }));
        PassTime(40);
        await RestartServer();
        Time.Advance(TimeSpan.FromDays(50));
        using var back = await Reconnect(player);
        PassTime(1);
        // The letter has the title that lost its gems in the test above, yet it survives 50 days
        // of absence. Its end is set anew on the return, to exactly 259,200 seconds from now.
        back.RunOnServer(static session =>
            Assert.Equal(3 * 24 * 3600, Assert.Single(session.Get<RoleMail>().RoleMailValues).ExpireDate - session.Now / 1000));
    }
}
