/*
 * Builds an item's display name and the text that describes it. GetDescString appends its sections
 * in a fixed order to one StringBuilder, and AppendContents and AppendCandidates write the box
 * contents into that same builder. CandidateText formats a single entry for both of them. The
 * methods only read the template, so each call builds the text anew.
 */
using System.Text;

namespace Lantern.Rules.Data.Items;

public partial class ItemTemplate
{
    /// <summary>Returns the name. A skill book has the name of its skill.</summary>
    public override string GetName() => GetName(DisplayLanguage.Current);

    public override string GetName(LanguageType languageType) => TaughtSkill is { } taught
        ? $"{taught.skillTemplate.GetName(languageType)} Lv.{taught.skillLevel}"
        : base.GetName(languageType);

    /// <summary>Returns the name in the item's colour.</summary>
    public string GetRarityName() => ItemUtil.GetInstance().GetRarityColorString(this, GetName());

    /// <summary>
    /// Returns the skills that the item teaches, its contents, the boss it summons, and its description. The given function returns the
    /// line below each skill, or an empty string.
    /// </summary>
    public string GetDescString(Func<SkillUnlockDetail, string> note)
    {
        var text = new StringBuilder();
        if (itemType == ItemType.Supplies)
            foreach (var skill in suppliesDetail.skillUnlockDetails)
                text.Append($"{Word("使用后解锁")} [{skill.skillTemplate.GetName()} Lv.{skill.skillLevel}]\n{note(skill)}");
        if (!suppliesDetail.hideContent && suppliesDetail.dropItemValues.Length > 0)
            AppendContents(text);
        // Only the first summon is shown, even if the item lists several.
        if (suppliesDetail.bossSummonDetails is [var summon, ..])
            text.Append($"{Word($"- 召唤[Lv.{summon.worldBossTemplate.level} {summon.worldBossTemplate.GetName()}]")}\n- {Word("掉率提升")}\n");
        if (GetGlobalDesc() is { Length: > 0 } description)
            text.Append($"{description}\n");
        return DescriptionUtil.GetInstance().ClearEnd(text.ToString());
    }

    /// <summary>
    /// Null for other item types, even if they list skills. A book that teaches several skills is
    /// named after the first.
    /// </summary>
    SkillUnlockDetail? TaughtSkill => itemType == ItemType.Supplies && suppliesDetail.skillUnlockDetails is [var first, ..] ? first : null;

    void AppendContents(StringBuilder text)
    {
        foreach (var group in suppliesDetail.dropItemValues)
        {
            // Without this check, an empty group would leave a heading with nothing below it.
            if (group.dropInfoWeightValues.Length == 0)
                continue;
            // P2 multiplies by 100, so a chance of 0.25 shows as 25.00 percent.
            if (group.obtainRateValue < 1)
                text.Append($"{(suppliesDetail.showRate ? Word($"-概率 获得1种  {group.obtainRateValue:P2}") : $"{Word("-概率 获得1种")} ")}\n");
            else if (group.dropInfoWeightValues is [var only])
            {
                // A certain group with one candidate fits on one line; continue keeps the
                // candidate from being listed again.
                text.Append($"{Word("-获得")} {CandidateText(only)}\n");
                continue;
            }
            else
                text.Append($"{Word("-获得1种")}\n");
            AppendCandidates(text, group);
        }
        text.Append('\n');
    }

    void AppendCandidates(StringBuilder text, ObtainInfoValue group)
    {
        var total = group.dropInfoWeightValues.Sum(candidate => candidate.weight);
        foreach (var candidate in group.dropInfoWeightValues)
        {
            text.Append($" {CandidateText(candidate)}");
            // Shares are relative to the group and leave out its own chance: weights 1 and 3 show
            // 25 and 75 percent. A total of 0 would make the division meaningless.
            if (suppliesDetail.showRate && total > 0)
                text.Append($" {MathF.Round(candidate.weight * 100f / total, 2):N}%");
            text.Append('\n');
        }
    }

    static string CandidateText(DropInfoWeightValue candidate)
    {
        var bound = candidate.isBound ? $"{DisplayLanguage.Space}[{Word("绑定")}]" : "";
        var name = ItemUtil.GetInstance().GetRarityColorString(candidate.itemTemplate, candidate.itemTemplate.GetName() + bound);
        // A baseNum of 2 with an extraNum of 3 shows as 2-5, and without extraNum as x2.
        var maxNumber = candidate.baseNum + candidate.extraNum;
        return maxNumber <= 1 ? $"[{name} x1]"
            : candidate.extraNum != 0 ? $"[{name} {candidate.baseNum:N0}-{maxNumber:N0}]"
            : $"[{name} x{candidate.baseNum:N0}]";
    }
}
