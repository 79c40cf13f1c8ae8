/*
 * Checks what a player gets on logging in or from the whole server, mostly by moving the test
 * clock across days and asking the server again. CountGifts is shared by the login gift tests and
 * reduces the calendar to the numbers of claimed and claimable days. Where nothing should arrive,
 * a test sends another request afterwards and checks what comes before its answer. Some tests
 * reconnect, because a client loses its connection when the clock jumps while it is idle.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the daily login gifts, gift codes, announcements and server events.</summary>
public sealed class WelcomeTests : ServerTest
{
    /// <summary>
    /// The values of a day's status that CountGifts looks for.
    /// </summary>
    const int Claimable = 1, Claimed = 2;

    [Fact]
    public async Task The_login_gift_can_be_claimed_once_a_day_even_if_the_clock_is_changed()
    {
        using var player = await Play("青松");
        var start = Time.GetUtcNow();
        await Claim(0, isNew: true);
        await Claim(1, isNew: false);
        Time.Advance(TimeSpan.FromDays(3));
        // Missed days aren't made up for: three days later there is one new gift, and the count
        // goes from 1 to 2.
        await Claim(1, isNew: true);
        // Sets the clock back, and forward again to the same day.
        Time.Advance(start - Time.GetUtcNow());
        // An earlier date than that of the last claim offers nothing, and neither does the return
        // to the day that was already used.
        await Claim(2, isNew: false);
        Time.Advance(TimeSpan.FromDays(3));
        await Claim(2, isNew: false);
        // The variable is the number of gifts claimed before, so 2 to 27 makes 26 more claims and
        // 28 in total.
        for (var day = 2; day < 28; day++)
        {
            Time.Advance(TimeSpan.FromDays(1));
            await Claim(day, isNew: true);
        }
        // The full calendar stays visible for the rest of the day. Only the next day starts a new
        // one with no claimed gifts.
        await Claim(28, isNew: false);
        Time.Advance(TimeSpan.FromDays(1));
        await Claim(0, isNew: true);

        // Checks the counts around a claim. The request is sent even if no gift is due, and must
        // then leave the counts as they are.
        async Task Claim(int claimedBefore, bool isNew)
        {
            Assert.Equal((claimedBefore, isNew ? 1 : 0), await CountGifts(player));
            await player.Request(Messages.DailyBonusClaim);
            Assert.Equal((isNew ? claimedBefore + 1 : claimedBefore, 0), await CountGifts(player));
        }
    }

    /// <summary>The clock is set forward by that many days before or after the role is created, and later corrected.</summary>
    [Theory]
    [InlineData(0, 9999)]
    [InlineData(9999, 0)]
    public async Task A_wrong_clock_delays_the_next_login_gift_by_no_more_than_a_day(int daysBeforeCreation, int daysAfterCreation)
    {
        // One of the two offsets is 9999 and the other 0, so the clock is equally far ahead at the
        // claim and the same correction fits both cases.
        Time.Now += TimeSpan.FromDays(daysBeforeCreation);
        using var player = await Play("青松");
        Time.Now += TimeSpan.FromDays(daysAfterCreation);
        await player.Request(Messages.DailyBonusClaim);
        Time.Now -= TimeSpan.FromDays(9999);
        // The claim now lies far in the future. It still counts, but the next gift must come after
        // one day and not after 9999.
        Assert.Equal((1, 0), await CountGifts(player));
        Time.Advance(TimeSpan.FromDays(1));
        Assert.Equal((1, 1), await CountGifts(player));
    }

    [Fact]
    public async Task A_client_that_was_offline_at_midnight_gets_the_daily_updates_on_returning()
    {
        using var player = await Play();
        await player.Fetch(Messages.WholeRole);
        player.Dispose();
        // The first return is a day later and brings one update. The second is on the same day and
        // brings none, so the expected number equals the days passed.
        for (var days = 1; days >= 0; days--)
        {
            Time.Advance(TimeSpan.FromDays(days));
            using var back = await Reconnect(player);
            await back.Fetch(Messages.WholeRole);
            Assert.Equal(days, back.ReceiveAll(Messages.DailyBonusCount).Count);
        }
    }

    [Fact]
    public async Task A_new_day_is_announced_as_soon_as_a_client_can_be_reached_again()
    {
        using var sleeper = await Play();
        // A jump of a whole day makes the server drop the idle connection, so the new day can't be
        // announced until the client is back.
        Time.Advance(TimeSpan.FromDays(1));
        sleeper.AssertDisconnected();
        using var player = await Reconnect(sleeper);
        PassTime(1, times: 2);
        Assert.Single(player.ReceiveAll(Messages.DailyBonusCount));
    }

    [Fact]
    public async Task A_login_gift_that_doesnt_fit_into_the_bag_can_be_claimed_later()
    {
        using var player = await Play("青松");
        await player.Request(Messages.DailyBonusClaim);
        Time.Advance(TimeSpan.FromDays(1));
        // Without supply slots the gift has no room. The claim fails with 400 and must leave the
        // gift claimable instead of using it up.
        player.RunOnServer(static session => session.Role.RoleInventoryData.SupplySlot = 0);
        Assert.Equal(400, (await player.Request(Messages.DailyBonusClaim)).Status);
        Assert.Equal((1, 1), await CountGifts(player));
        player.RunOnServer(static session => session.Role.RoleInventoryData.SupplySlot = 20);
        Assert.Equal(200, (await player.Request(Messages.DailyBonusClaim)).Status);
        Assert.Equal((2, 0), await CountGifts(player));
    }

    [Fact]
    public async Task A_gift_code_can_be_redeemed_once_per_account_even_if_sent_repeatedly()
    {
        using var player = await Play("青松");
        var gems = 0;
        Redeem("nonsense", "没有这个礼包码", 0);
        Redeem("Lantern2026", "兑换成功", 100);
        PassTime(1.5);
        // Upper and lower case make no difference, so this is the code that was redeemed before.
        Redeem("LANTERN2026", "这个礼包码已经用过了", 0);

        // Sends the code ten times and expects a single answer and a single gain.
        void Redeem(string code, string answer, int gain)
        {
            player.RunOnServer(session => gems = session.Account.Gems is var now ? (int)now : 0);
            for (var i = 0; i < 10; i++)
                player.SendTcp(Messages.GiftCode, new StringArrayData { Values = { code } });
            // This request marks the end. When its answer arrives, the texts collected until then
            // are the answers to the codes sent before it.
            player.SendTcp(Messages.Dungeons);
            var answers = new List<string>();
            while (player.ReceiveFirst() is var envelope && envelope.DataType != Messages.Dungeons.Code)
                if (envelope.DataType == Messages.ServerText.Code)
                    answers.Add(Player.Read<CommonResponse>(envelope.Data.ToByteArray()).MsgString);
            Assert.Equal([answer], answers);
            player.RunOnServer(session => Assert.Equal(gems + gain, session.Account.Gems));
        }
    }

    [Fact]
    public async Task Announcements_are_sent_in_the_players_language_until_they_are_read()
    {
        using var player = await Play("青松");
        var chinese = FetchUnlessKnown(0, LanguageType.CN);
        Assert.Equal("灯会开市", chinese.NoticeTitle);
        // Knowing the Chinese announcement isn't enough when the language changes, so the server
        // sends the Russian one.
        var russian = FetchUnlessKnown(chinese.NoticeId, LanguageType.RU);
        Assert.Equal("Ярмарка фонарей открыта", russian.NoticeTitle);
        player.SendTcp(Messages.Announcement, new Int32Array2Data { Values = { russian.NoticeId, (int)LanguageType.RU } });
        // The answer about gems must be the very first message. An announcement that was sent
        // again would come before it and fail the test.
        player.SendTcp(Messages.Gems);
        player.ReceiveFirst(Messages.Gems);

        AnnouncementData FetchUnlessKnown(int knownId, LanguageType language)
        {
            player.SendTcp(Messages.Announcement, new Int32Array2Data { Values = { knownId, (int)language } });
            return player.ReceiveNext(Messages.Announcement);
        }
    }

    [Fact]
    public async Task The_forge_event_raises_the_forging_chance_of_all_players_for_an_hour()
    {
        using var player = await Play("青松");
        // The second player does nothing, which shows that the event and its notice reach
        // everybody.
        using var other = await Play("素秋");
        player.RunOnServer(static session => session.Give(DataTemplate.Shipped.itemTemplates.First(static item => item.name == "锻火令")));
        // Using an item takes the id of the entry in the bag, which differs from the item's index
        // and has to be looked up first.
        var id = (await player.Fetch(Messages.WholeRole)).InventorySuppliesData.ItemData.First(static item => item.ItemIndex == 1141).Id;
        Assert.Equal(200, (await player.Request(Messages.ItemUse, new Int64Data { Value = id })).Status);
        Assert.Equal([1], other.ReceiveNext(Messages.ServerEvents).Int32Values);
        Assert.Equal("青松", other.ReceiveNext(Messages.ForgeEventNotice).RoleName);
        // One minute more than the hour that the event lasts.
        Time.Advance(TimeSpan.FromMinutes(61));
        other.RunOnServer(static session => Assert.False(ServerEvents.HasForgeEvent(session)));

        var safe = ItemUtil.safeForgeLevels[(int)EquipmentType.MainHands];
        // Beyond the safe levels the event adds 0.05 to the chance, compared to three decimals
        // because of rounding.
        Assert.Equal(ItemUtil.GetForgeChance(EquipmentType.MainHands, safe + 3, false) + 0.05,
            ItemUtil.GetForgeChance(EquipmentType.MainHands, safe + 3, false, hasForgeEvent: true), 3);
        // At level 0 the chance is already 1, and the event must not raise it above that.
        Assert.Equal(1, ItemUtil.GetForgeChance(EquipmentType.MainHands, 0, false, hasForgeEvent: true));
    }


    static async Task<(int Claimed, int Claimable)> CountGifts(Player player)
    {
        var days = (await player.Fetch(Messages.DailyBonus)).DailyLoginBonusValues;
        return (days.Count(static day => day.Status == Claimed), days.Count(static day => day.Status == Claimable));
    }
}
