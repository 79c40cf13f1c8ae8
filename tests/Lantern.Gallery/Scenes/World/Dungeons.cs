/*
 * Stages dungeon lists, details, shops and runs with invented server messages. DungeonScene.Open
 * sets the local hero and role id, then sends inventory and party; its subclasses call it first
 * and add their own dialog and data. DungeonDetail offers Change to alter its message before it is
 * sent. The runs derive from InGame and choose their monsters through Dungeon and TurnIndex, and
 * DungeonWon also plays the victory by changing the state that DungeonManager holds.
 */
using Lantern.Gallery.Scenes.Account;
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Gallery.Scenes.World;

/// <summary>Base class of scenes with dungeons, for a party of two.</summary>
public abstract class DungeonScene : GameScene
{
    protected const long OwnId = 1000021;

    public override bool IsAlsoBroad => true;

    protected static DungeonTemplate Cave => Shipped.Data.dungeonTemplates.Named("白骨洞");

    protected override void Open()
    {
        var hero = Role(OwnId, "青松", 14, 43, 43).StateData;
        hero.SoulExp = 3_205;
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(hero));
        SyncUtils.GetInstance().SetRoleId(OwnId);
        Receive(Messages.Inventory, new RoleInventoryData { Id = OwnId, SpriteStones = 128_450, Gem = 1260 });
        Receive(Messages.Team, new TeamData { LeaderId = OwnId, TeamMemberValues = { Member(hero), Member(Role(1000034, "素秋", 3, 41, 41).StateData) } });
    }

    /// <summary>
    /// SkillData and RoleEquipmentData are filled with empty messages rather than left null.
    /// </summary>
    protected static TeamMemberValue Member(RoleStateData state) => new() { StateData = state, SkillData = new(), RoleEquipmentData = new() };
}

public class DungeonList : DungeonScene
{
    protected override void Open()
    {
        base.Open();
        Open<DungeonListDialog>();
        // Counts up inside the Select below, so the listed dungeons get 0, 1, 2 and then 3
        // attempts. This relies on the query running once and in order; a second pass would go on
        // counting.
        var attemptsLeft = 0;
        Receive(Messages.Dungeons, new RoleDungeonInfo
        {
            RoleDungeonValues =
            {
                Shipped.Data.dungeonTemplates.Where(static dungeon => dungeon.defaultTimes.Value > 0).Select(dungeon => new RoleDungeonValue
                {
                    DungeonIndex = dungeon.index.Value, UnlockLevel = dungeon.unlockLevel.Value, LeftTimes = Math.Min(3, attemptsLeft++),
                    MaxTimes = 3, LeftResetTimes = 3,
                    MatchRoleNumber = dungeon == Cave ? 3 : 0, MatchTargetDungeonIndex = Cave.index.Value,
                }),
            },
        });
        Receive(Messages.Vip, new Int32Array2Data { Values = { 1, 27 } });
        Receive(Messages.RandomShop, new RandomShopInfo { ShopIndex = 33, RefreshCount = 2 });
    }
}

/// <summary>A dungeon whose second difficulty is unlocked.</summary>
public class DungeonDetail : DungeonScene
{
    protected override void Open()
    {
        base.Open();
        // The dialog is shown before its data arrives, and Change must run before the detail is
        // sent, or a subclass's additions would be missing from the message.
        View<DungeonDialog>().Show(Cave);
        var detail = new RoleDungeonDetailInfo { DungeonIndex = Cave.index.Value, LeftTimes = 2, MaxTimes = 3, LeftResetTimes = 3, UnlockDifficult = 1 };
        Change(detail);
        Receive(Messages.DungeonDetail, detail);
        Receive(Messages.DungeonTime, new Int32Array2Data { Values = { Cave.index.Value, 93 } });
    }

    protected virtual void Change(RoleDungeonDetailInfo detail) { }
}

/// <summary>The search for a party. One other player has joined, two are still missing.</summary>
public sealed class DungeonMatching : DungeonDetail
{
    /// <summary>
    /// MatchIndex is taken from the detail itself, so the search belongs to the dungeon that the
    /// dialog shows.
    /// </summary>
    protected override void Change(RoleDungeonDetailInfo detail) => detail.MatchingData = new MatchData
    {
        MatchType = 2, MatchIndex = detail.DungeonIndex,
        TeamMemberValues = { Member(Role(OwnId, "青松", 14, 43, 43).StateData), Member(Role(8, "沈未眠", 3, 42, 42).StateData) },
    };
}

/// <summary>A dungeon with an unfinished run, which the player can continue.</summary>
public sealed class DungeonUnderWay : DungeonDetail
{
    protected override void Change(RoleDungeonDetailInfo detail) => detail.DungeonLeftDuring = 725;
}

public sealed class DungeonRanks : DungeonDetail
{
    protected override void Open()
    {
        base.Open();
        View<DungeonRankDialog>().Show(Cave, 1);
        // Only the player's row gets OwnId, the others use their position as id. The player stands
        // third with a time of 71 + 22 = 93, the same number that DungeonDetail sends in
        // DungeonTime, so change both together.
        Receive(Messages.DungeonRanks, new DungeonRankData
        {
            DungeonRankValues =
            {
                new[] { ("白露", 5), ("阿辰", 14), ("青松", 14), ("柳影", 3), ("老张", 11), ("惊蛰", 7) }.Select(static (role, index) => new DungeonRankValue
                    {
                        RoleId = role.Item1 == "青松" ? OwnId : index, RoleName = role.Item1, JobIndex = role.Item2, RoleUnlockLevel = 46 - index,
                        CostTime = 71 + 11 * index
                    }),
            },
        });
    }
}

public sealed class DungeonShop : DungeonScene
{
    protected override void Open()
    {
        base.Open();
        Open<RandomShopDialog>();
        // ShopIndex 33 is also the one that DungeonList announces in its RandomShop message.
        Receive(Messages.RandomShopProducts, new RoleRandomShop
        {
            ShopIndex = 33, RefreshCount = 3,
            RoleRandomShopProducts = { Product("附魔石", 1, 300), Product("修复石", 100, 4), Product("锦盒", 1, 900), Product("铜钥匙", 1, 150) },
        });
    }

    /// <summary>
    /// The price doubles as Id, so two products with the same price would share one. The name must
    /// be that of an existing item, since its index and type are read from the template.
    /// </summary>
    static RoleRandomShopProduct Product(string name, int number, int price)
    {
        var item = Shipped.Data.itemTemplates.Named(name);
        return new()
        {
            Id = price, ProductId = name, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemLeftNum = number, CostItemIndex = 423,
            CostItemUnitPrice = price
        };
    }
}

/// <summary>The fight against the second turn of a dungeon's monsters.</summary>
public class DungeonRun : InGame
{
    public override float PictureSeconds => 6;

    protected virtual string Dungeon => "水牢寨";
    /// <summary>
    /// Counts from zero and indexes turnValues directly, so the chosen dungeon must have more turns
    /// than this number.
    /// </summary>
    protected virtual int TurnIndex => 1;

    protected override void Open()
    {
        base.Open();
        var dungeon = Shipped.Data.dungeonTemplates.Named(Dungeon);
        // Read once, so start and end refer to the same moment: 139 have passed and 761 are left
        // of 900 in total.
        var now = TimeUtils.GetInstance().TrickSecondTime();
        Receive(Messages.Dungeon, new DungeonState
        {
            DungeonIndex = dungeon.index.Value, TurnIndex = TurnIndex, DungeonStartTime = now - 139, DungeonEndTime = now + 761,
            MobDamages = { dungeon.spawnDetail.turnValues[TurnIndex].mobInfoValues.Select(static mob =>
                new MobDamage { MobIndex = mob.monsterTemplate.index.Value, MobLeftNum = mob.spawnNum.Value }) },
        });
    }
}

public sealed class DungeonBoss : DungeonRun
{
    /// <summary>
    /// The third turn, as turns count from zero.
    /// </summary>
    protected override int TurnIndex => 2;
}

/// <summary>The moment after the victory over the boss of a dungeon.</summary>
public sealed class DungeonWon : DungeonRun
{
    protected override int TurnIndex => 2;

    protected override void Open()
    {
        base.Open();
        // The dungeon state is there only because base.Open has already received the Dungeon
        // message, so this line must stay after it.
        Receive(Messages.DungeonDetail, new RoleDungeonDetailInfo { DungeonIndex = DungeonManager.GetInstance().GetDungeonState()!.DungeonIndex });
        // Starts at 4 seconds. Gains and rewards are added first, then the monsters are set to
        // zero in the manager's own state, so that no monster is left when DungeonEnd arrives.
        Later(PictureSeconds - 2, () =>
        {
            foreach (var (name, number) in new[] { ("黑铁原石", 14), ("附魔石", 2), ("重铸石", 1), ("修复石", 8), ("木箱", 2) })
                FightGains.GetInstance().Add(Shipped.Data.itemTemplates.Named(name), number);
            ObtainDialog.GetInstance().Create(ObtainType.SpriteStone, 1_240);
            ObtainDialog.GetInstance().Create(ObtainType.Exp, 2_310);
            foreach (var mob in DungeonManager.GetInstance().GetDungeonState()!.MobDamages)
                mob.MobLeftNum = 0;
            Receive(Messages.DungeonEnd, new Int32Data());
        });
    }
}

/// <summary>The search for a party for a dungeon during the idle battle, while other dungeons are run automatically.</summary>
public sealed class DungeonSearch : InGame
{
    public override float PictureSeconds => 6;

    protected override void Open()
    {
        base.Open();
        // The two members are blank, so only their number is given here, whereas DungeonMatching
        // fills in their states.
        Receive(Messages.MatchUpdate, new MatchData
        {
            MatchType = 2, MatchIndex = Shipped.Data.dungeonTemplates.Named("水牢寨").index.Value,
            TeamMemberValues = { new TeamMemberValue(), new TeamMemberValue() }
        });
        AutoDungeon.GetInstance().isOn.Value = true;
    }
}
