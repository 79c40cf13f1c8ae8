/*
 * Lists summoned and regular world bosses and leads to their dialogs. The dialog keeps no copy of
 * the data: it binds to the two managers, and any change rebuilds the rows from their current
 * values. OnShow asks the server for fresh data. Each UiMapBossItem combines a template with its
 * rebirth time, automatic fights or summoned state, and sends the switch request itself.
 */
using Lantern.Game.Market;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// The world bosses of the land that the map shows: when they come back, and whether the role fights them automatically. Summoned
/// ones are listed first.
/// </summary>
public sealed class WorldBossCheckDialog : BaseDialog<WorldBossCheckDialog>
{
    const int OriginShopIndex = 35, DragonIslandShopIndex = 36;

    RowList<ListedBoss, UiMapBossItem> rows = null!;

    static WorldBossManager Regular => WorldBossManager.GetInstance();

    static SummonWorldBossManager Summoned => SummonWorldBossManager.GetInstance();

    static MapType Land => View<WorldMapPanel>().ShownLand;

    protected override void SetUp()
    {
        // Four values feed the rows, and each can change on its own, so each triggers a full
        // Refresh.
        Regular.bosses.Bind(this, _ => Refresh());
        Regular.rebirths.Bind(this, _ => Refresh());
        Regular.auto.Bind(this, _ => Refresh());
        Summoned.bosses.Bind(this, _ => Refresh());
    }

    protected override void OnShow()
    {
        Request(Messages.BossReborn);
        Request(Messages.BossAuto);
        VipManager.GetInstance().RequestVipLeftTimes(VipTypes.VIPBossHunter);
    }

    /// <summary>Lists the summoned bosses, then the regular ones with the easiest first.</summary>
    protected override void Refresh() => rows.Show(!Regular.bosses.IsKnown ? [] :
    [
        .. Summoned.bosses.Where(static boss => WorldBossManager.Template(boss.Index) is not null)
            .Select(static boss => new ListedBoss(WorldBossManager.Template(boss.Index)!, boss)),
        .. ScriptObjectManager.GetInstance().GetWorldBossTemplates().Where(static boss => !boss.hideInList && boss.mapType == Land)
            .OrderBy(static boss => boss.level.Value).ThenByDescending(static boss => boss.index.Value).Select(static boss => new ListedBoss(boss)),
    ]);

    /// <summary>
    /// The shop depends on the land shown at the moment of the tap. Without a template for it,
    /// nothing opens.
    /// </summary>
    static void OpenShop()
    {
        if (ScriptObjectManager.GetInstance().GetShopTemplate(Land == MapType.DragonIsland ? DragonIslandShopIndex : OriginShopIndex) is { } shop)
            View<MapShopDialog>().Show(shop);
    }

    /// <summary>
    /// The rows wait for the regular bosses, matching Refresh, which lists nothing until those are
    /// known.
    /// </summary>
    protected override Node Build() => Page("首领",
        (rows = Rows<ListedBoss, UiMapBossItem>(Column().GrowY())).Awaits(Regular.bosses).GrowY(),
        Row(Lobby.Shop(OpenShop), Spacer(), ServiceDays.Of(VipTypes.VIPBossHunter, SuppliesSpecialEffect.BOSSHunter)));
}

/// <param name="Summoned">Null unless the boss was summoned.</param>
sealed record ListedBoss(WorldBossTemplate Template, SummonWorldBossValue? Summoned = null);

/// <summary>A boss with its picture, the switch for automatic fights, and the time until it comes back or disappears.</summary>
sealed class UiMapBossItem : ListRow<ListedBoss>
{
    FightRow card = null!;
    StackLayout autoChallengePanel = null!;
    Toggle autoToggle = null!;
    Label txAutoTimes = null!;
    StackLayout timePanel = null!;

    static Dictionary<int, Deadline> Rebirths => WorldBossManager.GetInstance().rebirths.Value;

    /// <summary>
    /// Summoned bosses are looked up by their own id, regular ones by template index. A regular
    /// boss without a rebirth entry gives the default Deadline, but its time panel is hidden.
    /// </summary>
    Deadline EndTime => Item.Summoned is { } boss ? SummonWorldBossManager.GetInstance().EndOf(boss) : Rebirths.GetValueOrDefault(Item.Template.index.Value);

    protected override void Show(ListedBoss listed)
    {
        var (boss, summoned) = (listed.Template, listed.Summoned);
        // The presence of a rebirth entry marks a regular boss as dead; the time in it isn't
        // examined. A summoned boss is never drawn as a shadow, even if the regular boss with the
        // same index is dead.
        var isDead = summoned is null && Rebirths.ContainsKey(boss.index.Value);
        // The card opens even if the role's level is too low, so the information can still be
        // read.
        card.Fill(new FightCard(boss.mapModuleTemplate, BossInfoDialog.NameOf(boss), "", Open)
        {
            Foes = [PosterFigure.Foe(boss) with { IsShadow = isDead }],
            Condition = FightCard.SoulLevelCondition(boss.level.Value),
            OpensWhenLocked = true,
        });
        // The time means the return of a dead boss or the end of a summoned one. A living regular
        // boss has neither.
        timePanel.Node.Active = isDead || summoned is not null;
        // Automatic fights exist only for regular bosses; null hides the panel.
        ShowAuto(summoned is not null ? null
            : WorldBossManager.GetInstance().auto.Value?.BossAutoValues.FirstOrDefault(value => value.BossIndex == boss.index.Value));
    }

    void Open()
    {
        // The id is needed because several summoned bosses can share a template.
        if (Item.Summoned is { } summoned)
            SummonWorldBossManager.GetInstance().OpenDialog(summoned.Id);
        else
            View<BossInfoDialog>().Show(Item.Template);
    }

    void ShowAuto(BossAutoValue? auto)
    {
        autoChallengePanel.Node.Active = auto is { AutoTimes: > 0 };
        if (auto is not { AutoTimes: > 0 })
            return;
        // A difference means that the server's answer has arrived. If the values are equal, the
        // refresh had another cause, such as a change in the boss list, and a waiting toggle must
        // stay disabled.
        if (autoToggle.IsOn != auto.IsOpenAuto)
            autoToggle.StopWaitingForAnswer();
        // Setting it with notification would call OnToggle and send another request.
        autoToggle.SetIsOnWithoutNotify(auto.IsOpenAuto);
        // The count turns red once it reaches the maximum: 3/10 is plain, 10/10 is red.
        txAutoTimes.Text = $"{Word("剩余自动次数")}{Colon}" + (auto.AutoTimes < auto.MaxAutoTimes
            ? $"{auto.AutoTimes}/{auto.MaxAutoTimes}"
            : $"<color=#f33><b>{auto.AutoTimes}/{auto.MaxAutoTimes}</b></color>");
    }

    /// <summary>
    /// Switches automatic fights on or off. The toggle only changes with the server's answer. Until then it is disabled, because a
    /// second tap would undo the first.
    /// </summary>
    void OnToggle(bool isOn)
    {
        // The toggle has already flipped when this is called, so it is set back until the answer
        // comes.
        autoToggle.SetIsOnWithoutNotify(!isOn);
        autoToggle.WaitForAnswer();
        // Only the boss index is sent, not the wanted state, so the server reverses whatever it
        // has.
        Request(Messages.BossAutoSwitch, Item.Template.index.Value);
    }

    protected override Node Build()
    {
        autoToggle = Toggle(txAutoTimes = Text("", 24).Bold(), OnToggle);
        autoChallengePanel = Row(autoToggle).Padding(new Insets(Theme.Gap, 0)).Background(Theme.Glass).Pin(0, 1, Theme.Gap, -Theme.Gap);
        // EndTime is read through a lambda, so the countdown follows the row's current item and a
        // corrected deadline.
        timePanel = Row(Icon("hourglass", 28), Text("", 30).Bold().CountsDown(() => EndTime, TimeUtils.GetInstance().GetTimeStringDetail)).Spacing(Theme.SmallGap)
            .Padding(new Insets(Theme.Gap, 8)).Background(Theme.Glass).Pin(1, 1, -Theme.Gap, -Theme.Gap);
        return Layer((card = Node.Create<FightRow>()).Stretch(), autoChallengePanel, timePanel).GrowX().GrowY();
    }
}
