/*
 * Shows the skills of the hero's job with the skill points left and the hunter value of the
 * skills. Opening the panel requests the skills; RoleSkillManager stores the answer and calls its
 * listeners, and that refreshes the panel. Refresh passes the skills to UiSkillItem rows, which
 * get their levels and next step from a SkillGrowth. The panel holds no skill data itself, so
 * changes have to go through the managers.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Role;

/// <summary>Lists the skills of the hero's job, each with its next improvement.</summary>
public sealed class RoleSkillPanel : BasePanel
{
    Label txSkillPoint = null!;
    Label txHunterValue = null!;
    RowList<LocalRoleSkillValue, UiSkillItem> skillRows = null!;

    /// <summary>
    /// The listeners stay registered while the panel is closed, so they go through RefreshIfOpen.
    /// The one for the current role is even called during registration.
    /// </summary>
    protected override void SetUp()
    {
        RoleSkillManager.GetInstance().AddLocalRoleSkillChangedListener(_ => RefreshIfOpen());
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => RefreshIfOpen());
        RoleInventoryManager.GetInstance().roleInventoryData.AddListener(_ => RefreshIfOpen());
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) Hide(); });
    }

    /// <summary>
    /// The answer sets isKnown, which the page waits for, and reaches Refresh through the skill
    /// listener.
    /// </summary>
    protected override void OnShow() => Request(Messages.RoleSkills);

    void RefreshIfOpen()
    {
        if (Node.Active)
            Refresh();
    }

    /// <summary>
    /// The points and the hunter value count all learned skills, but the list leaves out those with
    /// hideInList. The sum can therefore be higher than the visible rows suggest.
    /// </summary>
    protected override void Refresh()
    {
        var skills = RoleSkillManager.GetInstance();
        txSkillPoint.Text = $"{skills.GetSkillPoints()}";
        txHunterValue.Text =
            $"{skills.GetLocalRoleSkillValue().Values.Sum(static skill => SkillTemplate.GetHunterValue(skill.SkillLearnLevel.Value, skill.SkillAdvanceLevel.Value))}";
        // Skills that aren't learned come as new objects with all levels at 0, so a row can't
        // assume that its skill is in the manager's dictionary.
        skillRows.Show(skills.GetSkillsOfJob());
    }

    protected override Node Build() => Page("技能",
        Row(
            Labeled("剩余技能点", txSkillPoint = Text("", 36, Theme.Gold).Bold()).Padding(new Insets(Theme.Margin, Theme.SmallGap)).Background(Theme.Card).GrowX(),
            Labeled("技能狩猎值", txHunterValue = Text("", 36).Bold()).Padding(new Insets(Theme.Margin, Theme.SmallGap)).Background(Theme.Card).GrowX())
            .Awaits(RoleSkillManager.GetInstance().isKnown),
        Scroll(skillRows = Rows<LocalRoleSkillValue, UiSkillItem>(Column().Spacing(12))).Awaits(RoleSkillManager.GetInstance().isKnown));
}

/// <summary>A skill in the list. A press opens its details.</summary>
sealed class UiSkillItem : ListRow<LocalRoleSkillValue>
{
    ItemSlot itemIcon = null!;
    Label txName = null!;
    Label txDesc = null!;
    Label txNext = null!;
    SkillLevelLamps levelLamps = null!;

    /// <summary>
    /// Derives everything from the skill passed in, and sets each colour in both cases so that
    /// nothing remains from a skill shown earlier.
    /// </summary>
    protected override void Show(LocalRoleSkillValue skill)
    {
        var growth = new SkillGrowth(skill);
        var isOff = skill.Disable.Value == 1;
        itemIcon.Sprite = Icons.Get(growth.Template.sprite);
        itemIcon.Color = growth.IsInUse ? SkillTexts.ColorOf(growth.Template) : Theme.MutedPaper;
        itemIcon.Glows = growth.IsAtTop;
        levelLamps.Show(growth.RaisedLevel, growth.LearnedLevel);
        var (use, useColor) = SkillTexts.UseOf(growth.Template);
        // Parts that don't apply are empty strings and are filtered out before joining, so no
        // double spaces appear. The mark for an unlearned skill is left out while the soul level
        // is too low.
        string[] name =
        [
            $"Lv.{growth.ShownLevel} {growth.Template.GetName()}",
            growth.AdvanceLevel > 0 ? $"<color=#FFAA00>+{growth.AdvanceLevel}</color>" : "",
            $"<size=22><color=#{useColor.ToHex()}>{Word(use)}</color></size>",
            growth.LearnedLevel == 0 && growth.SoulLevelRefusal is null ? $"<size=26><color=#f33>{Word("未学习")}</color></size>" : "",
            growth.Template.skillBookUnlockOnly ? $"<size=22><color=#FFAA00>[{Word("秘传")}]</color></size>" : "",
            isOff ? $"<size=22><color=#f33>[{Word("已停用")}]</color></size>" : "",
        ];
        txName.Text = string.Join(' ', name.Where(static part => part != ""));
        // The effect is described for ShownLevel, the same level as in the title, so the two
        // always match.
        txDesc.Text = SkillTexts.Lines(SkillTexts.Effect(growth.Template, growth.ShownLevel),
            growth.AdvanceLevel > 0 ? SkillTexts.Advance(growth.Template, growth.AdvanceLevel) : "");
        (txNext.Text, var isPossible) = growth.Next;
        txNext.Color = isPossible ? Theme.Jade : Theme.MutedPaper;
    }

    /// <summary>
    /// The tap handler and the guides read Item when they are called, not when the row is built, so
    /// they follow the skill that the row currently shows.
    /// </summary>
    protected override Node Build() => Button(Row(
        Column(itemIcon = ItemSlot(104), levelLamps = Node.Create<SkillLevelLamps>()).Spacing(10).Aligned(Align.Start, Align.Center),
        Column(Row(txName = Text("", 32).Bold().GrowX(), txNext = Text("", Theme.SmallText).Bold().Right()),
            txDesc = Text("", Theme.SmallText, Theme.MutedPaper)).Spacing(6).GrowX())
        .Aligned(Align.Start, Align.Start).Padding(Theme.Gap), () => View<SkillDetailDialog>().Show(Item))
        .Guides(() => new SkillGrowth(Item).Next.IsPossible ? GuideEvent.Learn : 0, 1)
        // The guide prefers a new skill to the next level of a learned one, and a skill that only has to be raised to both.
        .Guides(() => new SkillGrowth(Item) is { LearnedLevel: 0, Next.IsPossible: true } ? GuideEvent.Learn : 0, 2)
        .Guides(() => new SkillGrowth(Item) is { RaisedLevel: 0, RaiseRefusal: null } ? GuideEvent.Learn : 0, 3);
}
