/*
 * Plays a client against a local server and compares the state of both. Play runs one round: it
 * opens a view or begins a fight, taps around, and sometimes causes faults that it repairs before
 * the round ends. After the last round, the random test polls Differences until it returns an
 * empty list or a minute has passed. Differences reads both sides within one server call, so the
 * client must have a current role by then. The second test changes server data while the
 * connection is dead and puts the same comparison after the repair.
 */
using System.Globalization;
using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Game.Challenges;
using Lantern.Game.Equipment;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.World;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Net;
using Proto;
using Xunit.Abstractions;

namespace Lantern.Tests.World;

/// <summary>
/// Plays the game with random taps, fights and connection losses. Nothing may fail, and client and server must agree at the end.
/// <c>HOURS=24 dotnet test --filter RandomPlay</c> plays longer and also measures the memory after each hour.
/// </summary>
public sealed class RandomPlayTests(ITestOutputHelper output) : BadConnectionTest
{
    /// <summary>Actions that open the views a player can reach.</summary>
    internal static readonly Action[] Views =
    [
        Open<DungeonListDialog>, Open<RaidBossListDialog>, Open<ActiveMobsRaidDialog>, Open<ArenaSingleDialog>, Open<ArenaTeamDialog>, Open<PkDialog>,
        Open<AnotherWorldDialog>,
        Open<WorldBossCheckDialog>, Open<GuildHunterBossSelectDialog>, Open<GuildShareBossDialog>, Open<GuildDungeonDialog>,
        static () => GuildManager.GetInstance().Open(),
        Open<OtherMapTreasureDialog>, Open<MapTreasureDialog>, Open<WorldMapPanel>, Open<FriendPanel>, Open<TeamInviteDialog>, Open<MailPanel>,
        Open<InventoryPanel>, Open<CraftPanel>, Open<RoleSkillPanel>, Open<RoleStatePanel>, Open<ExchangeDialog>, Open<AuctionPanel>,
        Open<GachaDialog>, Open<GemShopDialog>,
        Open<RandomShopDialog>, Open<ArtifactDialog>, Open<MobCardDialog>, Open<RankingsDialog>, Open<DailyLoginBonusDialog>, Open<SettingsDialog>,
        Open<ForgeTransDialog>, Open<WarehouseDialog>, static () => View<SummonBossInfoDialog>().Show(new BossSummonDetail { worldBossTemplate = Boss }),
    ];

    /// <summary>
    /// Half an hour unless the variable is set. The invariant culture makes "0.5" parse with a dot
    /// on a machine with any regional settings. Text that isn't a number throws while the class is
    /// initialized.
    /// </summary>
    static readonly double hours = double.Parse(Environment.GetEnvironmentVariable("HOURS") ?? "0.5", CultureInfo.InvariantCulture);

    /// <summary>
    /// The boss with the lowest level. The summoning view and the supplies both use it, so the
    /// given summoning item belongs to the boss in that view.
    /// </summary>
    static WorldBossTemplate Boss => DataTemplate.Shipped.worldBossTemplates.MinBy(static boss => boss.level.Value)!;

    /// <summary>
    /// The level also seeds the world and the random choices, so the two cases differ in their
    /// sequence of actions as well as in the hero.
    /// </summary>
    [Theory]
    [InlineData(25)]
    [InlineData(66)]
    public void Client_and_server_agree_after_random_play(int level)
    {
        EnterWorld(seed: level, level);
        var random = new Random(level);
        var memory = new List<long>();
        // The time is only checked between rounds, so a round that has begun is finished even if
        // it runs past the limit.
        for (var begin = Time.Now; Time.Now - begin < TimeSpan.FromHours(hours);)
        {
            // With two samples in the list, the next one is due after three hours. A run of half
            // an hour takes none.
            if (Time.Now - begin >= TimeSpan.FromHours(memory.Count + 1))
            {
                // Only the test keeps the list of played sounds, so it must not count as used memory.
                Game.Audio.Played.Clear();
                Game.Audio.Volumes.Clear();
                // Passing true collects garbage first, so the number shows what is still
                // referenced. The shift by 10 turns bytes into KB.
                memory.Add(GC.GetTotalMemory(true) >> 10);
                output.WriteLine($"After {memory.Count} hours: {memory[^1]} KB");
            }
            Play(random);
        }

        // The last round may have ended in the role list, but Differences needs a current role on
        // the client.
        if (!RoleInGame.GetInstance().IsRoleInGame)
            Enter();
        // Compares before each pass and stops at the first empty list. Otherwise both sides run
        // for another second, so that messages still on their way can arrive. What differs after
        // 60 seconds is the failure message.
        for (var since = Time.Now; Differences() is { Count: > 0 } differences; RunBoth(1))
        {
            Assert.True(Time.Now - since < TimeSpan.FromSeconds(60), string.Join("\n", differences));
            // Closes open questions, such as whether to continue a fight.
            PanelManager.GetInstance().CloseAllViews();
            Request(Messages.Guild);
            Request(Messages.Mailbox);
        }
        // In the first hours, the world still fills with computer players and their items.
        const int SettlingHours = 8;
        // Index 8 is the ninth sample, so at least nine are needed. If it was 200,000 KB, the last
        // one must stay below 220,000 KB.
        if (memory.Count > SettlingHours)
            Assert.True(memory[^1] < 1.1 * memory[SettlingHours], string.Join(", ", memory));
    }

    /// <summary>Tested in a place without monsters, because there the server doesn't send these data again by itself.</summary>
    [Fact]
    public void Changes_made_during_a_connection_loss_reach_the_client_after_it()
    {
        EnterWorld(seed: 0, level: 25);
        RunOnServer(static session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(static place => place.spawnDetail.turnValues.Count == 0)));
        // Both views are open before the connection is lost, so the data change while the client
        // is already showing them.
        Open<InventoryPanel>();
        Open<WarehouseDialog>();
        RunBoth(10);
        ChangeConnection(ConnectionState.Dead);
        // Each line changes a different part of the server's data, so a part that isn't sent again
        // after the repair shows up as a difference of its own.
        RunOnServer(static session =>
        {
            session.Get<WarehouseData>().ItemDataList.Add(new ItemData { Id = 1 });
            session.Role.StateData.ModCardLevel = 3;
            session.Role.StateData.Level++;
            session.Give(Money.Experience, 100);
            session.Get<RoleJoinGameData>().ChallengeValue -= 5;
            session.Role.SkillData.RoleSkillValues[0].SkillUnlockLevel++;
            session.Get<BagData>().BagValue.Add(new BagValue { BagId = 1 });
            session.Get<RoleStorageData>().RoleStorageItemValues.Add(new RoleStorageItemValue { ItemNumber = 1 });
        });
        Repair();
        Assert.Empty(Differences());
        // Differences compares neither the warehouse nor the card level, so these two are checked
        // here against the values set above.
        Assert.Single(WarehouseManager.GetInstance().page.Value.ItemDataList);
        Assert.Equal(3, MobCardManager.GetInstance().progress.Value.CurrentLevel);
    }

    void Play(Random random)
    {
        const int TapsPerView = 12;
        // If a tap has led back to the role list, continue with the same hero.
        if (!RoleInGame.GetInstance().IsRoleInGame)
            Enter();
        PanelManager.GetInstance().CloseAllViews();
        // A quarter of the rounds try to begin a fight. If one is already running, the round opens
        // a view instead.
        if (random.Next(4) == 0 && !GameUtil.GetInstance().SpecialAction())
            FightStarter.All.Values.ElementAt(random.Next(FightStarter.All.Count)).Begin(this);
        else
            Views[random.Next(Views.Length)]();
        // Ends early when a tap has led out of the game, because the next round enters it again.
        for (var tap = 0; tap < TapsPerView && RoleInGame.GetInstance().IsRoleInGame; tap++)
        {
            // Never confirm a warning, such as the one before the account is deleted.
            View<WaringConfirmDialog>().Hide();
            // Of 16 equally likely numbers, two press Escape, one types a text and confirms it,
            // and the other 13 tap a button.
            switch (random.Next(16))
            {
                case 0 or 1:
                    Game.App.Input.PressKey(Key.Escape);
                    break;
                case 2:
                    Game.App.Input.Type("灯 7");
                    Game.App.Input.PressKey(Key.Enter);
                    break;
                default:
                    TapVisibleButton(random);
                    break;
            }
            // Usually a short step, so that taps hit views that are still opening or closing. One
            // in twenty is a pause of 0 to 59 seconds, in which fights can go on.
            RunBoth(random.Next(20) == 0 ? random.Next(60) : 0.2);
        }
        // Now and then, the connection, the server or the game fails.
        if (random.Next(12) == 0)
        {
            // The loop includes 0, so there are one to four faults: a 3 runs for 3, 2, 1 and 0.
            for (var faultsLeft = random.Next(4); faultsLeft >= 0; faultsLeft--)
            {
                CauseFault(random);
                // The pause can be 0, so a fault can also strike while the game still deals with
                // the one before.
                RunGame(random.Next(20));
            }
            Repair();
        }
        // Now and then, move to a place with treasure and get new money and items.
        if (random.Next(10) == 0)
            RunOnServer(static session =>
            {
                // A hero who is fighting stays where he is, but gets the supplies all the same.
                if (!Fights.IsInAny(session))
                    Maps.Arrive(session, session.Data.mapNodeTemplates.First(static place => place.mapTreasureTemplate is not null));
                GiveSupplies(session);
            });
    }

    /// <summary>
    /// Taps the first button, in random order, that a player could really hit at its centre. If all
    /// of them are covered, nothing is tapped.
    /// </summary>
    void TapVisibleButton(Random random)
    {
        var buttons = Game.Scene.Shown<Button>().Where(static button => button.Interactable).ToArray();
        random.Shuffle(buttons);
        foreach (var button in buttons)
        {
            var rect = button.Node.Rect!;
            // The centre is in the button's own coordinates. The node's matrix takes it to the
            // canvas, and the canvas to screen pixels.
            var point = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(rect.Min + rect.Size / 2, button.Node.World));
            // The topmost node at that point may be a label inside the button, so its parents are
            // searched. Another button or none means that something covers this one.
            if (Game.App.Pointer.FindAt(point)?.GetComponentInParent<Button>() != button)
                continue;
            Game.Tap(point.X, point.Y);
            return;
        }
    }

    static void GiveSupplies(Session session)
    {
        session.Give(Money.SoulStones, 1_000_000);
        session.Give(Money.Souls, 100_000);
        session.Give(Money.Gems, 1000);
        session.GiveOrMail(Boss.summonItemTemplate!, 1);
        // The range starts at 1, so the first template is never chosen.
        session.GiveOrMail(session.Data.itemTemplates.ElementAt(session.Random.Range(1, session.Data.itemTemplates.Count())), 1);
    }

    /// <summary>
    /// Returns one line for each value that differs. The list is filled inside the server call, so
    /// that call must have finished before the return.
    /// </summary>
    List<string> Differences()
    {
        var differences = new List<string>();
        RunOnServer(session =>
        {
            var (serverRole, clientRole) = (session.Role, RoleManager.GetInstance().GetCurrentLocalRoleState()!);
            var (state, bag) = (serverRole.StateData, RoleInventoryManager.GetInstance());
            Compare("level", state.Level, clientRole.level.Value);
            Compare("soul level", state.UnlockLevel, clientRole.unlockLevel.Value);
            Compare("experience", state.Exp, clientRole.exp.Value);
            Compare("souls", state.SoulExp, clientRole.soulExp.Value);
            Compare("power", state.AttackPower, clientRole.attackPower.Value);
            Compare("place", serverRole.MapData.MapIndex, clientRole.mapId.Value);
            Compare("challenge points", session.Get<RoleJoinGameData>().ChallengeValue, GameUtil.GetInstance().challengePoints.Value.Now);
            Compare("money and room", serverRole.RoleInventoryData, bag.roleInventoryData.Value);
            CompareAll("pieces", serverRole.InventoryEquipmentData.ItemData, Items(bag.GetList(ItemType.Equipment)));
            CompareAll("things", serverRole.InventoryItemData.ItemData, Items(bag.GetList(ItemType.Item)));
            CompareAll("supplies", serverRole.InventorySuppliesData.ItemData, Items(bag.GetList(ItemType.Supplies)));
            CompareAll("special things", serverRole.InventorySpecialData.ItemData, Items(bag.GetList(ItemType.Special)));
            CompareAll("worn pieces", serverRole.RoleEquipmentData.EquipmentValue.Select(static worn => worn.EquipmentData),
                Items(RoleEquipmentManager.GetInstance().GetRoleEquipmentData()));
            CompareAll("party", Parties.MemberIds(session).Select(id => (id, session.For(id).Role.StateData.AttackPower)),
                TeamManager.GetInstance().members.Select(static member =>
                    (member.RoleId, member.encryptionTeamMemberValue.encryptionRoleStateData.attackPower)));
            CompareAll("storage", session.Get<RoleStorageData>().RoleStorageItemValues, StorageBoxManager.GetInstance().storage);
            CompareAll("bags", session.Get<BagData>().BagValue, BagManager.GetInstance().bags);
            CompareAll("mails", session.Get<RoleMail>().RoleMailValues, MailManager.GetInstance().mails);
            CompareAll("skills", serverRole.SkillData.RoleSkillValues.Select(static skill => (skill.SkillIndex, skill.SkillUnlockLevel)),
                RoleSkillManager.GetInstance().GetLocalRoleSkillValue().Values.Select(static skill => (skill.SkillIndex.Value, skill.SkillUnlockLevel.Value)));
            var (guild, shown) = (Guilds.Find(session), GuildManager.GetInstance().guild.Value);
            // Without a guild on either side, both tuples consist of nulls and are equal. A guild
            // known to only one side is reported.
            Compare("guild", (guild?.Name, guild?.Level, guild?.Exp, guild?.MemberIds.Count),
                (shown?.GuildName, shown?.GuildLevel, shown?.GuildExp, shown?.GuildMemberNumber));
            Compare("whether there is a fight", Fights.IsInAny(session), GameUtil.GetInstance().SpecialAction());
        });
        return differences;

        // Unwraps the client's items to the messages they were made from, so that both sides
        // compare the same type.
        static IEnumerable<ItemData> Items(IEnumerable<EncryptionItemData> items) => items.Select(static item => item.origin!);

        // Reports only what one side lacks: for A, B on the server and B, C on the client, it
        // shows A against C. Order and repetitions don't count.
        void CompareAll<T>(string what, IEnumerable<T> server, IEnumerable<T> client) =>
            Compare(what, string.Join(" ", server.Except(client)), string.Join(" ", client.Except(server)));

        void Compare<T>(string what, T server, T client)
        {
            if (!EqualityComparer<T>.Default.Equals(server, client))
                differences.Add($"{what}: the server knows {server}, the client {client}");
        }
    }
}
