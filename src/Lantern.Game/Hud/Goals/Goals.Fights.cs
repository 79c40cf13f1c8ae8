using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Hud;

/// <summary>Battles with a stage of their own.</summary>
public sealed partial class Goals
{
    /// <summary>So far below him a dungeon has nothing left that he could use.</summary>
    const int Outgrown = 12;

    const int RaidLead = 5;

    /// <summary>What a shop has no more of, and until when, as the server last said.</summary>
    readonly Dictionary<int, Deadline> soldOut = [];

    static IEnumerable<DungeonTemplate> Dungeons => World.GetDungeonTemplates().Where(static dungeon => dungeon.defaultTimes.Value > 0);

    static IEnumerable<Gated> Fights =>
        [.. Dungeons.Select(Of), .. World.GetActiveMobsRaidTemplates().Select(Of), .. World.GetRaidBossTemplates().Select(Of), .. Bosses.Select(Of)];

    /// <summary>The bosses that walk about in this land.</summary>
    static IEnumerable<WorldBossTemplate> Bosses =>
        World.GetWorldBossTemplates().Where(static boss => !boss.hideInList && boss.mapNodeTemplates.Count > 0 && boss.mapType == Here?.mapType);

    static Gated Of(DungeonTemplate dungeon) =>
        Fight(dungeon, DungeonGate.LevelFor(dungeon), dungeon.unlockLevel.Value, () => View<DungeonDialog>().Show(dungeon));

    /// <summary>It has monsters that a strong soul alone doesn't beat.</summary>
    static Gated Of(ActiveMobsRaidTemplate swarm) =>
        Fight(swarm, swarm.unlockLevel.Value - NewInSight, swarm.unlockLevel.Value, Open<ActiveMobsRaidDialog>);

    /// <summary>With company it is won some levels earlier.</summary>
    static Gated Of(RaidBossTemplate raid) => Fight(raid, raid.levelLimitMin.Value - RaidLead, raid.levelLimitMin.Value, Open<RaidBossListDialog>);

    /// <summary>It has many against it: there the soul alone decides.</summary>
    static Gated Of(WorldBossTemplate boss) => Fight(boss, 0, boss.level.Value, () => View<BossInfoDialog>().Show(boss));

    static Gated Fight(IndexTemplate thing, int level, int soul, Action open) => new(thing, open, level, soul) { IsFight = true };

    static string Tries(int times) => $"{Word("剩余次数")}{Colon}{times}";

    /// <summary>Whoever has fallen there, or has left, goes on where he was.</summary>
    static Goal? Unfinished(LocalRoleState role) => DungeonManager.GetInstance().Waiting is { } dungeon ? Of(dungeon).Say(Word("继续挑战")) : null;

    /// <summary>As often as the day allows.</summary>
    static Goal? Dungeon(LocalRoleState role) =>
        FindDungeon(role, static dungeon => TimesLeft(dungeon) > 0 && UnitPrice.Of(dungeon.Cost).Covers(1)) is { } dungeon
            ? Of(dungeon).Say(Tries(TimesLeft(dungeon)))
            : null;

    /// <summary>Only soul stones are missing, which he may be about to spend on something else.</summary>
    static Goal? Entry(LocalRoleState role)
    {
        var stones = Bag.GetSpriteStoneNum();
        return FindDungeon(role, dungeon => TimesLeft(dungeon) > 0 && dungeon.soulStoneCost.Value > stones) is { } dungeon
            ? Of(dungeon).Say($"{Word("魂石")} {stones:N0}/{dungeon.soulStoneCost.Value:N0}", false)
            : null;
    }

    /// <summary>Once more for gems, while that leaves him as many.</summary>
    static Goal? Again(LocalRoleState role) => FindDungeon(role, static dungeon => Known(dungeon) is { LeftTimes: 0, LeftResetTimes: > 0 }
            && dungeon.resetGem.Value * 2 <= Bag.roleInventoryData.Value.Gem) is { } dungeon
        ? Of(dungeon).Say($"{Word("重置")} <sprite=23>{dungeon.resetGem}")
        : null;

    /// <summary>The hardest one that he has grown up to.</summary>
    static DungeonTemplate? FindDungeon(LocalRoleState role, Func<DungeonTemplate, bool> fits) => Dungeons
        .Where(dungeon => Of(dungeon).IsOpenTo(role) && dungeon.unlockLevel.Value >= role.level.Value - Outgrown && fits(dungeon))
        .MaxBy(static dungeon => dungeon.unlockLevel.Value);

    static int TimesLeft(DungeonTemplate dungeon) => Known(dungeon)?.LeftTimes ?? 0;

    static RoleDungeonValue? Known(DungeonTemplate dungeon) =>
        DungeonGate.GetInstance().dungeons.FirstOrDefault(known => known.DungeonIndex == dungeon.index.Value);

    /// <summary>While one can join.</summary>
    static Goal? Swarm(LocalRoleState role) => ActiveMobsRaidManager.GetInstance().lobby.Value is { ChallengeTimes: > 0, IsApplied: false } lobby
        && lobby.ActiveMobsRaidData.Status is MobsRaidStatus.SignUp or MobsRaidStatus.Battle
        && World.GetActiveMobsRaidTemplate(lobby.ActiveMobsRaidData.ActiveIndex) is { } swarm && Of(swarm).IsOpenTo(role)
        ? Of(swarm).Say(Tries(lobby.ChallengeTimes))
        : null;

    /// <summary>The hardest that he has grown up to.</summary>
    static Goal? Raid(LocalRoleState role) => RaidManager.GetInstance().times.Value.Left is > 0 and var times
        && (from raid in RaidManager.GetInstance().raids
            let template = World.GetRaidBossTemplate(raid.RaidBossIndex)!
            where raid.Status == RaidStatus.Open && Of(template).IsOpenTo(role)
            select (raid, template)).FirstOrDefault() is ({ } open, { } boss)
        ? Of(boss).Say(Tries(times)) with { Open = () => View<RaidBossActionDialog>().Show(open) }
        : null;

    /// <summary>The strongest that lets him near, but for the one that he has come for: that is offered to him anyway.</summary>
    static Goal? Boss(LocalRoleState role) => Bosses
        .Where(boss => Of(boss).IsOpenTo(role) && WorldBossManager.GetInstance().Find(boss) is not null && boss != BossWay.GetInstance().Reached
            && (role.targetMapId.Value == 0 || boss.mapNodeTemplates.Contains(Here!)))
        .MaxBy(static boss => boss.level.Value) is { } boss ? Of(boss).Say(Word("挑战")) with { IsElsewhere = true } : null;

    /// <summary>One that somebody has called stays for a while only, and can be fought from anywhere.</summary>
    static Goal? Called(LocalRoleState role) =>
        (from boss in SummonWorldBossManager.GetInstance().bosses
         let kind = WorldBossManager.Template(boss.Index)
         where kind is not null && Of(kind).IsOpenTo(role) && !SummonWorldBossManager.GetInstance().EndOf(boss).IsOver
         select Of(kind).Say(Word("挑战")) with { Open = () => View<SummonWorldBossDialog>().Show(boss) }).FirstOrDefault();

    /// <summary>
    /// What calls a boss while none walks about: one that he carries, or one for no more than half of his gems. Whoever is near comes along,
    /// so here, too, the soul alone decides.
    /// </summary>
    static Goal? Banner(LocalRoleState role)
    {
        if (Boss(role) is not null || Called(role) is not null)
            return null;
        var banners = World.GetWorldBossTemplates().Where(boss => boss.summonItemTemplate is not null && Of(boss).IsOpenTo(role))
            .OrderByDescending(static boss => boss.level.Value).Select(static boss => boss.summonItemTemplate!).ToList();
        return Bag.GetRoleInventorySuppliesData().FirstOrDefault(item => banners.Exists(banner => banner.index.Value == item.ItemIndex)) is { } carried
            ? InBag(carried, Word("召来")) with { ComesAgain = true }
            : banners.Select(GemShopDialog.Find).FirstOrDefault(static offer => offer is not null && UnitPrice.Of(offer.Detail.Cost).Covers(2)
                && GetInstance().soldOut.GetValueOrDefault(offer.Detail.itemTemplate.index.Value).IsOver) is { } offer
                ? new(offer.Detail.itemTemplate.sprite, offer.Detail.itemTemplate.GetName(),
                    $"{Word("购买")} {new Price(ObtainType.Gem, offer.Detail.gem.Value)}", () => View<BuyItemDialog>().Show(offer.ShopIndex, offer.Detail))
                : null;
    }

    void HearLimit(Int32Array2Data limit)
    {
        if (limit.Values is not [_, var item, _, var number, var seconds])
            return;
        soldOut[item] = number > 0 ? default : Deadline.In(seconds);
        LookSoon();
    }

    /// <summary>Against somebody of his own strength.</summary>
    static Goal? Duel(LocalRoleState role) => ArenaManager.GetInstance().duels.Value?.PkRoleStatus is { } own
        && ArenaRules.DuelsLeft(own.ChallengeTime, TimeUtils.GetInstance().TrickSecondTime()) is > 0 and var duels
        ? new("crossed-swords", Word("积分对决"), Tries(duels), Open<PkDialog>) { ComesAgain = true }
        : null;
}
