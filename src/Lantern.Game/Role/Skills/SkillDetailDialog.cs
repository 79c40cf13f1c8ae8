/*
 * Draws one skill value and turns presses into requests. Listeners for skill, role and inventory
 * changes all end in OnChanged, which stores a changed value and, if the dialog is active, calls
 * Refresh. Refresh wraps the value in a new SkillGrowth and hands it to ShowNext and ShowActions,
 * which fill the card and the cost rows. Learning, raising and advancing don't touch the stored
 * levels; the new ones arrive through the skill listener.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>Shows what one of the hero's skills does now and at the next level, with buttons to learn, raise and advance it.</summary>
public sealed class SkillDetailDialog : BaseDialog<SkillDetailDialog>
{
    LocalRoleSkillValue localRoleSkillValue = new();
    SkillHead head = null!;
    Label txNeeds = null!;
    Label txNow = null!;
    StackLayout next = null!;
    Label txNextLevel = null!;
    Label txNext = null!;
    Toggle tgDisable = null!;
    Button btUpgradeIntro = null!;
    CostRow learnRow = null!;
    CostRow learnByBookRow = null!;
    CostRow raiseRow = null!;
    CostRow advanceRow = null!;

    /// <summary>
    /// Read from the current value on each use, so the listener added once in SetUp follows
    /// whichever skill is shown.
    /// </summary>
    int Index => localRoleSkillValue.SkillIndex.Value;

    public void Show(LocalRoleSkillValue localRoleSkillValue)
    {
        // The field must be set before Show(), because Refresh, the listeners and the buttons take
        // the skill only from it.
        this.localRoleSkillValue = localRoleSkillValue;
        Show();
    }

    protected override void SetUp()
    {
        // If the changed skills don't include this one, the lookup gives null, and OnChanged keeps
        // the value it has.
        RoleSkillManager.GetInstance().AddLocalRoleSkillChangedListener(skills => OnChanged(skills.GetValueOrDefault(Index)));
        // Role and inventory events carry no skill, so null only causes a redraw. It is needed
        // because refusals depend on the soul level, and the book row on the number of blank
        // books.
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => OnChanged(null));
        RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => OnChanged(null));
    }

    void OnChanged(LocalRoleSkillValue? changed)
    {
        if (changed is not null)
            tgDisable.StopWaitingForAnswer();
        // The old levels must be read before the field is replaced. If changed is null, the same
        // value is compared with itself, so there is neither a flare nor a sound.
        var (previousLevel, previousProgress) = (localRoleSkillValue.SkillLearnLevel.Value, ProgressOf(localRoleSkillValue));
        localRoleSkillValue = changed ?? localRoleSkillValue;
        // The new value is kept even while the dialog is hidden, but nothing is drawn or played.
        if (!Node.Active)
            return;
        // Lights the lamps first, so that Flare animates one that is already lit. Lamps count from
        // 0: after raising from level 2 to 3, the previous level 2 is the index of the third lamp.
        Refresh();
        if (localRoleSkillValue.SkillLearnLevel.Value > previousLevel)
            head.LevelLamps.Flare(previousLevel);
        // Covers more than the flare: learning level 3 while the raised level stays 2 adds 1 to
        // the sum and plays the sound, but lights no lamp. Switching the skill off or on leaves
        // the sum unchanged and is silent.
        if (ProgressOf(localRoleSkillValue) > previousProgress)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }

    /// <summary>Returns a number that rises whenever the skill is learned, raised or advanced.</summary>
    static int ProgressOf(LocalRoleSkillValue skill) => skill.SkillUnlockLevel.Value + skill.SkillLearnLevel.Value + skill.SkillAdvanceLevel.Value;

    protected override void Refresh()
    {
        if (localRoleSkillValue.skillTemplate is not { } skill)
            return;
        // SkillGrowth copies the levels when it is created, so each refresh needs a new one.
        var growth = new SkillGrowth(localRoleSkillValue);
        head.Show(skill, growth.AdvanceLevel, growth.IsInUse);
        head.LevelLamps.Show(growth.RaisedLevel, growth.LearnedLevel);
        txNeeds.Text = SkillTexts.Lines(SkillTexts.Needs(skill, growth.ShownLevel), SkillTexts.OwnCooldown(skill, growth.ShownLevel, growth.AdvanceLevel));
        txNeeds.Node.Active = txNeeds.Text != "";
        txNow.Text = SkillTexts.Lines(SkillTexts.Effect(skill, growth.ShownLevel), SkillTexts.Buffs(skill, growth.ShownLevel),
            growth.AdvanceLevel > 0 ? $"{Word("【进阶效果】")}\n{SkillTexts.Advance(skill, growth.AdvanceLevel)}" : "");
        ShowNext(growth);
        ShowActions(growth);
    }

    /// <summary>
    /// Fills the card for the next step: the next advance at the top level, otherwise the next
    /// raised level. At raised level 0 the card stays hidden, because the main text already shows
    /// level 1.
    /// </summary>
    void ShowNext(SkillGrowth growth)
    {
        var step = growth.AdvanceLevel + 1;
        next.Node.Active = growth.IsAtTop ? growth.AdvanceCost is not null : growth.RaisedLevel > 0;
        txNextLevel.Text = growth.IsAtTop ? $"[{Word("下一阶段")} Lv.{step}]" : $"[{Word("下一等级")} Lv.{growth.RaisedLevel + 1}]";
        // Below the top level, only texts that differ from the next level's are listed. The
        // cooldown is compared with the hero's casting bonus, but with advance level 0.
        txNext.Text = growth.IsAtTop ? SkillTexts.Advance(growth.Template, step) : SkillTexts.Next(growth.Template, growth.RaisedLevel,
            static (skill, level) => SkillTexts.OwnCooldown(skill, level, 0));
        // Can only hide the card, never show it again: a step that changes no text has nothing to
        // list.
        next.Node.Active &= txNext.Text != "";
    }

    /// <summary>
    /// Sets each row's visibility separately, so several can show at once. The learn rows pass true
    /// whatever the hero owns, while the raise and advance rows pass whether that step is possible
    /// now.
    /// </summary>
    void ShowActions(SkillGrowth growth)
    {
        btUpgradeIntro.Node.Active = growth.Template.skillAdvancedDetails.Count > 0;
        tgDisable.Node.Active = growth.RaisedLevel > 0;
        ShowSwitch();
        learnRow.Node.Active = growth.CanLearnForMoney;
        learnRow.Show($"{Word("学习")} Lv.{growth.LearnedLevel + 1}", growth.LearnCost.WithOwned(), true);
        learnByBookRow.Node.Active = growth.CanLearnByBook && SkillGrowth.OwnedBooks > 0;
        learnByBookRow.Show($"{Word("学习")} Lv.{growth.LearnedLevel + 1}", $"{SkillGrowth.BlankBook.GetRarityName()} x1({SkillGrowth.OwnedBooks})", true);
        // Stays visible below the top level even when raising is refused, so that RaiseState can
        // show the reason.
        raiseRow.Node.Active = !growth.IsAtTop;
        raiseRow.Show($"{Word("升级")} Lv.{growth.RaisedLevel + 1}", RaiseState(growth), growth.RaiseRefusal is null);
        advanceRow.Node.Active = growth.AdvanceCost is not null;
        // The pattern matches only a cost that isn't null, so a hidden row just keeps its old
        // text.
        if (growth.AdvanceCost is var (stones, souls))
            advanceRow.Show($"{Word("进阶")} +{growth.AdvanceLevel + 1}",
                $"{stones.WithOwned(Word("魂石") + Colon)}\n{souls.WithOwned(Word("魂") + Colon)}", stones.CanPay && souls.CanPay);
    }

    /// <summary>Returns whether the skill can be raised, with the skill points left or the reason why it can't.</summary>
    static string RaiseState(SkillGrowth growth) =>
        growth.RaiseRefusal is not { } refusal
            ? $"<color=#14CC14>{Word("可以升级")}</color> · {Word("技能点")} 1(<color=#59C134>{RoleSkillManager.GetInstance().GetSkillPoints()}</color>)"
        : refusal == growth.SoulLevelRefusal ? $"<color=#f33>{Word("魂力不足")}\n{refusal}</color>"
        : $"<color=#f33>{refusal}</color>";

    /// <summary>
    /// Asks before sending. The currency of the cost selects the message, and a use warning is
    /// added to the question without preventing the learning.
    /// </summary>
    void Learn()
    {
        var growth = new SkillGrowth(localRoleSkillValue);
        var cost = growth.LearnCost;
        var message = cost.Money == ObtainType.SpriteStone ? Messages.SkillLearningForStones : Messages.SkillLearning;
        Ask(() => $"{Word("消耗")}{Colon}{cost.Icon}{cost.Amount:N0}(<color=#{cost.Color}>{cost.Owned:N0}</color>)\n"
            + $"{Word("学习技能")}{Colon}[Lv.{growth.LearnedLevel + 1} {growth.Template.GetName()}]"
            + (growth.UseWarning is { } warning ? $"\n{warning}" : ""), () => Request(message, Index));
    }

    /// <summary>
    /// Sends without a question, unlike the two ways of learning. The guide event is triggered
    /// before any answer.
    /// </summary>
    void Raise()
    {
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Learn);
        Request(Messages.SkillUpgrade, Index);
    }

    void LearnByBook()
    {
        var growth = new SkillGrowth(localRoleSkillValue);
        Ask(() =>
        {
            var book = ItemUtil.GetInstance().GetRarityColorString(SkillGrowth.BlankBook, $"[{SkillGrowth.BlankBook.GetName()} x1]");
            return $"{Word("消耗")}{Colon}{book}\n{Word("学习技能")}{Colon}[Lv.{growth.LearnedLevel + 1} {growth.Template.GetName()}]";
        }, () => Request(Messages.SkillBookLearning, Index));
    }

    /// <summary>
    /// Requests to enable or disable the skill. The toggle can't be used until the answer, because a second request would undo the first. If there is no
    /// answer within a second, the toggle shows the old state again.
    /// </summary>
    void SwitchDisabled()
    {
        Request(Messages.SkillSwitch, Index);
        tgDisable.WaitForAnswer();
        // Runs even if an answer came in time. The stored value is then already the new one, so
        // the toggle keeps its state.
        Later(1, ShowSwitch, this);
    }

    /// <summary>
    /// Must not notify: the toggle's callback is SwitchDisabled, so a plain change here would send
    /// another request. The toggle is on when the skill is disabled.
    /// </summary>
    void ShowSwitch() => tgDisable.SetIsOnWithoutNotify(localRoleSkillValue.Disable.Value == 1);

    protected override Node Build() => Window("技能",
        head = Node.Create<SkillHead>(),
        Scroll(Column(
            txNeeds = Muted("", Theme.SmallText),
            txNow = Text(),
            next = Card(txNextLevel = Heading(), txNext = Muted()))),
        Column(
            Row(tgDisable = Toggle("战斗中不使用", _ => SwitchDisabled()).GrowX(),
                btUpgradeIntro = Link("进阶一览", () => View<SkillAdvancesDialog>().Show(localRoleSkillValue.skillTemplate!))),
            learnRow = CostRow(Button("学习", Learn).Guides(GuideEvent.Learn, 3)),
            learnByBookRow = CostRow(Button("学习", LearnByBook).Named("Book")),
            advanceRow = CostRow(PrimaryButton("进阶", () => Request(Messages.SkillAdvance, Index)).PausesAfterTap()),
            raiseRow = CostRow(PrimaryButton("升级", Raise).Guides(GuideEvent.Learn, 4))).Spacing(12));
}
