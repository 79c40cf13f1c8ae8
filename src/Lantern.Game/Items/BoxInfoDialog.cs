/*
 * Lists either items or skills in one scrolling window that holds a row list for each. The public
 * Show overloads turn their source into entries, and those for items end in the private overload
 * here. Whichever list is filled, the other is emptied, so nothing from an earlier call remains
 * visible. A tap on a row opens the description of its item or skill.
 */
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>An item that can be obtained, with an optional note.</summary>
public sealed record ShowDropValue(DropInfoWeightValue dropInfoWeightValue, string noteString = "", bool showNumber = false);

/// <summary>Lists the items that a source can give, or the skills of a role. A tap describes an entry. The sources are in BoxInfoDialog.Sources.cs.</summary>
public sealed partial class BoxInfoDialog : BaseDialog<BoxInfoDialog>
{
    RowList<ShowDropValue, UiBoxItemView> drops = null!;
    RowList<RoleSkillValue, UiBoxSkillView> skills = null!;

    void Show(IEnumerable<ShowDropValue> all) => Show(() =>
    {
        drops.Show(all);
        skills.Show([]);
    });

    /// <summary>Lists the skills that a role can use, in the order in which heroes learn them. Skills missing in the game data are left out.</summary>
    public void Show(RoleSkillData roleSkillData) => Show(() =>
    {
        drops.Show([]);
        // Sorts by the first learn level, then by index. Skills without learn levels come last:
        // first levels of 5, none and 1 give the order 1, 5, none. A SkillLearnLevel of 0 means
        // not learned. Leaving out unknown skills here also lets UiBoxSkillView rely on finding a
        // template.
        skills.Show(
            from value in roleSkillData.RoleSkillValues
            where value.SkillLearnLevel != 0
            let skill = ScriptObjectManager.GetInstance().GetSkillTemplate(value.SkillIndex)
            where skill is not null
            orderby skill.learnLevels.Length > 0 ? skill.learnLevels[0].Value : int.MaxValue, skill.index.Value
            select value);
    });

    protected override Node Build() => Window("一览", Scroll(Column(
        drops = Rows<ShowDropValue, UiBoxItemView>(Column().Spacing(Theme.SmallGap)),
        skills = Rows<RoleSkillValue, UiBoxSkillView>(Column().Spacing(Theme.SmallGap))).Spacing(0)));
}

public sealed class UiBoxItemView : ListRow<ShowDropValue>
{
    ItemSlot slot = null!;
    Label txName = null!;
    Label txNote = null!;
    Label txNumber = null!;

    protected override void Show(ShowDropValue value)
    {
        var drop = value.dropInfoWeightValue;
        var (item, max) = (drop.itemTemplate, drop.baseNum + drop.extraNum);
        slot.ShowIcon(item);
        txName.Text = item.GetRarityName();
        // Drops empty parts before joining, so that a missing note leaves no stray space and the
        // label can be hidden if nothing remains.
        txNote.Text = string.Join(' ', new[] { value.noteString, drop.isBound || item.cantTrade ? $"[{Word("绑定")}]" : "" }.Where(static text => text != ""));
        txNote.Node.Active = txNote.Text != "";
        // extraNum is what can come on top of baseNum: 2 and 3 show as 2-5, while 2 and 0 show as
        // 2.
        txNumber.Text = !value.showNumber ? "" : drop.extraNum < 1 ? $"{drop.baseNum:N0}" : $"{drop.baseNum:N0}-{max:N0}";
    }

    protected override Node Build() => Button(Row(
        slot = ItemSlot(88),
        Column(txName = Text("", 30).Bold().OneLine(), txNote = Muted("", Theme.SmallText)).Spacing(2).GrowX(),
        txNumber = Text().Bold()).Padding(new Insets(12, 8, Theme.Margin, 8)),
        () => ItemUtil.GetInstance().ShowItemTemplate(Item.dropInfoWeightValue.itemTemplate));
}

sealed class UiBoxSkillView : ListRow<RoleSkillValue>
{
    ItemSlot slot = null!;
    Label txName = null!;
    Label txLevel = null!;

    static SkillTemplate? FindSkill(RoleSkillValue value) => ScriptObjectManager.GetInstance().GetSkillTemplate(value.SkillIndex);

    protected override void Show(RoleSkillValue value)
    {
        // Can't be null, because the dialog's query has left out skills without a template.
        var skill = FindSkill(value)!;
        slot.Show(Icons.Get(skill.sprite), value.SkillDisable ? Theme.Line : SkillTexts.ColorOf(skill));
        // The slot glows from level 4 on.
        slot.Glows = value.SkillLearnLevel > 3;
        txName.Text = skill.skillBookUnlockOnly ? $"{skill.GetName()} · <color=#FFAA00>{Word("秘传")}</color>" : skill.GetName();
        // The advance level is only added if there is one, as in Lv.5 +2.
        txLevel.Text = value.SkillAdvanceLevel > 0
            ? $"Lv.{value.SkillLearnLevel} <color=#FFAA00>+{value.SkillAdvanceLevel}</color>"
            : $"Lv.{value.SkillLearnLevel}";
    }

    protected override Node Build() => Button(
        Row(slot = ItemSlot(88), txName = Text("", 30).Bold().OneLine().GrowX(), txLevel = Text().Bold()).Padding(new Insets(12, 8, Theme.Margin, 8)),
        () => View<SkillIntroDialog>().Show(FindSkill(Item), Item));
}
