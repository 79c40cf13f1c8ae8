using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>What is known of a boss, whether it lives or not: where it walks, how soon it comes back, what it leaves.</summary>
public sealed class BossInfoDialog : BossLobby<BossInfoDialog>
{
    WorldBossTemplate boss = new();
    Label txChallengeMap = null!;
    Label txRespawnDuring = null!;
    Button btCheckRank = null!;

    public void Show(WorldBossTemplate worldBossTemplate)
    {
        boss = worldBossTemplate;
        Show();
        ScrollUp();
    }

    protected override void Refresh()
    {
        if (boss.index.Value == 0)
            return;
        ShowBoss(boss, boss.maxHp.Value, boss.maxHp.Value, BossDrops.Of(boss));
        var areas = boss.mapAreaTypes.Select(AreaOf).OfType<string>().Select(static area => Word(area)).ToList();
        txChallengeMap.Node.Parent!.Active = areas.Count > 0;
        txChallengeMap.Text = string.Join(",", areas);
        txRespawnDuring.Text = $"{Word("重生时间")}: {TimeUtils.GetInstance().GetTimeString(boss.rebornTime.Value)}";
        btCheckRank.Node.Active = boss.dropDetail.killMobRankDrops.Count > 0;
    }

    static string? AreaOf(MapAreaType area) => area switch
    {
        MapAreaType.Grassland => "希初村",
        MapAreaType.MonsterForest => "怪物森林",
        MapAreaType.Desert => "巴克村",
        MapAreaType.MagicForest => "抵抗驻扎地",
        MapAreaType.FrozenLand => "雪村",
        MapAreaType.Beach => "海滩",
        MapAreaType.SouthDragonIsland or MapAreaType.NorthDragonIsland or MapAreaType.WestDragonIsland => "龙岛",
        _ => null,
    };

    protected override Node Facts() => Row(
        Press(Lobby.Fact("treasure-map", txChallengeMap = Text()), () => ShowPlace(boss)), Spacer(),
        Lobby.Fact("hourglass", txRespawnDuring = Text()));

    protected override Node[] Acts() =>
    [
        btCheckRank = Lobby.Ranks(() => View<ActiveMobsRaidRankDialog>().AskForWorldBoss(boss.index.Value)).GrowX(),
        Lobby.Rewards(() => View<BoxInfoDialog>().Show(boss)).GrowX(),
    ];
}
