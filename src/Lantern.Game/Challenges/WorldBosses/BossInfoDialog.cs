using Lantern.Game.Items;
using Lantern.Game.World;

namespace Lantern.Game.Challenges;

/// <summary>
/// Information about a world boss, alive or dead: where it can be fought, when it comes back and what it drops. If the role is at one of
/// the boss's places, the player can also begin the fight.
/// </summary>
public sealed class BossInfoDialog : BossLobby<BossInfoDialog>
{
    WorldBossTemplate boss = new();
    Label txAreas = null!;
    Label txRespawnDuring = null!;
    Button btCheckRank = null!;
    Button btGo = null!;
    Label txGo = null!;

    static WorldBossManager Manager => WorldBossManager.GetInstance();

    bool IsHere => boss.mapNodeTemplates.Contains(GameUtil.GetInstance().currentMap.Value!);

    public void Show(WorldBossTemplate worldBossTemplate)
    {
        boss = worldBossTemplate;
        Show();
    }

    protected override void SetUp()
    {
        Manager.bosses.Bind(this, _ => ShowState());
        GameUtil.GetInstance().currentMap.Bind(this, _ => ShowState());
    }

    protected override void Refresh()
    {
        if (boss.index.Value == 0)
            return;
        ShowBoss(boss, boss.maxHp.Value, boss.maxHp.Value, BossDrops.Of(boss));
        var areas = boss.mapAreaTypes.Select(FindAreaName).OfType<string>().Distinct().Select(static area => Word(area)).ToList();
        txAreas.Node.Parent!.Active = areas.Count > 0;
        txAreas.Text = string.Join(Word(","), areas);
        txRespawnDuring.Text = $"{Word("重生时间")}{Colon}{TimeUtils.GetInstance().GetTimeString(boss.rebornTime.Value)}";
        btCheckRank.Node.Active = boss.dropDetail.killMobRankDrops.Count > 0;
        ShowState();
    }

    /// <summary>
    /// Updates the boss, its health and the main button. The button begins the fight or, if the role is elsewhere, shows the boss on the
    /// world map. If the boss is dead, the button is hidden, the boss is a silhouette, and its full health is shown beside an empty bar.
    /// </summary>
    void ShowState()
    {
        var livingBoss = Manager.Find(boss);
        btGo.Node.Active = livingBoss is not null;
        LabelButton(btGo, txGo, boss, IsHere ? "挑战" : "前往");
        var isDead = livingBoss is null && Manager.bosses.IsKnown;
        ShowFoe(boss, isDead);
        ShowHealth(livingBoss?.CurrentHp ?? boss.maxHp.Value, isDead ? 0 : livingBoss?.MaxHp ?? boss.maxHp.Value);
    }

    void OnMainClick()
    {
        if (!IsHere)
            ShowPlace(boss);
        else if (Manager.Find(boss) is { } livingBoss)
            Manager.StartChallengeWorldBoss(livingBoss);
    }

    static string? FindAreaName(MapAreaType area) => area switch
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
        Pressable(Lobby.Fact("treasure-map", txAreas = Text()), () => ShowPlace(boss)), Spacer(),
        Lobby.Fact("hourglass", txRespawnDuring = Text()));

    protected override Node[] ActionButtons() =>
    [
        btCheckRank = Lobby.Ranks(() => View<ActiveMobsRaidRankDialog>().OpenForWorldBoss(boss.index.Value)),
        Lobby.Rewards(() => View<BoxInfoDialog>().Show(boss)),
        btGo = PrimaryButton(txGo = Text(), OnMainClick),
    ];
}
