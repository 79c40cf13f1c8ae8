/*
 * Shows the codex level with its bonus and the cost of the next level, above a list of the
 * monsters of one kind. Opening the dialog or choosing a tab requests data, which arrives in
 * MobCardManager. Its two bindings redraw separate halves: new cards run RefreshList, new progress
 * runs Refresh. A change of the hero's state also runs Refresh, because the cost line includes
 * what the hero owns. Raise only sends a request, so the shown level follows the progress in
 * MobCardManager.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>
/// The monster codex. Lists the monsters, dark until the hero has defeated them. The player can raise the codex level, which makes the hero stronger.
/// </summary>
public sealed class MobCardDialog : BaseDialog<MobCardDialog>
{
    /// <summary>The chosen tab. It is kept when the dialog closes.</summary>
    MobCardKind currentType;
    Label txLevel = null!;
    Label txBonus = null!;
    Label txRequire = null!;
    Slider slider = null!;
    Label txProgress = null!;
    CostRow upgradeRow = null!;
    RowList<MobCard, UiMobCardItemView> cardRows = null!;

    /// <summary>
    /// Calculated at each read from the latest progress. The cost is looked up by the current
    /// level, so at level 4 GetCost(4) is the cost of reaching level 5.
    /// </summary>
    static Price NextLevelPrice => new(ObtainType.SoulExp, MobCardLevels.GetCost(MobCardManager.GetInstance().progress.Value.CurrentLevel));

    protected override void SetUp()
    {
        var codex = MobCardManager.GetInstance();
        codex.cards.Bind(this, _ => RefreshList());
        codex.progress.Bind(this, _ => Refresh());
        // The listener stays registered while the dialog is closed, so it has to skip the refresh
        // then.
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => { if (Node.Active) Refresh(); });
    }

    protected override void OnShow()
    {
        Request(Messages.MobCards, (int)currentType);
        Request(Messages.MobCardUpgrade);
    }

    void Choose(MobCardKind kind)
    {
        currentType = kind;
        // Until the server has sent the cards of this kind, every monster would look undefeated.
        if (MobCardManager.GetInstance().cards.Any(card => card.MobType == (int)kind))
            RefreshList();
        // Also sent when cards of this kind are already listed, so that the answer can replace
        // them with newer ones.
        Request(Messages.MobCards, (int)kind);
    }

    /// <summary>Lists the monsters of the chosen kind, the weakest first.</summary>
    void RefreshList()
    {
        var data = ScriptObjectManager.GetInstance();
        // World bosses come from a list of their own and are shown with normal rarity. At equal
        // level they are sorted by rebornTime, other monsters by rarity.
        cardRows.Show(currentType switch
        {
            MobCardKind.Idle => Monsters(MobType.Idle),
            MobCardKind.Dungeon => Monsters(MobType.Dungeon),
            _ => data.dataTemplate.worldBossTemplates.Where(static boss => !boss.hideInList)
                .OrderBy(static boss => boss.level.Value).ThenBy(static boss => boss.rebornTime.Value)
                .Select(static boss => new MobCard(MobCardKind.Boss, boss, Rarity.Normal)),
        });

        IEnumerable<MobCard> Monsters(MobType type) => data.GetMonsterTemplates().Where(monster => monster.MobType == type && !monster.HideInCodex)
            .OrderBy(static monster => monster.level.Value).ThenBy(static monster => monster.rarity)
            .Select(monster => new MobCard(currentType, monster, monster.rarity));
    }

    /// <summary>Shows the codex level, and the cost of the next level.</summary>
    protected override void Refresh()
    {
        var info = MobCardManager.GetInstance().progress.Value;
        var level = info.CurrentLevel;
        var isMax = level >= MobCardLevels.HighestLevel;
        var (idle, dungeon, boss) = MobCardLevels.GetNeededKills(level);
        txLevel.Text = $"{Word("图鉴等级")} Lv.{level}";
        txBonus.Text = Bonus(level);
        txBonus.Node.Active = level > 0;
        txRequire.Text = $"{Word("挂机")} {Ratio(info.Idle, idle)}  {Word("地牢")} {Ratio(info.Dungeon, dungeon)}  {Word("Boss")} {Ratio(info.Boss, boss)}";
        // Each count is capped at its need, so surplus kills of one kind can't make up for
        // another. With needs of 100, 50 and 10, kills of 300, 25 and 0 give (100 + 25 + 0) / 160,
        // shown as 78.1%.
        slider.Value = isMax ? 1 : (float)(Math.Min(info.Idle, idle) + Math.Min(info.Dungeon, dungeon) + Math.Min(info.Boss, boss)) / (idle + dungeon + boss);
        txProgress.Text = isMax ? Word("已满级") : $"{Word("升级进度")} {slider.Value:P1}";
        upgradeRow.Node.Active = !isMax;
        // Also runs at the highest level, where the row is hidden, so GetCost and GetNeededKills
        // have to accept that level too.
        upgradeRow.Show($"{Word("下个等级")} Lv.{level + 1}", $"{Word("消耗")}{Colon}{NextLevelPrice.WithOwned()}\n<color=#A7A08E>{Bonus(level + 1)}</color>",
            MobCardLevels.NextLevelRefusal(info) is null);

        string Ratio(int have, int need) => isMax
            ? $"<b><color=#59C134>{have}</color></b>"
            : $"<b><color=#{(have < need ? "f33" : "59C134")}>{have}/{need}</color></b>";
    }

    /// <summary>
    /// The request is sent in either case; CanPay decides only whether the sound plays.
    /// </summary>
    static void Raise()
    {
        Request(Messages.MobCardRaise);
        if (NextLevelPrice.CanPay)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }

    /// <summary>
    /// Checks again at the tap, because the progress may have changed since the last refresh. Shows
    /// nothing if there is no refusal any more.
    /// </summary>
    static void ExplainRefusal()
    {
        if (MobCardLevels.NextLevelRefusal(MobCardManager.GetInstance().progress.Value) is { } refusal)
            Toast(refusal);
    }

    /// <summary>
    /// The bonuses grow evenly with the level: a gain of 3 per level gives 15 at level 5.
    /// </summary>
    static string Bonus(int level) => string.Join("  ", new[]
    {
        (StateType.MaxHp, MobCardLevels.HpPerLevel), (StateType.MaxAttack, MobCardLevels.AttackPerLevel), (StateType.Critical, MobCardLevels.CriticalPerLevel),
    }.Select(gain => ItemUtil.GetInstance().GetStateString(gain.Item1, gain.Item2 * level)));

    protected override Node Build()
    {
        Toggle first;
        var page = Page("图鉴",
            Card(
                Row(txLevel = Text("", 34, Theme.Gold).Bold().GrowX(), txRequire = Text("", Theme.SmallText).Right()),
                Row((slider = Bar(Theme.Gold, 14)).GrowX(), txProgress = Text("", Theme.SmallText).Bold()),
                txBonus = Text("", Theme.SmallText, Theme.Jade),
                upgradeRow = CostRow(PrimaryButton("升级", Raise).WhenDisabled(ExplainRefusal).PausesAfterTap()))
                .Awaits(MobCardManager.GetInstance().progress),
            Tabs(first = KindTab("挂机", MobCardKind.Idle), KindTab("地牢", MobCardKind.Dungeon), KindTab("首领", MobCardKind.Boss)),
            Scroll(cardRows = Rows<MobCard, UiMobCardItemView>(300, "", 4)).Awaits(MobCardManager.GetInstance().cards));
        // The row is in a card already.
        upgradeRow.GetComponent<StackLayout>()!.Padding(new Insets(0, 12, 0, 0));
        // Marks the tab without running Choose, so building the page sends no request; OnShow does
        // that.
        first.SetIsOnWithoutNotify(true);
        return page;
    }

    /// <summary>
    /// Ignores the tab that is being switched off, which would otherwise choose its own kind again.
    /// </summary>
    Toggle KindTab(string name, MobCardKind kind) => Tab(name, isOn => { if (isOn) Choose(kind); });
}
