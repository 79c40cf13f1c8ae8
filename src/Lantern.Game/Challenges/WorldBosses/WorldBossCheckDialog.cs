using Lantern.Engine.Timing;
using Lantern.Game.Market;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>All bosses of this land: who waits for his return, and whom the role fights by itself.</summary>
public sealed class WorldBossCheckDialog : BaseDialog<WorldBossCheckDialog>
{
    const int OriginShop = 35, DragonIslandShop = 36;

    RowList<WorldBossTemplate, UiMapBossItem> rows = null!;

    static WorldBossManager Bosses => WorldBossManager.GetInstance();

    static MapType Land => GameUtil.GetInstance().currentMap.Value?.mapType ?? MapType.OriginLand;

    protected override void SetUp()
    {
        Bosses.bosses.Bind(this, _ => Refresh());
        Bosses.rebirths.Bind(this, _ => Refresh());
        Bosses.auto.Bind(this, _ => Refresh());
    }

    protected override void OnShow()
    {
        Request(Messages.BossReborn);
        Request(Messages.BossAuto);
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPBossHunter);
    }

    /// <summary>The easiest first.</summary>
    protected override void Refresh() => rows.Show(!Bosses.bosses.IsKnown ? [] : ScriptObjectManager.GetInstance().GetWorldBossTemplates()
        .Where(static boss => !boss.hideInList && boss.mapType == Land).OrderBy(static boss => boss.level.Value)
        .ThenByDescending(static boss => boss.index.Value));

    static void OpenShop()
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(Land == MapType.DragonIsland ? DragonIslandShop : OriginShop) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    protected override Node Build() => Page("首领",
        (rows = Rows<WorldBossTemplate, UiMapBossItem>(Column().GrowY())).GrowY(),
        Row(Lobby.Shop(OpenShop), Spacer(), ServiceDays.Of(VipTypes.VIPBossHunter, SuppliesSpecialEffect.BOSSHunter)));
}

/// <summary>A boss as a picture, with its switch for automatic challenges and the time until it comes back.</summary>
sealed class UiMapBossItem : ListRow<WorldBossTemplate>, IFixedStep
{
    FightRow picture = null!;
    StackLayout autoChallengePanel = null!;
    Toggle toggle = null!;
    Label txAutoTimes = null!;
    Label txState = null!;
    long rebornDuring;
    float counter;

    public void FixedStep()
    {
        if (rebornDuring <= 0 || (counter += App.Clock.FixedDelta) < 1)
            return;
        counter--;
        rebornDuring--;
        ShowTime();
    }

    protected override void Show(WorldBossTemplate boss)
    {
        var waiting = WorldBossManager.GetInstance().rebirths.Value?.RebornBossValues.FirstOrDefault(value => value.BossIndex == boss.index.Value);
        picture.Fill(new FightCard(boss.mapModuleTemplate, BossInfoDialog.NameOf(boss), "", () => View<BossInfoDialog>().Show(boss))
        {
            Foes = [Posed.Foe(boss) with { IsShadow = waiting is not null }],
            Condition = FightCard.ForSouls(boss.level.Value),
        });
        rebornDuring = waiting?.RebornLeftDuring ?? -1;
        txState.Node.Parent!.Active = waiting is not null;
        ShowTime();
        ShowAuto(WorldBossManager.GetInstance().auto.Value?.BossAutoValues.FirstOrDefault(value => value.BossIndex == boss.index.Value));
    }

    void ShowTime() => txState.Text = TimeUtils.GetInstance().GetTimeStringDetail(Math.Max(0, rebornDuring));

    void ShowAuto(BossAutoValue? auto)
    {
        autoChallengePanel.Node.Active = auto is { AutoTimes: > 0 };
        if (auto is not { AutoTimes: > 0 })
            return;
        toggle.SetIsOnWithoutNotify(auto.IsOpenAuto);
        txAutoTimes.Text = $"{Word("剩余自动次数")}{Colon}" + (auto.AutoTimes < auto.MaxAutoTimes
            ? $"{auto.AutoTimes}/{auto.MaxAutoTimes}"
            : $"<color=#f33><b>{auto.AutoTimes}/{auto.MaxAutoTimes}</b></color>");
    }

    protected override Node Build()
    {
        toggle = Toggle(txAutoTimes = Text("", 24).Bold(), _ => Request(Messages.BossAutoSwitch, Item.index.Value));
        autoChallengePanel = Row(toggle).Padding(new Insets(Theme.Gap, 0)).On(Theme.Glass).Pin(0, 1, Theme.Gap, -Theme.Gap);
        var state = Row(Icon("hourglass", 28), txState = Text("", 30).Bold()).Spacing(Theme.SmallGap).Padding(new Insets(Theme.Gap, 8)).On(Theme.Glass)
            .Pin(1, 1, -Theme.Gap, -Theme.Gap);
        return Layer((picture = Node.Create<FightRow>()).Stretch(), autoChallengePanel, state).GrowX().GrowY();
    }
}
