using Lantern.Gallery.Scenes.Hud;
using Lantern.Game.Challenges;
using Lantern.Game.Hud;
using Lantern.Game.Role;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Gallery.Scenes.Challenges;

/// <summary>A world boss at the party's place, which can be fought at once.</summary>
public class WorldBossGate : InGame
{
    public override bool IsAlsoBroad => false;

    protected override string Place => "沙海古道";

    protected virtual int SoulLevel => 38;

    protected virtual string BossName => "旱魃";

    protected WorldBossTemplate Boss => Shipped.World.worldBossTemplates.Named(BossName);

    protected override void Open()
    {
        base.Open();
        RoleManager.GetInstance().GetCurrentLocalRoleState()!.unlockLevel = SoulLevel;
        Hear(Messages.WorldBosses, new WorldBossData { WorldBossValues = { Shipped.World.worldBossTemplates.Select(static boss => Alive(boss, 0.73)) } });
        Later(Seconds - 2, Play);
    }

    protected static WorldBossValue Alive(WorldBossTemplate boss, double share) => new()
        { Index = boss.index.Value, Version = 1, MaxHp = boss.maxHp.Value, CurrentHp = (long)(boss.maxHp.Value * share) };

    protected virtual void Play() => View<WorldBossDialog>().Show(Alive(Boss, 0.73));
}

/// <summary>A world boss at another place, to which the hero has to travel first.</summary>
public sealed class WorldBossFarAway : WorldBossGate
{
    protected override string Place => "希初村";
}

public sealed class BossFromList : WorldBossGate
{
    protected override void Play() => View<BossInfoDialog>().Show(Boss);
}

/// <summary>The list of world bosses. One will return later, and another is fought automatically.</summary>
public sealed class BossList : WorldBossGate
{
    protected override void Play()
    {
        Open<WorldBossCheckDialog>();
        Hear(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { CalledBossGate.Called(Boss, 0.6) } });
        Hear(Messages.BossReborn, new BossRebornInfo { RebornBossValues = { new BossRebornValue { BossIndex = Boss.index.Value, RebornLeftDuring = 4_275 } } });
        Hear(Messages.BossAuto,
            new BossAutoInfo { BossAutoValues = { new BossAutoValue
            {
                BossIndex = Shipped.World.worldBossTemplates.Named("年兽").index.Value, AutoTimes = 9, MaxAutoTimes = 20, IsOpenAuto = true
            } } });
        Hear(Messages.Vip, new Int32Array2Data { Values = { 7, 27 } });
    }
}

public sealed class BossCall : WorldBossGate
{
    protected override void Play() => View<SummonBossInfoDialog>().Show(Boss.summonItemTemplate!.suppliesDetail.bossSummonDetails[0]);
}

public sealed class CalledBossGate : WorldBossGate
{
    protected override void Play()
    {
        Hear(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { Called(Boss, 0.9) } });
        SummonWorldBossManager.GetInstance().OpenDialog(7);
    }

    internal static SummonWorldBossValue Called(WorldBossTemplate boss, double share) => new()
        { Id = 7, Index = boss.index.Value, Version = 1, MaxHp = boss.maxHp.Value, CurrentHp = (long)(boss.maxHp.Value * share), LifeTime = 1458 };
}

/// <summary>A fight against a world boss, with eight other players in the ranking.</summary>
public class WorldBossFight : WorldBossGate
{
    public override float Seconds => 16;

    public override bool IsAlsoBroad => true;

    protected override void Open()
    {
        base.Open();
        Later(6, Begin);
    }

    protected virtual void Begin() => Hear(Messages.WorldBossStart, Alive(Boss, 0.73));

    protected override void Play()
    {
        Hear(Messages.WorldBossTempRank, Ranks());
        Hear(Messages.WorldBossFight, Alive(Boss, 0.7));
    }

    static readonly int[] jobs = [3, 5, 6, 14, 7, 8, 9, 3, 5];

    protected static RoleTempRank Ranks()
    {
        var names = new[] { "白露", "阿辰", "柳影", "青松", "老张", "惊蛰", "谷雨", "霜降", "立秋" };
        return new() { RoleTempRankValues = { names.Select(static (name, place) =>
            new RoleTempRankValue
            {
                RoleId = name == "青松" ? 1 : 20 + place, RoleName = name, RoleJobIndex = jobs[place], RedStarNumber = 36 / (place + 1),
                RankValue = 216_050 * 2 / (place + 2)
            }) } };
    }
}

/// <summary>A fight against a world boss at the nearest view distance.</summary>
public sealed class WorldBossFightNear : WorldBossFight
{
    protected override void Open()
    {
        GameSettings.GetInstance().viewDistance.Value = GameSettings.viewDistances.Length - 1;
        base.Open();
    }
}

/// <summary>A fight against a summoned boss, which stays only for a limited time.</summary>
public sealed class CalledBossFight : WorldBossFight
{
    protected override string BossName => "年兽";

    protected override void Begin()
    {
        Hear(Messages.SummonedBosses, new SummonWorldBossData { SummonWorldBossValues = { CalledBossGate.Called(Boss, 0.73) } });
        SummonWorldBossManager.GetInstance().StartChallengeSummonWorldBoss(CalledBossGate.Called(Boss, 0.73));
    }

    protected override void Play()
    {
        Hear(Messages.WorldBossTempRank, Ranks());
        Hear(Messages.SummonedBossFight, CalledBossGate.Called(Boss, 0.6));
    }
}

/// <summary>The death of a world boss.</summary>
public class WorldBossFall : WorldBossFight
{
    protected override void Play()
    {
        Hear(Messages.WorldBossTempRank, Ranks());
        Hear(Messages.WorldBossFight, Alive(Boss, 0));
        Later(1.2f, () => Hear(Messages.WorldBossFightEnd, new Int32Data { Value = Boss.index.Value }));
    }
}

public sealed class BossRewards : WorldBossGate
{
    protected override void Play() => Hear(Messages.BossReward, new BossRewardData
    {
        BossRewardRoleValues = { new BossRewardRoleValue { RoleId = 1, RoleName = "青松" }, new BossRewardRoleValue { RoleId = 2, RoleName = "白露" } },
        BossRewardValues = { Found("魂石", 5000, 1), Found("赤金原石", 3, 1), Found("猎魂宝箱", 2, 1), Found("猎魂徽章", 4, 1), Found("藏宝图残片", 1, 2) },
    });

    static BossRewardValue Found(string name, int number, long role)
    {
        var item = Shipped.World.itemTemplates.Named(name);
        return new() { ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNumber = number, RoleId = role };
    }
}
