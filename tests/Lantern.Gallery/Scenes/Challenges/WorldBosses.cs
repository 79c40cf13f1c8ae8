/*
 * Shows world bosses in lobbies, lists, fights and rewards, driven by made-up server messages.
 * WorldBossLobby.Open enters the game, raises the hero's unlock level, sends all bosses and
 * schedules Play two seconds before the picture. Most scenes override only Play, or the place or
 * boss that it uses. WorldBossFight adds an earlier step, Begin, which starts the fight at second
 * 6, so that its Play at second 14 can send the ranking and the boss's lower health.
 */
using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Gallery.Scenes.Challenges;

/// <summary>A world boss at the party's place, which can be fought at once.</summary>
public class WorldBossLobby : InGame
{
    public override bool IsAlsoBroad => false;

    protected override string Place => "沙海古道";

    protected virtual int SoulLevel => 38;

    protected virtual string BossName => "旱魃";

    /// <summary>
    /// Looked up by BossName at each use, so overriding the name changes the boss in all steps of a
    /// scene.
    /// </summary>
    protected WorldBossTemplate Boss => Shipped.Data.worldBossTemplates.Named(BossName);

    protected override void Open()
    {
        base.Open();
        // The base scene must have set the current role by now, or this throws.
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.unlockLevel = SoulLevel;
        Receive(Messages.WorldBosses, new WorldBossData { WorldBossValues = { Shipped.Data.worldBossTemplates.Select(static boss => BossWith(boss, 0.73)) } });
        Later(PictureSeconds - 2, Play);
    }

    /// <summary>
    /// The cast drops the fraction: a boss with 1001 health and a share of 0.73 gets 730. A share
    /// of 0 makes a dead boss.
    /// </summary>
    protected static WorldBossValue BossWith(WorldBossTemplate boss, double healthShare) => new()
        { Index = boss.index.Value, Version = 1, MaxHp = boss.maxHp.Value, CurrentHp = (long)(boss.maxHp.Value * healthShare) };

    protected virtual void Play() => View<WorldBossDialog>().Show(BossWith(Boss, 0.73));
}

/// <summary>A world boss at another place, to which the hero has to travel first.</summary>
public sealed class WorldBossFarAway : WorldBossLobby
{
    protected override string Place => "希初村";
}

public sealed class BossFromList : WorldBossLobby
{
    /// <summary>
    /// Passes the template instead of a boss value, so this dialog gets no current health.
    /// </summary>
    protected override void Play() => View<BossInfoDialog>().Show(Boss);
}

/// <summary>The list of world bosses. One will return later, and another is fought automatically.</summary>
public sealed class BossList : WorldBossLobby
{
    protected override void Play()
    {
        // The dialog is opened first, and the messages then update it while it is shown.
        Open<WorldBossCheckDialog>();
        Receive(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { SummonedBossLobby.Summoned(Boss, 0.6) } });
        Receive(Messages.BossReborn,
            new BossRebornInfo { RebornBossValues = { new BossRebornValue { BossIndex = Boss.index.Value, RebornLeftDuring = 4_275 } } });
        Receive(Messages.BossAuto,
            new BossAutoInfo { BossAutoValues = { new BossAutoValue
            {
                BossIndex = Shipped.Data.worldBossTemplates.Named("年兽").index.Value, AutoTimes = 9, MaxAutoTimes = 20, IsOpenAuto = true
            } } });
        Receive(Messages.Vip, new Int32Array2Data { Values = { 7, 27 } });
    }
}

public sealed class BossSummoning : WorldBossLobby
{
    /// <summary>
    /// Works only for a boss that has an item to summon it, and takes the first entry of that
    /// item's summon details.
    /// </summary>
    protected override void Play() => View<SummonBossInfoDialog>().Show(Boss.summonItemTemplate!.suppliesDetail.bossSummonDetails[0]);
}

public sealed class SummonedBossLobby : WorldBossLobby
{
    protected override void Play()
    {
        Receive(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { Summoned(Boss, 0.9) } });
        // This is the id that Summoned gives to its boss. The boss must have been received before
        // it can be opened by id.
        SummonWorldBossManager.GetInstance().OpenDialog(7);
    }

    /// <summary>
    /// The id is fixed, so a scene can have only one summoned boss at a time.
    /// </summary>
    internal static SummonWorldBossValue Summoned(WorldBossTemplate boss, double healthShare) => new()
        { Id = 7, Index = boss.index.Value, Version = 1, MaxHp = boss.maxHp.Value, CurrentHp = (long)(boss.maxHp.Value * healthShare), LifeTime = 1458 };
}

/// <summary>A fight against a world boss, with eight other players in the ranking.</summary>
public class WorldBossFight : WorldBossLobby
{
    public override float PictureSeconds => 16;

    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        base.Open();
        // Counted from the opening of the scene, as is Play, so PictureSeconds must stay above 8
        // for Begin to come first.
        Later(6, Begin);
    }

    protected virtual void Begin() => Receive(Messages.WorldBossStart, BossWith(Boss, 0.73));

    protected override void Play()
    {
        Receive(Messages.WorldBossTempRank, Ranks());
        // Slightly less health than the 0.73 in Begin, as if the players had hit the boss in the
        // meantime.
        Receive(Messages.WorldBossFight, BossWith(Boss, 0.7));
    }

    /// <summary>
    /// Jobs of the players in Ranks, matched by position, so there must be at least as many jobs as
    /// names.
    /// </summary>
    static readonly int[] jobs = [3, 5, 6, 14, 7, 8, 9, 3, 5];

    protected static RoleTempRank Ranks()
    {
        var names = new[] { "白露", "月下独酌的阿辰", "柳影", "青松", "老张", "惊蛰", "谷雨", "霜降", "立秋" };
        // The integer divisions make values that fall with the rank: damage of 216050, 144033 and
        // 108025, and 36, 18 and 12 stars for the first three. The hero, in fourth place, gets id
        // 1 and the others get ids from 20.
        return new() { RoleTempRankValues = { names.Select(static (name, index) =>
            new RoleTempRankValue
            {
                RoleId = name == "青松" ? 1 : 20 + index, RoleName = name, RoleJobIndex = jobs[index], RedStarNumber = 36 / (index + 1),
                RankValue = 216_050 * 2 / (index + 2)
            }) } };
    }
}

/// <summary>A fight against a world boss at the nearest view distance.</summary>
public sealed class WorldBossFightNear : WorldBossFight
{
    protected override void Open()
    {
        // Set before the base scene opens, so that the fight starts at this distance. The last
        // entry is the nearest one.
        GameSettings.GetInstance().viewDistance.Value = GameSettings.viewDistances.Length - 1;
        base.Open();
    }
}

/// <summary>A fight against a summoned boss, which stays only for a limited time.</summary>
public sealed class SummonedBossFight : WorldBossFight
{
    protected override string BossName => "年兽";

    protected override void Begin()
    {
        // The boss is made known to the manager before the challenge begins, and both messages
        // describe it with the same id and health.
        Receive(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { SummonedBossLobby.Summoned(Boss, 0.73) } });
        SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(SummonedBossLobby.Summoned(Boss, 0.73));
    }

    protected override void Play()
    {
        Receive(Messages.WorldBossTempRank, Ranks());
        Receive(Messages.SummonedBossFight, SummonedBossLobby.Summoned(Boss, 0.6));
    }
}

/// <summary>The death of a world boss.</summary>
public class WorldBossDeath : WorldBossFight
{
    protected override void Play()
    {
        Receive(Messages.WorldBossTempRank, Ranks());
        Receive(Messages.WorldBossFight, BossWith(Boss, 0));
        // The fight ends 1.2 seconds after the death, which leaves 0.8 seconds until the picture.
        Later(1.2f, () => Receive(Messages.WorldBossFightEnd, new Int32Data { Value = Boss.index.Value }));
    }
}

public sealed class BossRewards : WorldBossLobby
{
    protected override void Play() => Receive(Messages.BossReward, new BossRewardData
    {
        BossRewardRoleValues = { new BossRewardRoleValue { RoleId = 1, RoleName = "青松" }, new BossRewardRoleValue { RoleId = 2, RoleName = "白露" } },
        BossRewardValues = { Reward("魂石", 5000, 1), Reward("赤金原石", 3, 1), Reward("猎魂宝箱", 2, 1), Reward("猎魂徽章", 4, 1), Reward("藏宝图残片", 1, 2) },
    });

    static BossRewardValue Reward(string name, int number, long role)
    {
        var item = Shipped.Data.itemTemplates.Named(name);
        // The type comes from the item's template, so it always fits the index.
        return new() { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNumber = number, RoleId = role };
    }
}
