/*
 * Plays one client against the local server with random item requests, to prove that nothing is
 * lost, doubled or shown wrongly. The test stocks the role through RunOnServer, measures its total
 * worth once, then repeats rounds of SendRandomRequest, WaitForAnswers and a check on the server
 * session. Worth must equal the first measurement, and AssertSameItems compares the client's
 * managers with the session. The check is only valid after WaitForAnswers, as before that the
 * client can lag behind. The ids known so far are carried from one request to the next.
 */
using Google.Protobuf.Collections;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.LocalServer;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Proto;

namespace Lantern.Tests.Items;

/// <summary>Sends many random requests about items, and checks that client and server stay consistent.</summary>
public sealed class RandomItemRequestTests : AccountTest
{
    /// <summary>
    /// Up to 100 x 10 = 1000 requests, with a check after each ten. A draw whose guard fails sends
    /// nothing.
    /// </summary>
    const int Rounds = 100, ActionsPerRound = 10;

    /// <summary>
    /// The one item that the test uses up, so Worth only has to add back the price of this one.
    /// </summary>
    static readonly ItemTemplate cake = Named("桂花糕");

    /// <summary>
    /// The fixed seed repeats the same series of numbers in each run.
    /// </summary>
    readonly Random random = new(1);
    long[] knownIds = [];
    /// <summary>
    /// Raised before each wait, so that no wait can be ended by the answer to an earlier one.
    /// </summary>
    int latestService = 100;

    static RoleInventoryManager Bag => RoleInventoryManager.GetInstance();

    /// <summary>All items have a price. The total value stays the same if the proceeds of sold items and the price of used ones are counted as well.</summary>
    [Fact]
    public void Thousand_quick_requests_neither_lose_nor_create_items()
    {
        Play();
        RunOnServer(static session =>
        {
            session.Give(Money.Gems, 5000);
            // Only the entry with the number 70 is given as bound, so bound and unbound stacks are
            // both covered.
            foreach (var (name, number) in ((string, int)[])[("青铜原石", 2500), ("铁矿石", 70), ("回春丹", 300), ("桂花糕", 200), ("粗布囊", 4), ("矿石箱", 1), ("药箱", 1)])
                session.Give(Named(name), number, isBound: number == 70);
            // A piece without a price would add nothing to the total by its price, so losing it
            // could go unnoticed.
            foreach (var piece in session.Data.equipmentTemplates.Where(static piece => piece.price.Value > 0).Take(30))
                session.Give(piece);
        });
        // The reference is taken after the gifts and before the first request. It must not be
        // measured again later.
        var (worth, stored) = (0L, 0);
        RunOnServer(session => worth = Worth(session));
        for (var round = 0; round < Rounds; round++)
        {
            for (var action = 0; action < ActionsPerRound; action++)
                SendRandomRequest();
            WaitForAnswers();
            RunOnServer(session =>
            {
                Assert.Equal(worth, Worth(session));
                AssertSameItems(session);
                stored += session.Get<RoleStorageData>().RoleStorageItemValues.Count;
            });
        }
        // Guards against a run that proves nothing: storage must have held something after at
        // least one round, and the role must own soul stones at the end.
        Assert.True(stored > 0 && Bag.GetSpriteStoneNum() > 0);
    }

    void Play()
    {
        EnterWorld();
        // SendRandomRequest needs at least one id, because indexing an empty array throws. So this
        // waits until the client has its inventory.
        WaitFor(static () => Bag.roleInventoryData.Value.Id > 0);
    }

    /// <summary>Sends a random request for an existing item, or sometimes for one that is already gone.</summary>
    void SendRandomRequest()
    {
        // The last five ids of the previous list stay in front, even if their items are gone by
        // now. An id that still exists can occur twice, which only raises its chance.
        knownIds = [.. knownIds.TakeLast(5), .. Enum.GetValues<ItemType>().SelectMany(static type => Bag.GetList(type)).Select(static item => item.Id),
            .. WarehouseManager.GetInstance().page.Value.ItemDataList.Select(static item => item.Id)];
        var id = knownIds[random.Next(knownIds.Length)];
        // If the id isn't in the bag, for example because it lies in the warehouse, this gives the
        // enum's default value 0.
        var type = Enum.GetValues<ItemType>().FirstOrDefault(type => Bag.GetList(type).Any(item => item.Id == id));
        switch (random.Next(12))
        {
            case 0:
                Request(Messages.ItemRemoval, new() { Values = { id, (int)type } });
                break;
            case 1 or 2:
                Request(Messages.ItemLock, new() { Values = { id, (int)type } });
                break;
            case 3 or 4:
                Request(Messages.WarehousePut, new() { ItemId = id, ItemType = (int)type });
                break;
            case 5 or 6:
                Request(Messages.WarehouseTake, id);
                break;
            case 7:
                Request(Messages.StorageFill, DataTemplate.Shipped.storageBoxTemplates.ElementAt(random.Next(2)).index.Value);
                break;
            case 8 when StorageBoxManager.GetInstance().storage is { Count: > 0 } stored:
                // The number is 1 to 199 regardless of what the entry holds, so a request can ask
                // for more than is there.
                Request(Messages.StorageTake, new() { Values = { stored[random.Next(stored.Count)].ItemId, random.Next(1, 200) } });
                break;
            case 9:
                Request(Messages.BagWear, id);
                break;
            case 10 when BagManager.GetInstance().bags is { Count: > 0 } bags:
                Request(Messages.BagRemoval, bags[random.Next(bags.Count)].BagId);
                break;
            case 11 when Bag.GetRoleInventorySuppliesData().FirstOrDefault(static item => item.ItemIndex == cake.index.Value) is { } stack:
                Request(Messages.ItemUse, stack.Id);
                break;
        }
    }

    /// <summary>Waits for all answers. The server answers in order, so the test sends one more request and waits for its answer.</summary>
    void WaitForAnswers()
    {
        // Sent before the request that is waited for, so the first page is up to date when
        // AssertSameItems compares it.
        WarehouseManager.GetInstance().RequestPage(0);
        var service = ++latestService;
        // The value must differ from 0 beforehand, otherwise the wait below could end before the
        // answer has come.
        VipManager.GetInstance().Watch(service).Value = 1;
        VipManager.GetInstance().RequestVipLeftTimes(service);
        WaitFor(() => VipManager.GetInstance().GetTargetVIPLeftTimes(service) == 0);
    }

    static void AssertSameItems(Session session)
    {
        foreach (var type in Enum.GetValues<ItemType>())
        {
            Assert.Equal(session.Bag(type), Bag.GetList(type).Select(static item => item.origin));
            // The client keeps its own copy of both values beside the server's data, and the two
            // must not drift apart.
            Assert.All(Bag.GetList(type), static item => Assert.Equal((item.origin!.ItemParam, item.origin.IsLocked), (item.ItemParam, item.IsLocked)));
        }
        Assert.Equal(session.Role.RoleInventoryData, Bag.roleInventoryData.Value);
        Assert.Equal(session.Get<RoleStorageData>().RoleStorageItemValues, StorageBoxManager.GetInstance().storage);
        Assert.Equal(session.Get<BagData>().BagValue, BagManager.GetInstance().bags);
        // The client holds a single page, so the server's list is cut to the size of one.
        Assert.Equal(session.Get<WarehouseData>().ItemDataList.Take(WarehouseRules.PageSize), WarehouseManager.GetInstance().page.Value.ItemDataList);
    }

    /// <summary>Returns the value in soul stones of all that the role has, including its money and the cakes that it has eaten.</summary>
    static long Worth(Session session)
    {
        var items = Enum.GetValues<ItemType>().SelectMany(session.Bag).Concat(session.Get<WarehouseData>().ItemDataList).ToList();
        // An item that was moved but also left in its old place would show up here as a repeated
        // id.
        Assert.Equal(items.Count, items.DistinctBy(static item => item.Id).Count());
        // An item of type 0 counts once, others ItemParam times: a price of 10 with ItemParam 5
        // adds 50. For cakes, 1500 seconds left at 600 per cake are 2.5, rounded up to 3. This
        // holds only while less than one duration has passed since the first cake.
        return session.Owned(Money.SoulStones) + cake.price.Value * CakesEaten(session.Get<BuffData>().BuffValues, session.Now)
            + items.Sum(item => WorthOf(session, item.ItemIndex, item.ItemType) * (item.ItemType == 0 ? 1 : item.ItemParam))
            + session.Get<RoleStorageData>().RoleStorageItemValues.Sum(entry => WorthOf(session, entry.ItemIndex, entry.ItemType) * entry.ItemNumber)
            + session.Get<BagData>().BagValue.Sum(bag => WorthOf(session, bag.BagIndex, (int)ItemType.Special));
    }

    static long WorthOf(Session session, int index, int type) => WorthOf(session.Data.FindItem(index, type)!);

    /// <summary>
    /// Adds what selling yields, down through the rewards' own rewards. A price of 3 and a reward
    /// of 2 pieces worth 5 each give 13. The rewards must not lead back to the item itself.
    /// </summary>
    static long WorthOf(ItemTemplate item) => item.price.Value + item.sellRewards.Sum(static reward => reward.number.Value * WorthOf(reward.itemTemplate));

    /// <summary>Returns how many cakes the role has eaten. Each one extends the buff by its duration.</summary>
    static long CakesEaten(RepeatedField<BuffValue> buffs, long now) =>
        buffs.FirstOrDefault() is { } buff ? (long)Math.Ceiling((buff.BuffOverTime - now / 1000.0) / buff.BuffDuring) : 0;

    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.First(item => item.name == name);
}
